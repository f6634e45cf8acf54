#include "characters/vicinage.h"

#include "bridge/options.h"
#include "characters/walk.h"
#include "engine/base/clock.h"
#include "foundation/camera_manager.h"
#include "foundation/shadow_plane.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr float kSpeed = .007f;  // units a millisecond
constexpr float kJump = 32;      // it doesn't walk farther than that
constexpr int32 kStand = 0, kWalk = 1, kAttack = 2, kLieDown = 3;
constexpr int32 kKeepSet = -1, kKeepAction = -1;
constexpr int32 kSkillThatEndsArmed = 7244;

struct Ailment {
  int32 condition, icon;
};
constexpr Ailment kAilments[] = {
    {Vicinage::Poison, 1},     {Vicinage::Paralysis, 2}, {Vicinage::Stan, 5},
    {Vicinage::Dark, 3},       {Vicinage::Ignition, 6},  {Vicinage::Frozen, 7},
    {Vicinage::Enervation, 8}, {Vicinage::Dizziness, 9}, {Vicinage::Bleed, 10},
    {Vicinage::Terror, 11},
};

}  // namespace

void Vicinage::initialize() {
  Object3D::initialize();
  prevSkillID = 0;
  if (_avatar) _avatar->Dispose();
  _avatar = ModelFactory::Instantiate<Morva_Avatar>(&object());
  if (options().DrawShadowFlag == Options::SETTING_ON)
    ModelFactory::Instantiate<ShadowGen>(&_avatar->object());
  SetAlphaAsync(true, whileAlive());
}

void Vicinage::Dispose() {
  if (_avatar) _avatar->Dispose();
  Object3D::Dispose();
}

void Vicinage::load(int32 gender, int32 hairType, int32 hairColor, int32 weapon, int32 body,
                    int32 hat, int32 decoration, int32 face) {
  _avatar->load(gender, hairType, hairColor, weapon, body, hat, decoration, face);
  _avatar->setMtraAnim(NORMAL, kStand);
}

void Vicinage::setGender(int32 gender) {
  if (gender != 0 && gender != 1) return;
  _avatar->m_gender = gender;
  _avatar->m_faceMbac = gender + 1;
}

void Vicinage::changeFigureID(int32 weapon, int32 body, int32 hat, int32 decoration) {
  _avatar->setWeaponID(weapon);
  _avatar->setArmorID(body);
  _avatar->setHatID(hat);
  _avatar->setDecorationID(decoration);
}

void Vicinage::changeHair(int32 type, int32 color) {
  _avatar->setHairType(type);
  _avatar->m_hairBmp = color;
}

void Vicinage::setFigureFlag(bool known) {
  if (!IsSummonedMonster()) bFigureUpdate = bRebuildFlag = known;
}

void Vicinage::RebuildAvatar() {
  if (std::exchange(bRebuildFlag, false)) _avatar->Rebuild();
}

void Vicinage::update() {
  int32 milliseconds = clock().frameMilliseconds();
  _avatar->AnimUpdate();
  for (auto& [condition, left] : m_abnormalTime) left = std::max(left - milliseconds, 0);
  push();
}

void Vicinage::SetMovePoint(float x, float z) {
  if (_lockedPoint && _lockedPoint->x == x && _lockedPoint->z == z) return;
  UnlockMovePoint();
  m_movePoint.x = x, m_movePoint.z = z;
}

void Vicinage::Move() {
  if (isDown()) return;
  Vector3 way{m_movePoint.x - m_position.x, 0, m_movePoint.z - m_position.z};
  if (m_AttackCount != 0 && (way.x == 0 || way.z == 0)) {
    attack();
  } else if (battleMotionTime > 0) {
    battleMotionTime -= clock().frameMilliseconds();
    if (battleMotionTime < 1 && !_avatar->IsEmotionMtra()) setMtraAnime(NORMAL, kKeepAction);
  }
  if (way != Vector3{})
    walk(way);
  else if (!_avatar->IsEmotionMtra() && _avatar->m_animIndex == kWalk)
    setMtraAnime(kKeepSet, kStand);
}

