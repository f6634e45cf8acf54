/*
 * Steps through one list of choices, round its ends, and reports each step before showing it.
 */
#include "scenes/select/character_create_setting_element.h"

namespace morva {

void CharacterCreateSettingElement::SetData(Data value) {
  data = std::move(value);
  UpdateState();
}

void CharacterCreateSettingElement::select(int32 step) {
  const auto count = int32(data.ValueIndexTexts.size());
  // Adding count keeps the remainder from going negative: of three, -1 from 0 gives 2.
  data.CurrentSelectIndex = (data.CurrentSelectIndex + step + count) % count;
  data.CallBack(data.DataId, data.CurrentSelectIndex);
  UpdateState();
}

void CharacterCreateSettingElement::UpdateState() {
  _stringEventLabel(data.LabelText);
  _stringEventValue(data.ValueIndexTexts[size_t(data.CurrentSelectIndex)]);
}

}  // namespace morva
