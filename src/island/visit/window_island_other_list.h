// Islands of others, page by page. A tap on one leads there, or shows what its owner sells.
#pragma once
#include "net/packets/island.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandOtherList : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandOtherList";
  struct WindowTransmitData {
    int8 Type = OtherIslandTypePacket::UPDATE;
    bool WithStall = false;
  };
  void SetTransmitData(const WindowTransmitData& data) { _data = data; }
  Task<bool> InitializeAsync() override;

  /// Behind the last page comes the first.
  void turn(int32 step);
  void reload() { show(_page); }
  Task<> choosePage();

  MEMBERS(WindowIslandOtherList, UIHierarchyWindow, _list, _title, _pageText, _emptyText, _turners,
          turn, reload, choosePage)

 private:
  Task<> show(int32 page);
  enum Action { VISIT, STALL };  // of a row's buttons
  void choose(const OtherIslandStatusPacket& island, ListChoice choice);

  Ref<ListScroll> _list;
  UIEvent<std::string> _title, _pageText, _emptyText;
  UIEvent<bool> _turners;

  WindowTransmitData _data;
  int32 _page = 1, _pages = 1;
  int32 _chosen = 0;  // whose island was tapped last
};

}  // namespace morva
