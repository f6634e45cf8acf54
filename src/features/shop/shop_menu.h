// A shop of somebody in the field: it sells its wares, and buys what the player can spare.
#pragma once
#include "features/shop/shop_window.h"
#include "ui/widgets/button_expansion_group.h"

namespace morva {

class ShopMenu2 : public ShopWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ScriptShopMenu";
  struct WindowTransmitData {
    int32 shop = 0;  // of the field's scripts
  };
  void SetTransmitData(const WindowTransmitData& data);
  void chooseSide(ButtonExpansionGroup::ButtonData side);

  MEMBERS(ShopMenu2, ShopWindow, _title, _sides, chooseSide)

 protected:
  Basket& basket() override { return _sells ? static_cast<Basket&>(_goods) : _wares; }
  void press(Ware& ware, Press press) override;
  void type(Ware& ware, int32 count) override { _wares.type(ware, count); }
  int32 left(const Ware& ware) override { return _sells ? _goods.left(ware) : _wares.left(ware); }
  bool takesTypedCounts() const override { return !_sells; }
  eDrawNameColorType nameColor() const override { return _sells ? StorageColor : DrawColor; }
  std::string inMoney(int64 amount) const override;
  Task<> deal() override;

 private:
  /// The bag or the purse is another now.
  void refresh();
  void clear();

  UIEvent<std::string> _title;
  Ref<ButtonExpansionGroup> _sides;
  BuyBasket _wares;
  SellBasket _goods;
  bool _sells = false;
};

}  // namespace morva
