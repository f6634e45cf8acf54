// Monsters: where they are, what they do, and what is done to them.
#pragma once
#include "net/packets/position.h"

namespace morva {

constexpr PacketIdToClient PI_MonsterAbnormal{0x0146, kAnswered};
constexpr PacketIdToClient PI_HateLogical{0x0147, kAnswered};
constexpr PacketIdToClient PI_AroundMonsterPos{0x0240, kAnswered};
constexpr PacketIdToClient PI_MonsterToAttack{0x0241, kAnswered};
constexpr PacketIdToClient PI_MonsterFromAttack{0x0242, kAnswered};
constexpr PacketIdToClient PI_MonsterAppear{0x0243, kAnswered};
constexpr PacketIdToClient PI_MonsterDie{0x0244, kAnswered};
constexpr PacketIdToClient PI_MonsterMove{0x0245, kAnswered};
constexpr PacketIdToClient PI_MonsterRegrowth{0x0246, kAnswered};
constexpr PacketIdToClient PI_MonsterHate{0x0247, kAnswered};
constexpr PacketIdToClient PI_MonsterPos{0x0248, kAnswered};
constexpr PacketIdToClient PI_MonsterHyperMode{0x0249, kAnswered};
constexpr PacketIdToClient PI_MonsterTreasureDrop{0x0250, kAnswered};
constexpr PacketIdToClient PI_MonsterTreasureErase{0x0251, kAnswered};
constexpr PacketIdToClient PI_MonsterTreasureGet{0x0252, kAnswered};
constexpr PacketIdToClient PI_MonsterExtendRangeAttack{0x0253, kAnswered};
constexpr PacketIdToClient PI_MonsterExtendRangeAttackHit{0x0256, kUnanswered};
constexpr PacketIdToClient PI_MonsterContinuousAttackHit{0x0257, kAnswered};
constexpr PacketIdToClient PI_AttackMonsterToMonster{0x0260, kAnswered};
constexpr PacketIdToClient PI_NoticeAreaFriendMobIndex{0x0261, kAnswered};
constexpr PacketIdToClient PI_BombDmgToMonster{0x0262, kAnswered};
constexpr PacketIdToClient PI_NoticeBombDmgMonsterHpRate{0x0263, kAnswered};
constexpr PacketIdToClient PI_NoticeBombDmgMonsterDie{0x0264, kAnswered};
constexpr PacketIdToClient PI_BigMonster{0x0265, kAnswered};
constexpr PacketIdToClient PI_BombMobTimeNotice{0x0270, kAnswered};

/// A monster. Received as 0x0243, 0x0248.
struct MonsterPacket {
  int32 uuid{};
  int32 species{};   // its area times 100, and its number there
  int32 monopoly{};  // the character or party that alone may fight it, 0 for all
  PacketPosition pos;
};

/// All monsters nearby. Received.
struct MonsterArrayPacket {
  static constexpr auto id = PI_AroundMonsterPos;
  std::vector<MonsterPacket> array;
};

/// Asks for a monster that the client doesn't know. Sent.
struct MonsterPosPacket {
  static constexpr auto id = PI_MonsterPos;
  int32 uuid{};
};

/// A monster moves. Received.
struct MonsterMovePacketRes {
  static constexpr auto id = PI_MonsterMove;
  int32 monsteruuid{};
  int16 time{};  // duration of the move
  PacketPosition frompos;
  PacketPosition topos;
};

/// A monster comes back as another one. Received.
struct MonsterRegrowthPacketRes {
  static constexpr auto id = PI_MonsterRegrowth;
  int32 oldmonsteruuid{};
  int32 newmonsteruuid{};
  int32 monopoly{};
};

/// A monster dies. Received as 0x0244. Received in lists as 0x0264.
struct MonsterDiePacket {
  int32 uuid{};
};

/// A big monster is there. Received.
struct BigMonsterPacket {
  static constexpr auto id = PI_BigMonster;
  int32 monsteruuid{};
};

/// How a monster is, and whom it hates. Received as 0x0247. Received in lists as 0x0263.
struct MonsterHatePacketRes {
  int32 monsteruuid{};
  uint8 hprate{};        // of its HP
  uint8 hate{};          // towards the player
  uint8 maxotherhate{};  // the most towards anybody else
};

/// How much a monster hates one player.
struct HateLogicalUnitPacket {
  int32 avataruuid{};
  int32 hate{};
};

/// All whom one monster hates.
struct HateLogicalMonsterPacket {
  int32 monsteruuid{};
  std::vector<HateLogicalUnitPacket> hate;
};

/// Whom each monster hates. Received.
struct HateLogicalPacketRes {
  static constexpr auto id = PI_HateLogical;
  std::vector<HateLogicalMonsterPacket> monster;
};

/// A monster's abnormal states. Received.
struct MonsterAbnormalPacket {
  static constexpr auto id = PI_MonsterAbnormal;
  int32 uuid{};
  int32 abnormal{};
};

/// The player attacks a monster. Sent.
struct MonsterToAttackPacket {
  static constexpr auto id = PI_MonsterToAttack;
  int32 uuid{};
  int32 skill{};
};

/// Somebody hit a monster. Received.
struct MonsterToAttackResult {
  static constexpr auto id = PI_MonsterToAttack;
  enum FLAG { HIT = 1, CRITICAL = 2, SHELLBREAK = 4, PARALYSIS = 8, POISON = 16 };

