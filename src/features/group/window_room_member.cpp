#include "features/group/window_room_member.h"

#include "features/target/actions.h"
#include "state/news.h"
#include "ui/window_creater.h"

namespace morva {
namespace {

class WindowRoomMember : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GroupChatMemberEdit";
  struct WindowTransmitData {
    TargetPlayer Member;
  };
  void SetTransmitData(const WindowTransmitData& data) {
    _whom = data.Member;
    _name(_whom.shownName());
    _actions = object().allBelow<TargetEditButton>(true);
    for (auto& action : _actions)
      action->button().SetSelectedEvent(
          [this, type = action->does] { ExcutionEvent(type, _whom, object(), whileAlive()); });
    onChange(CHANGE_FLAG::GROUP_CHAT).add(_listening, bind(this, &WindowRoomMember::show));
    show();
  }

  MEMBERS(WindowRoomMember, UIHierarchyWindow, _name)

 private:
  /// Several things can be done one after the other. It stays when they leave the room, for the
  /// player may be writing to them.
  void show() {
    for (auto& action : _actions) action->update(_whom);
  }

  UIEvent<std::string> _name;
  std::vector<Ref<TargetEditButton>> _actions;
  TargetPlayer _whom;
};

}  // namespace

void openRoomMember(const TargetPlayer& whom, Ref<SceneObject> menu) {
  CreateWindow<WindowRoomMember>({whom}, menu);
}

}  // namespace morva
