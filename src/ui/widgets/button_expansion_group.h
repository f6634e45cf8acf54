// Buttons as a bar of tabs.
#pragma once
#include "ui/widgets/button_expansion.h"

namespace morva {

/// The selected button shows it by its text's colour, and by its child "mark" if it has one.
class ButtonExpansionGroup : public Component {
 public:
  struct ButtonData {
    int32 index = 0;
    bool selected = false;
    Ref<ButtonExpansion> button;
    std::string name;
    FIELDS(ButtonData, name, button)
  };

  std::vector<ButtonData> m_buttonDatas;  // none: all buttons below this object
  Color m_selectedColor{1, 1, 1, 1};
  Color m_notSelectedColor{0.6117647f, 0.5803922f, 0.5803922f, 1};
  bool m_interactable = true;
  /// Whether the first press on a tab counts; else it only selects the tab, and the next one
  /// counts.
  bool m_immediateExecution = true;
  UIEvent<ButtonData> m_selectedMessageEvent;  // a tab was only selected
  UIEvent<ButtonData> m_selectedEvent;

  void ResetSelection();
  /// Gives whether the press counts.
  bool SelectButton(int32 index);
  void SelectMessage(int32 index);
  bool CheckSelectedIndex(int32 index);
  bool CheckAnySelectedIndex() const;
  void SetInteractable(bool value) { m_interactable = value; }
  void SetImmediateExecution(bool value) { m_immediateExecution = value; }
  void UpdateButtonTextColor();
  void OnButton_Select(int32 index);

  void onCreate() override { findButtons(); }

  MEMBERS(ButtonExpansionGroup, Component, m_buttonDatas, m_selectedColor, m_notSelectedColor,
          m_interactable, m_immediateExecution, m_selectedMessageEvent, m_selectedEvent,
          ResetSelection, SetInteractable, SetImmediateExecution)

 private:
  /// On first use, or when its page is first opened.
  void findButtons();
  bool has(int32 index);
  bool _found = false;
};

}  // namespace morva
