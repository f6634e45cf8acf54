/*
 * Shows a Fight and plays as many of its steps as _steps gives for the frame. The arrows find the
 * page above them and call hold() and release(), which set the arrow that the next steps go by.
 * The fish's position is sent when the line is first in and at the end, though empty if time ran
 * out; then the menu ends with the outcome.
 */
#include "island/fishing/fight_page.h"

#include "engine/ui/control.h"
#include "foundation/localized_text.h"
#include "island/fishing/trials.h"

namespace morva {
namespace {

/// Of an arrow of the fight, from the moment that a finger goes down until it is lifted.
class FishingArrow : public Control {
 public:
  int32 colour = 0;
  void onPointerDown(const Pointer& pointer) override {
    Control::onPointerDown(pointer);
    object().findAbove<FightPage>()->hold(colour);
  }
  void onPointerUp(const Pointer& pointer) override {
    Control::onPointerUp(pointer);
    object().findAbove<FightPage>()->release(colour);
  }

  MEMBERS(FishingArrow, Control, colour)
};

}  // namespace

void FightPage::onStart() {
  _fight.emplace(menu().odds);
  // In the order of Fight's colours, since show() picks the picture by the colour's number.
  for (const char* colour : {"gray", "yellow", "orenge", "green", "parple"})
    _looks.push_back(fishingPicture(std::string("fish_filter_") + colour));
  _rest = _reel->position();
  _line->show(false);
  show();
}

void FightPage::hold(int32 colour) {
  constexpr int32 kTaken = 1002;
  // onStep() may call this each frame for the same colour; the sound and the reel's glide must not
  // start anew.
  if (_fight->held == colour) return;
  playSound(kTaken, 10);
  _fight->held = Fight::Colour(colour);
  _heldSince = clock().frameTime();
}

void FightPage::release(int32 colour) {
  // With two fingers down, lifting the one from the earlier arrow leaves the later one held.
  if (_fight->held == colour) _fight->held = Fight::NONE;
}

void FightPage::onStep() {
  using enum Fight::Outcome;
  constexpr int32 kTurned = 1003;
  const int32 steps = _steps.take();
  if (menu().isStill()) return;
  if (FishingTrials::goesByItself()) hold(_fight->colour());
  const auto colour = _fight->colour();
  for (int32 step = 0; step < steps; ++step) _fight->step();
  if (_fight->colour() != colour) playSound(kTurned);
  // True in one frame only: the exchange runs only once the line is at 0, and finds false just the
  // first time.
  const bool isIn = _fight->line() == 0 && !std::exchange(_hasReported, _fight->line() == 0);
  const auto outcome = _fight->outcome();
  if (outcome == TIMED_OUT)
    SendFishingPosition({});
  else if (isIn || outcome != OPEN)
    report(_fight->line());
  show();
  if (outcome != OPEN) menu().end(int32(outcome));
}

/// In percent of the way to the right, and down to the line.
void FightPage::report(int32 line) {
  // A fish at 120, 180 in the square of 240 is reported as 50, 75.
  const Vector2 at = _fight->fish() * 100 / Fight::kSide;
  SendFishingPosition({line, int32(at.x), int32(at.y)});
}

void FightPage::show() {
  constexpr float kSpeed = .2f, kGlide = 2;  // the sea's heights a second; seconds to an arrow
  const Vector2 size = _area->size(), at = _fight->fish() / Fight::kSide;
  rectOf(*_fish).setPosition({size.x * (at.x - .5f), size.y * (.5f - at.y)});
  _fish->object().setLocalRotation(Quaternion::about({0, 0, 1}, float(_fight->heading())));
  _fish->texture = _looks[size_t(_fight->colour())];
  // The sea passes more slowly as the line gets shorter: 0.1 of its height a second at half the
  // line, and it stands still once the line is in.
  _seaAt += kSpeed * float(_fight->line()) / Fight::kLine * clock().frameSeconds();
  _sea->part = Rect{0, _seaAt, 1, 1};
  _line->show(_fight->outcome() == Fight::Outcome::LANDED);
  _time(getRString("fishing_fight_time_second"_text, int32(_fight->secondsLeft())));
  _note(FishingTrials::noteOn(*_fight, menu().hooked, menu().odds));
  Vector2 reel = _rest;
  if (_fight->held != Fight::NONE) {
    const auto& arrow = *_arrows[size_t(_fight->held)];
    const float part = std::min(float(clock().frameTime() - _heldSince) / kGlide, 1.f);
    const Vector2 middle{0, (arrow.size().y - _reel->size().y) / 2};  // both stand on their places
    reel = lerp(_rest, arrow.position() + middle, part);
  }
  _reel->setPosition(reel);
}

}  // namespace morva
