// Long steps and changes of scene happen behind a dark screen.
#pragma once
#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "engine/ui/opacity_group.h"

namespace morva {

/// Its overlay outlives the scene that it covers. Whoever needs one gets it from here.
class UIFadeScreenManager : public Singleton<UIFadeScreenManager> {
 public:
  static constexpr float FadeOutDefaultSecond = 0.5f, FadeInDefaultSecond = 0.25f,
                         FadeWaitDefaultSecond = 1;

  struct FadeProcessState {
    float FadeOutTime = FadeOutDefaultSecond;  // the screen darkens
    float FadeInTime = FadeInDefaultSecond;
    std::function<Task<bool>()> FunctionAsync;  // while it is dark; none: one second
    CancelSource CancellationTokenSource;

    bool IsFadeCancel() const { return CancellationTokenSource.cancelled(); }
  };

  /// The scene's manager, made if there is none.
  static UIFadeScreenManager& get();

  void FadeProcessStart(FadeProcessState state);
  void FadeProcessStart(std::function<Task<bool>()> function);
  Task<> FadeProcessAsync(FadeProcessState state);
  Task<> FadeOutAsync(float seconds, CancelToken token);
  Task<> FadeInAsync(float seconds, CancelToken token);
  /// Turns the wait mark until it is cancelled.
  Task<> FadeWaitAnimeAsync(CancelToken token);
  /// Touches pass only while it is 0.
  void UpdateFadeAlpha(float alpha);

  void onCreate() override;

  MEMBERS(UIFadeScreenManager, Singleton<UIFadeScreenManager>, canvasGroup, fadeWaitAnimeObject,
          fadeWaitAnimeSecond)

 private:
  Task<> fade(float from, float to, float seconds, CancelToken token);
  void clear();

  int32 _latest = 0;  // counts the processes: only the last one lifts the darkness
  Ref<OpacityGroup> canvasGroup;
  Ref<SceneObject> fadeWaitAnimeObject;
  float fadeWaitAnimeSecond = FadeWaitDefaultSecond;
};

enum class eScene : int32;
/// Changes the scene behind a dark screen, and doesn't wait for it. A scene that is being left
/// already goes where the first call said.
void ChangeSceneWithFade(eScene scene);
/// The same with work that begins at once and tells in the end which scene it leads to.
void ChangeSceneWithFade(std::function<Task<eScene>()> work);
/// Whoever says anything now isn't heard before the next scene.
bool isSceneBeingLeft();

}  // namespace morva
