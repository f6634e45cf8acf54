/*
 * Turns what becomes of a request to the server into what the player is told. The tell functions
 * hand a fixed text to tell(), isDone waits for a deed and reports a refusal itself, and
 * returnToTitle changes the scene from a window's button.
 */
#include "ui/windows/island_words.h"

#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "ui/awaited.h"
#include "ui/in_app/in_app_create.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/windows/ask.h"

namespace morva::IslandWords {

Task<> tellRefusal(Ref<SceneObject> owner) { return tell("server_refused"_text, std::move(owner)); }

Task<bool> isDone(Deed<bool> deed, Ref<SceneObject> owner) {
  const auto answer = co_await answeredInTime(std::move(deed));
  // Silence and refusal both end as false, but only a refusal is told here, and the caller waits
  // until it has been read.
  if (answer && !*answer) co_await tellRefusal(owner);
  co_return answer.value_or(false);
}

Task<> tellSilence(Ref<SceneObject> owner) {
  return tell("timeouted_signal"_text, std::move(owner));
}

Task<> tellUnstored(Ref<SceneObject> owner) {
  return tell("island_unstored"_text, std::move(owner));
}

void returnToTitle(const std::string& why) {
  InAppCreateSystemConfirmWindow(why, "ok", [] { ChangeSceneWithFade(eScene::Title); });
}

}  // namespace morva::IslandWords
