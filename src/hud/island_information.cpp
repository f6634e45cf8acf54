// The player's island points, and whether their harvest box holds something, beside the open list
// of menus.
#include "bridge/connection.h"
#include "engine/ui/opacity_group.h"
#include "hud/field_only.h"
#include "hud/menu_list_display.h"
#include "state/customer.h"
#include "state/farm.h"
#include "state/island.h"
#include "ui/menu_rows.h"

namespace morva {

class IslandInformation : public UIPart {
 public:
  MEMBERS(IslandInformation, UIPart, _points, _hasHarvest)

 protected:
  void onCreate() override {
    const auto refresh = [this] {
      const bool isOnIsland =
          NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME;
      sibling<OpacityGroup>()->show(isOnIsland && isMenuListOpen());
      _points(std::to_string(customer().part<IslandState>().islandPoints));
      _hasHarvest(isOnOwnIsland() && !customer().part<Farm>().box->empty());
    };
    onMenusChange(_listening, refresh);
    refresh();
  }

 private:
  UIEvent<std::string> _points;
  UIEvent<bool> _hasHarvest;
};

}  // namespace morva
