// Lets the leader of a room change what it is like. The password goes only if a new one is typed.
#pragma once
#include "features/group/room_form.h"
#include "features/group/window_trade_terms.h"
#include "ui/window_creater.h"

namespace morva {

class WindowRoomSetting : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GroupChatRoom_SettingInfo";
  struct WindowTransmitData {
    GroupSetting Setting;
    std::function<void(GroupNewSetting)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) {
    _form->fill(data.Setting);
    _callBack = data.CallBack;
  }
  /// It stays open when the player thinks better of the trade.
  Task<> OnSelectButtonEnter() {
    const auto setting = _form->read();
    if (!setting) co_return;
    _callBack(co_await withTerms(*setting, object()));
    Destory();
  }

  MEMBERS(WindowRoomSetting, UIHierarchyWindow, _form, OnSelectButtonEnter)

 private:
  Ref<RoomForm> _form;
  std::function<void(GroupNewSetting)> _callBack;
};

}  // namespace morva
