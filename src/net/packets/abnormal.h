// Abnormal states: poison, burns and the like, of players and monsters.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_GetVicinageAbnormalTime{0x0156, kUnanswered};
constexpr PacketIdToClient PI_GetMonsterAbnormalTime{0x0157, kUnanswered};
constexpr PacketIdToClient PI_EraseClientAbnormal{0x0158, kAnswered};
constexpr PacketIdToClient PI_MesAddAbnormal{0x4009, kAnswered};
constexpr PacketIdToClient PI_MesPeriodicAbnormal{0x400A, kAnswered};
constexpr PacketIdToClient PI_MesEndAbnormal{0x400B, kAnswered};
constexpr PacketIdToClient PI_MesMonsterAddAbnormal{0x400C, kAnswered};
constexpr PacketIdToClient PI_MesMonsterPeriodicAbnormal{0x400D, kAnswered};
constexpr PacketIdToClient PI_MesMonsterEndAbnormal{0x400E, kAnswered};
constexpr PacketIdToClient PI_MesMonsterAbnormalDamage{0x4013, kAnswered};
constexpr PacketIdToClient PI_MesMonsterAbnormalTime{0x4015, kAnswered};
constexpr PacketIdToClient PI_MesPlayerAbnormalTime{0x4016, kAnswered};

/// The states of all fields called `abnormal`, as bits.
struct Abnormal {
  enum State {
    Poison = 0x1,
    Paralysis = 0x2,
    Drain = 0x4,
    Stun = 0x8,
    Darkness = 0x10,
    Burn = 0x20,
    Freeze = 0x40,
    TirednessAbsorbed = 0x80,
    Tiredness = 0x100,
    Enervation = 0x1000,
    Dizziness = 0x2000,
    Bleeding = 0x4000,
    Terror = 0x8000,
  };
};

/// The player falls into such states. Received.
struct MesAbnormalPacket {
  static constexpr auto id = PI_MesAddAbnormal;
  int32 abnormal{};
};

/// Abnormal states hurt the player. Received.
struct MesPeriodicAbnormalPacket {
  static constexpr auto id = PI_MesPeriodicAbnormal;
  int32 abnormal{};
  int32 dmg{};
};

/// Abnormal states of the player end. Received.
struct MesEndAbnormalPacket {
  static constexpr auto id = PI_MesEndAbnormal;
  enum eEndAbnormal { END = 0, INVALID = 1 };

  int32 abnormal{};
  int8 flag{};  // eEndAbnormal: INVALID didn't even begin
};

/// A monster falls into such states, or out of them. Received as 0x400C, 0x400E.
struct MesMonsterAbnormalPacket {
  int32 uuid{};
  int32 abnormal{};
};

/// Abnormal states hurt a monster. Received.
struct MesMonsterPeriodicAbnormalPacket {
  static constexpr auto id = PI_MesMonsterPeriodicAbnormal;
  int32 uuid{};
  int32 abnormal{};
  int32 poison{};  // damage, as the next one
  int32 ignition{};
  int32 drain{};  // what the player gains
};

/// A lasting effect hurts a monster. Received.
struct MesMonsterAbnormalDamagePacketRes {
  static constexpr auto id = PI_MesMonsterAbnormalDamage;
  enum eAbnormalDamage {
    TYPE_BLEED = 1,
    TYPE_AREARAIN = 2,
    TYPE_GRIGORI = 3,
    TYPE_MAKIBISHI = 4,
    TYPE_MAKIBISHI_CRITICAL = 5,
    TYPE_KNIGHTGESH = 6,
    TYPE_CEMETERIO = 7,
    TYPE_CEMETERIO_CRITICAL = 8,
    TYPE_TORNADO = 9,
    TYPE_TORNADO_CRITICAL = 10,
    TYPE_CURSERAIN = 11,
    TYPE_CURSERAIN_BURST = 12,
    TYPE_BLASTBOMB = 13,
    TYPE_BLASTBOMB_CRITICAL = 14,
    TYPE_GRANDSHOCK = 15,
    TYPE_GRANDSHOCK_CRITICAL = 16,
    TYPE_TEMPO_UP = 17,
  };

  int32 monsteruuid{};
  int16 type{};  // eAbnormalDamage
  int32 damage{};
};

/// How long a monster's states last.
struct MesMonsterAbnormalTimePacket {
  int32 uuid{};
  int32 abnormal{};
  int32 time{};  // seconds
};

/// How long the states of several monsters last. Received.
struct MesMonsterAbnormalTimeVector {
  static constexpr auto id = PI_MesMonsterAbnormalTime;
  std::vector<MesMonsterAbnormalTimePacket> array;
};

/// How long a player's states last.
struct MesPlayerAbnormalTimePacket {
  int32 uuid{};
  int32 abnormal{};
  int32 time{};  // seconds
};

/// How long the states of several players last. Received.
struct MesPlayerAbnormalTimeVector {
  static constexpr auto id = PI_MesPlayerAbnormalTime;
  std::vector<MesPlayerAbnormalTimePacket> array;
};

/// Asks how long the states of a player (0x0156) or a monster (0x0157) last.
struct GetAbnormalTimePacket {
  int32 uuid{};
};

/// A monster that a skill kept from turning may turn again. Received.
struct EraseClientAbnormalPacket {
  static constexpr auto id = PI_EraseClientAbnormal;
  int32 avatarUuid{};
  int32 monsterUuid{};
  int32 flag{};
};

}  // namespace morva
