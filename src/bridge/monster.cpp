/*
 * Carries monster news from the customer's records into MonsterManager and the Player.
 * getMonsterDataFromNative works off the queued events by kind, getMonsterPositionFromNative
 * refreshes the monsters whose records are marked as news, and two change handlers pass on big
 * monsters and familiars. Event handlers look a monster up by uuid and, where it isn't there yet,
 * have getMonsterFromNative build it from its record. The queued events wait while there is no
 * MonsterManager; big monsters and familiar news are taken out of their lists regardless.
 */
#include "bridge/monster.h"

#include "battle/monster_manager.h"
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
template <class Event>
void applyAll(std::vector<Event>& queue, void (*apply)(const Event&)) {
  // The queue is emptied before the loop starts, so an event that is added while another is
  // applied waits for the next call and doesn't disturb the iteration.
  for (const auto& event : std::exchange(queue, {})) try {
      apply(event);
    } catch (const std::exception&) {
      logException(std::current_exception(), "while a monster's news was applied");
    }
}

// Still null when getMonsterFromNative has no living record to build from, so callers must check.
Ref<Monster> findOrMake(int32 uuid) {
  const auto there = monsterOf(uuid);
  return there ? there : getMonsterFromNative(uuid);
}

// Divides before it converts, so integer coordinates lose their fraction.
Vector2 wholeUnits(const PacketPosition& at) {
  return {float(at.x / PacketPosition::GAP), float(at.z / PacketPosition::GAP)};
}
// 15 tenths of a second become 1500.
float toMilliseconds(int16 tenths) { return float(tenths) * 100; }

// ---- One monster under two uuids

/// The monster goes on under its new uuid, and so does who fights it.
void follow(const MonsterRegrowthPacketRes& regrowth) {
  const auto& [from, to, monopoly] = regrowth;
  const bool isTarget = target().type == Target::MONSTER && target().id == from;
  MonsterManager::Instance()->regrowthMonster(from, to, monopoly);
  if (isTarget) {
    target().id = to;  // it is the same one: nobody lets go
    target().isShown = false;
  }
}

// The attack and the cast hold their targets separately from target(), so both are moved to the
// new uuid here.
void followInFight(int32 from, int32 to) {
  auto player = Player::Instance();
  if (!player) return;
  for (int32* uuid : {&player->battle.target, &player->cast.target})
    if (*uuid == from) *uuid = to;
}

// Chooses by three questions: is the old monster there, does the uuid change, and is there already
// one under the new uuid? For example, 5 becomes 9 while 5 is alive, 9 is absent and 5 isn't the
// target: follow carries the monster over to 9, and if the monopoly is the own party's,
// followInFight moves the player's attack and cast along.
void applyRegrowth(const MonsterRegrowthPacketRes& regrowth) {
  const auto& [from, to, monopoly] = regrowth;
  auto all = MonsterManager::Instance();
  const bool isOwn = monopoly == people().partyID();
  const bool isTarget = target().type == Target::MONSTER && target().id == from;
  const auto before = findOrMake(from), after = monsterOf(to);
  if (!before) {
    // The search by mother is made only with the feature at 1 and nobody under the new uuid. A
    // monster found this way just notes the new uuid in regrownAs.
    const auto grown = featureConfig().is_Monster_tage_loose == 1 && !after
                           ? all->findMonsterByMother(from)
                           : nullptr;
    if (after)
      after->monopoly = monopoly;
    else if (grown)
      grown->regrownAs = to;
    else
      getMonsterFromNative(to, /*setMove=*/true);
  } else if (from == to) {
    // The uuid stays the same, so only the monopoly changes. 0 means that no party holds it; when
    // another party gets it, the player loses the target.
    if (monopoly == 0)
      all->becomeMotherMonster(from);
    else if (isTarget && !isOwn)
      target().unset();
    before->monopoly = monopoly;
  } else if (after) {
    // The new one already stands there, so the old one has to go or the monster would be seen
    // twice.
    all->dieMonster(from);
  } else if (isTarget && !isOwn) {
    // The player's target now belongs to somebody else: it keeps its old uuid and only notes the
    // new one.
    before->regrownAs = to;
  } else {
    // A dead monster that isn't the target isn't carried over; a new one is built from the record
    // of the new uuid.
    if (isTarget || before->isAlive)
      follow(regrowth);
    else
      getMonsterFromNative(to);
    if (isOwn) followInFight(from, to);
  }
}

// ---- How they are

void applyHate(const MonsterHatePacketRes& hate) {
  if (const auto monster = findOrMake(hate.monsteruuid))
    monster->setBattleValue(hate.hprate, hate.hate, hate.maxotherhate);
}

void applyMove(const MonsterMovePacketRes& move) {
  if (const auto monster = findOrMake(move.monsteruuid))
    monster->setPositionXZ(wholeUnits(move.frompos), wholeUnits(move.topos),
                           toMilliseconds(move.time));
}

/// The server tells how long an ailment lasts when it is asked.
void applyAilments(const MonsterAbnormalPacket& ailing) {
  constexpr int32 kAilments = 16;
  const auto monster = findOrMake(ailing.uuid);
  if (!monster) return;
  monster->ailments = ailing.abnormal;
  // One request is enough, as it names the monster and not the ailment. With bits 0 and 2 set and
  // a time known for bit 0 alone, the loop asks at bit 2 and returns.
  for (int32 bit = 0; bit < kAilments; ++bit)
    if (ailing.abnormal & 1 << bit && monster->getAbnormalTime(1 << bit) == 0)
      return GetMonsterAbnormalTime(ailing.uuid);
}

void applyDeath(const int32& uuid) { MonsterManager::Instance()->dieMonster(uuid); }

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

// Gives null when the record is unknown or dead, or there is no manager. Otherwise it clears
// isNews, so that getMonsterPositionFromNative passes over the record until it is marked again.
Ref<Monster> getMonsterFromNative(int32 uuid, bool setMove) {
  auto* record = records().MonsterList().find(uuid);
  const auto all = MonsterManager::Instance();
  if (!record || record->isDead || !all) return nullptr;
  record->isNews = false;
  const auto monster = all->updateMonsterData(uuid, *record);
  if (monster && setMove && record->move) {
    monster->stand(wholeUnits(record->move->frompos));
    monster->walkTo(wholeUnits(record->move->topos), toMilliseconds(record->move->time));
  }
  return monster;
}

void getMonsterDataFromNative() {
  auto& events = records().events;
  if (!MonsterManager::Instance()) return;
  // The order matters: regrowths come first so that later events under a new uuid meet the monster
  // that was carried over, and deaths come last, after all other news of the same monster.
  applyAll(events.regrowths, applyRegrowth);
  applyAll(events.hates, applyHate);
  applyAll(events.moves, applyMove);
  applyAll(events.ailments, applyAilments);
  applyAll(events.deaths, applyDeath);
}

void getMonsterPositionFromNative() {
  for (const auto& [uuid, record] : records().MonsterList())
    if (record.isNews) getMonsterFromNative(uuid);
}

}  // namespace morva::NativeConnection
