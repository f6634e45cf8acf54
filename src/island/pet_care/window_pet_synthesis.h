// Shows whom a pet could become one with. The first tap on a pet tells about it, the second one
// chooses it.
#pragma once
#include "engine/ui/label.h"
#include "net/packets/pet.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowPetSynthesis : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandPetSynthesizeMenu";
  struct WindowTransmitData {
    int32 Base = 0;                       // the pet that looks for another
    int32 Cost = 0;                       // in island points
    std::function<void(int32)> CallBack;  // is told a pet that is old enough
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowPetSynthesis, UIHierarchyWindow, _pets, _name, _values, _cost, _points)

 private:
  void describe();
  Task<> tap(int32 pet);

  Ref<ListScroll> _pets;
  UIEvent<std::string> _name;
  std::vector<Ref<Label>> _values;  // as PetGrowth::values() tells them
  UIEvent<std::string> _cost, _points;

  WindowTransmitData _data;
  int32 _marked = 0;
};

/// It has reached the level that it takes.
bool mayMerge(const PetBaseStatusPacket& pet);

}  // namespace morva
