// The player chooses rod, float and bait.
#pragma once
#include "island/fishing/tackle.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

class WindowFishingTackle : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_FishingTackle";
  struct WindowTransmitData {
    std::function<void(bool isDone)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  /// By its place among the buttons.
  Task<> choose(int32 part);
  void finish(bool isDone);

  MEMBERS(WindowFishingTackle, UIHierarchyWindow, _parts, _finish, choose, finish)

 private:
  void show();

  std::vector<Ref<ButtonExpansion>> _parts;
  Ref<ButtonExpansion> _finish;
  std::function<void(bool)> _finished;
};

}  // namespace morva
