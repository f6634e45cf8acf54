// Looks for goods on all stalls, by their names.
#pragma once
#include "engine/ui/input_field.h"
#include "island/market/offers.h"
#include "net/ask.h"
#include "net/packets/stall.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandVendorSearch : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandVendorSearch";
  Task<bool> InitializeAsync() override;

  void take(const std::string& word);
  Task<> search();
  /// By the same again: the other way round.
  void order(ButtonExpansionGroup::ButtonData by);

  MEMBERS(WindowIslandVendorSearch, UIHierarchyWindow, _word, _orders, _list, _canSearch,
          _foundNothing, take, search, order)

 private:
  void show();
  Task<> searchAgain();
  Task<Reply<VendorSearchPacketRes>> ask(std::vector<int32> items);
  Task<> open(Offer offer);

  Ref<InputField> _word;
  Ref<ButtonExpansionGroup> _orders;
  Ref<ListScroll> _list;
  UIEvent<bool> _canSearch, _foundNothing;

  std::string _typed, _sought;
  CancelSource _searching;
  std::vector<Offer> _offers;
  int32 _order = 0;                // one of OfferOrder::all()
  std::vector<bool> _isAscending;  // by these
  bool _paysFromBox = false;       // as the player chose last
};

}  // namespace morva
