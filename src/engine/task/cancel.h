// Asking work to stop. It is up to the work to listen.
#pragma once
#include <memory>

namespace morva {

/// What a wait throws when its token was cancelled. No std::exception: an ordinary catch must not
/// swallow it.
struct Cancelled {};

/// Tells whether to stop. The default token never does. Copies ask the same source; any thread may
/// ask.
class CancelToken {
 public:
  CancelToken() = default;
  /// Cancelled as soon as one of both is.
  CancelToken(const CancelToken& a, const CancelToken& b);

  bool cancelled() const { return _state && check(*_state); }
  void throwIfCancelled() const {
    if (cancelled()) throw Cancelled();
  }
  explicit operator bool() const { return _state != nullptr; }

 private:
  friend class CancelSource;
  struct State;
  static bool check(const State& state);
  std::shared_ptr<State> _state;
};

/// Cancels the tokens that it gave out. Tie it to an object by making it a member and `true`.
class CancelSource {
 public:
  explicit CancelSource(bool cancelWhenDestroyed = false);
  ~CancelSource();
  CancelSource(CancelSource&&) noexcept = default;
  CancelSource& operator=(CancelSource&& other) noexcept;

  CancelToken token() const { return _token; }
  void cancel() const;
  bool cancelled() const { return _token.cancelled(); }

 private:
  CancelToken _token;
  bool _whenDestroyed;
};

}  // namespace morva
