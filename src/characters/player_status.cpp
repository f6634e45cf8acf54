// How strong and how well the player's character is.
#include "characters/player.h"
#include "engine/base/clock.h"
#include "state/exp_table.h"

namespace morva {
namespace {
constexpr int32 kKeepSet = -1, kLieDown = 3;
}

void Player::setStatus(const AvatarStatus& now, int16 originalLevel) {
  const int32 hp = now.bHP, mp = now.bMP;
  status = now;
  bOriginalLevel = originalLevel;
  setHP(hp), setMP(mp);
}

void Player::setHP(int32 hp) {
  status.bHP = std::max(hp, 0);
  if (hp < 1) die();
  OnChangeHp();
}

void Player::die() {
  if (_avatar->m_animIndex != kLieDown) {
    _avatar->setMtraAnim(kKeepSet, kLieDown);
    _avatar->m_animeTime = 0;
  }
  setMoveValue(0, 0);
  OnDeath();
}

void Player::countAilments() {
  for (auto& [condition, left] : m_abnormalTime)
    left = std::max(left - clock().frameMilliseconds(), 0);
}

int32 Player::getNextExp() const { return morva::getNextExp(bOriginalLevel); }

int32 Player::getSummonedMax() const { return (status.bJobs & ~4) == 34 ? 3 : 1; }

}  // namespace morva
