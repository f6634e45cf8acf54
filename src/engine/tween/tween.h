// Movements over time:
//
//   tween(0.25f, [=](float part) { image->setAlpha(part); }).curve(Curve::OutQuart).of(object());
#pragma once
#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "engine/object/scene_object.h"
#include "engine/tween/curve.h"

namespace morva {

/// Keep it as a Ref: it ends by itself, and then the Ref is none.
class Tween final : public Kept {
 public:
  static constexpr int kEndless = -1;
  enum class Loop { Again, BackAndForth };

  Tween(float seconds, std::function<void(float)> step)
      : _seconds(std::max(seconds, 0.0f)), _step(std::move(step)) {}

  // Say these right behind tween().
  Tween& curve(Curve curve) { return _curve = curve, *this; }
  Tween& loops(int count, Loop loop = Loop::Again) { return _loops = count, _loop = loop, *this; }
  /// What moves: the tween ends with that object.
  Tween& of(const Ref<SceneObject>& target) { return _target = target, _bound = true, *this; }
  /// Called once, when it has run to its end. Inside, this tween is none already.
  Tween& then(std::function<void()> done) { return _done = std::move(done), *this; }

  void pause() { _paused = true; }
  void play() { _paused = false; }
  bool playing() const { return !_paused; }
  /// To that many seconds behind its beginning, all loops counted, and shows that moment.
  void goTo(float seconds);
  /// Ends it where it stands.
  void stop();

  float duration() const { return _seconds; }  // of one loop
  int loopCount() const { return _loops; }
  /// Seconds since this loop began.
  float elapsed() const { return float(_time - double(loop()) * _seconds); }
  /// On its way back.
  bool backwards() const { return _loop == Loop::BackAndForth && loop() % 2 == 1; }
  const Ref<SceneObject>& target() const { return _target; }

 private:
  friend class Tweens;
  void advance(float seconds);
  void finish(bool done);
  int64 loop() const;
  float part() const;

  float _seconds;
  std::function<void(float)> _step;
  Curve _curve = Curve::Linear;
  int _loops = 1;
  Loop _loop = Loop::Again;
  Ref<SceneObject> _target;
  bool _bound = false, _paused = false;
  double _time = 0;
  std::function<void()> _done;
};

/// Calls `step` once a frame, from the next one on, with the part of the way that is done. The last
/// call has the end exactly.
Tween& tween(float seconds, std::function<void(float)> step);

/// The frame loop's side.
void advanceTweens(float seconds);

}  // namespace morva
