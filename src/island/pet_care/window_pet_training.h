// Shows what a pet can train, and what comes of it. The first tap on a training tells about it, the
// second one chooses it.
#pragma once
#include "engine/ui/label.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowPetTraining : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandPetTrainingMenu";
  struct WindowTransmitData {
    int32 Pet = 0;
    std::function<void(int32)> CallBack;  // is told another training than it has
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowPetTraining, UIHierarchyWindow, _now, _trainings, _name, _explanation, _raised,
          _stamina)

 private:
  void describe();
  Task<> tap(int32 training);

  UIEvent<std::string> _now;
  Ref<ListScroll> _trainings;
  UIEvent<std::string> _name, _explanation;
  std::vector<Ref<Label>> _raised;  // by PetStatus
  UIEvent<std::string> _stamina;

  WindowTransmitData _data;
  int32 _current = 0, _marked = 0;
  bool _isInHouse = false;
};

}  // namespace morva
