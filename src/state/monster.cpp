/*
 * Applies the server's words about monsters to a table keyed by uuid. Changes set bits in a
 * monster's news and list its uuid in events.changes, while deaths and regrowths have lists of
 * their own. Moves, hate and ailments go through findAlive(), so they are refused for a monster
 * that is unknown or dead.
 */
#include "state/monster.h"

#include <unordered_set>

#include "state/master/monster.h"

namespace morva {

namespace {

/// Apart, since few of the server's words are the first about a monster.
[[gnu::noinline]] void append(std::vector<int32>& changes, int32 uuid) { changes.push_back(uuid); }

}  // namespace

NativeMonster* NativeMonsterManager::findAlive(int32 uuid) {
  auto* monster = _monsters.find(uuid);
  return monster && !monster->isDead ? monster : nullptr;
}

std::shared_ptr<const MonsterDB> NativeMonsterManager::formerKind(int32 uuid) const {
  const auto found = former.find(uuid);
  // A species holds the area in its hundreds: 4512 is looked up as 12 and 45.
  return found == former.end() ? nullptr : FindDBMonster(found->second % 100, found->second / 100);
}

// The uuid is listed only when news goes from 0 to something. MOVE and then HATE give one entry
// and news of 6.
void NativeMonsterManager::note(int32 uuid, NativeMonster& monster, uint8 news) {
  const bool isFirst = news && !monster.news;
  monster.news |= news;
  if (isFirst) append(events.changes, uuid);
}

void NativeMonsterManager::MonsterAdd(const MonsterPacket& monster) {
  auto* known = _monsters.find(monster.uuid);
  // A dead monster is replaced by a fresh one, while a living one keeps its health, hate and
  // ailments.
  if (!known || known->isDead) known = &_monsters.set(monster.uuid, {.species = monster.species});
  known->monopoly = monster.monopoly;
  known->pos = monster.pos;
  note(monster.uuid, *known, NativeMonster::PLACE);
  known->news &= ~NativeMonster::MOVE;  // it is over
}

void NativeMonsterManager::tellAgain() {
  using enum NativeMonster::News;
  for (auto& [uuid, monster] : _monsters) note(uuid, monster, PLACE | HATE | ABNORMAL);
}

bool NativeMonsterManager::SetMonsterList(const MonsterArrayPacket& monsters) {
  // Only the first monster's area is compared.
  if (monsters.array.empty() || monsters.array[0].species / 100 != _area) return false;
  std::unordered_set<int32> there;
  for (const auto& monster : monsters.array) there.insert(monster.uuid);
  // Those already dead are left out, as MonsterDeadPush has reported them.
  for (const auto& [uuid, monster] : _monsters)
    if (!there.contains(uuid) && !monster.isDead) events.deaths.push_back(uuid);
  // The dead go even when they are listed, and MonsterAdd then enters them anew.
  _monsters.removeIf(
      [&](auto& known) { return known.thing.isDead || !there.contains(known.uuid); });
  for (const auto& monster : monsters.array) MonsterAdd(monster);
  return true;
}

void NativeMonsterManager::MonsterDeadPush(int32 uuid) {
  events.deaths.push_back(uuid);
  // The entry stays in the table, so that a regrowth can still find it.
  if (auto* monster = _monsters.find(uuid)) monster->isDead = true;
}

NativeMonster* NativeMonsterManager::findRegrown(int32 oldUuid) {
  const auto now = _regrown.find(oldUuid);
  return now == _regrown.end() ? nullptr : _monsters.find(now->second);
}

void NativeMonsterManager::MonsterRegrowth(const MonsterRegrowthPacketRes& regrowth) {
  const auto& [from, to, monopoly] = regrowth;
  events.regrowths.push_back(regrowth);
  // If `from` has already been renamed by an earlier regrowth, the monster that followed it is
  // copied to `to`. If that isn't known either, only the event remains.
  if (_monsters.contains(from))
    _monsters.rename(from, to);
  else if (const auto* before = findRegrown(from))
    _monsters.set(to, NativeMonster(*before));
  else
    return;
  auto& monster = *_monsters.find(to);
  former[from] = monster.species;
  monster.monopoly = monopoly;
  monster.isDead = false;
  monster.abnormal = 0;
  // Only the latest step is kept. After A to B and B to C, the entry for A is dropped and B leads
  // to C.
  _regrown.erase(std::exchange(monster.regrownFrom, from));
  _regrown[from] = to;
  // news is emptied first so that note() sees the monster as newly changed and lists it under its
  // new uuid.
  uint8 news = std::exchange(monster.news, 0);  // noted under the old uuid
  // Without a claimant it starts with full health, 255, and no hate.
  if (monopoly == 0) {
    monster.hp = 255, monster.hate = monster.otherHate = 0;
    news |= NativeMonster::HATE;
  }
  note(to, monster, news);
}

bool NativeMonsterManager::MonsterMove(const MonsterMovePacketRes& move) {
  auto* monster = findAlive(move.monsteruuid);
  if (!monster) return false;
  monster->move = {move.time, move.frompos, move.topos};
  monster->pos = move.topos;
  note(move.monsteruuid, *monster, NativeMonster::MOVE);
  return true;
}

bool NativeMonsterManager::MonsterHate(const MonsterHatePacketRes& hate) {
  auto* monster = findAlive(hate.monsteruuid);
  if (!monster) return false;
  monster->hp = hate.hprate;
  monster->hate = hate.hate;
  monster->otherHate = hate.maxotherhate;
  note(hate.monsteruuid, *monster, NativeMonster::HATE);
  return true;
}

bool NativeMonsterManager::MonsterAbnormal(const MonsterAbnormalPacket& ailments) {
  auto* monster = findAlive(ailments.uuid);
  if (!monster) return false;
  monster->abnormal = ailments.abnormal;
  note(ailments.uuid, *monster, NativeMonster::ABNORMAL);
  return true;
}

int32 HateLogical::SearchHate(int32 monster, int32 player) const {
  int32 found = -1;
  for (const auto& table : now.monster)
    for (const auto& [uuid, hate] : table.hate)
      if (table.monsteruuid == monster && uuid == player) found = hate;  // the last one counts
  return found;
}

}  // namespace morva
