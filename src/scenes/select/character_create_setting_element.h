// One line of a new character's settings: what it is, and buttons for the choice before and behind.
#pragma once
#include "engine/object/event.h"

namespace morva {

class CharacterCreateSettingElement : public Component {
 public:
  struct Data {
    std::function<void(int32 id, int32 index)> CallBack;  // told of every change
    int32 DataId = 0, CurrentSelectIndex = 0;
    std::string LabelText;
    std::vector<std::string> ValueIndexTexts;  // one at least
  };
  void SetData(Data data);
  void OnSelectSub() { select(-1); }
  void OnSelectAdd() { select(1); }

  MEMBERS(CharacterCreateSettingElement, Component, _stringEventLabel, _stringEventValue,
          OnSelectSub, OnSelectAdd)

 private:
  void select(int32 step);
  void UpdateState();

  UIEvent<std::string> _stringEventLabel, _stringEventValue;
  Data data;
};

}  // namespace morva
