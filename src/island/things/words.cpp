#include "island/things/words.h"

#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "ui/in_app/in_app_create.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva::IslandWords {

Task<bool> agrees(std::string question, Ref<SceneObject> owner) {
  return ask<WindowYesNoSelect>({.Title = "island", .Message = std::move(question)},
                                std::move(owner));
}

Task<> tell(std::string keyOrText, Ref<SceneObject> owner) {
  co_await ask<WindowConfirm>({.MessageText = getRString(keyOrText), .ButtonText = "ok"},
                              std::move(owner));
}

Task<> tellFailure(Ref<SceneObject> owner) {
  return tell("island_miss_com"_text, std::move(owner));
}

void returnToTitle() {
  InAppCreateSystemConfirmWindow("stall_system_erro"_text, "ok",
                                 [] { ChangeSceneWithFade(eScene::Title); });
}

}  // namespace morva::IslandWords
