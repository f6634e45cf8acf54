/*
 * Advances a character's motion and passes it to the model. AnimUpdate() adds the frame's time in
 * units and decides what happens at the motion's end; showMotion() then copies set, action and
 * time to the model. Without a model the state still runs on, so a figure that comes late joins
 * the motion where it is.
 */
#include "characters/avatar.h"
#include "engine/base/clock.h"

namespace morva {
namespace {

constexpr float kUnitsPerFrame = 15;
constexpr float kUnitsPerMillisecond = .45f;  // 30 frames a second
constexpr int32 kWalking = 1, kRepeatsItsEnd = 4;

}  // namespace

void Morva_Avatar::setMtraAnim(int32 set, int32 action) {
  if (set >= NORMAL && set <= EMOTION2) {
    m_mtra = set;
    m_weaponVisible = set != NORMAL;
  } else if (IsEmotionMtra()) {
    leaveEmotion();
  }
  // Counted after the set has changed. For an action that the set lacks the old one stays, or 0 if
  // that is out of range too.
  int32 actions = motionManager().GetMtraIndexNum(m_mtra);
  if (action >= 0 && action < actions)
    m_animIndex = action;
  else if (m_animIndex >= actions)
    m_animIndex = 0;
  showMotion();
}

void Morva_Avatar::standStill() {
  m_mtra = NORMAL;
  m_animIndex = 0;
  m_weaponVisible = false;
  showMotion();
}

void Morva_Avatar::AnimUpdate() {
  if (_emotion.data && !IsEmotionMtra()) leaveEmotion();
  // A thirtieth of a second is 33.3 ms * .45 = 15 units, one frame. In EMOTION2 a unit is a
  // millisecond, so a frame takes 15 ms.
  m_animeTime +=
      float(clock().frameMilliseconds()) * (m_mtra < EMOTION2 ? kUnitsPerMillisecond : 1);
  int32 frames = getMotionTime();
  float end = float(frames) * kUnitsPerFrame;
  if (frames < 0) {
    m_animeTime = 0;
    standStill();
  } else if (m_animeTime > end && IsEmotionMtra()) {
    m_animeTime -= end;
    endStage();
  } else if (m_animeTime > end && m_animIndex == kRepeatsItsEnd) {
    // Goes back 30 frames, 450 units, so the last second repeats and the beginning doesn't return.
    m_animeTime -= 30 * kUnitsPerFrame;
  } else if (m_animeTime > end && m_animIndex > kWalking) {
    // Held one unit short of the end, which isEndMotion() already counts as ended.
    m_animeTime = end - 1;
  }
  showMotion();
  if (avatarModel) avatarModel->update();
}

void Morva_Avatar::showMotion() {
  if (!avatarModel) return;
  if (_shownSet != m_mtra) {
    avatarModel->SetMtra(NativeGraphics::LoadMtra(m_mtra));
    _shownSet = m_mtra;
  }
  avatarModel->m_animIndex = m_animIndex;
  avatarModel->m_animPlayingTime = m_animeTime / kUnitsPerMillisecond / 1000;
  DecideVisibleWeapon();
}

// Comes on top of AnimUpdate(): .45 + .3 = .75 units a millisecond, five thirds of the usual pace.
void Morva_Avatar::addHiSpeedAnimTime() { m_animeTime += float(clock().frameMilliseconds()) * .3f; }

int32 Morva_Avatar::getMotionTime(int32 action) const {
  return motionManager().GetMotionFrame(m_mtra, action);
}

bool Morva_Avatar::isEndMotion() const {
  return m_animeTime >= float(getMotionTime()) * kUnitsPerFrame - 1;
}

bool Morva_Avatar::isAttackMotion() const {
  return !IsEmotionMtra() && (m_animIndex == 2 || m_animIndex == 10 || m_animIndex == 11);
}

int32 Morva_Avatar::isFishingEmotion() const {
  constexpr int32 kFirst = 22, kLast = 24;
  return m_mtra == EMOTION2 && m_animIndex >= kFirst && m_animIndex <= kLast
             ? m_animIndex - kFirst + 1
             : 0;
}

bool Morva_Avatar::isEmotionAction(std::initializer_list<int32> actions) const {
  return m_mtra == EMOTION && std::ranges::find(actions, m_animIndex) != actions.end();
}

}  // namespace morva
