// Where the player stands, and where a script puts the character.
#include "characters/player.h"
#include "script/commands/objects.h"
#include "script/engine/interpreter.h"
#include "state/area_rules.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

/// Some areas count from the middle of a cell.
Vector2 standOn(int32 x, int32 z) {
  // In the listed areas cell 12 becomes 12.5, elsewhere it stays 12.
  const bool isMiddle =
      areaRules().adjustScriptSetPlayerPositionArea.contains(AreaManager::Instance()->getAreaID());
  const float middle = isMiddle ? .5f : 0;
  return {float(x) + middle, float(z) + middle};
}

void walk(Run& run, int32 x, int32 z) {
  const auto player = Player::Instance();
  // One negative coordinate is enough to end the scripted walk instead of starting one.
  if (x < 0 || z < 0) {
    player->reSetScriptMove();
  } else {
    const Vector2 goal = standOn(x, z);
    player->setScriptMove(goal.x, goal.y);
  }
  run.script.placeOnWay();
}
const auto walks = command<walk>(188, masked);

/// Cells have 24 bits.
void put(Run& run, int32 x, int32 z, int32 yaw, int32 cameraYaw) {
  const auto player = Player::Instance();
  // Shifting up and down again drops the upper 8 bits and spreads the sign of the 24 below:
  // 0x00FFFFFF becomes -1, and 5 stays 5.
  const Vector2 place = standOn(x << 8 >> 8, z << 8 >> 8);
  player->UpdatePositionWithHeight(place.x, place.y);
  player->setRotation(float(yaw));
  player->ResetSkillCast();
  player->walk.passed.clear();
  run.script.isUpdatedWithSCCurrentPos = true;
  fieldCamera().SetScriptRotationYForce(float(cameraYaw + 180));
}
const auto positions = command<put>(161);

/// Along x or z, in 256ths: to there, or by so much. Nobody is put into a wall.
void shift(Run& run, int32 kind, int32 value) {
  enum { TO_X, TO_Z, BY_X, BY_Z };
  const auto player = Player::Instance();
  // Starts from the position the script holds, if there is one, and otherwise from where the
  // player is. The y of this vector is the field's z.
  Vector2 place =
      run.script.scCurrentPosition.value_or(Vector2{player->m_position.x, player->m_position.z});
  // Going to a place divides whole numbers and loses the fraction, moving by an amount keeps it:
  // 640 leads to 2, but moves by 2.5.
  if (kind == TO_X) place.x = float(value / 256);
  if (kind == TO_Z) place.y = float(value / 256);
  if (kind == BY_X) place.x += float(value) / 256;
  if (kind == BY_Z) place.y += float(value) / 256;
  // An unknown kind or ground that is too high leaves the player in place. The camera is still
  // centred and the passed way still forgotten.
  if (kind >= TO_X && kind <= BY_Z &&
      AreaManager::Instance()->ground.getHeight(place) < kHighestGround) {
    player->UpdatePositionWithHeight(place.x, place.y);
    run.script.isUpdatedWithSCCurrentPos = true;
  }
  fieldCamera().SetCenterForce(player->m_position);
  player->walk.passed.clear();
}
const auto shifts = command<shift>(234, Negative{2000});

void checkPlace(Run& run, int32, int32 x, int32 z, int32 minX, int32 minZ, int32 maxX, int32 maxZ,
                int32 inside, int32 outside) {
  // All four borders belong to the area: from 10 to 12 takes in 10, 11 and 12. If a minimum is
  // above its maximum, nothing is inside.
  run.branch(x >= minX && x <= maxX && z >= minZ && z <= maxZ, inside, outside);
}
const auto placeChecks = command<checkPlace>(237, Negative{});

/// In whole units, around a point.
int32 isNear(int32 shape, int32 x, int32 z, int32 reach) {
  enum { CIRCLE = 1, SQUARE = 2 };
  const Vector3 place = Player::Instance()->m_position;
  // The fraction is cut off before measuring, so a player at 7.9 counts as standing at 7.
  const int32 dx = int32(place.x) - x, dz = int32(place.z) - z;
  // Compares squares to do without a root. With a reach of 5, an offset of 3 and 4 is just inside,
  // as 9 + 16 = 25. An offset of 5 and 5 is outside the circle, but inside the square.
  if (shape == CIRCLE) return dx * dx + dz * dz <= reach * reach;
  // Any other shape is never near.
  return shape == SQUARE && std::abs(dx) <= reach && std::abs(dz) <= reach;
}
const auto distances = command<isNear>(415, masked);

/// What isn't there lies at (0, 0).
int32 isNearObject(int32 shape, int32 setNo, int32 reach) {
  const auto* object = objectOf(setNo);
  const Vector3 place = object ? object->getEffect().m_position : Vector3{};
  // Cut to whole units like the player's own position, so both commands measure alike.
  return isNear(shape, int32(place.x), int32(place.z), reach);
}
const auto objectDistances = command<isNearObject>(416, masked);

}  // namespace
}  // namespace morva
