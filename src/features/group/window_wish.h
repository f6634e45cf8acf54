// Lets the leader of a room say what they want: which thing, and how good it has to be.
#pragma once
#include "net/packets/group.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowWish : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemNameSearchSelect";
  /// Nothing, as long as its id is 0.
  struct Wish {
    REItemPacket item;
    int32 takesAnyStar = 1;  // or none
  };
  struct WindowTransmitData {
    Wish Item;
    std::function<void(Wish)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  void enter() { answer(_wish); }
  void remove() { answer({}); }

  MEMBERS(WindowWish, UIHierarchyWindow, _list, _isThing, _canRemove, enter, remove)

 private:
  struct Line {
    const char* label;
    std::string value;
    std::function<Task<>()> change;
  };
  std::vector<Line> lines();
  void show();
  void answer(Wish wish);

  Task<> chooseThing();
  Task<> chooseCrysta(size_t slot);
  Task<> chooseStar();
  template <class Number>
  Task<> setNumber(const char* label, Number REItemPacket::* number, int32 least, int32 most);

  Ref<ListScroll> _list;
  UIEvent<bool> _isThing, _canRemove;
  Wish _wish;
  std::function<void(Wish)> _callBack;
};

}  // namespace morva
