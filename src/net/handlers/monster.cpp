// The monsters around the player: what they do, and what is done to them.
#include "state/monster.h"

#include "net/on.h"
#include "net/requests/monster.h"
#include "state/customer.h"
#include "state/message.h"
#include "state/settings/feature_config.h"
#include "state/skill.h"
#include "state/status.h"

namespace morva {
namespace {

NativeMonsterManager& monsters() { return customer().part<NativeMonsterManager>(); }

// ---- Who is there

void RecieveAroundMonsterPos(const MonsterArrayPacket& all) {
  // The flag depends on what SetMonsterList returns, so a list for which it returns false goes by
  // without MONSTER being raised.
  if (monsters().SetMonsterList(all)) customer().raise(CHANGE_FLAG::MONSTER);
}
const auto around = on<RecieveAroundMonsterPos>();

// Adds the monster without raising MONSTER, unlike RecieveMonsterAppear, which does both.
void RecieveMonsterPos(const MonsterPacket& monster) { monsters().MonsterAdd(monster); }
const auto askedFor = on<RecieveMonsterPos>(PI_MonsterPos);

void RecieveMonsterAppear(const MonsterPacket& monster) {
  monsters().MonsterAdd(monster);
  customer().raise(CHANGE_FLAG::MONSTER);
}
const auto appears = on<RecieveMonsterAppear>(PI_MonsterAppear);

void RecieveMonsterRegrowth(const MonsterRegrowthPacketRes& regrowth) {
  monsters().MonsterRegrowth(regrowth);
}
const auto regrows = on<RecieveMonsterRegrowth>();

void RecieveMonsterDie(const MonsterDiePacket& monster) {
  monsters().MonsterDeadPush(monster.uuid);
}
const auto dies = on<RecieveMonsterDie>(PI_MonsterDie);

// Each death goes through the handler for single deaths, so a change made there holds for bombs,
// too.
void RecieveNoticeBombDmgMonsterDie(const Compressed<MonsterDiePacket>& all) {
  for (const auto& monster : all) RecieveMonsterDie(monster);
}
const auto dieOfABomb = on<RecieveNoticeBombDmgMonsterDie>(PI_NoticeBombDmgMonsterDie);

// ---- How they are

void RecieveMonsterMove(const MonsterMovePacketRes& move) {
  // False means that the move couldn't be applied, so the monster is asked for by its uuid. The
  // move itself isn't kept or tried again.
  if (!monsters().MonsterMove(move)) MonsterPos(move.monsteruuid);
}
const auto moves = on<RecieveMonsterMove>();

void RecieveMonsterHate(const MonsterHatePacketRes& hate) {
  // As with moves, a monster that can't be updated is asked for, and this packet is not applied
  // later.
  if (!monsters().MonsterHate(hate)) MonsterPos(hate.monsteruuid);
}
const auto hates = on<RecieveMonsterHate>(PI_MonsterHate);

void RecieveNoticeBombDmgMonsterHpRate(const Compressed<MonsterHatePacketRes>& all) {
  // Entries are handled one by one, so one that fails asks for its own monster and doesn't hold up
  // the rest.
  for (const auto& hate : all) RecieveMonsterHate(hate);
}
const auto hateABomb = on<RecieveNoticeBombDmgMonsterHpRate>(PI_NoticeBombDmgMonsterHpRate);

void RecieveMonsterAbnormal(const MonsterAbnormalPacket& ailments) {
  monsters().MonsterAbnormal(ailments);
}
const auto ail = on<RecieveMonsterAbnormal>();

void RecieveMonsterHyperMode(const MonsterHyperModePacketRes& mode) {
  monsters().MonsterHyperMode(mode);
}
const auto rage = on<RecieveMonsterHyperMode>();

void RecieveBigMonster(const BigMonsterPacket& monster) {
  monsters().BigMobUuid(monster);
  customer().raise(RECIEVED::DATA_FROM_BIG_MOB);
}
const auto growBig = on<RecieveBigMonster>();

void ReceiveHateLogical(const HateLogicalPacketRes& hates) {
  // With the feature off the packet is ignored whole: the former values stay and no flag is
  // raised.
  if (featureConfig().isHateLogical != 1) return;
  customer().part<HateLogical>().now = hates;
  customer().raise(SKILL_CHANGE_FLAG::HATELOGICAL);
}
const auto hateLogical = on<ReceiveHateLogical>();

// ---- Blows, which show in the order in which they fell

template <class Record>
void queueBlow(PacketIdToClient id, const Record& blow) {
  customer().part<ServerMessageManager>().PushBack(id, blow);
}
const auto blows = {
    on<queueBlow<MonsterToAttackResult>>(PI_MonsterToAttack),
    on<queueBlow<MonsterExtendRangeAttackStartNoticeExtendParamPacket>>(
        PI_MonsterExtendRangeAttack),
};

/// The player's HP is right at once, whenever the blow shows.
void RecieveMonsterFromAttack(PacketIdToClient id, const MonsterFromAttackPacket& attack) {
  // Only the player's own HP is taken from the hits now; the whole attack, with its other targets,
  // waits in line. An attacker that isn't known is asked for, but its blow is queued all the same.
  for (const auto& hit : attack.targetarray)
    if (hit.pcuuid == customer().loginAvatarUuid)
      customer().part<PlayerStatus>().status.bHP = hit.pchp;
  if (!monsters().IsExist(attack.monsteruuid)) MonsterPos(attack.monsteruuid);
  queueBlow(id, attack);
}
const auto fromMonsters =
    on<RecieveMonsterFromAttack>(PI_MonsterFromAttack, PI_MonsterContinuousAttackHit);

// The bundle is split, and each hit is queued under the id of a single attack,
// PI_AttackMonsterToMonster. A reader of the line therefore never meets the bundled packet.
void RecieveBombDmgToMonster(const Compressed<MonsterToMonsterAttackResult>& all) {
  for (const auto& hit : all) queueBlow(PI_AttackMonsterToMonster, hit);
}
const auto bombHits = on<RecieveBombDmgToMonster>(PI_BombDmgToMonster);

// ---- What they leave

void ReceiveTreasureDrop(const MonsterTreasureDropPacketRes& drop) {
  customer().part<Treasure>().drop = drop;
}
const auto treasureDrop = on<ReceiveTreasureDrop>();

void ReceiveTreasureErase(const ZeroPacket&) {
  // isLost stays behind as the sign that a treasure was taken away, since the drop itself is empty
  // after the reset.
  auto& treasure = customer().part<Treasure>();
  treasure.isLost = true;
  treasure.drop.reset();
}
const auto treasureErase = on<ReceiveTreasureErase>(PI_MonsterTreasureErase);

void ReceiveTreasureGet(const MonsterTreasureGetPacketRes& taken) {
  // Added to those before it, so several that arrive close together are all kept.
  customer().part<Treasure>().taken.push_back(taken);
}
const auto treasureGet = on<ReceiveTreasureGet>();

}  // namespace
}  // namespace morva
