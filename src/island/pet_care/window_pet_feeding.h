// Shows which of the pets are hungry, and lets the player feed one.
#pragma once
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowPetFeeding : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandPetFeedMenu";
  struct WindowTransmitData {
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowPetFeeding, UIHierarchyWindow, _pets)

 private:
  Ref<ListScroll> _pets;
};

}  // namespace morva
