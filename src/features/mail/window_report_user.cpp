/*
 * Adds reporting to the actions on a player and runs the window for it. Whoever opens the window
 * with ask() waits for the callback that answer() calls, with true after a report sent in time and
 * false after cancelling. The chosen reason is kept as an index, which serves both for the text
 * shown and for the value sent.
 */
#include "features/mail/window_report_user.h"

#include "bridge/chara_id.h"
#include "engine/base/at_end.h"
#include "features/mail/mail.h"
#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "net/requests/mail.h"
#include "text/word_check.h"
#include "ui/awaited.h"
#include "ui/left_off.h"
#include "ui/log/text_log.h"
#include "ui/web/terms.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_text_list_index_select.h"
#include "ui/windows/window_web_view_terms.h"

namespace morva {
namespace {

constexpr int32 kLongest = 112;
// The position is cast to ReportReason when sending, so the order must stay the same as in that
// enum.
constexpr const char* kReasons[] = {
    // by ReportReason
    "report_cat_name"_text, "report_cat_chat"_text,  "report_cat_nuisance"_text,
    "report_cat_bug"_text,  "report_cat_fraud"_text, "report_cat_otherCategory"_text,
};

Task<bool> report(TargetPlayer whom, Ref<SceneObject> menu, CancelToken) {
  return ask<WindowReportUser>({whom}, menu);
}

const auto reporting =
    playerActions({{eEditType::TargetReport, "targetmenu_report"_text, {}, {}, report}});

}  // namespace

void tellReport(const ResultPacket& answer, const std::string& sent) {
  if (answer.result == 0)
    textLog().SetLog(MSG_INFO, sent);
  else
    textLog().say(MSG_ERROR, "sendmes_fail"_text);
}

namespace {
// endSent gets the comment as it was typed, not the cleaned one, and only on success, so a failed
// report doesn't end it.
void tellWritten(const ResultPacket& answer, const std::string& comment) {
  if (answer.result == 0) endSent({comment});
  tellReport(answer, getRString("sendmes_send_message"_text));
}
}  // namespace

void WindowReportUser::SetTransmitData(const WindowTransmitData& data) {
  _data = data;
  _name(data.Member.shownName());
  _comment->characterLimit = kLongest;
  setReason(0);
  count("");
  keepWriting(object(), fmt::format("report {}", data.Member.uuid), {_comment});
}

void WindowReportUser::setReason(int32 reason) {
  _chosen = reason;
  _reason(kReasons[reason]);
}

void WindowReportUser::count(const std::string& text) {
  _length(getRString("string_format_value_separator_value_3_digits", textLength(text), kLongest));
}

Task<> WindowReportUser::chooseReason() {
  const std::vector<std::string> reasons(std::begin(kReasons), std::end(kReasons));
  setReason(co_await ask<WindowTextListIndexSelect>({.TextList = reasons}, object()));
}

void WindowReportUser::readTerms() {
  CreateWindow<WindowWebViewTerms>({WebViewUtil::GetTermsUrl(), WebViewUtil::GetTermsCautionStr()},
                                   object());
}

Task<> WindowReportUser::send() {
  // While an earlier request of this kind is unanswered, nothing is asked or sent.
  if (isStillAsked(PI_MailWrite)) co_return;
  const auto& [uuid, name] = _data.Member;
  const std::string reason = getRString(kReasons[_chosen]);
  const std::string question =
      getRString("format_report_common1", ConvertCharaID::getNameAlwaysCharaID(name, uuid)) + "\n" +
      getRString("format_report_common2", reason) + "\n" + getRString("format_report_common3");
  // Both are taken before the first wait: the cleaned text is what goes out, the typed one is
  // compared with the field afterwards.
  const std::string written = _comment->text, comment = cleaned(written);
  if (!co_await agrees(asTyped(question), object())) co_return;
  echoToGameMaster(uuid, reason, "", comment);
  // Declared only after consent, so that declining doesn't run it; from here on it runs however
  // the function is left.
  const AtEnd unheard(tellIfCutOff);
  const auto sent =
      co_await awaited(sendReport(uuid, ReportReason(_chosen), reason, comment, whileAlive())
                           .tells(tellWritten, written));
  // On failure the window and its text stay for another try.
  if (sent->result != 0) co_return;
  if (!sent.isLate) co_return answer(true);
  // After a late success only an unchanged comment is cleared: "abc" sent and still there goes,
  // "abcd" stays.
  if (_comment->text == written) _comment->setText("");  // the player may write on
}

void WindowReportUser::answer(bool isSent) {
  if (auto told = std::exchange(_data.CallBack, nullptr)) told(isSent);
  Destory();
}

}  // namespace morva
