/*
 * Opens a window of actions on one guild member and runs the one whose button is pressed.
 * openMemberEdit hands over the member and the owner, InitializeAsync wires the buttons to
 * press(), and press() awaits the action and then decides whether the window may stay.
 */
#include "features/guild/member_edit.h"

#include "features/target/actions.h"
#include "state/settings/feature_config.h"
#include "ui/window_creater.h"

namespace morva {
namespace {

class WindowGuildMemberEdit : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GuildMemberEdit";
  struct WindowTransmitData {
    TargetPlayer GroupMember;
    Ref<SceneObject> menu;  // over which the member's card opens, in place of this window
  };
  // Must come before InitializeAsync, which fills the buttons and the name from _member.
  void SetTransmitData(const WindowTransmitData& data) {
    _member = data.GroupMember, _menu = data.menu;
  }
  Task<bool> InitializeAsync() override {
    for (auto& action : object().allBelow<TargetEditButton>(true)) {
      // The type is copied into the handler, because the loop's action is gone by the time
      // somebody presses.
      action->button().SetSelectedEvent([this, type = action->does] { press(type); });
      if (action->does == eEditType::Chat && featureConfig().isGuildTellChatSealed == 1)
        action->object().setActive(false);
      action->update(_member);
    }
    _name(_member.shownName());
    return UIHierarchyWindow::InitializeAsync();
  }

  MEMBERS(WindowGuildMemberEdit, UIHierarchyWindow, _name)

 private:
  /// What changes the guild ends the window, too, which shows the member as they were.
  Task<> press(eEditType type) {
    using enum eEditType;
    // The profile opens over the menu below, since this window closes after it; other actions open
    // over this window.
    const auto over = type == Profile ? _menu : Ref(object());
    const bool isDone = co_await ExcutionEvent(type, _member, over, whileAlive());
    // An action that was not done leaves the window open, and so does a finished one of another
    // type, such as Chat.
    if (isDone && (type == Profile || type == GuildKick || type == GuildAssignment ||
                   type == GuildChangeAuthority))
      Destory();
  }

  UIEvent<std::string> _name;
  TargetPlayer _member;
  Ref<SceneObject> _menu;
};

}  // namespace

void openMemberEdit(int32 uuid, std::string name, Ref<SceneObject> owner) {
  CreateWindow<WindowGuildMemberEdit>({.GroupMember = {uuid, std::move(name)}, .menu = owner},
                                      owner);
}

}  // namespace morva
