#include "ui/windows/island_words.h"

#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "ui/in_app/in_app_create.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/windows/ask.h"

namespace morva::IslandWords {

Task<> tellFailure(Ref<SceneObject> owner) {
  return tell("island_miss_com"_text, std::move(owner));
}

Task<> tellSilence(Ref<SceneObject> owner) {
  return tell("timeouted_signal"_text, std::move(owner));
}

void returnToTitle() {
  InAppCreateSystemConfirmWindow("stall_system_erro"_text, "ok",
                                 [] { ChangeSceneWithFade(eScene::Title); });
}

}  // namespace morva::IslandWords
