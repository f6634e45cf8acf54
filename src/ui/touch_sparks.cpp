// Sparks where fingers touch, and where buttons say that they were pressed.
#include "bridge/options.h"
#include "engine/draw/particles.h"
#include "engine/host/host.h"
#include "engine/input/input.h"
#include "engine/ui/canvas.h"
#include "foundation/screen_signals.h"

namespace morva {
namespace {

// Draws a soft dot in code. It is white throughout and only its alpha varies, so the colour is
// left to the bursts.
std::shared_ptr<Texture> glowingDot() {
  constexpr int kSide = 32;
  Image image(kSide, kSide);
  for (int y = 0; y < kSide; ++y)
    for (int x = 0; x < kSide; ++x) {
      // Takes the middle of each pixel, on a scale from -1 to 1: x = 0 gives -0.96875 and x = 31
      // gives 0.96875.
      const Vector2 from{(float(x) + .5f) / kSide * 2 - 1, (float(y) + .5f) / kSide * 2 - 1};
      // Corners lie farther than 1 from the middle and would turn negative without the max.
      // Squared below, the light falls off faster: halfway out it is .5, and the alpha .25.
      const float light = std::max(1 - length(from), 0.f);
      image.setColor(x, y, {1, 1, 1, light * light});
    }
  return std::make_shared<Texture>(std::move(image));
}

/// On the canvas over all scenes, in its units.
class TapEffect : public Component {
 public:
  void onCreate() override {
    const auto dot = glowingDot();
    for (auto& burst : _bursts) {
      burst = SceneObject::create("TouchSpark", &object()).add<Particles>();
      burst->texture = dot;
      burst->count = 9;
      burst->lifetime = .4f;
      burst->radius = 10, burst->speed = 190;
      burst->startSize = 34, burst->endSize = 8;
      burst->startColor = {1, .92f, .65f, .9f}, burst->endColor = {.5f, .83f, .78f, 0};
      burst->object().setLayer(kUILayer);
    }
    screenSignals().touch.add(_listening, bind(this, &TapEffect::press));
  }

  void onStep() override {
    // Asked again in each step, so that the sparks stay in front when the canvas's queue changes.
    if (auto canvas = canvasOf(object()))
      for (auto& burst : _bursts) burst->queue = canvas->queueInFront();
    for (auto& touch : input().touches())
      if (touch.phase == Touch::Began) spark(touch.position);
  }

  MEMBERS(TapEffect, Component)

 private:
  // Vibration and sparks have an option each, so a press still vibrates while sparks are switched
  // off.
  void press(Vector2 pixel) {
    constexpr int32 kMoment = 5;  // milliseconds
    if (options().MobileVibrationFlag == Options::SETTING_ON) host().vibrate(kMoment);
    spark(pixel);
  }
  void spark(Vector2 pixel) {
    if (options().TapEffectDispFlag != Options::SETTING_ON) return;
    // Bursts are taken in turn: the sixth spark uses the first burst again.
    auto& burst = *_bursts[_next++ % std::size(_bursts)];
    burst.object().setPosition({pixel.x, pixel.y, 0});
    burst.play();
  }

  Ref<Particles> _bursts[5];  // so many fingers at once
  size_t _next = 0;
};

}  // namespace
}  // namespace morva
