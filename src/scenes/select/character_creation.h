// A new character takes shape: a figure that shows every choice at once, and its name.
#pragma once
#include "characters/vicinage.h"
#include "engine/ui/input_field.h"
#include "scenes/select/creation_choices.h"
#include "ui/touch_values.h"
#include "ui/widgets/choice_stepper.h"

namespace morva {

class CharacterCreation : public Component {
 public:
  // MenuCharacterSelect::SetState() calls this after it has hidden the row's figures, and end()
  // before it shows them again.
  void begin();
  void end();
  void OnSelectAvatarCreate() { create(); }

 protected:
  void onStep() override;

 private:
  /// Places in the choices.
  struct Look {
    // 0 is a valid place in every list of CreationChoices, as creationChoices() leaves none of
    // them empty.
    int32 gender = 0, hairType = 0, hairColor = 0, face = 0, outfit = 0;
  };
  // Numbers the fields for code that handles them alike: `_look.*kSettings[2]` is the hair colour.
  // A new order here changes what each number means.
  static constexpr int32 Look::* kSettings[] = {&Look::gender, &Look::hairType, &Look::hairColor,
                                                &Look::face, &Look::outfit};

  void offerChoices();
  void choose(int32 setting, int32 index);
  void showLook();
  Task<> askForName();
  Task<> create();

  Ref<InputField> _inputFieldCreateCharacterName;
  std::vector<Ref<ChoiceStepper>> _settings;
  Ref<DragMoveValueFunction> _dragMoveValueFunctionCreateCharacter;

  CreationChoices _choices;
  Look _look;
  Ref<Vicinage> _figure;

  MEMBERS(CharacterCreation, Component, _inputFieldCreateCharacterName, _settings,
          _dragMoveValueFunctionCreateCharacter, OnSelectAvatarCreate)
};

}  // namespace morva
