/*
 * Waits for the deed to be done or slow; a cancellation that isn't the token's own counts as
 * Unanswered.
 */
#include "net/passage.h"

namespace morva {

Task<Passage> passage(Deed<bool> way, CancelToken token) {
  try {
    co_await until([&] { return way.done() || way.isSlow(); }, token);
    if (way.done()) co_return co_await way ? Passage::Granted : Passage::Refused;
  } catch (const Cancelled&) {  // with the link
    token.throwIfCancelled();
  }
  co_return Passage::Unanswered;
}

}  // namespace morva
