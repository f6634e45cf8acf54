#include "state/monster.h"

#include <unordered_set>

namespace morva {

void NativeMonsterManager::MonsterAdd(const MonsterPacket& monster) {
  auto* known = _monsters.find(monster.uuid);
  if (!known || known->isDead) known = &_monsters.set(monster.uuid, {.species = monster.species});
  known->monopoly = monster.monopoly;
  known->pos = monster.pos;
  known->isNews = true;
}

void NativeMonsterManager::tellAgain() {
  for (auto& [uuid, monster] : _monsters) monster.isNews = true;
}

bool NativeMonsterManager::SetMonsterList(const MonsterArrayPacket& monsters) {
  if (monsters.array.empty() || monsters.array[0].species / 100 != _area) return false;
  std::unordered_set<int32> there;
  for (const auto& monster : monsters.array) there.insert(monster.uuid);
  for (const auto& [uuid, monster] : _monsters)
    if (!there.contains(uuid) && !monster.isDead) events.deaths.push_back(uuid);
  _monsters.removeIf(
      [&](auto& known) { return known.thing.isDead || !there.contains(known.uuid); });
  for (const auto& monster : monsters.array) MonsterAdd(monster);
  return true;
}

void NativeMonsterManager::MonsterDeadPush(int32 uuid) {
  events.deaths.push_back(uuid);
  if (auto* monster = _monsters.find(uuid)) monster->isDead = true;
}

NativeMonster* NativeMonsterManager::findRegrown(int32 oldUuid) {
  const auto now = _regrown.find(oldUuid);
  return now == _regrown.end() ? nullptr : _monsters.find(now->second);
}

void NativeMonsterManager::MonsterRegrowth(const MonsterRegrowthPacketRes& regrowth) {
  const auto& [from, to, monopoly] = regrowth;
  events.regrowths.push_back(regrowth);
  for (auto& ailing : events.ailments)
    if (ailing.uuid == from) ailing.abnormal = 0;
  if (_monsters.contains(from))
    _monsters.rename(from, to);
  else if (const auto* before = findRegrown(from))
    _monsters.set(to, NativeMonster(*before));
  else
    return;
  auto& monster = *_monsters.find(to);
  monster.monopoly = monopoly;
  monster.isDead = false;
  _regrown.erase(std::exchange(monster.regrownFrom, from));
  _regrown[from] = to;
  if (monopoly == 0) events.hates.push_back({.monsteruuid = to, .hprate = 255});
}

bool NativeMonsterManager::MonsterMove(const MonsterMovePacketRes& move) {
  events.moves.push_back(move);
  auto* monster = _monsters.find(move.monsteruuid);
  if (monster) monster->move = move, monster->pos = move.topos;
  return monster;
}

bool NativeMonsterManager::MonsterHate(const MonsterHatePacketRes& hate) {
  events.hates.push_back(hate);
  return IsExist(hate.monsteruuid);
}

bool NativeMonsterManager::MonsterAbnormal(const MonsterAbnormalPacket& ailments) {
  events.ailments.push_back(ailments);
  return IsExist(ailments.uuid);
}

}  // namespace morva
