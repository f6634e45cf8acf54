/*
 * Shows one mail and carries out what the player chooses to do with it. SetTransmitData keeps a
 * copy of the mail and fills the bound fields from it; taking, deleting and answering then ask for
 * consent, send a request by the mail's key and wait for the verdict. An answer in time closes the
 * window through close(), which also informs the opener. After a late one the window may still be
 * in use, so each action decides by the result whether to close or to change what is shown.
 */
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

namespace {

// Empty without an item; the number appears only from two on, so three left give "name ×3" and a
// single one just the name.
std::string giftOf(const Mail& mail) {
  if (!mail.item) return "";
  const std::string name = mail.item->getNameAddAngleBrackets();
  return mail.itemsLeft() > 1 ? fmt::format("{} ×{}", name, mail.itemsLeft()) : name;
}

void tellDeletion(const ResultPacket& answer) {
  const bool isDone = answer.result == 0;
  textLog().say(isDone ? MSG_INFO : MSG_ERROR,
                isDone ? "recvmes_delete_message"_text : "recvmes_fail_delete"_text);
}

void tellRefusal(const ResultPacket& answer) {
  const bool isTooLate = answer.result == ERR_Expired || answer.result == ERR_Expiration_Over;
  textLog().say(MSG_ERROR,
                isTooLate ? "mini_mail_receive_delete_expired"_text : "resmail_invite_fail"_text);
}

void tellGift(const ResultPacket& answer, const std::string& gift) {
  if (answer.result != ERR_Success) return tellRefusal(answer);
  textLog().say(MSG_INFO, "recvmes_get_item");
  textLog().say(MSG_ITEM, "format_native_get", gift);
}

/// An answered invitation goes, whatever came of it. `refusal` says why it isn't accepted; of a new
/// friend, party or guild the server tells.
void endInvitation(const ResultPacket& answer, const PrimalKeyPacket& mail, const char* refusal) {
  // At most one line is logged here: a refusal decided on this side goes before an error from the
  // server, and success stays silent.
  if (refusal)
    textLog().say(MSG_ERROR, refusal);
  else if (answer.result != ERR_Success)
    tellRefusal(answer);
  // Runs in each case, with an empty token instead of the window's, since the window may close
  // right after the answer. Only a failed deletion is logged, as the invitation has had its own
  // line.
  DeleteMail(mail, {}).tells([](const ResultPacket& deleted) {
    if (deleted.result != 0) tellDeletion(deleted);
  });
}

}  // namespace

/// Asked all at once. The player reads one line in time, else one of each.
Task<Verdict<ResultPacket>> removeMails(std::vector<PrimalKeyPacket> mails, CancelToken token) {
  std::vector<Deed<Verdict<ResultPacket>>> questions;
  for (auto& mail : mails)
    questions.push_back(DeleteMail(std::move(mail), token).tellsIfLate(tellDeletion));
  const auto answers = co_await awaited(std::move(questions));
  const auto isRefusal = [](const auto& answer) { return answer->result != 0; };
  // The projection is a bool, so this finds the first refusal, or the first answer if there is
  // none: results 0, 5, 7 give 5. The list of mails must not be empty, or there would be nothing
  // to dereference.
  auto worst = *std::ranges::max_element(answers, {}, isRefusal);
  // From here isLate speaks for the whole set, even if the chosen answer itself came in time.
  worst.isLate = std::ranges::any_of(answers, &Verdict<ResultPacket>::isLate);
  // With no late answer, one line stands for all mails. Otherwise the late ones are left to the
  // handler given to tellsIfLate, and only refusals that came in time are added here.
  if (!worst.isLate)
    tellDeletion(*worst);
  else
    for (const auto& answer : answers)
      if (!answer.isLate && isRefusal(answer)) tellDeletion(*answer);
  co_return worst;
}

