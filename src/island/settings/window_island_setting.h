// Who may come to the player's island.
#pragma once
#include "ui/widgets/choice_stepper.h"
#include "ui/widgets/input_field_expansion.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandSetting : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandSetting";
  struct WindowTransmitData {
    Callback Saved;
  };
  void SetTransmitData(const WindowTransmitData& data) { _saved = data.Saved; }
  Task<bool> InitializeAsync() override;

  /// What can't be a title gives way to the last one that could.
  Task<> checkTitle(std::string typed);
  Task<> typeLimit();
  Task<> save();

  MEMBERS(WindowIslandSetting, UIHierarchyWindow, _title, _password, _rule, _limit, _numbered,
          checkTitle, typeLimit, save)

 private:
  void showRule(int32 rule);

  Ref<InputFieldExpansion> _title, _password;
  Ref<ChoiceStepper> _rule, _limit;
  UIEvent<bool> _numbered;
  std::string _accepted;     // the title
  bool _isRefusing = false;  // another one: the player is being told
  Callback _saved;
};

}  // namespace morva
