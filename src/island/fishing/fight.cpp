/*
 * Plays the fight in steps of 1/60 s, each of which moves the fish, reels in line, turns the fish
 * towards its colour's course and then judges. The player's arrow enters through held: when it
 * matches the colour, a pull replaces the fish's own way. Once judge() finds an outcome, step()
 * changes nothing more.
 */
#include "island/fishing/fight.h"

#include <algorithm>
#include <cmath>

#include "engine/base/random.h"

namespace morva {
namespace {

constexpr int32 kStepsPerSecond = 60;
constexpr float kPace = .375f;                        // the way of a step, of a direction
constexpr int32 kCourses[] = {90, 120, 150, 60, 30};  // by colour

/// Milliseconds count, and the line gets shorter by at least half as much.
double reelingOf(const FishingOdds& odds) {
  const float skill = float(odds.reelingRate + 100) / 100 * float(odds.skillPoints) / 50;
  // Difficulty 50, 5000 skill points and no gains give (100 + 750) / 1000 = 0.85, so about 14.2 a
  // step, of which reel() takes 14.
  const float each = (skill + float(odds.reeling + 1000 - 5 * odds.difficulty)) / 1000;
  return std::max(each, .5f) * 1000. / kStepsPerSecond;
}

}  // namespace

Fight::Fight(const FishingOdds& odds)
    : _reeling(reelingOf(odds)),
      _power((odds.strength ? odds.strength : odds.difficulty) / 20 + 4) {}

double Fight::secondsLeft() const { return std::max(kTime - double(_steps) / kStepsPerSecond, 0.); }

void Fight::step() {
  if (_outcome != Outcome::OPEN) return;
  ++_steps;
  const bool isPulled = held == _colour, wasOut = _line > 0;
  Vector2 way = direction();
  if (isPulled) {
    const float aside = kSide / 2 - _fish.x;
    way = {std::abs(aside) > 2 ? aside / 20 : 0, 8};
  }
  if (wasOut) reel(1);
  // Only a pull points downwards. Half way down the square freedom() is 0.5: the pull is halved,
  // and a quarter of a step's line comes in on top.
  if (wasOut && way.y > 0) {
    way.y *= freedom();
    reel((1 - freedom()) / 2);
  } else if (way.y > 0) {
    way.y *= 1.5f;
  }
  _fish += Vector2{std::trunc(kPace * way.x), std::trunc(kPace * way.y)};
  swim();
  _outcome = judge();
}

float Fight::freedom() const { return std::clamp(1 - _fish.y / kSide, 0.f, 1.f); }

void Fight::reel(float share) { _line = std::max(_line - int32(_reeling * share), 0); }

/// More upwards than aside.
Vector2 Fight::direction() const {
  const float aside = std::cos(radians(float(_heading)));
  return Vector2{aside * std::abs(aside), aside * aside - 1} * float(_power);
}

void Fight::swim() {
  constexpr float kPatience = 50;
  // Whole-number division makes the factor 1 for a draw of 30 and 2 for one of 70. Even with 1
  // each time the course changes after 134 steps.
  _restless += kPace * float((2 * randomBetween(0, 101) + 100) / 100);
  const int32 turn = kCourses[_colour] - _heading;
  _heading += std::clamp(turn, -_power, _power);
  if (_restless > kPatience) changeCourse();
}

void Fight::changeCourse() {
  _restless = 0;
  const auto next = Colour(randomBetween(0, 5));
  // Drawing the present colour again moves on to the next, with purple followed by grey, so the
  // course does change.
  _colour = next == _colour ? Colour((next + 1) % 5) : next;
}

Fight::Outcome Fight::judge() const {
  if (_line == 0 && _fish.y >= kSide) return Outcome::LANDED;
  if (_fish.x <= 0 || _fish.x >= kSide || _fish.y <= 0) return Outcome::ESCAPED;
  return _steps > kTime * kStepsPerSecond ? Outcome::TIMED_OUT : Outcome::OPEN;
}

}  // namespace morva
