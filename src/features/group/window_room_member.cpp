#include "features/group/window_room_member.h"

#include "features/target/actions.h"
#include "ui/window_creater.h"

namespace morva {
namespace {

/// Several things can be done one after the other. It stays when they leave the room, for the
/// player may be writing to them.
class WindowRoomMember : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GroupChatMemberEdit";
  struct WindowTransmitData {
    TargetPlayer Member;
  };
  void SetTransmitData(const WindowTransmitData& data) {
    _name(data.Member.shownName());
    for (auto& action : object().allBelow<TargetEditButton>(true)) {
      action->button().SetSelectedEvent([this, type = action->does, whom = data.Member] {
        ExcutionEvent(type, whom, object(), whileAlive());
      });
      action->update(data.Member);
    }
  }

  MEMBERS(WindowRoomMember, UIHierarchyWindow, _name)

 private:
  UIEvent<std::string> _name;
};

}  // namespace

void openRoomMember(const TargetPlayer& whom, Ref<SceneObject> menu) {
  CreateWindow<WindowRoomMember>({whom}, menu);
}

}  // namespace morva
