/*
 * Darkens the screen, runs a task behind it and brightens it again; a change of scene is one such
 * task. `ChangeSceneWithFade` notes the script of the scene in `left`, starts the work that picks
 * the next scene and hands its task to `FadeProcessStart`. A second request for the same scene is
 * turned away by `left`, while `_latest` shows a process that a newer one has begun.
 */
#include "ui/ui_fade_screen_manager.h"

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/input/input.h"
#include "engine/task/waits.h"
#include "foundation/scene_controller.h"
#include "foundation/screen_signals.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

Task<bool> waitASecond() {
  co_await seconds(1);
  co_return true;
}

/// The script of the scene that is being left. It ends with its scene.
Global<Ref<InitializeScene>> left;

Task<bool> changeScene(std::shared_ptr<Task<eScene>> decision) {
  try {
    const eScene scene = co_await *decision;
    if (auto controller = SceneController::Instance())
      co_await controller->ChangeSceneAsync(scene, controller->whileAlive());
  } catch (...) {
    *left = nullptr;  // it can be left again
    // Goes on to `FadeProcessAsync`, which logs standard exceptions, takes `Cancelled` silently
    // and then fades in.
    throw;
  }
  co_return true;
}

Task<eScene> leaveFor(eScene scene) {
  // `left` is set before this work starts. Without a script there is no farewell to wait for.
  if (auto script = *left) co_await script->farewell();
  co_return scene;
}

}  // namespace

UIFadeScreenManager& UIFadeScreenManager::get() {
  if (!Instance()) UIResourcesLoader::create("UI_FadeScreen");
  return *Instance();
}

void UIFadeScreenManager::onCreate() {
  Singleton::onCreate();
  object().setPersistent();
  clear();
}

void UIFadeScreenManager::clear() {
  if (fadeWaitAnimeObject) {
    fadeWaitAnimeObject->setLocalRotation({});
    fadeWaitAnimeObject->setActive(false);
  }
  UpdateFadeAlpha(0);
}

void UIFadeScreenManager::UpdateFadeAlpha(float alpha) {
  input().beginIdle();  // whoever arrives looks around first
  if (!canvasGroup) return;
  canvasGroup->alpha = alpha;
  canvasGroup->touchable = alpha != 0;
}

void UIFadeScreenManager::FadeProcessStart(FadeProcessState state) {
  FadeProcessAsync(std::move(state));
}
void UIFadeScreenManager::FadeProcessStart(std::function<Task<bool>()> function) {
  FadeProcessState state;
  state.FunctionAsync = std::move(function);
  FadeProcessStart(std::move(state));
}

// A token cancelled during the fade-out skips the function but not the fade-in, which gets an
// empty token so that this one can't cut it short.
Task<> UIFadeScreenManager::FadeProcessAsync(FadeProcessState state) {
  const CancelToken token = state.CancellationTokenSource.token();
  if (token.cancelled()) co_return;
  const int32 process = ++_latest;
  // If an earlier process left the screen dark, fading from 0 again would let the scene flash up.
  if (canvasGroup->alpha < 1) co_await FadeOutAsync(state.FadeOutTime, token);
  if (!token.cancelled()) {
    try {
      WaitingMark mark;
      auto function = state.FunctionAsync ? state.FunctionAsync : waitASecond;
      co_await function();
    } catch (const std::exception&) {
      logException(std::current_exception(), "behind the dark screen");
    } catch (const Cancelled&) {
    }
    // If process 2 began while 1 was waiting, `_latest` is 2, and 1 ends here and leaves the
    // fade-in to 2.
    if (process != _latest) co_return;
    if (fadeWaitAnimeObject) fadeWaitAnimeObject->setActive(false);
  }
  // Whatever happened, the player sees the game again.
  co_await FadeInAsync(state.FadeInTime, {});
}

Task<> UIFadeScreenManager::FadeOutAsync(float seconds, CancelToken token) {
  return fade(0, 1, seconds, std::move(token));
}
Task<> UIFadeScreenManager::FadeInAsync(float seconds, CancelToken token) {
  return fade(1, 0, seconds, std::move(token));
}

Task<> UIFadeScreenManager::fade(float from, float to, float length, CancelToken token) {
  if (token.cancelled()) co_return;
  if (length <= 0) UpdateFadeAlpha(to);
  for (float elapsed = 0; elapsed < length && !token.cancelled();) {
    // Cut off at the length, so that the last step lands on `to`: for .5 seconds and frames of .2,
    // a fade-out goes through .4, .8 and 1.
    elapsed = std::min(elapsed + clock().frameSeconds(), length);
    UpdateFadeAlpha(from + (to - from) * (elapsed / length));
    co_await nextFrame();
  }
}

Task<> UIFadeScreenManager::FadeWaitAnimeAsync(CancelToken token) {
  for (float timer = 0; !token.cancelled() && fadeWaitAnimeObject;) {
    timer += clock().frameSeconds();
    // The remainder is kept, so the turning doesn't jerk: with one second a turn, 1.02 becomes
    // .02.
    if (timer > fadeWaitAnimeSecond) timer -= fadeWaitAnimeSecond;
    fadeWaitAnimeObject->setLocalRotation(
        Quaternion::euler({0, 0, -360 * timer / fadeWaitAnimeSecond}));
    co_await nextFrame();
  }
}

void ChangeSceneWithFade(eScene scene) {
  ChangeSceneWithFade([scene] { return leaveFor(scene); });
}
void ChangeSceneWithFade(std::function<Task<eScene>()> work) {
  auto script = findAny<InitializeScene>();
  if (script && script == *left) return;
  *left = script;
  // The work may ask for `left` at once, so that is set before. The pointer is shared because
  // std::function needs a lambda that can be copied.
  auto decision = std::make_shared<Task<eScene>>(work());
  UIFadeScreenManager::get().FadeProcessStart([decision] { return changeScene(decision); });
}
bool isSceneBeingLeft() { return bool(*left); }

}  // namespace morva
