/*
 * Carries the game's place, rotation and scale over to the scene object, and fades alpha. Places
 * and angles change in fields first; push(), which update() calls, compares them with the values
 * last pushed and writes what differs. A motion fade advances only when updateMotionAlpha() is
 * called, while fade() runs across frames as a task.
 */
#include "world/object3d.h"

#include "engine/base/clock.h"
#include "engine/base/numbers.h"
#include "engine/task/waits.h"
#include "foundation/numbers.h"

namespace morva {
namespace {

/// Keeps the value as pushed, and tells whether it is another one.
bool changes(Vector3& pushed, Vector3 value) {
  constexpr float kLeast = 1e-10f;
  // The squared distance is compared, so a move under 0.00001 units is dropped. `pushed` then
  // stays as it was, and a slow drift adds up until it counts.
  Vector3 difference = pushed - value;
  if (dot(difference, difference) < kLeast) return false;
  pushed = value;
  return true;
}

}  // namespace

void Morva3DModel::SetParent(SceneObject* parent, bool keepsPlace) {
  object().setParent(parent, keepsPlace ? Keep::World : Keep::Local);
}

void Morva3DModel::Dispose() { destroy(Ref<SceneObject>(object())); }

void Object3D::initialize() {
  m_name.clear();
  m_position = m_winPos = m_rotation = {};
  m_scale = {1, 1, 1};
  m_color = ~0u;
  m_visible = true;
  synchroObj = nullptr;
  setMotionAlpha(255, 0);
}

void Object3D::push() {
  if (synchroObj) m_position = synchroObj->m_position;
  if (changes(_pushedPosition, m_position))
    object().setPosition({-m_position.x, m_position.y, m_position.z});
  if (changes(_pushedRotation, m_rotation))
    object().setRotation(Quaternion::euler({m_rotation.x, 360 - m_rotation.y, m_rotation.z}));
  pushScale();
}

void Object3D::pushScale() {
  if (changes(_pushedScale, m_scale)) object().setLocalScale(m_scale);
}

void Object3D::LookAtTargetPosition(Vector3 target) {
  int32 x = toWhole<int32>(m_position.x - target.x), z = toWhole<int32>(m_position.z - target.z);
  if (x || z) m_rotation.y = degrees(std::atan2(float(x), float(z))) + 180;
}

void Object3D::setAlpha(int32 alpha) {
  m_color = uint32(std::clamp(alpha, 0, 255)) << 24 | (m_color & 0xFFFFFF);
}

void Object3D::setMotionAlpha(int32 target, int32 step) {
  _fadeTarget = std::clamp(target, 0, 255);
  _fadeStep = step;
}

void Object3D::updateMotionAlpha() {
  if (!_fadeStep) return;
  addAlpha(_fadeStep);
  // A step past the target lands on it: from 100 by -30 towards 50 gives 70, then 40, which
  // becomes 50 and ends the fade.
  if (_fadeStep < 0 ? getAlpha() < _fadeTarget : getAlpha() > _fadeTarget) setAlpha(_fadeTarget);
  if (getAlpha() == _fadeTarget) setMotionAlpha(255, 0);
}

Task<> Object3D::fade(bool in, CancelToken token, std::function<bool(Color)> paint) {
  constexpr float kSeconds = .4f;
  token.throwIfCancelled();
  auto show = [&](float part) { return paint({1, 1, 1, in ? part : 1 - part}); };
  while (!show(0)) co_await nextFrame(token);
  // Time counts only from when `paint` first said yes, so a model that comes late still gets its
  // whole fade.
  for (float time = 0; time < kSeconds; time += clock().frameSeconds()) {
    show(time / kSeconds);
    co_await nextFrame(token);
  }
  show(1);
}

Vector3 Object3D::RoundDownVector3(Vector3 position) {
  return {BigDecimal(position.x), position.y, BigDecimal(position.z)};
}

}  // namespace morva
