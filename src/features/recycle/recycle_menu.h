// What the player gets for a piece of finery: money, experience, or a powder for combinations.
#pragma once
#include "characters/player_avater_view.h"
#include "state/item.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

class RecycleMenu : public UIHierarchyMenu {
 public:
  void setTargetItem(const ItemRef& item);
  /// Without one there is nothing to exchange, and it doesn't open.
  Task<bool> InitializeAsync() override;

  /// By RecycleAvatarPacket::RT.
  void exchange(int32 offer) { exchangeAsync(offer); }
  void backToBag();

  MEMBERS(RecycleMenu, UIHierarchyMenu, _avatar, _offers, exchange, backToBag)

 private:
  void show(const Item& item);
  std::string worth(int32 offer) const;
  /// Else the player reads why not, where it doesn't show.
  bool mayExchange(int32 offer) const;
  Task<bool> isSure(int32 offer);
  Task<> exchangeAsync(int32 offer);

  Ref<PlayerAvaterView> _avatar;
  std::vector<Ref<ButtonExpansion>> _offers;  // by RT
  ItemRef _item;
  bool _isAsking = false;
};

}  // namespace morva
