// What monsters of the field and figures of scripts have in common: how they walk, and how they
// die.
#pragma once
#include "world/objectmbac.h"

namespace morva {

/// To a point within a given time.
struct MonsterWalk {
  Vector2 goal;        // x and z
  float timeLeft = 0;  // milliseconds; 0 stands

  bool isWalking() const { return timeLeft > 0; }
  /// So many units each tenth of a second; 0 changes nothing.
  void setSpeed(Vector3 from, float speed);
  /// Takes x and z along. Returns the way that was left before; none has arrived.
  Vector2 step(Vector3& position, float milliseconds);
};
/// Takes the height of the ground; over walls and outside it keeps its own.
void followGround(Vector3& position);

/// Dead monsters lie for a while, and then fade.
struct DeathClock {
  static constexpr float kLies = 1500, kFades = 1200;  // milliseconds
  float time = -kLies;

  void pass(int32 milliseconds, Objectmbac& figure);
  bool isFading() const { return time > 0; }
  bool isOver() const { return time > kFades; }
};

}  // namespace morva
