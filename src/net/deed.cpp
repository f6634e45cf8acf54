/*
 * Waits for the answer to a deed and tells the player in the chat log how deeds stand. When the
 * patience ends, the wait first pings the server, and only if the frame still isn't over does it
 * become Overdue and the state slow. From then on it waits without a limit until the frame is over
 * or given up. The frame's state decides the outcome: untilAnswered returns normally for Came
 * alone and otherwise throws Cancelled.
 */
#include "net/deed.h"

#include <cmath>

#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "net/packets/login.h"
#include "state/chat_log.h"
#include "state/customer.h"

namespace morva {

namespace {
using namespace detail;

/// While the whole line is held up, the answer may come with the rest: nothing else would go on
/// either.
Task<> untilServerGoesOn(std::shared_ptr<AwaitedFrame> frame, CancelToken token) {
  clientSocket().SendZeroPacket(PI_Ping);
  co_await until([=] { return frame->isOver() || clientSocket().Tcp().hasPassedOver(*frame); },
                 TcpConnection::ErrorTime, std::move(token));
}

Task<> untilOver(std::shared_ptr<AwaitedFrame> frame, std::shared_ptr<DeedState> state,
                 Patience patience, CancelToken token) {
  const auto isOver = [=] { return frame->isOver() || frame->isGivenUp; };
  if (co_await until(isOver, patience.seconds, token)) co_return;
  co_await untilServerGoesOn(frame, token);
  if (frame->isOver()) co_return;
  logWarning("no answer to {} yet", clientSocket().Tcp().nameOf(frame->id));
  frame->state = AwaitedFrame::State::Overdue;
  state->isSlow = true;
  co_await until(isOver, std::move(token));
}

}  // namespace

Task<> detail::untilAnswered(std::shared_ptr<AwaitedFrame> frame, std::shared_ptr<DeedState> state,
                             Patience patience, CancelToken token) {
  using enum AwaitedFrame::State;
  // Runs on every way out, a throw from the wait included, so a frame left Underway ends as
  // Overdue.
  const AtEnd overdue([=] {
    if (frame->state == Underway) frame->state = Overdue;
    // Who would have waited for ever has called it off.
    if (std::isinf(patience.seconds) && !frame->isOver()) frame->isGivenUp = true;
  });
  co_await untilOver(frame, state, patience, std::move(token));
  if (frame->state != Came) throw Cancelled();
}

// Takes no token, so it waits however long the frame needs; `tell` runs only for Lost.
Task<> detail::tellIfLost(std::shared_ptr<const AwaitedFrame> frame, void (*tell)()) {
  co_await until([=] { return frame->isOver(); });
  if (frame->state == AwaitedFrame::State::Lost) tell();
}

// One id underway is enough to give true and a line in the chat log. An empty list gives false.
bool isStillAsked(std::initializer_list<uint16> answerIds) {
  const auto isUnderway = [](uint16 id) { return clientSocket().Tcp().isUnderway(id); };
  if (std::ranges::none_of(answerIds, isUnderway)) return false;
  customer().part<ChatLog>().add(ChatLog::ERROR, getRString("deed_underway"_text));
  return true;
}

// `name` is itself a text key: it is looked up first, then put into the sentence.
void logDeed(const std::string& name, bool isDone) {
  customer().part<ChatLog>().add(
      isDone ? ChatLog::INFO : ChatLog::ERROR,
      getRString(isDone ? "deed_done"_text : "deed_refused"_text, getRString(name)));
}

void logIfDone(const ResultPacket& answer, const std::string& name) {
  if (answer.result == 0) logDeed(name, true);
}

void logTradeInDoubt() {
  customer().part<ChatLog>().add(ChatLog::ERROR, getRString("trade_unknown"_text));
}

}  // namespace morva
