// Lets the player pick somebody of the party, a friend, a member of the guild or whoever is near.
#pragma once
#include "features/target/actions.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowInvolvedUserSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_InvolvedUserSelect";
  enum eFindType : int32 { Party, Feiend, Guild, Vicinage };
  struct WindowTransmitData {
    std::vector<int32> ActiveTypeList{Party, Feiend, Guild, Vicinage};  // the first one shows first
    std::function<void(int32)> CallBack;                                // a uuid; 0 is nobody
  };
  void SetTransmitData(const WindowTransmitData& data);
  void OnSelectFindType(int32 type);
  void OnSelectCancel() { answer(0); }

  MEMBERS(WindowInvolvedUserSelect, UIHierarchyWindow, _stringEventFindTypeNameText, _list,
          _buttons, OnSelectFindType, OnSelectCancel)

 private:
  void answer(int32 uuid);

  UIEvent<std::string> _stringEventFindTypeNameText;
  Ref<ListScroll> _list;
  std::vector<Ref<SceneObject>> _buttons;  // by eFindType
  std::function<void(int32)> _callBack;
};

}  // namespace morva
