// Which monster a player, a familiar or a skill goes for, and who is in a fight.
#include "battle/monster_manager.h"
#include "foundation/ground_plane.h"
#include "state/settings/feature_config.h"
#include "world/people.h"
#include "world/target.h"

namespace morva {
namespace {

// Distances are measured in the ground plane, heights straight up or down. The comparisons are
// strict, so a monster at exactly 24 is already out of reach.
constexpr float kReach = 24, kHeight = 10;

/// Whom the player may strike.
struct Eligibility {
  // Both values are read once when the object is made, so one search judges all its monsters by
  // the same party and setting.
  int32 party = people().partyID();
  int32 loose = featureConfig().is_Monster_tage_loose;

  bool allows(const Monster& monster) const {
    if (monster.isFriendly) return false;
    if (monster.monopoly == 0 || monster.monopoly == party) return true;
    // This is reached only for monsters that belong to another party. Setting 0 refuses them, 1
    // lets through those with a regrownFrom, and other values let all of them through.
    return loose == 1 ? monster.regrownFrom != 0 : loose != 0;
  }
  // The sign of the level picks the direction: 30 takes monsters of level 30 and above, -30 those
  // of 30 and below, and 0 takes them all.
  bool allows(const Monster& monster, const MonsterManager::Search& search) const {
    const int32 level = search.level;
    return allows(monster) && (monster.isAlive || !search.onlyAlive) &&
           (level > 0   ? monster.level >= level
            : level < 0 ? monster.level <= -level
                        : true);
  }
};

// These two overloads let the same templates run over the plain references of the fought and over
// the entries of the whole list.
Ref<Monster> monsterIn(const Ref<Monster>& entry) { return entry; }
Ref<Monster> monsterIn(const MonsterManager::Monsters::Entry& entry) { return entry.thing; }

Ref<Monster> nearestOf(const auto& monsters, const MonsterManager::Search& search) {
  const Eligibility choice;
  Ref<Monster> nearest;
  // Starting at the reach makes this both the limit of range and the best distance so far. Of two
  // equally near ones the first stays.
  float least = kReach;
  for (const auto& entry : monsters) {
    const auto monster = monsterIn(entry);
    if (!choice.allows(*monster, search) ||
        std::abs(monster->m_position.y - search.around.y) >= kHeight)
      continue;
    const float distance = MagnitudeXZ(monster->m_position, search.around);
    if (distance < least) nearest = monster, least = distance;
  }
  return nearest;
}

Ref<Monster> farthestOf(const auto& monsters, const MonsterManager::Search& search) {
  const Eligibility choice;
  Ref<Monster> farthest;
  // It starts below zero so that a monster at distance 0 can still be found. Heights are not
  // compared here, unlike in nearestOf.
  float most = -1;
  for (const auto& entry : monsters) {
    const auto monster = monsterIn(entry);
    const float distance = MagnitudeXZ(monster->m_position, search.around);
    if (choice.allows(*monster, search) && distance < kReach && distance > most)
      farthest = monster, most = distance;
  }
  return farthest;
}

}  // namespace

Ref<Monster> MonsterManager::getAutoTargetMonster(const Search& search) const {
  // Those already fought come first whatever their distance: one at 20 wins over a fresh one at 3.
  const auto fought = nearestOf(_fought, search);
  return fought ? fought : nearestOf(_monsters, search);
}

Ref<Monster> MonsterManager::getAutoTargetFarMonster(const Search& search) const {
  const auto fought = farthestOf(_fought, search);
  return fought ? fought : farthestOf(_monsters, search);
}

// To walk outwards, pass the distance of the last one found: with 5, monsters at 5 or nearer are
// skipped. With -1 there is no inner limit.
Ref<Monster> MonsterManager::getNearestMonsterMinDistance(Vector3 around, float beyond) const {
  const Eligibility choice;
  Ref<Monster> nearest;
  float least = kReach;
  for (const auto& [uuid, monster] : _monsters) {
    const float distance = MagnitudeXZ(monster->m_position, around);
    if (!monster->isAlive || !choice.allows(*monster) ||
        std::abs(monster->m_position.y - around.y) >= kHeight ||
        (beyond != -1 && distance <= beyond) || distance >= least)
      continue;
    nearest = monster, least = distance;
  }
  return nearest;
}

/// One that hates nobody else more ends the search.
Ref<Monster> MonsterManager::getHatesMeMost() const {
  Ref<Monster> most;
  for (const auto& monster : _fought) {
    if (monster->hate < 1) continue;
    if (!most || monster->hate > most->hate) most = monster;
    // The order of the list matters here. With hates of 5 (9 for another), 7 (3 for another) and
    // 20, the search stops at 7 and never sees the 20.
    if (most->hate > most->otherHate) break;
  }
  return most;
}

// The dead are passed over, equal values keep the first one found, and the result is null when
// nobody fought is alive.
Ref<Monster> MonsterManager::getMonsterByHp(bool most) const {
  Ref<Monster> found;
  for (const auto& monster : _fought)
    if (monster->isAlive && (!found || (most ? monster->hp > found->hp : monster->hp < found->hp)))
      found = monster;
  return found;
}

bool MonsterManager::IsMonopolyinTaget(int32 uuid) const {
  return std::ranges::any_of(_fought, [&](auto& monster) { return monster->uuid == uuid; });
}

Ref<Monster> monsterOf(int32 uuid) {
  const auto all = MonsterManager::Instance();
  return all ? all->findMonsterByUUID(uuid) : nullptr;
}

Ref<Monster> chosenMonster() {
  // The type is checked first because the id names a monster only for that kind of target.
  return target().type == Target::MONSTER ? monsterOf(target().id) : nullptr;
}

bool isAnyMonsterThere() {
  const auto all = MonsterManager::Instance();
  return all && !all->getMonstarList().empty();
}

/// The dead may lie there until a script lets them go.
bool InCombat() {
  const auto all = MonsterManager::Instance();
  const int32 party = people().partyID();
  return all && std::ranges::any_of(all->getMonstarList(), [&](auto& entry) {
           const Monster& monster = *entry.thing;
           return monster.isAlive && (monster.monopoly == party || monster.hate > 0);
         });
}

// Unlike InCombat, this goes through the monopoly list alone and doesn't ask whether the monster
// is alive.
bool InCombatPlayer() {
  const auto all = MonsterManager::Instance();
  return all && std::ranges::any_of(all->getMonopolyList(),
                                    [](auto& monster) { return monster->hate > 0; });
}

}  // namespace morva
