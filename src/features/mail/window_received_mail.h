// A mail, and what the player can do with it. Whatever is done to it, it closes then.
#pragma once
#include "features/mail/mail.h"
#include "net/deed.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

/// The player reads how it went. A refusal, if there is one.
Task<Verdict<ResultPacket>> removeMails(std::vector<PrimalKeyPacket> mails, CancelToken token);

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
