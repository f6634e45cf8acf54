/*
 * Explicitly instantiates Wire for the monster records, and for the Compressed form of the three
 * that also arrive in lists.
 */
#include "net/packets/monster.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<MonsterPacket>;
template struct Wire<MonsterArrayPacket>;
template struct Wire<MonsterPosPacket>;
template struct Wire<MonsterMovePacketRes>;
template struct Wire<MonsterRegrowthPacketRes>;
template struct Wire<MonsterDiePacket>;
// Compressed<MonsterDiePacket> is a type of its own, so the instantiation for the plain record
// doesn't cover it.
template struct Wire<Compressed<MonsterDiePacket>>;
template struct Wire<BigMonsterPacket>;
template struct Wire<MonsterHatePacketRes>;
template struct Wire<Compressed<MonsterHatePacketRes>>;
template struct Wire<HateLogicalUnitPacket>;
template struct Wire<HateLogicalMonsterPacket>;
template struct Wire<HateLogicalPacketRes>;
template struct Wire<MonsterAbnormalPacket>;
template struct Wire<MonsterToAttackPacket>;
// The flag adds up bits: 5 is HIT (1) with SHELLBREAK (4).
template struct Wire<MonsterToAttackResult>;
template struct Wire<MonsterAttackUnit>;
template struct Wire<MonsterAttackUnitArray>;
template struct Wire<MonsterFromAttackPacket>;
template struct Wire<MonsterToMonsterAttackResult>;
template struct Wire<Compressed<MonsterToMonsterAttackResult>>;
template struct Wire<MonsterHyperModePacketRes>;
template struct Wire<MonsterTreasureDropPacketRes>;
template struct Wire<MonsterTreasureGetPacketRes>;
template struct Wire<BombMonsterTimePacket>;
template struct Wire<NoticeFriendMobIndexPacket>;
template struct Wire<NoticeFriendMobIndexVec>;
template struct Wire<MonsterExtendRangeAttackStartNoticePacket>;
// The target and the aim come together or not at all: without them all four keep -1, so 0 remains
// a usable coordinate.
template struct Wire<MonsterExtendRangeAttackStartNoticeExtendParamPacket>;
template struct Wire<MonsterExtendRangeAttackHitPlayerNoticePacket>;

}  // namespace morva
