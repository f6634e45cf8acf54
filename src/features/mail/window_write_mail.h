// Lets the player write to somebody, and send something along.
#pragma once
#include "engine/ui/input_field.h"
#include "state/item.h"
#include "ui/window_creater.h"

namespace morva {

class WindowWriteMail : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_WriteMail";
  struct WindowTransmitData {
    int32 TargetUUID = 0;     // 0: the player chooses
    std::string TargetName;   // who wrote from nearby may be gone by now
    std::string TargetTitle;  // of the mail that this one answers
  };
  void SetTransmitData(const WindowTransmitData& data);

  Task<> chooseReceiver();
  Task<> chooseItem();
  Task<> send();

  MEMBERS(WindowWriteMail, UIHierarchyWindow, _receiver, _item, _title, _body, chooseReceiver,
          chooseItem, send)

 private:
  void show();
  /// What is written, and to whom.
  std::string kind() const;

  UIEvent<std::string> _receiver, _item;
  Ref<InputField> _title, _body;
  int32 _to = 0;
  std::string _toName;        // as last heard
  bool _isToAnybody = false;  // its receiver may be chosen last
  std::string _answered;      // the title of the mail that it answers
  ItemRef _gift;
  int32 _count = 0;
};

}  // namespace morva
