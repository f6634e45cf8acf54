// The familiars that a player summons and sends about.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// A familiar shall go somewhere. Sent as 0xB120.
struct FamiliarMovePacket {
  int32 x{};  // in 1/256
  int32 z{};
  int32 index{};
};

/// A familiar shall attack a monster. Sent as 0xB121.
struct FamiliarChangeTargetPacket {
  int32 target{};
  int32 index{};
};

/// A familiar shall wait. Sent as 0xB122.
struct FamiliarWaitPacket {
  int32 time{};
  int32 index{};
};

/// A familiar shall use a skill. Sent as 0xB123.
struct FamiliarUseSkillPacket {
  int32 skillIndex{};  // among its own
  int32 familiarIndex{};
};

/// A familiar shall support another. Sent as 0xB124.
struct FamiliarChangeSupportSkillTargetPacket {
  int32 target{};  // its index, -1 for none
  int32 index{};
};

/// How a familiar is. Received as 0xB127.
struct FamiliarInfoPacket {
  int32 familiarIndex{};
  int32 maxHp{};
  int32 nowHp{};
};

/// A familiar leaves. Received as 0xB125.
struct FamiliarUnsummonPacket {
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
