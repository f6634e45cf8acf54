/*
 * Fills a window with one crystal's texts, its picture and a button for each choice offered, then
 * reports the chosen index and closes.
 */
#include "features/relic/window_relic_crystal.h"

#include "features/relic/glass_tables.h"

namespace morva {

void WindowRelicCrystal::SetTransmitData(const WindowTransmitData& data) {
  _answer = data.CallBack;
  _title(data.Title);
  _name(crystalName(data.Crystal));
  _message(data.Message.empty() ? glassTables().crystal(data.Crystal.crystId).comment
                                : data.Message);
  _picture->showCrystal(data.Crystal);
  for (size_t i = 0; i < _buttons.size(); ++i) {
    const bool isThere = i < data.Choices.size();
    _buttons[i]->object().setActive(isThere);
    if (!isThere) continue;
    _buttons[i]->SetText(data.Choices[i].text);
    _buttons[i]->SetInteractable(data.Choices[i].isPossible);
  }
}

void WindowRelicCrystal::choose(int32 choice) {
  // The callback is taken out before it is called, so a second press finds none and cannot report
  // twice.
  if (const auto answer = std::exchange(_answer, nullptr)) answer(choice);
  Destory();
}

}  // namespace morva
