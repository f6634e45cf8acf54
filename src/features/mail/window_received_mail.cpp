#include "features/mail/window_received_mail.h"

#include "features/friend_block/block.h"
#include "features/mail/window_report_user.h"
#include "features/mail/window_write_mail.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/mail.h"
#include "state/account_ban.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/party.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {

Task<bool> removeMails(std::vector<PrimalKeyPacket> mails, CancelToken token) {
  const auto answer = co_await awaited(DeleteMails(std::move(mails), token));
  const bool isDone = answer && answer->result == 0;
  textLog().say(isDone ? MSG_INFO : MSG_ERROR,
                isDone ? "recvmes_delete_message"_text : "recvmes_fail_delete"_text);
  co_return isDone;
}

void WindowReceivedMail::SetTransmitData(const WindowTransmitData& data) {
  _mail = data.MailTitle;
  _callBack = data.CallBack;
  const std::string pattern = getRString("datetime_full_display_format");
  _title(_mail.title());
  _time(_mail.sent().GetDateTimeText(pattern));
  _sender(_mail.sender());
  _text(_mail.text());
  if (_mail.itemsLeft() > 0)
    _item(fmt::format("{} {}{}", _mail.itemName(), _mail.itemsLeft(),
                      getRString("sendmes_quantity")));
  else
    _item(_mail.bearsItem() ? AddTextColorTag(getRString("recvmes_already_get"), COLOR_GRAY) : "");
  _limit(_mail.invitation()
             ? getRString("recvmes_answer_until", _mail.end().GetDateTimeText(pattern))
             : "");
  _fromPlayer(_mail.isFromPlayer());
  _hasItem(_mail.itemsLeft() > 0);
  _invites(_mail.invitation());
}

void WindowReceivedMail::close() {
  if (auto told = std::exchange(_callBack, nullptr)) told();
  Destory();
}

void WindowReceivedMail::reply() {
  CreateWindow<WindowWriteMail>(
      {.TargetUUID = _mail.head.fromavataruuid, .TargetTitle = _mail.head.title}, object());
}

Task<> WindowReceivedMail::take() {
  if (!mayTrade() || isBanned()) {
    textLog().say(MSG_ERROR, "ban_mes");
    co_return;
  }
  if (!_mail.item || customer().part<ItemBag>().packing().room(*_mail.item) < _mail.itemsLeft()) {
    co_await ask<WindowConfirm>({.MessageText = "recvmes_full_itembag", .ButtonText = "close"},
                                object());
    co_return;
  }
  if (!co_await agrees(getRString("recvmes_recv_item") + "\n" + getRString("are_you_ok"), object(),
                       "recvmes_recv"))
    co_return;
  const auto answer = co_await awaited(AnswerMail(_mail.key(), true, whileAlive()));
  if (!answer) co_return;
  if (answer->result == ERR_Success) {
    textLog().say(MSG_INFO, "recvmes_get_item");
    textLog().say(MSG_ITEM, "format_native_get",
                  _mail.item ? _mail.item->getNameAddAngleBrackets() : "");
  } else {
    textLog().say(MSG_ERROR, answer->result == ERR_Expiration_Over
                                 ? "mini_mail_receive_delete_expired"_text
                                 : "resmail_invite_fail"_text);
  }
  close();
}

Task<> WindowReceivedMail::remove() {
  if (co_await agrees("recvmes_really_delete", object(), "delete")) co_await erase();
}

Task<> WindowReceivedMail::erase() {
  co_await removeMails({_mail.key()}, whileAlive());
  close();
}

/// An answered invitation goes, whatever came of it.
Task<> WindowReceivedMail::answerInvitation(bool accepts) {
  const auto& words = *_mail.invitation();
  if (!co_await agrees(accepts ? words.acceptance : words.refusal, object(),
                       accepts ? "resmail_assent" : "resmail_denial"))
    co_return;
  const bool isTooMuch =
      _mail.head.type == Mail::FRIEND_INVITE && customer().part<Friends>().isFull();
  const auto answer =
      co_await awaited(AnswerMail(_mail.key(), accepts && !isTooMuch, whileAlive()));
  if (!accepts) textLog().say(MSG_ERROR, words.refused);
  if (accepts && isTooMuch)
    textLog().say(MSG_ERROR, "targetmenu_frined_max");
  else if (accepts && answer && answer->result != ERR_Success)
    textLog().say(MSG_ERROR, "resmail_invite_fail");
  co_await erase();
}

Task<> WindowReceivedMail::block() {
  co_await registerPlayer(_mail.head.fromavataruuid, object(), whileAlive());
}

Task<> WindowReceivedMail::report() {
  if (co_await ask<WindowReportUser>({{_mail.head.fromavataruuid, _mail.head.name}}, object()))
    close();
}

}  // namespace morva
