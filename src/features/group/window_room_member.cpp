#include "features/group/window_room_member.h"

#include "features/target/actions.h"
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
    for (auto& action : _actions) {
      action->update(_whom);
      action->button().SetSelectedEvent([this, type = action->does] { act(type); });
    }
  }

  MEMBERS(WindowRoomMember, UIHierarchyWindow, _name, _actions)

 private:
  Task<> act(eEditType type) {
    if (co_await ExcutionEvent(type, _whom, object(), whileAlive())) Destory();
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
