// The fight with a hooked fish. It swims in a square and changes its course, each of which has a
// colour: while the player holds the arrow of that colour it is pulled down. Once the line is in it
// has to cross the lower edge.
#pragma once
#include "engine/math/vector.h"
#include "island/fishing/bite.h"

namespace morva {

class Fight {
 public:
  enum Colour : int32 { NONE = -1, GREY, YELLOW, RED, GREEN, PURPLE };
  enum class Outcome { OPEN, LANDED, ESCAPED, TIMED_OUT };
  static constexpr float kSide = 240;
  static constexpr int32 kLine = 10000;
  static constexpr double kTime = 30;  // seconds

  explicit Fight(const FishingOdds& odds);

  /// 1/60 s goes by, until the fight is over.
  void step();
  Colour held = NONE;  // the player's arrow

  Vector2 fish() const { return _fish; }      // down is towards the player
  int32 heading() const { return _heading; }  // degrees; 90 is up
  Colour colour() const { return _colour; }
  int32 line() const { return _line; }
  /// Up to 1: the nearer the fish is, the less it moves downwards and the more line comes in.
  float freedom() const;
  double secondsLeft() const;
  Outcome outcome() const { return _outcome; }

 private:
  void swim();
  void changeCourse();
  void reel(float share);
  Vector2 direction() const;
  Outcome judge() const;

  double _reeling;  // of the line, in a step
  int32 _power;     // of its fins, and the degrees that it turns in a step
  Vector2 _fish{kSide / 2, 160};
  int32 _heading = 90;
  Colour _colour = GREY;
  float _restless = 0;
  int32 _line = kLine, _steps = 0;
  Outcome _outcome = Outcome::OPEN;
};

}  // namespace morva
