// Asks whether the player wants what another player offers.
#pragma once
#include "engine/ui/label.h"
#include "ui/window_creater.h"

namespace morva {

class WindowInviteSelect : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_InviteSelect";
  enum eInviteSelectResult : int32 { Approval, Rejection, Suspension, Harassment };
  /// Said as it is: names stand in it.
  struct Line {
    std::string Text;
    uint32 Color = 0xFFFFFFFF;
  };
  struct WindowTransmitData {
    std::string WindowTitle;
    std::vector<Line> Lines;                           // as many as the template has places for
    std::string ApprovalButtonText = "trade_consent";  // none: there is nothing to accept
    std::string RejectionButtonText = "invite_no";
    bool SuspensionFlag = false;  // it may be answered later
    bool HarassmentFlag = false;  // the player may have had enough of the other
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);
  /// Answers once at most.
  void OnSelect(int32 result);

  MEMBERS(WindowInviteSelect, UIHierarchyWindow, _stringEventWindowTitleText, _lines,
          _stringEventApprovalButtonText, _stringEventRejectionButtonText, _approval, _suspension,
          _harassment, OnSelect)

 private:
  Task<> passOverEarlyTaps();

  UIEvent<std::string> _stringEventWindowTitleText, _stringEventApprovalButtonText,
      _stringEventRejectionButtonText;
  std::vector<Ref<Label>> _lines;
  Ref<SceneObject> _approval, _suspension, _harassment;  // their buttons
  std::function<void(int32)> _callBack;
};

/// Whether somebody's invitation is open.
namespace WindowCreater {
bool ShowInviteSelectWindow();
}  // namespace WindowCreater

}  // namespace morva
