// Where players stand and go, and the emotions they show.
#pragma once
#include "engine/base/numbers.h"
#include "engine/math/vector.h"
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_Move{0x0101, kUnanswered};
constexpr PacketIdToClient PI_Motion{0x0102, kUnanswered};
constexpr PacketIdToClient PI_SetPosition{0x0111, kAnswered};
constexpr PacketIdToClient PI_AroundPlayerPos{0x0201, kAnswered};
constexpr PacketIdToClient PI_PlayerExit{0x0203, kAnswered};
constexpr PacketIdToClient PI_PlayerEmotion{0x0204, kUnanswered};
constexpr PacketIdToClient PI_PlayerOtherEmotion{0x0205, kAnswered};
constexpr PacketIdToClient PI_PlayerContinuousEmotion{0x0206, kUnanswered};
constexpr PacketIdToClient PI_PlayerLoopEmotion{0x0208, kUnanswered};

/// A point on the ground. Sent: the player moves.
struct PacketPosition {
  static constexpr auto id = PI_Move;
  enum ePositionGap { GAP = 256, FLOAT_DECIMAL = 1000 };

  uint16 x{};  // in 1/256, and wraps there
  uint16 z{};

  static PacketPosition at(double x, double z) {
    return {uint16(toWhole<int64>(x * double(GAP))), uint16(toWhole<int64>(z * double(GAP)))};
  }
  /// Where monsters stand, and what they leave.
  Vector2 wholeUnits() const { return {float(x / GAP), float(z / GAP)}; }
};

/// A player nearby.
struct PacketUuidPosition {
  enum ConditionFlag {
    Dead = 1,
    Poison = 2,
    Paralysis = 4,
    Stan = 8,
    Dark = 16,
    Sit = 32,
    Berserk = 64,
    Ignition = 256,
    Frozen = 512,
    Enervation = 4096,
    Dizziness = 8192,
    Bleed = 16384,
    Terror = 32768,
    Fishing = 268435456,
  };

  int32 uuid{};
  uint16 x{};
  uint16 z{};
  uint8 hp{};
  uint8 mp{};
  int32 conditionex{};  // ConditionFlag
  int16 emotion{};      // shown in a loop

  void fields(auto& codec) {
    enum Follows : uint8 { ConditionFlag = 0x80, EmotionFlag = 0x40 };
    uint8 follows = (conditionex ? ConditionFlag : 0) | (emotion ? EmotionFlag : 0);
    codec(uuid, x, z, hp, mp, follows);
    codec.when(follows & ConditionFlag, conditionex);
    codec.when(follows & EmotionFlag, emotion);
  }
};

/// All players nearby. Received.
struct PacketUuidPositionArray {
  static constexpr auto id = PI_AroundPlayerPos;
  std::vector<PacketUuidPosition> array;
};

/// Sent: the player shows an emotion once.
struct PlayerEmotionPacket {
  static constexpr auto id = PI_PlayerEmotion;
  int16 emotion{};
};

/// Sent after a move.
struct PlayerContinuousEmotionPacket {
  static constexpr auto id = PI_PlayerContinuousEmotion;
  enum { ST_STAND = 0, ST_SIT = 1 };

  int8 emotion{};
};

/// Sent.
struct PlayerLoopEmotionPacket {
  static constexpr auto id = PI_PlayerLoopEmotion;
  int16 loopEmotion{};
};

/// Received: another player shows an emotion once.
struct PlayerOtherEmotionPacketRes {
  static constexpr auto id = PI_PlayerOtherEmotion;
  int32 avataruuid{};
  int16 emotion{};
};

/// The server puts the player somewhere. Received.
struct SetPositionPacketRes {
  static constexpr auto id = PI_SetPosition;
  int32 area{};
  PacketPosition pos;
};

struct EscapeFromNoEntryPacketRes {
  int32 area{};
  PacketPosition pos;
};

}  // namespace morva
