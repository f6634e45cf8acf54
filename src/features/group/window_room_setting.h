// Lets the leader of a room change what it is like. The password goes only if a new one is typed.
#pragma once
#include "features/group/room_form.h"
#include "ui/window_creater.h"

namespace morva {

class WindowRoomSetting : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GroupChatRoom_SettingInfo";
  struct WindowTransmitData {
    GroupSetting Setting;
    std::function<void(std::optional<GroupSetting>)> CallBack;  // none: it stays as it is
  };
  void SetTransmitData(const WindowTransmitData& data) {
    _form->fill(data.Setting);
    _callBack = data.CallBack;
  }
  void OnSelectButtonEnter() {
    if (auto setting = _form->read()) answer(std::move(setting));
  }
  void OnSelectButtonCancel() { answer({}); }

  MEMBERS(WindowRoomSetting, UIHierarchyWindow, _form, OnSelectButtonEnter, OnSelectButtonCancel)

 private:
  void answer(std::optional<GroupSetting> setting) {
    if (auto told = std::exchange(_callBack, nullptr)) told(std::move(setting));
    Destory();
  }

  Ref<RoomForm> _form;
  std::function<void(std::optional<GroupSetting>)> _callBack;
};

}  // namespace morva
