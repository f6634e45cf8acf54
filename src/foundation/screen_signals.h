// Small things that game logic wants seen at once. Whoever draws them listens; unheard, they pass.
#pragma once
#include <string>

#include "engine/base/callback_list.h"
#include "engine/math/vector.h"

namespace morva {

struct ScreenSignals {
  CallbackList<const std::string&> toast;
  CallbackList<Vector2> touch;                   // in pixels
  CallbackList<bool> waiting;                    // the waiting mark comes or goes
  CallbackList<bool> waitingAside;               // it is small, and not in the middle
  CallbackList<const std::string&> systemError;  // opens the window that says so
};
ScreenSignals& screenSignals();

/// Says something for a moment; "@" begins a new line.
void makeToast(std::string_view message);
inline void ButtonEffect(float x, float y) { screenSignals().touch({x, y}); }
inline void StartLoadAnime() { screenSignals().waiting(true); }
inline void StopLoadAnime() { screenSignals().waiting(false); }

/// The waiting mark, as long as this lives.
struct WaitingMark {
  WaitingMark() { StartLoadAnime(); }
  ~WaitingMark() { StopLoadAnime(); }
  WaitingMark(const WaitingMark&) = delete;
};

}  // namespace morva
