/*
 * Counts lines within a stretch of time and locks when there are too many. The time left is kept
 * in the preferences, so starting the game again doesn't end the lock.
 */
#include "features/chat/flood_lock.h"

#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "engine/settings/preferences.h"
#include "foundation/localized_text.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

constexpr auto kLockKey = "CHAT_LIMIT_TIME";
const auto placedFloodLock = inScenes<ChatFloodLock>("Game", "Island");

void keep(float seconds) {
  preferences().set(kLockKey, seconds);
  preferences().save();
}

}  // namespace

bool ChatFloodLock::pass() {
  if (_left > 0) {
    textLog().say(MSG_ERROR, "chat_limit_message", int32(_left), getRString("sec"));
    return false;
  }
  const double now = clock().frameTime();
  // The stretch begins with its first line and doesn't slide: lines at 100, 104 and 109 lock, but
  // one at 111 instead of 109 counts as the first again.
  if (now - _first > CHAT_COUNT_TIME) _count = 0, _first = now;
  if (++_count == LIMIT_COUNT) {
    // Puts the start far enough back for the count to begin anew after the lock.
    _first = -CHAT_COUNT_TIME;
    keep(_left = LIMIT_TIME);
  }
  return true;
}

void ChatFloodLock::onCreate() {
  Singleton::onCreate();
  _left = preferences().get(kLockKey, 0.f);
}

void ChatFloodLock::onStep() {
  // Writes only in the step in which the lock ends, not in every frame.
  if (_left > 0 && (_left -= clock().frameSeconds()) <= 0) keep(0);
}

/// The phone may end the game in the background.
void ChatFloodLock::onPause() {
  if (_left > 0) keep(_left);
}
void ChatFloodLock::onDestroy() { onPause(); }

}  // namespace morva
