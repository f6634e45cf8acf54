/*
 * Runs a start scene's begin() behind the title display and turns an exception from it into a log
 * entry and a change to End.
 */
#include "scenes/start/start_scene.h"

#include "engine/base/log.h"
#include "foundation/screen_signals.h"
#include "scenes/title/title_display.h"

namespace morva {

Task<bool> StartScene::InitializeAsync() {
  TitleDisplay::Show(true);
  WaitingMark waiting;
  try {
    // A false from begin() is only passed on; such a scene has to choose its own way out.
    co_return co_await begin();
  } catch (const std::exception&) {
    logException(std::current_exception(), fmt::format("in the set-up of {}", type().name));
  }
  // A scene that is gone already must not pull the player out of the one that followed it.
  if (!destroyed()) goTo(eScene::End);
  co_return false;
}

}  // namespace morva
