#include "features/mascot/mascot.h"

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "foundation/ground_plane.h"
#include "world/ground/height_map.h"
#include "world/motion_time.h"
#include "world/surroundings.h"

namespace morva {
namespace {

float squaredLength(Vector3 way) { return way.x * way.x + way.z * way.z; }

/// Beside somebody who stands there and looks that way.
Vector3 beside(Vector3 position, float yaw, Vector3 offset) {
  const Vector3 ahead = wayOf(yaw), aside{ahead.z, 0, -ahead.x};
  return position + ahead * offset.x + aside * offset.z + Vector3{0, offset.y, 0};
}

}  // namespace

Mascot& Mascot::create(std::shared_ptr<const MascotKind> kind, int32 place, SceneObject& parent) {
  auto& mascot = ModelFactory::Instantiate<Mascot>(&parent);
  mascot.initialize();
  mascot.place = place;
  mascot.loadD4DMBACZip(fmt::format("mascot/mascot_model_{}.zip", kind->id / 10 + 1),
                        fmt::format("mascot_{}.d4d", kind->id), 0, 0, &parent);
  mascot.SetRenderType(RenderType::MASCOT);
  mascot.kind = std::move(kind);
  mascot.play(WAIT);
  mascot.m_animeTime = randomFraction() * float(mascot.m_maxFrame);  // they don't all nod at once
  mascot.SetAlphaAsync(true, mascot.whileAlive());
  return mascot;
}

void Mascot::follow(const Owner& owner, bool isFighting) {
  if (!MascotPlace::isWorn(place)) {
    walkAfter(owner);
  } else {
    const bool walks = std::exchange(_ownerWas, owner.position) != owner.position;
    if (isFighting)
      state = STATE::COMBAT;  // it goes on with what it does
    else
      enter(walks ? STATE::WALKING : STATE::WAITING);
    holdOnTo(owner.body);
  }
  passTime();
}

void Mascot::standBeside(const Ref<Morva_Avatar>& body) {
  const Vector3 offset = where().offset;
  if (body && MascotPlace::isWorn(place)) {
    holdOnTo(*body);
  } else if (body) {
    object().setLocalPosition({-offset.z, offset.y, offset.x});  // the game's x runs the other way
    object().setLocalRotation(Quaternion::look({offset.z, 0, -offset.x}));
  }
  passTime();
}

/// As bones turn, so do those who sit on them.
void Mascot::holdOnTo(const Morva_Avatar& body) {
  const auto bone = body.avatarModel ? body.avatarModel->GetBoneTransform(where().bone) : nullptr;
  if (!bone) return;
  const Vector3 at = bone->position() + bone->rotation() * where().offset;
  const Vector3 turn = (bone->rotation() * Quaternion::euler(where().turn)).eulerAngles();
  m_position = {-at.x, at.y, at.z};
  m_rotation = {turn.x, 360 - turn.y, turn.z};
}

/// It sets off once its owner has gone some way, and slows down the nearer it comes to its place.
void Mascot::walkAfter(const Owner& owner) {
  constexpr float kArrived = .2f, kLeeway = 4, kLost = 900;  // squared distances
  const Vector3 goal = beside(owner.position, owner.yaw, where().offset);
  const bool isLost = squaredLength(goal - m_position) > kLost;
  if (!std::exchange(_hasPlace, true) || isLost) m_position = goal;
  const Vector3 toOwner = owner.position - m_position, toGoal = goal - m_position;
  const bool walks = state == STATE::WALKING;
  const Vector3 way = walks ? toGoal : toOwner;
  if (squaredLength(way) > 0) m_rotation.y = yawOf(way) + 360;
  if (walks) {
    const Vector3 step = toGoal * (1 - std::exp(-clock().frameSeconds()));
    m_position.x += step.x, m_position.z += step.z;
  }
  const float leash = kLeeway + kArrived + squaredLength(where().offset);
  enter((walks ? squaredLength(toGoal) >= kArrived : squaredLength(toOwner) > leash)
            ? STATE::WALKING
            : STATE::WAITING);
  const float ground = surroundings().groundHeight(m_position.x, m_position.z);
  if (ground < kWallHeight) m_position.y = ground + where().offset.y;
}

void Mascot::enter(STATE next) {
  if (std::exchange(state, next) != next) play(next == STATE::WALKING ? MOVE : WAIT);
}

/// The one that it has for this place, else the common one, else the first.
void Mascot::play(MOTION motion) {
  constexpr int32 kOneFrame = 15;
  int32 index = motion + where().motions;
  if (GetAnimMaxFrame(index) <= kOneFrame) index = motion;
  setAnimIndex(GetAnimMaxFrame(index) > kOneFrame ? index : 0);
  m_animeTime = 0;
}

void Mascot::passTime() {
  constexpr int32 kLongWait = 30000;
  _idle = state == STATE::WAITING ? _idle + clock().frameMilliseconds() : 0;
  if (_idle > kLongWait) {
    _idle = 0;
    play(WAIT2);
  }
  m_animeSpeed = motionStep();
  update();
}

}  // namespace morva
