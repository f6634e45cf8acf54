/*
 * Runs timed movements: tween() puts one in a shared list, and advanceTweens() moves it on by the
 * frame's seconds and hands its step the eased part. A tween keeps one running time for all its
 * loops, from which loop(), elapsed() and part() are derived. One that has ended stays in the list
 * until the sweep behind the loop.
 */
#include "engine/tween/tween.h"

#include <algorithm>
#include <cmath>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace morva {

class Tweens {
 public:
  Tween& add(std::shared_ptr<Tween> tween) { return *_all.emplace_back(std::move(tween)); }

  void advance(float seconds) {
    size_t present = _all.size();  // those begun meanwhile wait for the next frame
    for (size_t i = 0; i < present; ++i) {
      // A copy of the pointer, since a step may begin another tween, and the vector may then move
      // its elements.
      auto tween = _all[i];
      if (tween->destroyed()) continue;
      try {
        tween->advance(seconds);
      } catch (...) {
        logException(std::current_exception(), "in a tween");
        if (!tween->destroyed()) tween->end();
      }
    }
    std::erase_if(_all, [](auto& tween) { return tween->destroyed(); });
  }

 private:
  std::vector<std::shared_ptr<Tween>> _all;
};

namespace {
Global<Tweens> tweens;
}  // namespace

Tween& tween(float seconds, std::function<void(float)> step) {
  return tweens->add(std::make_shared<Tween>(seconds, std::move(step)));
}

void advanceTweens(float seconds) {
  if (auto* all = tweens.existing()) all->advance(seconds);
}

int64 Tween::loop() const {
  if (_seconds <= 0) return _loops > 0 ? _loops - 1 : 0;
  int64 loop = toWhole<int64>(_time / _seconds);
  // With 2 loops of 0.5 seconds, a time of 1 gives loop 2, held to 1, so that elapsed() is 0.5 and
  // not 0.
  return _loops > 0 ? std::min<int64>(loop, _loops - 1) : loop;  // its end belongs to the last loop
}

float Tween::part() const {
  float part = _seconds > 0 ? std::clamp(elapsed() / _seconds, 0.0f, 1.0f) : 1;
  return eased(_curve, backwards() ? 1 - part : part);
}

void Tween::goTo(float seconds) {
  _time = std::max(double(seconds), 0.0);
  _step(part());
}

void Tween::advance(float seconds) {
  if (_bound && !_target) return finish(false);
  if (_paused) return;
  _time += seconds;
  bool done = _loops > 0 && _time >= double(_seconds) * _loops;
  if (done) _time = double(_seconds) * _loops;
  _step(part());
  // The step may have stopped the tween itself; then _done isn't called.
  if (done && !destroyed()) finish(true);
}

void Tween::stop() {
  if (!destroyed()) finish(false);
}

void Tween::finish(bool done) {
  auto keep = shared_from_this();
  end();
  if (done && _done) _done();
}

}  // namespace morva
