// Two players who have agreed to trade put up things and money, see what the other gives, and agree
// to it or don't.
#pragma once
#include "features/item/types.h"
#include "features/trade/terms.h"
#include "ui/items/item_choice.h"
#include "ui/list/list_scroll.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/undisturbed.h"

namespace morva {

/// However it ends, its end frees both sides.
class MenuItemTrade : public UIHierarchyMenu {
 public:
  static constexpr const char* TemplateName = "UI_Menu_ItemTrade";

  Task<bool> InitializeAsync() override;
  void onDestroy() override;

  Task<> offerMoney();
  Task<> decide();

  MEMBERS(MenuItemTrade, UIHierarchyMenu, _inventory, _offer, _partner, _money, _held, offerMoney,
          decide)

 private:
  void offer(const ItemRef& item, int32 count);
  void showOffer();
  /// Ends the trade when its time is over, and the menu with the trade.
  Task<> watch();
  /// Whether the player agrees to it. False when the other has changed it meanwhile.
  Task<bool> confirm(TradeTerms given, TradeTerms received);

  Ref<ItemInventoryDisplay> _inventory;
  Ref<ListScroll> _offer;
  UIEvent<std::string> _partner, _money, _held;
  std::shared_ptr<ItemChoice> _choice = std::make_shared<ItemChoice>();
  TradeTerms _own;
  std::optional<Undisturbed> _trading;
};

/// Asks somebody to trade, and waits. True when they want to, too.
Task<bool> inviteToTrade(int32 partner, Ref<SceneObject> owner, CancelToken token);

}  // namespace morva
