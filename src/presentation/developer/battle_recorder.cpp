/*
 * Tallies what happens in battle, per enemy and per kind of action, and publishes it. The first
 * event with a named enemy, or MP spent on a known skill in combat, begins the battle; damage,
 * recovery, items and MP then go into their tallies. MonsterDead reports the enemy, drops it, and
 * finishes the battle once no living one is left. Times, names and HP come from world.
 */
#include "presentation/developer/battle_recorder.h"

#include <algorithm>

#include "state/master/skill.h"

namespace morva {
namespace {

/// Messages name ailments by their bits.
int32 ailmentOf(int32 bit) {
  constexpr std::pair<int32, int32> kAilments[] = {{1, 0}, {4, 1}, {32, 2}, {512, 3}, {16384, 4}};
  auto found = std::ranges::find(kAilments, bit, &std::pair<int32, int32>::first);
  // 32 gives 2; a bit outside the table is returned as it is.
  return found == std::end(kAilments) ? bit : found->second;
}

/// The one of its kind, made in its place if there is none. Levels only part what summons do.
BattleTally& tallyOf(std::vector<BattleTally>& all, int32 type, int32 id, int32 level) {
  const bool hasLevels = type == SUMMONS_SKILL_DAMAGE || type == SUMMONS_SKILL_RECOVERY;
  auto found = std::ranges::find_if(all, [&](const BattleTally& one) {
    return one.type == type && one.id == id && (!hasLevels || one.level == level);
  });
  if (found != all.end()) return *found;
  const auto order = [](const BattleTally& one) { return std::pair(one.type, one.id); };
  // Sorted by type and id, with a new level behind those already there. Inserting may move the
  // others, so a returned reference holds only until the next call on the same list.
  return *all.insert(std::ranges::upper_bound(all, std::pair(type, id), {}, order),
                     {.type = type, .id = id, .level = level});
}

bool isAttack(const SkillDB& skill) { return skill.Type1 == 1 || skill.Type1 == 3; }

}  // namespace

void HitCount::add(int32 value) {
  // The first value sets both bounds; after 50 and 30 they are 50 and 30, with a total of 80.
  most = count ? std::max(most, value) : value;
  least = count ? std::min(least, value) : value;
  total += value;
  ++count;
}

void BattleTally::add(int32 value, bool isCritical) {
  if (value == 0)
    ++misses;
  else
    (isCritical ? critical : normal).add(value);
}

void BattleRecorder::begin() {
  _fights = true;
  _start = _end = world.time();
  _recoveries.clear(), _ailments.clear(), _items.clear();
  _deaths = 0;
  _playerIsDead = false;
  _dealt = _taken = 0;
  // MP spent on the attack that opened the battle counts for it, and once only.
  _mp = std::exchange(_mpBefore, 0);
  _leastHp = world.playerHp();
  publish({"---------戦闘開始-----------"});
}

void BattleRecorder::finish() {
  sampleHp();
  _end = world.time();
  reportBattle();
  publish({"---------戦闘終了-----------"});
  _fights = false;
}

BattleRecorder::Enemy* BattleRecorder::enemy(int32 uuid) {
  if (auto found = _enemies.find(uuid); found != _enemies.end()) return &found->second;
  auto name = world.monsterName(uuid);
  if (name.empty()) return nullptr;
  if (!_fights) begin();
  const int64 now = world.time();
  return &_enemies.emplace(uuid, Enemy{.name = std::move(name), .start = now, .end = now})
              .first->second;
}

void BattleRecorder::sampleHp() {
  const int32 hp = world.playerHp();
  // HP below 1 doesn't lower the least value. A living sample ends the death, so that PlayerDead
  // can count another.
  if (hp < 1) return;
  _leastHp = std::min(_leastHp, hp);
  _playerIsDead = false;
}

void BattleRecorder::AddDamage(Hit dealt) {
  auto* to = enemy(dealt.uuid);
  if (!to) return;
  if (dealt.type == STATUS_AILMENT_DAMAGE) dealt.id = ailmentOf(dealt.id);
  tallyOf(to->dealt, dealt.type, dealt.id, dealt.level).add(dealt.value, dealt.isCritical);
  // A hit on one that recount wrote off makes it an enemy again.
  to->isDead = false;
  _dealt += dealt.value;
  sampleHp();
}

void BattleRecorder::AddTakeDamage(Hit taken) {
  if (taken.type == STATUS_AILMENT_DAMAGE || taken.type == SKILL_DAMAGE) {
    // Found by type alone: these are not booked to an enemy, and the id of the first entry stays.
    auto known = std::ranges::find(_ailments, int32(taken.type), &BattleTally::type);
    if (known == _ailments.end())
      known = _ailments.insert(known, {.type = taken.type, .id = ailmentOf(taken.id)});
    known->add(taken.value, false);
  } else {
    auto* from = enemy(taken.uuid);
    if (!from) return;
    tallyOf(from->taken, taken.type, taken.id, 0).add(taken.value, taken.isCritical);
    from->isDead = false;
  }
  _taken += taken.value;
  sampleHp();
}

void BattleRecorder::AddRecovery(BattleEntry type, int32 id, int32 amount, int32 level) {
  // Goes past BattleTally::add, so 0 counts as a recovery and not as a miss.
  tallyOf(_recoveries, type, id, level).normal.add(amount);
  sampleHp();
}

void BattleRecorder::UseItem(int32 item) {
  if (!_fights) return;
  auto known = std::ranges::find(_items, item, &std::pair<int32, int32>::first);
  if (known == _items.end()) known = _items.insert(known, {item, 0});
  ++known->second;
}

void BattleRecorder::ConsumeMP(int32 target, int32 mp, int32 skill) {
  const auto data = mp < 1 ? nullptr : FindSkillData(skill);
  if (!data) return;
  if (world.isInCombat()) {
    if (!_fights) begin();
    _mp += mp;
  } else if (isAttack(*data)) {
    // Kept for begin, which enemy() below may call: an attack for 12 MP from outside combat starts
    // the battle with _mp at 12.
    _mpBefore = mp;
  }
  if (!isAttack(*data))
    tallyOf(_recoveries, SKILL_RECOVERY, skill, 0).mp += mp;
  else if (auto* to = enemy(target))
    tallyOf(to->dealt, SKILL_DAMAGE, skill, 0).mp += mp;
}

void BattleRecorder::PlayerDead() {
  if (!std::exchange(_playerIsDead, true)) ++_deaths;
}

void BattleRecorder::MonsterDead(int32 uuid) {
  auto found = _enemies.find(uuid);
  if (found == _enemies.end() || found->second.isDead) return;
  found->second.end = world.time();
  report(uuid, found->second);
  _enemies.erase(found);
  recount();
  // True for an empty list too, so the last death ends the battle.
  if (std::ranges::all_of(_enemies, [](auto& one) { return one.second.isDead; })) finish();
}

/// Who left, or fights others now, is no enemy any more.
void BattleRecorder::recount() {
  for (auto& [uuid, enemy] : _enemies) {
    if (enemy.isDead || (!world.monsterName(uuid).empty() && world.isClaimed(uuid))) continue;
    enemy.isDead = true;
    enemy.end = world.time();
  }
}

void BattleRecorder::BattleLogAllOut() {
  for (auto& [uuid, enemy] : _enemies) {
    report(uuid, enemy);
    // The living go on with empty tallies, so nothing is reported twice.
    enemy.dealt.clear(), enemy.taken.clear();
  }
  std::erase_if(_enemies, [](auto& one) { return one.second.isDead; });
}

}  // namespace morva
