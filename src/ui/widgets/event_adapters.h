// Let templates wire values to what shows them.
#pragma once
#include "engine/object/event.h"
#include "engine/ui/opacity_group.h"

namespace morva {

// Branches on a bool: SetValue raises one of the two events and leaves the other silent.
class BoolValueBranchLumoEvent : public Component {
 public:
  void SetValue(bool value) { (value ? _valueTrueEvent : _valueFalseEvent)(); }
  MEMBERS(BoolValueBranchLumoEvent, Component, _valueTrueEvent, _valueFalseEvent, SetValue)

 private:
  UIEvent<> _valueTrueEvent, _valueFalseEvent;
};

// Shows or hides a list of groups by one bool. Each flag decides whether its property is written
// at all; with the flag off, the group keeps its own value either way. By default alpha and touch
// follow the bool, and interactable is left alone.
class CanvasGroupDisplaySwitchEvent : public Component {
 public:
  void Set(bool value) {
    for (auto& group : _canvasGroupList) {
      if (!group) continue;
      if (_controllFlag_Interactable) group->interactable = value;
      if (_controllFlag_Alpha) group->alpha = value ? 1 : 0;
      if (_controllFlag_BlocksRaycasts) group->touchable = value;
    }
  }
  MEMBERS(CanvasGroupDisplaySwitchEvent, Component, _canvasGroupList, _controllFlag_Interactable,
          _controllFlag_Alpha, _controllFlag_BlocksRaycasts, Set)

 private:
  std::vector<Ref<OpacityGroup>> _canvasGroupList;
  bool _controllFlag_Interactable = false, _controllFlag_Alpha = true,
       _controllFlag_BlocksRaycasts = true;
};

class ConvertValueToString : public Component {
 public:
  void Convert(int32 value) { convertStringEvent(std::to_string(value)); }
  // Gives the shortest text that reads back as the same float: 1.5 becomes "1.5", where
  // std::to_string would give "1.500000".
  void ConvertFloat(float value) { convertStringEvent(fmt::format("{}", value)); }
  MEMBERS(ConvertValueToString, Component, convertStringEvent, Convert, ConvertFloat)

 private:
  UIEvent<std::string> convertStringEvent;
};

}  // namespace morva
