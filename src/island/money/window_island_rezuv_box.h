// A money box on an island: what is in it, and what can be done with it.
#pragma once
#include "island/money/money_box.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandRezuvBox : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandRezuvBox";
  struct WindowTransmitData {
    MoneyBox::Type Type = MoneyBox::NORMAL;
  };
  // InitializeAsync() reads _type to mark a golden box, so the data have to be set before it runs.
  void SetTransmitData(const WindowTransmitData& data) { _type = data.Type; }
  Task<bool> InitializeAsync() override;

  Task<> move(bool intoBox);
  Task<> convert(bool makesTickets);
  Task<> offerExpansion();

  MEMBERS(WindowIslandRezuvBox, UIHierarchyWindow, _deposit, _pickUp, _create, _exchange, _balance,
          _room, _purse, _isGold, move, convert, offerExpansion)

 private:
  Task<> load();
  void show();
  MoneyBox now() const;
  int32 most(const MoneyConversion& way) const;
  // `balance` is what the box will hold if the server agrees, not the amount moved.
  Task<> settle(BoxAnswer request, int64 balance);
  // Needs at least one way with room for a ticket, as the chosen index is looked up among those.
  Task<MoneyConversion> chooseWay(bool makesTickets);
  Task<int32> chooseCount(MoneyConversion way);
  Task<bool> wants(MoneyConversion way, int32 count);

  // _create makes tickets out of money, and _exchange turns them back.
  Ref<ButtonExpansion> _deposit, _pickUp, _create, _exchange;
  UIEvent<std::string> _balance, _room, _purse;
  UIEvent<bool> _isGold;

  // Goes out with each ticket request and decides the commission, which is none for GOLD.
  MoneyBox::Type _type = MoneyBox::NORMAL;
};

}  // namespace morva
