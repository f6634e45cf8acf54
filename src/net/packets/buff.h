// What strengthens or weakens a character for a while.
#pragma once
#include "net/packets/position.h"

namespace morva {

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

/// Buffs end. Received as 0x0152.
struct BuffDepletionPacketRes {
  std::vector<BuffEndPacket> array;
};

/// Received as 0x0153.
struct PositionBuffListPacket {
  std::vector<BuffPacket> array;
};

/// A skill leaves a buff on the ground. Received as 0x0154.
struct PositionBuffPacket {
  int32 avatarUuid{};
  int16 skillid{};
  int8 skilllv{};
  int8 serial{};
  int32 remainTime{};
  PacketPosition pos;
};

/// A buff on the ground ends. Received as 0x0155.
struct PositionBuffDepletionPacketRes {
  int32 avatarUuid{};
  int16 skillid{};
  int8 serial{};
};

/// The player switches a passive skill off, or on again. Sent as 0xA1B0.
struct SuspensionPassiveSkillUnit {
  int32 skillID{};
};

/// The passive skills that are switched off. Received as 0xA1B0.
struct SuspensionPassiveSkillVector {
  std::vector<int32> array;
};

/// A word in the chat earns a buff. Sent as 0xF050.
struct ChatBuffPacket {
  int32 buff_id{};
};

/// The player's luck today. Received as 0x7001.
struct FortunePacketRes {
  enum TYPE { SET = 0, NOW = 1, NO = 2, RESET = 3 };

  int16 type{};  // TYPE
  int8 drop{};
  int8 exp{};
  int8 status{};
  int8 color{};
};

}  // namespace morva
