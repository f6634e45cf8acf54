// The shop in which the player spends guild points.
#pragma once
#include "features/shop/shop_window.h"

namespace morva {

/// Goods for points. It tells what keeps a count from growing, and goes back to 0 at its limit.
struct PointBasket : Basket {
  int32 room(const Ware& ware) const { return Basket::room(ware, most()); }
  int32 left(const Ware& ware) const { return std::min(room(ware), affordable(ware)); }
  /// Gives what the player has to be told, a text's key; null is nothing.
  const char* press(Ware& ware, Press press) const;
  /// What is too much is none at all.
  void type(Ware& ware, int32 count) const;
};

class GuildShop : public ShopWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GuildShopMenu";
  struct WindowTransmitData {};
  void SetTransmitData(const WindowTransmitData&);

  MEMBERS(GuildShop, ShopWindow)

 protected:
  Basket& basket() override { return _wares; }
  void press(Ware& ware, Press press) override;
  void type(Ware& ware, int32 count) override { _wares.type(ware, count); }
  int32 left(const Ware& ware) override { return _wares.left(ware); }
  std::string inMoney(int64 amount) const override;
  Task<> deal() override;

 private:
  /// The bag is another now.
  void refresh();
  PointBasket _wares;
};

}  // namespace morva
