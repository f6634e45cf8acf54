// The familiars that a player summons and sends about.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_FamiliarMove{0xB120, kUnanswered};
constexpr PacketIdToClient PI_FamiliarChangeTarget{0xB121, kUnanswered};
constexpr PacketIdToClient PI_FamiliarWait{0xB122, kUnanswered};
constexpr PacketIdToClient PI_FamiliarUseSkill{0xB123, kUnanswered};
constexpr PacketIdToClient PI_FamiliarChangeSupportSkillTarget{0xB124, kUnanswered};
constexpr PacketIdToClient PI_FamiliarUnsummon{0xB125, kAnswered};
constexpr PacketIdToClient PI_FamiliarStop{0xB126, kAnswered};
constexpr PacketIdToClient PI_FamiliarInfo{0xB127, kAnswered};

/// A familiar shall go somewhere. Sent.
struct FamiliarMovePacket {
  static constexpr auto id = PI_FamiliarMove;
  int32 x{};  // in 1/256
  int32 z{};
  int32 index{};
};

/// A familiar shall attack a monster. Sent.
struct FamiliarChangeTargetPacket {
  static constexpr auto id = PI_FamiliarChangeTarget;
  int32 target{};
  int32 index{};
};

/// A familiar shall wait. Sent.
struct FamiliarWaitPacket {
  static constexpr auto id = PI_FamiliarWait;
  int32 time{};
  int32 index{};
};

/// A familiar shall use a skill. Sent.
struct FamiliarUseSkillPacket {
  static constexpr auto id = PI_FamiliarUseSkill;
  int32 skillIndex{};  // among its own
  int32 familiarIndex{};
};

/// A familiar shall support another. Sent.
struct FamiliarChangeSupportSkillTargetPacket {
  static constexpr auto id = PI_FamiliarChangeSupportSkillTarget;
  int32 target{};  // its index, -1 for none
  int32 index{};
};

/// How a familiar is. Received.
struct FamiliarInfoPacket {
  static constexpr auto id = PI_FamiliarInfo;
  int32 familiarIndex{};
  int32 maxHp{};
  int32 nowHp{};
};

/// A familiar leaves. Received.
struct FamiliarUnsummonPacket {
  static constexpr auto id = PI_FamiliarUnsummon;
  enum INFO {
    MP_COST = 0,
    DAMAGE = 1,
    DISTANCE = 2,
    SKILL = 3,
    PLAYER_DIE = 4,
    END_TIME = 5,
  };

  int32 type{};  // from 1
  int32 index{};
  int32 info{};  // INFO
};

}  // namespace morva
