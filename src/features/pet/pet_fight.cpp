// Where a pet goes, whom it fights and whom it heals.
#include "net/requests/pet_fight.h"

#include "battle/monster_manager.h"
#include "engine/base/clock.h"
#include "features/pet/pet_monster.h"
#include "foundation/ground_plane.h"
#include "skills/rules/bonus.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {

/// How it takes its orders. Distances are half of what it keeps.
struct PetMonster::Mind {
  int32 delay;                      // of its blows at least, in milliseconds
  float master;                     // how near it stays
  float foe;                        // beyond the foe's size
  bool isFighter, isGuard = false;  // a guard doesn't leave its master
};

const PetMonster::Mind& PetMonster::mindOf(const PetInstructData& orders) {
  static constexpr Mind kMinds[] = {{1000, 2, 2, true}, {3000, 1, 3, true, true}, {0, 2, 0, false}};
  return kMinds[std::clamp<int32>(orders.action, PetInstructData::ATTACK,
                                  PetInstructData::CHILLIN)];
}

namespace {

/// What the player aims at, or is fighting.
Ref<Monster> chosenByMaster() {
  const auto player = Player::Instance();
  for (const int32 uuid : {target().id, player->battle.target, player->cast.target})
    if (uuid >= 0) return monsterOf(uuid);
  return nullptr;
}

bool isWorthIt(int32 points, int32 max, int32 percent) { return points <= max * percent / 100; }

}  // namespace

void PetMonster::act(const PetInstructData& orders) {
  const Mind& mind = mindOf(orders);
  if (isStriking()) return;
  if (std::exchange(_hasStruck, false)) endBlow(mind);
  const bool canFight = !_isDead && mind.isFighter && Player::Instance()->isAlive();
  if (!_isDead && heal(orders)) restFromBlow(mind);
  const auto foe = canFight ? chooseFoe(mind) : nullptr;
  if (!foe) target = -1;
  foe ? fight(*foe, mind) : follow(mind);
}

// ---- Ways

/// Slower and slower, until it is twice as near as it would like. False when it is.
bool PetMonster::approach(Vector3 goal, float distance) {
  constexpr float kSpeed = 2, kLongest = 8;  // of a step, in units
  const float away = MagnitudeXZ(m_position, goal);
  if (away <= 2 * distance) return false;
  m_rotation.y = yawOf(goal - m_position) + 360;
  const float step = std::min(kSpeed * (away - distance) * clock().frameSeconds(), kLongest);
  const Vector3 way = wayOf(m_rotation.y) * step;
  m_position.x += way.x, m_position.z += way.z;
  const auto& land = surroundings();
  m_position.y = land.isGround(m_position.x, m_position.z)
                     ? land.groundHeight(m_position.x, m_position.z)
                     : (m_position.y + goal.y) / 2;
  return true;
}

void PetMonster::follow(const Mind& mind) {
  constexpr float kLost = 20;
  const Vector3 master = surroundings().player();
  const bool isLost = MagnitudeXZ(m_position, master) > kLost;
  const bool walks = approach(master, mind.master);
  if (isLost) m_position = startPosition();
  play(walks ? WALK : STOP);
}

// ---- Foes

/// The master's choice, or else whom it fights already.
Ref<Monster> PetMonster::chooseFoe(const Mind& mind) {
  constexpr float kNearGuard = 6;
  if (mind.isGuard && MagnitudeXZ(m_position, surroundings().player()) > 2 * mind.master)
    return nullptr;
  const auto chosen = chosenByMaster();
  const bool isNear =
      !mind.isGuard || target >= 0 ||
      (chosen && MagnitudeXZ(m_position, chosen->m_position) < float(chosen->size) + kNearGuard);
  if (chosen && chosen->isAttackable() && isNear) target = chosen->uuid;
  const auto foe = monsterOf(target);
  return foe && foe->isAttackable() ? foe : nullptr;
}

void PetMonster::fight(const Monster& foe, const Mind& mind) {
  if (approach(foe.m_position, float(foe.size) + mind.foe)) return play(WALK);
  m_rotation.y = yawOf(foe.m_position - m_position) + 360;
  if (attackDelay.left > 0) return play(STOP);
  play(ATTACK, ONCE);
  _hasStruck = true;
  SendPetAttack(foe.uuid);
}

void PetMonster::endBlow(const Mind& mind) {
  restFromBlow(mind);
  if (std::exchange(hasCastMagic, false))
    restFromMagic(100 - float(getStatus(PetStatus::Dex)) * .25f -
                  float(getbStatus(Bonus::pbMagDt)));
}

void PetMonster::restFromBlow(const Mind& mind) {
  constexpr float kOfAgility = 27.f / 256;
  if (attackDelay.left > 0) return;
  const float slowness = 30 - float(getStatus(PetStatus::Agi)) * kOfAgility;
  attackDelay.start(mind.delay + std::max(int32(slowness * 100), 0));
}

void PetMonster::restFromMagic(float tenths) {
  constexpr int32 kShortest = 100;
  magicDelay.start(std::max(int32(tenths * 100), kShortest));
}

/// Its master before itself. True when it does.
bool PetMonster::heal(const PetInstructData& orders) {
  if (magicDelay.left > 0) return false;
  if (getMp() < std::min(getStatus(PetStatus::Int) / 5 + 100, getMaxMp())) return false;
  const auto& master = Player::Instance()->status;
  const bool canRevive = getbStatus(Bonus::pbHealRev) != 1;
  const bool needsMaster = isWorthIt(master.bHP, master.maxHP, orders.healMaster);
  if (needsMaster && (master.bHP > 0 || canRevive))
    SendPetHeal(PetHealPacket::TARGET_MASTER);
  else if (isWorthIt(getHp(), getMaxHp(), orders.healMe))
    SendPetHeal(PetHealPacket::TARGET_ME);
  else
    return false;
  restFromMagic(150 - float(getStatus(PetStatus::Dex)) / 3 - float(getbStatus(Bonus::pbHealDt)));
  return true;
}

}  // namespace morva
