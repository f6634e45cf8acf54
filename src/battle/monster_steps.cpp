/*
 * Moves walkers to a goal by using up the time that is left, sets them on the ground, and fades
 * the dead by a clock.
 */
#include "battle/monster_steps.h"

#include "world/surroundings.h"

namespace morva {

void MonsterWalk::setSpeed(Vector3 from, float speed) {
  // The 100 turns tenths of a second into milliseconds: 12 units at speed 4 take 300.
  if (speed != 0) timeLeft = length(goal - Vector2{from.x, from.z}) / speed * 100;
}

Vector2 MonsterWalk::step(Vector3& position, float milliseconds) {
  const Vector2 way = goal - Vector2{position.x, position.z};
  // With 300 left, a step of 100 covers a third of the remaining way, which keeps the pace even.
  const float part = timeLeft > 0 ? std::min(milliseconds / timeLeft, 1.f) : 1;
  timeLeft = std::max(timeLeft - milliseconds, 0.f);
  position.x = part < 1 ? position.x + way.x * part : goal.x;
  position.z = part < 1 ? position.z + way.y * part : goal.y;
  if (way == Vector2{}) timeLeft = 0;
  return way;
}

void followGround(Vector3& position) {
  auto& land = surroundings();
  if (land.isGround(position.x, position.z)) position.y = land.groundHeight(position.x, position.z);
}

void DeathClock::pass(int32 milliseconds, Objectmbac& figure) {
  time += float(milliseconds);
  if (!isFading()) return;
  figure.SetForceBlendAdd(true);
  figure.SetBaseColor({1, 1, 1, std::max(1 - time / kFades, 0.f)});
}

}  // namespace morva
