/*
 * Carries the server's news about monsters over to the field, and passes on big monsters and
 * familiars. getMonsterDataFromNative empties three queues in a fixed order: regrowths first, so
 * that changes find a monster under its new uuid, then changes, then deaths. Changes and deaths
 * name only a uuid; the details lie in the record, from which getMonsterFromNative also makes a
 * monster that isn't there yet. A regrowth may rename a monster, replace it, or leave the old one
 * standing for a player who still aims at it.
 */
#include "battle/monster_news.h"

#include "battle/monster_manager.h"
#include "battle/targeting.h"
#include "characters/player.h"
#include "engine/base/log.h"
#include "net/requests/monster.h"
#include "state/customer.h"
#include "state/familiar.h"
#include "state/monster.h"
#include "state/news.h"
#include "state/settings/feature_config.h"
#include "world/people.h"
#include "world/target.h"

namespace morva::NativeConnection {
namespace {

NativeMonsterManager& records() { return customer().part<NativeMonsterManager>(); }

/// Each event once, also one that fails.
template <class Event, class Apply>
void applyAll(std::vector<Event>& queue, const Apply& apply) {
  // An index and a copy, no iterator and reference: should apply add to the queue, its elements
  // may move. What is added meanwhile is still applied before the queue is cleared.
  for (size_t i = 0; i < queue.size(); ++i) try {
      apply(Event(queue[i]));
    } catch (const std::exception&) {
      logException(std::current_exception(), "while a monster's news was applied");
    }
  queue.clear();
}

Ref<Monster> findOrMake(int32 uuid) {
  const auto there = monsterOf(uuid);
  return there ? there : getMonsterFromNative(uuid);
}

float toMilliseconds(int16 tenths) { return float(tenths) * 100; }

// ---- One monster under two uuids

/// The monster goes on under its new uuid, and so does who fights it.
void follow(const MonsterRegrowthPacketRes& regrowth) {
  const auto& [from, to, monopoly] = regrowth;
  const bool isTarget = target().type == Target::MONSTER && target().id == from;
  MonsterManager::Instance()->regrowthMonster(from, to, monopoly);
  if (!isTarget) return;
  target().id = to;  // it is the same one: nobody lets go
  if (monopoly != 0) target().isShown = false;
}

// Without this the player's blow and cast would go on aiming at a uuid that the monster no longer
// has.
void followInFight(int32 from, int32 to) {
  auto player = Player::Instance();
  if (!player) return;
  for (int32* uuid : {&player->battle.target, &player->cast.target})
    if (*uuid == from) *uuid = to;
}

/// Others have claimed what the player aimed at. The skill that was on its way goes to nobody else.
void loseTarget() {
  target().unset();
  if (auto player = Player::Instance()) player->cancelUseSkill();
  tellThatItIsTaken();
}

// Decides by whether the old and new monster are there, who claims it and whether the player aims
// at it. Say 10 becomes 11. With both there, 10 dies. If strangers claim it while the player aims
// at it alive, it is renamed and the target lost; where claimed ones may be struck, 10 stays and
// remembers 11 instead. Otherwise it is renamed, target included.
void applyRegrowth(const MonsterRegrowthPacketRes& regrowth) {
  const auto& [from, to, monopoly] = regrowth;
  auto all = MonsterManager::Instance();
  const bool isOwn = monopoly == people().partyID();
  const bool isTarget = target().type == Target::MONSTER && target().id == from;
  const bool mayStrikeClaimed = featureConfig().is_Monster_tage_loose == 1;
  const auto before = findOrMake(from), after = monsterOf(to);
  if (!before) {
    // There is nobody to rename. One that already grew out of the same monster takes its part and
    // remembers the new uuid; failing that, the new one is made from its record.
    const auto grown = mayStrikeClaimed && !after ? all->findMonsterByMother(from) : nullptr;
    if (after)
      after->monopoly = monopoly;
    else if (grown)
      grown->regrownAs = to;
    else
      getMonsterFromNative(to, /*setMove=*/true);
  } else if (from == to) {
    if (monopoly == 0)
      all->becomeMotherMonster(from);
    else if (isTarget && !isOwn)
      loseTarget();
    before->monopoly = monopoly;
  } else if (after) {
    all->dieMonster(from);
  } else if (isTarget && !isOwn && monopoly != 0 && before->isAlive && !mayStrikeClaimed) {
    // Renamed before the target is dropped, so that the target names a monster that exists while
    // it is let go.
    follow(regrowth);
    before->hate = 0;  // nobody will tell any more how that fight ends
    loseTarget();
  } else if (isTarget && !isOwn && (monopoly != 0 || !before->isAlive)) {
    before->regrownAs = to;
    before->monopoly = before->hate = 0;  // likewise
  } else {
    // A dead one that nobody aims at is left to fade under its old uuid, and the new uuid gets a
    // monster of its own.
    if (isTarget || before->isAlive)
      follow(regrowth);
    else
      getMonsterFromNative(to);
    if (isOwn) followInFight(from, to);
  }
}

// ---- How they are

/// The server tells how long an ailment lasts when it is asked.
void ail(Monster& monster, int32 ailments) {
  constexpr int32 kAilments = 16;
  monster.ailments = ailments;
  // One request names only the monster, so the first ailment without a time is enough to ask. With
  // ailments 0x5 and a time for 0x1 alone, bit 2 asks.
  for (int32 bit = 0; bit < kAilments; ++bit)
    if (ailments & 1 << bit && monster.getAbnormalTime(1 << bit) == 0)
      return GetMonsterAbnormalTime(monster.uuid);
}

void applyChanges(int32 uuid, NativeMonster& record, const Ref<Monster>* known) {
  // Taken and cleared at once: if a uuid is queued twice, the first round applies all its news and
  // the second finds 0. The dead are left to applyDeath.
  const uint8 news = std::exchange(record.news, 0);
  if (!news || record.isDead) return;
  const bool moves = news & NativeMonster::MOVE, isPlaced = news & NativeMonster::PLACE;
  auto* monster = known ? known->get() : nullptr;
  // Made or placed anew from the record, which brings the claim along; a living one that only
  // walks takes its claim and way below. Hate and ailments come last, so that a new monster gets
  // them too.
  if (!monster || !monster->isAlive || (isPlaced && !moves)) {
    monster = getMonsterFromNative(uuid, /*setMove=*/moves).get();
    if (!monster) return;
  } else if (moves) {
    monster->monopoly = record.monopoly;
    monster->setPositionXZ(record.move->from.wholeUnits(), record.move->to.wholeUnits(),
                           toMilliseconds(record.move->tenths));
  }
  if (news & NativeMonster::HATE) monster->setBattleValue(record.hp, record.hate, record.otherHate);
  if (news & NativeMonster::ABNORMAL) ail(*monster, record.abnormal);
}

/// It may have been told of anew since.
void applyDeath(int32 uuid) {
  const auto* record = records().MonsterList().find(uuid);
  if (!record || record->isDead) MonsterManager::Instance()->dieMonster(uuid);
}

void getBigMobUuidFromNative() {
  const auto all = MonsterManager::Instance();
  for (auto uuid : std::exchange(records().bigMonsters, {}))
    if (all) all->addBigMobUuidList(uuid);
}
const auto bigMonsters = onChange(RECIEVED::DATA_FROM_BIG_MOB).add(getBigMobUuidFromNative);

void getFamiliarInfoFromNative() {
  const auto player = Player::Instance();
  for (const auto& news : std::exchange(customer().part<Familiars>().news, {}))
    if (player) player->familiarInfoList[news.familiarIndex] = news;
}
const auto familiars =
    onChange(RECIEVED::DATA_FROM_SERVER_FAMILIAR_INFO).add(getFamiliarInfoFromNative);

}  // namespace

// Gives nothing without a living record, a manager or a known species. With setMove the monster is
// first put at the start of its move, then sent on.
Ref<Monster> getMonsterFromNative(int32 uuid, bool setMove) {
  auto* record = records().MonsterList().find(uuid);
  const auto all = MonsterManager::Instance();
  if (!record || record->isDead || !all) return nullptr;
  const auto monster = all->updateMonsterData(uuid, *record);
  if (monster && setMove && record->move) {
    monster->stand(record->move->from.wholeUnits());
    monster->walkTo(record->move->to.wholeUnits(), toMilliseconds(record->move->tenths));
  }
  return monster;
}

void getMonsterDataFromNative() {
  auto& told = records();
  const auto all = MonsterManager::Instance();
  if (!all) return;
  // The table itself, not a copy: regrowths and earlier changes may add or rename monsters, and
  // each change has to look its own up afresh.
  const auto& there = all->getMonstarList();
  applyAll(told.events.regrowths, applyRegrowth);
  applyAll(told.events.changes, [&](int32 uuid) {
    if (auto* record = told.MonsterList().find(uuid)) applyChanges(uuid, *record, there.find(uuid));
  });
  applyAll(told.events.deaths, applyDeath);
}

}  // namespace morva::NativeConnection
