/*
 * Keeps a pet's numbers, its falls and rises, and its fading in and out beside the player. What
 * the server sends comes in through learn and setHp; statuses and maxima are worked out anew at
 * each call, so a change of bonuses needs no update here. In step the pet acts and fades only
 * while it isn't resting, but passFrame runs either way.
 */
#include "features/pet/pet_monster.h"

#include "engine/base/clock.h"
#include "foundation/localized_text.h"
#include "skills/rules/bonus.h"
#include "skills/stage.h"
#include "world/shadow_plane.h"
#include "world/surroundings.h"

namespace morva {
namespace {

/// What a skill, an item or a place adds for pets. It travels as 16 bits.
int32 bonusOf(Bonus which) { return int16(getbStatus(which)); }

}  // namespace

void PetMonster::learn(const PetBaseStatusPacket& news) {
  about = news;
  m_name = news.name;
  _base = baseStatuses(news);
}

int32 PetMonster::getStatus(PetStatus which) const {
  constexpr int32 kMost = 255;
  constexpr Bonus kBonuses[] = {Bonus::pbStr, Bonus::pbInt, Bonus::pbVit,
                                Bonus::pbAgi, Bonus::pbDex, Bonus::pbLuk};
  const int32 base = _base[size_t(which)];
  // The cap holds back only what the bonus adds: base 250 and bonus 20 give 255, while base 300
  // stays 300. As base is the lower bound, too, a negative bonus takes nothing away.
  return std::max(std::min(base + bonusOf(kBonuses[size_t(which)]), kMost), base);
}

PetStatuses PetMonster::getStatuses() const {
  PetStatuses all;
  for (size_t i = 0; i < all.size(); ++i) all[i] = getStatus(PetStatus(i));
  return all;
}

int32 PetMonster::ownHp() const {
  // Multiplied before it is divided: level 5 adds 12, not 10.
  return getStatus(PetStatus::Vit) * 15 + about.lv * 5 / 2 + bonusOf(Bonus::pbMaxHP);
}
int32 PetMonster::bonusHp() const {
  return Player::Instance()->status.bLevel * 10 + about.love / 2;
}
int32 PetMonster::getMaxMp() const {
  return about.lv + getStatus(PetStatus::Int) * 4 + bonusOf(Bonus::pbMaxMP);
}

bool PetMonster::setHp(int32 hp) {
  constexpr int32 kAfterFall = 5000;
  _hp = hp;
  const bool isNews = std::exchange(_isHpKnown, true);
  // Only a change between alive and down goes further. HP below 1 as the very first news also
  // starts both delays and returns true, but isNews keeps the fall out of the log.
  if (_isDead == (hp < 1)) return false;
  _isDead = hp < 1;
  if (!_isDead) {
    stage().line(MSG_BLOG, getRString("pet_revival", m_name));
    m_position = startPosition();
    return false;
  }
  if (isNews) stage().line(MSG_ERROR, getRString("pet_death", m_name));
  attackDelay.start(kAfterFall);
  magicDelay.start(kAfterFall);
  return true;
}

void PetMonster::passDelays(int32 milliseconds) {
  if (_isDead) return;
  attackDelay.pass(milliseconds);
  magicDelay.pass(milliseconds);
}

/// Beside the player, where there is room.
Vector3 PetMonster::startPosition() const {
  constexpr Vector3 kSides[] = {{5, 0, 0}, {-5, 0, 0}, {0, 0, 5}, {0, 0, -5}};
  const Vector3 master = surroundings().player();
  for (const Vector3 side : kSides)
    if (surroundings().isGround(master.x + side.x, master.z + side.z)) return master + side;
  return master;
}

void PetMonster::appear() {
  object().setActive(true);
  showFigure(object().parent());
  m_position = startPosition();
  _alpha = 0;
  setAlpha(0);
  play(STOP);
}

/// Within a second.
void PetMonster::fade(float towards) {
  const float step = clock().frameSeconds();
  // The clamp ends exactly on towards, which is why fadeAway may compare with 0.
  const float alpha = std::clamp(towards, _alpha - step, _alpha + step);
  if (alpha == _alpha) return;
  _alpha = alpha;
  setAlpha(int32(alpha * 255));
  castShadow(object(), alpha > 0);
}

bool PetMonster::fadeAway() {
  fade(0);
  return _alpha == 0;
}

void PetMonster::step(const PetInstructData& orders, bool rests) {
  if (!rests) {
    act(orders);
    fade(_isDead ? 0 : 1);
  }
  passFrame();
}

}  // namespace morva
