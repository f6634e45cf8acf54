// The button that begins to fish. It shows while the player looks at water, where guests may come.
#include "bridge/connection.h"
#include "engine/ui/opacity_group.h"
#include "hud/field_only.h"
#include "island/fishing/menu_island_fishing_game.h"
#include "island/fishing/tackle.h"
#include "state/settings/feature_config.h"

namespace morva {

class FishingStart : public Component {
 public:
  void start() { startFishing(); }

  MEMBERS(FishingStart, Component, start)

 protected:
  void onStep() override {
    using namespace NativeConnection;
    sibling<OpacityGroup>()->show(featureConfig().isIslandFishing == 1 && isFieldOpen() &&
                                  islandScene() >= ISLAND_SCENE_INVIT && isAtWater());
  }
};

}  // namespace morva
