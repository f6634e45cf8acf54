/*
 * Waits out one asked frame and turns its state into an Ending. The first wait lasts as long as
 * the patience; under WaitsOn the frame then becomes Overdue and the wait goes on without a limit.
 * A frame that still isn't over afterwards is marked as given up.
 */
#include "net/ask.h"

#include "engine/base/log.h"
#include "engine/task/waits.h"

namespace morva {

Task<Ending> detail::endingOf(std::shared_ptr<AwaitedFrame> frame, Patience patience,
                              CancelToken token) {
  using enum AwaitedFrame::State;
  const auto isOver = [=] { return frame->isOver(); };
  bool cancelled = false;
  try {
    const bool isInTime = co_await until(isOver, patience.seconds, token);
    if (!isInTime && patience.then == Patience::WaitsOn) {
      frame->state = Overdue;
      co_await until(isOver, token);
    }
  } catch (const Cancelled&) {
    // Held back so that the frame is marked below before Cancelled is thrown again.
    cancelled = true;
  }
  if (frame->state == Came && !cancelled) co_return Ending::Answered;
  if (!frame->isOver()) frame->isGivenUp = true;
  if (frame->state == Underway) {
    frame->state = Overdue;
    auto socket = ClientSocket::Instance();
    if (socket && !cancelled) logWarning("no answer to {}", socket->Tcp().nameOf(frame->id));
    if (socket && patience.then == Patience::EndsLink)
      socket->ConnectStatus = eConnection::Disconnect;
  }
  if (cancelled) throw Cancelled();
  co_return frame->state == Lost ? Ending::LinkLost : Ending::TimedOut;
}

}  // namespace morva