void WindowReceivedMail::SetTransmitData(const WindowTransmitData& data) {
  _mail = data.MailTitle;
  _callBack = data.CallBack;
  const std::string pattern = getRString("datetime_full_display_format");
  _title(_mail.title());
  _time(_mail.sent().GetDateTimeText(pattern));
  _sender(_mail.sender());
  _text(_mail.text());
  // Three cases: items left show name and number, a gift already taken shows a grey note, and a
  // mail that never had one shows nothing.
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
  // The callback is emptied before it is called, so it can't be told twice, even if it leads back
  // here.
  if (auto told = std::exchange(_callBack, nullptr)) told();
  Destory();
}

void WindowReceivedMail::reply() {
  const auto& head = _mail.head;
  CreateWindow<WindowWriteMail>(
      {.TargetUUID = head.fromavataruuid, .TargetName = head.name, .TargetTitle = head.title},
      object());
}

Task<> WindowReceivedMail::take() {
  if (!mayTrade() || isBanned()) {
    textLog().say(MSG_ERROR, "ban_mes");
    co_return;
  }
  // The whole gift must fit: with five left and room for three nothing is requested. A mail
  // without item data ends here too, and the test for it must come first because the item is
  // dereferenced next.
  if (!_mail.item || customer().part<ItemBag>().packing().room(*_mail.item) < _mail.itemsLeft()) {
    co_await ask<WindowConfirm>({.MessageText = "recvmes_full_itembag", .ButtonText = "close"},
                                object());
    co_return;
  }
  if (!co_await agrees(getRString("recvmes_recv_item") + "\n" + getRString("are_you_ok"), object(),
                       "recvmes_recv"))
    co_return;
  const auto answer =
      co_await awaited(AnswerMail(_mail.key(), true, whileAlive()).tells(tellGift, giftOf(_mail)));
  if (!answer.isLate) co_return close();  // opened anew, it is as the server has it
  // A late failure leaves the gift on offer; a late success only marks it as taken, since the
  // window stays open.
  if (answer->result != ERR_Success) co_return;
  _item(AddTextColorTag(getRString("recvmes_already_get"), COLOR_GRAY));
  _hasItem(false);
}

Task<> WindowReceivedMail::remove() {
  const auto question = deletionQuestion("recvmes_really_delete", _mail.itemsLeft() > 0);
  if (co_await agrees(question, object(), "delete")) co_await erase();
}

Task<> WindowReceivedMail::erase() {
  const auto answer = co_await removeMails({_mail.key()}, whileAlive());
  // In time, even a refusal closes the window; a late refusal leaves it open.
  if (!answer.isLate || answer->result == 0) close();
}

// Needs a mail with an invitation, as its words are dereferenced at once; _invites is set from the
// same value.
Task<> WindowReceivedMail::answerInvitation(bool accepts) {
  const auto& words = *_mail.invitation();
  if (!co_await agrees(accepts ? words.acceptance : words.refusal, object(),
                       accepts ? "resmail_assent" : "resmail_denial"))
    co_return;
  const bool isTooMuch =
      _mail.head.type == Mail::FRIEND_INVITE && customer().part<Friends>().isFull();
  // A reason here turns the answer into a no, even if the player accepted: with a full friend
  // list, a friend invitation is answered with false and the log names the full list. Null means a
  // real acceptance.
  const char* refusal = !accepts    ? words.refused
                        : isTooMuch ? "targetmenu_frined_max"_text
                                    : nullptr;
  const auto answer = co_await awaited(
      AnswerMail(_mail.key(), !refusal, whileAlive()).tells(endInvitation, _mail.key(), refusal));
  if (!answer.isLate) co_return close();
  _invites(false);  // it is deleted now
}

Task<> WindowReceivedMail::block() {
  co_await registerPlayer(_mail.head.fromavataruuid, object(), whileAlive());
}

Task<> WindowReceivedMail::report() {
  // Cancelling the report gives false and leaves the mail open.
  if (co_await ask<WindowReportUser>({{_mail.head.fromavataruuid, _mail.head.name}}, object()))
    close();
}

}  // namespace morva
