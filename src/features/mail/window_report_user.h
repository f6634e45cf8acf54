// Lets the player tell the operators of somebody.
#pragma once
#include "engine/ui/input_field.h"
#include "features/target/types.h"
#include "net/packets/basic.h"
#include "ui/window_creater.h"

namespace morva {

/// Whether the operators have got it: then the log says it in these words.
void tellReport(const ResultPacket& answer, const std::string& sent);

class WindowReportUser : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ReportUser";
  struct WindowTransmitData {
    TargetPlayer Member;
    std::function<void(bool)> CallBack;  // whether the player has done it
  };
  void SetTransmitData(const WindowTransmitData& data);

  Task<> chooseReason();
  void readTerms();
  Task<> send();
  void cancel() { answer(false); }
  void count(const std::string& text);

  MEMBERS(WindowReportUser, UIHierarchyWindow, _name, _reason, _length, _comment, chooseReason,
          readTerms, send, cancel, count)

 private:
  void setReason(int32 reason);
  void answer(bool isSent);

  UIEvent<std::string> _name, _reason, _length;
  Ref<InputField> _comment;
  WindowTransmitData _data;
  int32 _chosen = 0;
};

}  // namespace morva
