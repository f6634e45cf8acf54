// What strengthens or weakens a character for a while.
#pragma once
#include "net/packets/position.h"

namespace morva {

constexpr PacketIdToClient PI_BuffList{0x0150, kAnswered};
constexpr PacketIdToClient PI_BuffAdd{0x0151, kAnswered};
constexpr PacketIdToClient PI_BuffDepletion{0x0152, kAnswered};
constexpr PacketIdToClient PI_PositionBuffList{0x0153, kAnswered};
constexpr PacketIdToClient PI_PositionBuffAdd{0x0154, kAnswered};
constexpr PacketIdToClient PI_PositionBuffDepletion{0x0155, kAnswered};
constexpr PacketIdToClient PI_Fortune{0x7001, kAnswered};
constexpr PacketIdToClient PI_SuspensionPassiveSkill{0xA1B0, kOneAtATime};
constexpr PacketIdToClient PI_ChatBuff{0xF050, kUnanswered};

/// One buff.
struct BuffPacket {
  int16 category{};
  int32 buff{};         // skill id times 100, and the skill's level
  int32 remainTime{};   // seconds
  int64 lRemainTime{};  // the same, for the client to count down; doesn't travel

  void fields(auto& codec) {
    codec(category, buff, remainTime);
    if (codec.reads) lRemainTime = remainTime;
  }
};

/// All buffs of the player (0x0150), or new ones (0x0151).
struct BuffListPacket {
  std::vector<BuffPacket> array;
};

struct BuffEndPacket {
  int32 category{};  // its low 16 bits are BuffPacket's
};

/// Buffs end. Received.
struct BuffDepletionPacketRes {
  static constexpr auto id = PI_BuffDepletion;
  std::vector<BuffEndPacket> array;
};

/// Received.
struct PositionBuffListPacket {
  static constexpr auto id = PI_PositionBuffList;
  std::vector<BuffPacket> array;
};

/// A skill leaves a buff on the ground. Received.
struct PositionBuffPacket {
  static constexpr auto id = PI_PositionBuffAdd;
  int32 avatarUuid{};
  int16 skillid{};
  int8 skilllv{};
  int8 serial{};
  int32 remainTime{};
  PacketPosition pos;
};

/// A buff on the ground ends. Received.
struct PositionBuffDepletionPacketRes {
  static constexpr auto id = PI_PositionBuffDepletion;
  int32 avatarUuid{};
  int16 skillid{};
  int8 serial{};
};

/// The player switches a passive skill off, or on again. Sent.
struct SuspensionPassiveSkillUnit {
  static constexpr auto id = PI_SuspensionPassiveSkill;
  int32 skillID{};
};

/// The passive skills that are switched off. Received.
struct SuspensionPassiveSkillVector {
  static constexpr auto id = PI_SuspensionPassiveSkill;
  std::vector<int32> array;
};

/// A word in the chat earns a buff. Sent.
struct ChatBuffPacket {
  static constexpr auto id = PI_ChatBuff;
  int32 buff_id{};
};

/// The player's luck today. Received.
struct FortunePacketRes {
  static constexpr auto id = PI_Fortune;
  enum TYPE { SET = 0, NOW = 1, NO = 2, RESET = 3 };

  int16 type{};  // TYPE
  int8 drop{};
  int8 exp{};
  int8 status{};
  int8 color{};
};

}  // namespace morva
