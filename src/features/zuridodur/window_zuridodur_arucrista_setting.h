// What can be done with one place of an arucrista board. It asks and confirms; who opened it does
// it.
#pragma once
#include "state/item.h"
#include "ui/window_creater.h"

namespace morva {

class WindowZuridodurArucristaSetting : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ZuridodurArucristaSetting";
  enum Result : int32 { Equip, Extract, Destroy, Change };
  struct Wish {
    Result does;
    ItemRef with;  // a crystal or a tool of the bag; nothing destroys
  };
  struct WindowTransmitData {
    ItemRef Item;  // the crystal that is there; none in an empty place
    int32 SelectIndex = 0;
    std::function<void(Wish)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  // For its buttons
  Task<> attach();
  Task<> extract();
  Task<> destroy();
  Task<> change();

  MEMBERS(WindowZuridodurArucristaSetting, UIHierarchyWindow, _hasCrystal, attach, extract, destroy,
          change)

 private:
  Task<ItemRef> choose(const char* title, const char* nothing, std::vector<ItemRef> items);
  Task<> confirm(const char* title, std::string message, Wish wish);

  UIEvent<bool> _hasCrystal;
  WindowTransmitData _data;
};

}  // namespace morva
