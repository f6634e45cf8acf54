// Shows what game logic signals, over all scenes.
#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "engine/ui/label.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/ui_rect.h"
#include "foundation/screen_signals.h"
#include "ui/in_app/in_app_create.h"

namespace morva {
namespace {

class ScreenSignalsDisplay : public Component {
 public:
  void onCreate() override {
    object().setPersistent();
    screenSignals().toast.add(_listening, bind(this, &ScreenSignalsDisplay::say));
    screenSignals().waiting.add(_listening, bind(this, &ScreenSignalsDisplay::wait));
    screenSignals().waitingAside.add(_listening, bind(this, &ScreenSignalsDisplay::setAside));
    screenSignals().systemError.add(
        _listening, [](const std::string& error) { InAppCreateSystemConfirmWindow(error); });
  }

  void onStep() override {
    constexpr float kTurns = 0.9f, kFading = 4;  // a second
    constexpr float kShort = 0.5f;               // waits that need no mark, in seconds
    const float passed = clock().frameSeconds();
    _waited = _waits ? _waited + passed : 0;
    const float change = _waited > kShort ? passed : -passed;
    _mark->alpha = std::clamp(_mark->alpha + change * kFading, 0.f, 1.f);
    _turned = std::fmod(_turned + passed * kTurns, 1.f);
    if (_mark->alpha > 0)
      _mark->object().setLocalRotation(Quaternion::euler({0, 0, -360 * _turned}));
    _toastLeft = std::max(_toastLeft - passed, 0.f);
    const float toastChange = (_toastLeft > kToastFades ? passed : -passed) / kToastFades;
    _toast->alpha = std::clamp(_toast->alpha + toastChange, 0.f, 1.f);
  }

  MEMBERS(ScreenSignalsDisplay, Component, _mark, _toast, _words)

 private:
  static constexpr float kToastStays = 2, kToastFades = .3f;  // seconds
  /// What shows already isn't said again. Long messages take several lines, and time to read them.
  void say(const std::string& message) {
    constexpr float kWidest = 1400;
    constexpr float kReadASecond = 25;  // bytes: eight Japanese characters
    constexpr float kLongest = 10;      // seconds: it covers what lies below
    if (_toastLeft > 0 && _words->text == message) return;
    _words->text = message;
    rectOf(*_words).setWidth(std::min(_words->needed(Axis::Horizontal), kWidest));
    const float stays = std::clamp(float(message.size()) / kReadASecond, kToastStays, kLongest);
    _toastLeft = kToastFades + stays + kToastFades;
  }
  void setAside(bool aside) {
    rectOf(*_mark).setPosition(aside ? Vector2{800, -380} : Vector2{});
    _mark->object().setLocalScale(aside ? Vector3{.5f, .5f, .5f} : Vector3{1, 1, 1});
  }
  void wait(bool begins) { _waits = std::max(_waits + (begins ? 1 : -1), 0); }

  Ref<OpacityGroup> _mark, _toast;
  Ref<Label> _words;
  int32 _waits = 0;  // several may be under way
  float _waited = 0, _turned = 0, _toastLeft = 0;
};

/// Puts the display into the first scene.
class ScreenSignalsOpener : public Component {
  void onCreate() override { UIResourcesLoader::create("UI_ScreenSignals"); }
  MEMBERS(ScreenSignalsOpener, Component)
};
const auto placedScreenSignalsOpener = inScenes<ScreenSignalsOpener>("Initialize");

}  // namespace
}  // namespace morva