  int32 playeruuid{};
  int32 monsteruuid{};
  int32 damage{};
  int32 skill{};
  int8 flag{};  // FLAG
};

/// Somebody whom a monster hit.
struct MonsterAttackUnit {
  enum FLAG {
    HIT = 1,
    CRITICAL = 2,
    DEVOTION = 4,
    PARRY = 8,
    MAGIC_AVOID = 16,
    MITIGATION = 32,
    TERROR = 64,
  };

  int32 pcuuid{};
  int32 damage{};
  int32 pchp{};           // what is left
  int32 flag{};           // FLAG
  int32 reflectionDmg{};  // what the monster takes itself
};

struct MonsterAttackUnitArray {
  std::vector<MonsterAttackUnit> array;
};

/// A monster attacks. Received as 0x0242, 0x0257.
struct MonsterFromAttackPacket {
  int32 monsteruuid{};
  int8 skill{};
  std::vector<MonsterAttackUnit> targetarray;
};

/// A monster hits another. Received as 0x0260. Received in lists as 0x0262.
struct MonsterToMonsterAttackResult {
  enum FLAG { HIT = 1, CRITICAL = 2, TERROR = 4, BOMBMOBDMG = 8 };
  static constexpr int32 SKILLNO_BOMMOBDMG = -1;  // a bomb monster went off

  int32 fromMonsterUuid{};
  int32 targetMonsterUuid{};
  int32 damage{};
  int32 skill{};
  int32 flag{};  // FLAG
};

/// A monster rages. Received.
struct MonsterHyperModePacketRes {
  static constexpr auto id = PI_MonsterHyperMode;
  int32 uuid{};
  int16 objNo{};    // shown on it, none if negative
  int16 modelNo{};  // its other looks, none if -1
  int16 flash{};    // color of the flash, none if negative
  int16 backscript{};
  int8 element{};         // none if 0
  EndedText<32> sEffect;  // model, count and two scales, joined by _
  EndedText<32> sFog;     // red, green, blue, near and far, joined by _
  EndedText<32> sAtmg;
  EndedText<32> sVal;
  EndedText<256> sOther;  // commands joined by /, each a word and numbers joined by _
};

/// A monster leaves a treasure. Received.
struct MonsterTreasureDropPacketRes {
  static constexpr auto id = PI_MonsterTreasureDrop;
  PacketPosition pos;
};

/// Somebody takes a treasure. Received.
struct MonsterTreasureGetPacketRes {
  static constexpr auto id = PI_MonsterTreasureGet;
  int32 species{};
  int32 buffid{};  // what it gives
};

/// A bomb monster's clock, in seconds. Received.
struct BombMonsterTimePacket {
  static constexpr auto id = PI_BombMobTimeNotice;
  int32 uuid{};
  int32 startRangeDispSecond{};  // from then on its range shows
  int32 limitSecond{};
  int32 elapsedSecond{};
  int32 range{};
};

/// A monster that is on the players' side.
struct NoticeFriendMobIndexPacket {
  int32 areaID{};
  int32 mobindex{};
};

/// All monsters on the players' side. Received.
struct NoticeFriendMobIndexVec {
  static constexpr auto id = PI_NoticeAreaFriendMobIndex;
  std::vector<NoticeFriendMobIndexPacket> array;
};

struct MonsterExtendRangeAttackStartNoticePacket {
  int32 exntedAttackID{};
  int32 monsterUuid{};
  int32 randSeed{};
  int8 atkNo{};
};

/// A monster starts an attack on a wide range. Received.
struct MonsterExtendRangeAttackStartNoticeExtendParamPacket {
  static constexpr auto id = PI_MonsterExtendRangeAttack;
  int32 exntedAttackID{};
  int32 monsterUuid{};
  int32 randSeed{};
  int8 atkNo{};
  int32 targetUuid = -1;  // this and the aim may be missing
  int32 posX = -1;
  int32 posY = -1;
  int32 posZ = -1;

  void fields(auto& codec) {
    codec(exntedAttackID, monsterUuid, randSeed, atkNo);
    if (codec.goesOn()) codec(targetUuid, posX, posY, posZ);
  }
};

/// A monster's attack on a wide range hit the player. Sent.
struct MonsterExtendRangeAttackHitPlayerNoticePacket {
  static constexpr auto id = PI_MonsterExtendRangeAttackHit;
  enum HitType { HIT_PLAYER = 0, HIT_PET = 1, HIT_FAMILIAR = 2, HIT_NONE = 3 };

  int32 exntedAttackID{};
  int32 monsterUuid{};
  int32 hitType{};  // HitType
  int16 hitNum{};
  int8 atkNo{};
};

}  // namespace morva
