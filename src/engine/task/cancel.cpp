/*
 * A source and its tokens share one flag, which is set once and never taken back. A token made
 * from two others has a state of its own that asks both whenever it is checked, so cancelling
 * needs no list of dependants.
 */
#include "engine/task/cancel.h"

#include <atomic>
#include <utility>

namespace morva {

struct CancelToken::State {
  std::atomic<bool> cancelled = false;
  CancelToken first, second;
};

CancelToken::CancelToken(const CancelToken& a, const CancelToken& b)
    : _state(std::make_shared<State>()) {
  _state->first = a;
  _state->second = b;
}

bool CancelToken::check(const State& state) {
  // A default token has no state and answers false, which ends the recursion.
  return state.cancelled.load(std::memory_order_acquire) || state.first.cancelled() ||
         state.second.cancelled();
}

CancelSource::CancelSource(bool cancelWhenDestroyed) : _whenDestroyed(cancelWhenDestroyed) {
  _token._state = std::make_shared<CancelToken::State>();
}

CancelSource::~CancelSource() {
  if (_whenDestroyed) cancel();
}

CancelSource& CancelSource::operator=(CancelSource&& other) noexcept {
  // The work tied to the old token must hear of its end before that token is replaced.
  if (_whenDestroyed) cancel();
  _token = std::move(other._token);
  _whenDestroyed = other._whenDestroyed;
  return *this;
}

void CancelSource::cancel() const {
  // A source that was moved from has no state, so its destructor cancels nothing.
  if (_token._state) _token._state->cancelled.store(true, std::memory_order_release);
}

}  // namespace morva
