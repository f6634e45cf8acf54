/*
 * Shows a model from an archive and moves it as scripts ask. loadZip() fills one of two component
 * references, and the setters pass their values to whichever is there, so a look set before
 * loading doesn't reach the model. Each update() turns the object, steps its time and pushes its
 * place. Moving along the ground and rising are separate: moveTo() and setObjectHight() only note
 * the goal, and the ScriptEffect methods must be called to get there.
 */
#include "world/object_d4d.h"

#include "engine/base/clock.h"
#include "engine/base/numbers.h"
#include "gfx/model_cache.h"
#include "gfx/model_fixes.h"
#include "state/settings/feature_config.h"
#include "world/surroundings.h"

namespace morva {

int32 ObjectD4D::loadZip(const std::string& zipName, const std::string& fileName,
                         SceneObject* parent) {
  _zipName = zipName;
  _fileName = fileName;
  auto model = NativeGraphics::LoadD4DObjectFromZip(zipName, fileName, &object());
  if (!model) return 1;
  model->setLayer(object().layer());
  // The old model goes only now that the new one is there, so a failed load leaves the old one
  // showing. It must go before the references below are overwritten, or nothing could destroy it.
  DestroyModelObject();
  m3GModel = model->find<M3GBehaviour>();
  McModel = model->find<MCBehaviour>();
  SetParent(parent);
  return 0;
}

ObjectD4D& ObjectD4D::Clone(SceneObject* parent) const {
  auto& copy = ModelFactory::Instantiate<ObjectD4D>();
  copy.loadZip(_zipName, _fileName, parent ? parent : object().parent());
  copy.m_scale = m_scale;
  return copy;
}

void ObjectD4D::DestroyModelObject() {
  if (m3GModel) destroy(Ref<SceneObject>(m3GModel->object()));
  if (McModel) destroy(Ref<SceneObject>(McModel->object()));
  m3GModel = nullptr;
  McModel = nullptr;
}

void ObjectD4D::initialize() {
  Object3D::initialize();
  _zipName.clear();
  _fileName.clear();
  m_animeTime = m_startAnimeTime = m_animeSpeed = _stopTime = 0;
  m_animDirection = 1;
  m_moveFlag = 0;
  _playsItself = true;
  _moveTime = 0;
  _heightStep = _heightSteps = 0;
  _targetHeight = 0;
}

void ObjectD4D::update() {
  auto face = [&](Vector3 target) {
    int32 x = toWhole<int32>(m_position.x - target.x), z = toWhole<int32>(m_position.z - target.z);
    m_rotation.y = degrees(std::atan2(float(x), float(z))) + 180;
  };
  // The camera comes second and wins if both flags are set. Either of the two FACE_CAMERA bits is
  // enough.
  if (m_moveFlag & FACE_PLAYER) face(surroundings().player());
  if (m_moveFlag & FACE_CAMERA) face(surroundings().cameraEye());
  stepTime();
  if (!_playsItself) showTime(m_animeTime);
  push();
}

/// Towards the time to stop at, from whichever side the direction comes; what is past it stays.
void ObjectD4D::stepTime() {
  // Multiplying by the direction lets one comparison serve both ways. Forwards to 1000, 980 plus
  // 30 gives 1010 and is set to 1000; backwards to 200, 220 less 30 gives 190 and is set to 200.
  int32 direction = featureConfig().isUseEffectMotionRewind && m_animDirection < 0 ? -1 : 1;
  if (_stopTime && (m_animeTime - _stopTime) * direction > 0) return;
  m_animeTime += m_animeSpeed * direction;
  if (!_stopTime || (m_animeTime - _stopTime) * direction < 0) return;
  m_animeTime = _stopTime;
  if (m3GModel) m3GModel->PauseAnimation();
}

void ObjectD4D::showTime(int32 time) {
  if (!m3GModel) return;
  if (!_playsItself) m3GModel->PauseAnimation();
  m3GModel->OverrideAnimationTime(float(time) / 500);
}

void ObjectD4D::SetRenderType(RenderType type) {
  type = GetRenderType(_zipName, _fileName, type);
  if (m3GModel) m3GModel->SetRenderType(type);
  if (McModel) McModel->SetRenderType(type);
}

void ObjectD4D::AddRenderQueue(int32 offset) {
  if (m3GModel) m3GModel->OverrideRenderQueue(m3GModel->renderQueue() + offset);
  if (McModel) McModel->OverrideRenderQueue(McModel->renderQueue() + offset);
}

void ObjectD4D::SetRenderQueue(int32 queue) {
  if (m3GModel) m3GModel->OverrideRenderQueue(queue);
}

void ObjectD4D::SetDepthWrite(m3g::DepthWrite depthWrite) {
  if (m3GModel) m3GModel->OverrideDepthWrite(depthWrite);
}

void ObjectD4D::SetTextureFilterMode(Filter filter) {
  if (m3GModel) m3GModel->OverrideTextureFilterMode(filter);
  // This writes to the texture objects themselves, so whatever else holds the same texture gets
  // the filter too.
  if (!McModel) return;
  for (auto& texture : McModel->GetFigure().textures)
    if (texture) texture->filter = filter;
}

void ObjectD4D::SetBaseColor(Color color) {
  if (m3GModel) m3GModel->SetBaseColor(color);
  if (McModel) McModel->SetBaseColor(color);
}

void ObjectD4D::setAlpha(int32 alpha) {
  Object3D::setAlpha(alpha);
  if (McModel) McModel->SetBaseColor(Color::argb(m_color));
}

// Leaves m_color alone, so getAlpha() doesn't tell of it. White replaces a base colour set
// earlier.
void ObjectD4D::setAlpha(int32 alpha, Blend blend) {
  if (!m3GModel) return;
  m3GModel->SetBaseColor({1, 1, 1, float(alpha) / 255});
  m3GModel->OverrideBlend(blend);
}

void ObjectD4D::SetVisible(bool visible) {
  if (m3GModel) m3GModel->SetVisibility(visible);
  if (McModel) McModel->SetVisibility(visible);
}

bool ObjectD4D::GetVisible() const {
  return (m3GModel && m3GModel->object().active()) || (McModel && McModel->object().active());
}

void ObjectD4D::playAnim() {
  if (m3GModel) m3GModel->PlayAnimation();
}

void ObjectD4D::resetAnim() {
  m_animeSpeed = 0;
  m_animeTime = m_startAnimeTime;
  if (m3GModel) m3GModel->StopAnimation();
}

void ObjectD4D::setAnimationTime(int32 time) {
  m_animeTime = _stopTime ? std::min(time, _stopTime) : time;
  if (!_playsItself) showTime(m_animeTime);
}

void ObjectD4D::setTotal(int32 time) { showTime(m_animeTime = time); }
// m_animeTime stays as it is, so once updates show the time themselves, the next one replaces this
// moment.
void ObjectD4D::setStartAnimtime(int32 time) { showTime(m_startAnimeTime = time); }

// Takes the time over from the component, even with 0; initialize() hands it back.
void ObjectD4D::setObjectMaxFrame(int32 time) {
  _stopTime = time;
  _playsItself = false;
}

void ObjectD4D::setLoopAnimTime() {
  if (_stopTime && !featureConfig().isUseEffectMotionRewind && m_animeTime >= _stopTime)
    m_animeTime = m_startAnimeTime;
}

void ObjectD4D::moveTo(float x, float z, float speed) {
  _target = {x, 0, z};
  Vector2 way{x - m_position.x, z - m_position.z};
  // In milliseconds: 30 units at speed 6 take 500.
  if (speed != 0) _moveTime = length(way) / speed * 100;
}

void ObjectD4D::ScriptEffectMove() {
  if (_moveTime <= 0) return;
  auto frame = float(clock().frameMilliseconds());
  // The part is of the way that is left. With 100 ms to go, a 20 ms frame covers a fifth; the next
  // covers 20/80 of the rest, which is the same distance. The last part is 1, so it lands exactly
  // on the target.
  float part = surroundings().isSkipping() ? 1 : std::min(frame / _moveTime, 1.f);
  _moveTime = part < 1 ? _moveTime - frame : 0;
  float x = std::lerp(m_position.x, _target.x, part), z = std::lerp(m_position.z, _target.z, part);
  float y = m_position.y;
  if (!(m_moveFlag & KEEP_HEIGHT) && surroundings().isGround(x, z))
    y = surroundings().groundHeight(x, z);
  m_position = {x, y, z};
}

void ObjectD4D::setObjectHight(float height, int32 steps) {
  _targetHeight = height;
  _heightStep = 0;
  _heightSteps = steps;
}

void ObjectD4D::ScriptEffectMoveSynchro(int32 steps) {
  if (_targetHeight == 0 && _heightSteps == 0) return;
  float height = surroundings().groundHeight(m_position.x, m_position.z) + _targetHeight;
  // Counted from the present height, not from where it began. From 0 to 8 in 4 steps, taken
  // singly, the calls give 0, 2, 5, 7.25 and 8. After that the part stays 1, and the object
  // follows the ground.
  float part = _heightSteps > 0 ? float(_heightStep) / float(_heightSteps) : 1;
  m_position.y = std::lerp(m_position.y, height, part);
  _heightStep = std::min(_heightStep + steps, _heightSteps);
}

}  // namespace morva
