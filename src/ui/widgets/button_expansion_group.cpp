/*
 * Keeps a bar of buttons with at most one selected. Each button's select event leads to
 * OnButton_Select, which marks the tab and then raises m_selectedEvent if the press counts, or
 * m_selectedMessageEvent if not. Methods that take an index go through has(), which finds the
 * buttons first, so they also work before onCreate.
 */
#include "ui/widgets/button_expansion_group.h"

namespace morva {

void ButtonExpansionGroup::findButtons() {
  if (std::exchange(_found, true)) return;
  if (m_buttonDatas.empty())
    for (auto& button : object().allBelow<ButtonExpansion>(true))
      m_buttonDatas.push_back({.button = button});
  for (int32 index = 0; auto& tab : m_buttonDatas) {
    tab.index = index;
    if (tab.name.empty()) tab.name = fmt::format("button_{}", index);
    // The handler holds a Ref and the index, so a press after the group has gone does nothing.
    if (tab.button)
      tab.button->SetSelectedEvent([group = Ref(this), index] {
        if (auto* there = group.get()) there->OnButton_Select(index);
      });
    ++index;
  }
  ResetSelection();
}

void ButtonExpansionGroup::ResetSelection() {
  for (auto& tab : m_buttonDatas) tab.selected = false;
  UpdateButtonTextColor();
}

void ButtonExpansionGroup::UpdateButtonTextColor() {
  for (auto& tab : m_buttonDatas) {
    if (!tab.button) continue;
    tab.button->SetTextColor(tab.selected ? m_selectedColor : m_notSelectedColor);
    if (auto mark = tab.button->object().at("mark")) mark->setActive(tab.selected);
  }
}

bool ButtonExpansionGroup::has(int32 index) {
  findButtons();
  return index >= 0 && size_t(index) < m_buttonDatas.size();
}

bool ButtonExpansionGroup::SelectButton(int32 index) {
  if (!has(index)) return false;
  // Read before the loop overwrites it. Without m_immediateExecution, the first press on tab 2
  // gives false and selects it, and the second gives true.
  const bool counts = m_immediateExecution || m_buttonDatas[size_t(index)].selected;
  for (auto& tab : m_buttonDatas) tab.selected = tab.index == index;
  UpdateButtonTextColor();
  return counts;
}

void ButtonExpansionGroup::SelectMessage(int32 index) {
  // Hands over a copy, so a listener may change the list.
  if (has(index)) m_selectedMessageEvent(ButtonData(m_buttonDatas[size_t(index)]));
}

bool ButtonExpansionGroup::CheckSelectedIndex(int32 index) {
  return has(index) && m_buttonDatas[size_t(index)].selected;
}
bool ButtonExpansionGroup::CheckAnySelectedIndex() const {
  return std::ranges::any_of(m_buttonDatas, &ButtonData::selected);
}

void ButtonExpansionGroup::OnButton_Select(int32 index) {
  if (!m_interactable || !has(index)) return;
  if (SelectButton(index))
    m_selectedEvent(ButtonData(m_buttonDatas[size_t(index)]));
  else
    SelectMessage(index);
}

}  // namespace morva
