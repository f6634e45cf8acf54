// What somebody sells on their stall. Who stands before it can buy, and the seller has words for
// them; who looks from afar can go there.
#pragma once
#include "net/packets/island.h"
#include "net/packets/stall.h"
#include "state/item.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandStall : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandStall";
  struct WindowTransmitData {
    OtherIslandStatusPacket Island;  // whose stall it is
    int32 Figure = 0;                // that the player stands before; 0 from afar
    std::string Search;              // by which it was found, a text's key
  };
  void SetTransmitData(const WindowTransmitData& data) { _data = data; }
  Task<bool> InitializeAsync() override;

  Task<> buy();
  void visit();
  /// The seller has been heard.
  void next();
  void leave();

  void onDestroy() override {
    _loading = {};  // it keeps the window
    UIHierarchyWindow::onDestroy();
  }

  MEMBERS(WindowIslandStall, UIHierarchyWindow, _list, _goodsPanel, _speechPanel, _speech, _purse,
          _empty, _title, _search, _isThere, _isAfar, _canBuy, buy, visit, next, leave)

 private:
  struct Goods {
    ItemUnitPacket unit;
    ItemRef item;
  };
  Task<> greet();
  Task<> load();
  void list(const ShelfItemListPacket& told);
  /// What came of a purchase.
  void hear(const ResultPacket& answer);
  void show();
  void showPurse();
  bool isChosen(const Goods& goods) const {
    return _chosen && _chosen->unit.vendorindex == goods.unit.vendorindex;
  }
  void choose(const Goods& goods);
  void say(const std::string& words, const char* orElse);

  Ref<ListScroll> _list;
  Ref<OpacityGroup> _goodsPanel, _speechPanel;
  UIEvent<std::string> _speech, _purse, _empty, _title, _search;
  UIEvent<bool> _isThere, _isAfar, _canBuy;

  WindowTransmitData _data;
  DialogPacket _words;
  std::vector<Goods> _goods;
  std::optional<Goods> _chosen;
  Task<> _loading;  // what is left after a purchase
  bool _hasBought = false, _isLeaving = false;
  bool _paysFromBox = false;  // as the player chose last
};

}  // namespace morva