void Vicinage::WarpToMovePosition(Vector3 place, std::optional<Vector3> before) {
  m_position = RoundDownVector3(divideMove(m_position, {place.x, place.z}));
  m_position.y = surroundings().groundHeight(m_position.x, m_position.z);
  if (m_position.y >= kWallHeight && before) m_position = *before;
  m_movePoint = m_position;
}

void Vicinage::attack() {
  auto milliseconds = float(clock().frameMilliseconds());
  if (m_AttackCount >= float(_avatar->getMotionTime())) {
    m_AttackCount = 0;
    setMtraAnime(kKeepSet, kStand);
    if (prevSkillID == kSkillThatEndsArmed) setMtraAnime(SWORD, kStand), prevSkillID = 0;
  } else if (m_Condition & Berserk && _avatar->m_animIndex == kAttack) {
    m_AttackCount += milliseconds * .05f;
    _avatar->addHiSpeedAnimTime();
  } else {
    m_AttackCount += milliseconds * .03f;
  }
}

void Vicinage::walk(Vector3 way) {
  float distance = length(way), step = float(clock().frameMilliseconds()) * kSpeed;
  m_rotation.y = degrees(std::atan2(way.x, way.z)) + 360;
  if (distance > kJump || step >= distance)
    m_position.x = m_movePoint.x, m_position.z = m_movePoint.z;
  else
    m_position += way * (step / distance);
  if (surroundings().isGround(m_position.x, m_position.z))
    m_position.y = surroundings().groundHeight(m_position.x, m_position.z);
  if (_avatar->m_animIndex != kWalk || _avatar->IsEmotionMtra()) setMtraAnime(kKeepSet, kWalk);
}

void Vicinage::setMtraAnime(int32 set, int32 action) {
  if (m_Condition & Dead) return;
  _avatar->setMtraAnim(set, action);
  _avatar->m_animeTime = 0;
}

void Vicinage::setStatus(int32 hp, int32 mp, int32 condition) {
  bool wasDown = isDown();
  m_HpPer = hp, m_MpPer = mp, m_Condition = condition;
  if (wasDown == isDown()) return;
  if (wasDown) return setMtraAnime(NORMAL, kStand);
  _avatar->setMtraAnim(kKeepSet, kLieDown);
  _avatar->m_animeTime = 0;
}

std::vector<int32> Vicinage::GetAbnormalTypeList() const {
  std::vector<int32> icons;
  for (auto [condition, icon] : kAilments)
    if (m_Condition & condition) icons.push_back(icon);
  return icons;
}

void Vicinage::SetVisible(bool visible) {
  bool appears = visible && !m_visible;
  m_visible = visible;
  _avatar->SetVisibility(visible);
  if (appears) SetAlphaAsync(true, whileAlive());
  if (auto shape = object().findBelow<TouchShape>(true)) shape->setEnabled(visible);
  if (auto shadow = object().findBelow<ShadowGen>(true)) shadow->setEnabled(visible);
}

bool Vicinage::CheckDistLumo() {
  constexpr float kMargin = .2f;  // of the picture's sides
  const auto cameras = CameraManager::Instance();
  if (!cameras || !cameras->mainCamera) return true;
  const Camera& camera = *cameras->mainCamera;
  const RenderTexture& picture = camera.target ? *camera.target : device().screen();
  const Vector3 point = camera.worldToScreen({-m_position.x, m_position.y, m_position.z});
  const float width = float(picture.width()), height = float(picture.height());
  if (point.z < 0 || point.x < -kMargin * width || point.x >= (1 + kMargin) * width ||
      point.y < -kMargin * height || point.y >= (1 + kMargin) * height)
    return false;
  const Vector3 way = m_position - surroundings().player();
  playerDist = dot(way, way);
  return true;
}

Task<> Vicinage::SetAlphaAsync(bool in, CancelToken token) {
  return fade(in, std::move(token), [this](Color color) {
    if (_avatar->avatarModel) _avatar->avatarModel->SetBaseColor(color);
    return bool(_avatar->avatarModel);
  });
}

}  // namespace morva
