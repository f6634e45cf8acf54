// A mail, and what the player can do with it. Whatever is done to it, it closes then.
#pragma once
#include <optional>

#include "features/mail/mail.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

/// True when they are gone; none when the player has gone on. They read how it went.
Task<std::optional<bool>> removeMails(std::vector<PrimalKeyPacket> mails, CancelToken token);

class WindowReceivedMail : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ReceivedMail";
  struct WindowTransmitData {
    Mail MailTitle;
    std::function<void()> CallBack;  // the player has done with it
  };
  void SetTransmitData(const WindowTransmitData& data);

  void reply();
  Task<> take();
  Task<> remove();
  Task<> block();
  Task<> report();
  Task<> accept() { return answerInvitation(true); }
  Task<> refuse() { return answerInvitation(false); }

  MEMBERS(WindowReceivedMail, UIHierarchyWindow, _title, _time, _sender, _text, _item, _limit,
          _fromPlayer, _hasItem, _invites, reply, take, remove, block, report, accept, refuse)

 private:
  Task<> erase();
  Task<> answerInvitation(bool accepts);
  void close();

  UIEvent<std::string> _title, _time, _sender, _text, _item, _limit;
  UIEvent<bool> _fromPlayer, _hasItem, _invites;
  Mail _mail;
  std::function<void()> _callBack;
};

}  // namespace morva
