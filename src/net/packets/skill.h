// The skills that a character knows and uses.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_SkillList{0x0140, kAnswered};
constexpr PacketIdToClient PI_SkillUse{0x0141, kAnswered};
constexpr PacketIdToClient PI_SkillExercise{0x0142, kAnswered};
constexpr PacketIdToClient PI_SkillPreparation{0x0143, kAnswered};
constexpr PacketIdToClient PI_SkillCast{0x0144, kAnswered};
constexpr PacketIdToClient PI_ImpermanentSkillList{0x0145, kAnswered};
constexpr PacketIdToClient PI_SkillUseWithData{0x0148, kUnanswered};
constexpr PacketIdToClient PI_GreatMagicPreparation{0x0149, kUnanswered};

struct SkillUnit {
  int16 skillID{};
  int8 skillLv{};
};

/// Received as 0x0140: the skills learnt; as 0x0145: those held for a time.
struct SkillListPacket {
  std::vector<SkillUnit> array;
};

/// A skill on a target. Sent as 0x0143 to prepare it and as 0x0141 to use it; received as 0x0144
/// when somebody prepares one.
struct SkillUsePacket {
  enum TargetKind {
    TK_Player,  // requests name only the first three
    TK_Monster,
    TK_None,
    TK_SkillExpansion,
    TK_SpellBurst,
    TK_SkillRevive,
    TK_Counter,
    TK_Critical,
    TK_AutoSkillType,
    TK_SoundEffect,
    TK_AccompanyPet,
    TK_Element,
    TK_SkillID,
    TK_SkillLevel,
    TK_StoneSkinMax,
    TK_StoneSkinNow,
    TK_ArroundMonster,
    TK_ShellBreak,
    TK_Hp,
    TK_Mp,
    TK_Judgement,
    TK_PlayerPos,
    TK_EnemyPos,
    TK_PhantomFlame,
    TK_AsuraRealm,
    TK_SoulPower,
    TK_BestieTrieb,
    TK_KnightWill,
    TK_Combo,
    TK_MultiCast,
    TK_Necromance,
    TK_Sacrifice,
    TK_OverSoul,
    TK_StarArts,
    TK_StarArtsStock,
    TK_StarArtsComboSkillID,
    TK_Leadership,
    TK_FamiliarOwner,
    TK_HealHp,
    TK_HealMp,
    TK_CleanHit,
    TK_TacticsCommand,
    TK_GomaShadowPlay,
    TK_SkillExpansion2,
  };
  enum AutoSKillType {
    AS_AddPhysical,
    AS_AddMagic,
    AS_CounterPhysical,
    AS_CounterMagic,
    AS_DamageMitigation,
    AS_GetItem,
    AS_DamageOver,
    AS_Revive,
  };

  int16 skillid{};
  int8 targetkind{};  // TargetKind
  int8 skillLv{};
  int32 uuid{};
};

/// For skills that need one more value. Sent.
struct SkillUseWithDataPacket {
  static constexpr auto id = PI_SkillUseWithData;
  int16 skillid{};
  int8 targetkind{};
  int8 skillLv{};
  int32 uuid{};
  int32 value{};
};

/// Received.
struct SkillUsePacketRes {
  static constexpr auto id = PI_SkillUse;
  enum eSkillRes {
    SKILL_FAILURE = -1,
    SKILL_SUCCESS = 0,
    SKILL_LENGTH = 1,
    SKILL_MP = 2,
    SKILL_FATIGUE = 3,
    SKILL_NOUSE = 4,
    SKILL_AB_DARK = 5,
    SKILL_BUNSHIN = 6,
    SKILL_CONDITION = 7,
    SKILL_NOSTOCK = 8,
    SKILL_RUNAWAY = 9,
    AUTOSKILL_FAILURE = 10,
    AUTOSKILL_SUCCESS = 11,
    AUTOSKILL_SUCCESS_SEND = 12,
    SKILL_SEALSKILL = 13,
    SKILL_TARGET_JOB_USE_FAILED = 14,
    REVIVE_SUCCESS = 30,
    REVIVE_SUCCESS_BUFF = 31,
    REVIVE_FAILURE = 32,
    END_BUFF_NO_SEND = 50,
    END_BUFF_SEND = 51,
    MP_COST_MISSING = 999999,  // the client's own, never received
  };

  int8 result{};
};

/// One hit or other result of a skill.
struct SkillTargetUnit {
  int8 kind{};  // SkillUsePacket::TargetKind
  int32 uuid{};
  int32 value{};
};

/// Somebody used a skill. Received.
struct SkillExercisePacketRes {
  static constexpr auto id = PI_SkillExercise;
  int16 skillid{};
  int8 ownerkind{};  // SkillUsePacket::TargetKind
  int32 owneruuid{};
  std::vector<SkillTargetUnit> targetarray;
};

}  // namespace morva
