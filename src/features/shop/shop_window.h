// What all shops have in common: rows with buttons, a purse, and a total.
#pragma once
#include "features/item/types.h"
#include "features/shop/basket.h"
#include "ui/items/item_row.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class ShopWindow : public UIHierarchyWindow {
 public:
  MEMBERS(ShopWindow, UIHierarchyWindow, _list, _purse, _total, _canDeal, deal)

 protected:
  virtual Basket& basket() = 0;
  virtual void press(Ware& ware, Press press) = 0;
  virtual void type(Ware& ware, int32 count) = 0;
  /// How many more of one can be chosen.
  virtual int32 left(const Ware& ware) = 0;
  virtual bool takesTypedCounts() const { return true; }
  virtual eDrawNameColorType nameColor() const { return DrawColor; }
  virtual std::string inMoney(int64 amount) const = 0;
  /// The player wants it.
  virtual Task<> deal() = 0;

  /// The wares are others now.
  void showWares();
  void showSums();
  /// What the bag holds of the wares, and room for.
  static void lookIntoBag(Basket& basket);
  /// Nothing is chosen any more.
  void chooseNothing();
  /// As much of what was refused as still can be, beside what has been chosen since.
  void chooseAgain(const std::vector<ItemRef>& refused);
  /// Whether the player wants what is chosen.
  Task<bool> confirm(std::string title, std::string message);
  void say(std::string text);

  Ref<ListScroll> _list;

 private:
  void choose(size_t row, Press press);
  Task<> askCount(size_t row);

  UIEvent<std::string> _purse, _total;
  UIEvent<bool> _canDeal;
  ItemPick _pick;
};

}  // namespace morva
