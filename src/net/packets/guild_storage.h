// The storage that a guild shares.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_GuildStrageList{0x2096, kAnswered};
constexpr PacketIdToClient PI_GuildStrageDeposit{0x2097, kSettled};
constexpr PacketIdToClient PI_GuildStrageWithdraw{0x2098, kSettled};
constexpr PacketIdToClient PI_GuildStrageClose{0x2099, kAnswered};
constexpr PacketIdToClient PI_GuildStorageItemReplace{0x209C, kAnswered};
constexpr PacketIdToClient PI_GuildStorageItemDepletion{0x209D, kAnswered};
constexpr PacketIdToClient PI_GetGuildStrageItemLog{0x20BA, kAnswered};

/// What is in the guild's storage. Received.
struct StorageListPacket {
  static constexpr auto id = PI_GuildStrageList;
  enum Result { SUCCESS = 0, OPEN_ALREADY = 15 };

  int16 type{};  // Result: somebody else has it open; any other value is a failure
  ItemArray itemArray;
};

/// Something goes into the storage (0x2097) or out of it (0x2098).
struct GuildStrageDepositPacket {
  int32 itemuuid{};
  int16 num{};
};

/// A member took something out of the storage, or put it in. Received in lists as 0x20BA.
struct GuildStrageItemLogPacket {
  enum ActionCode { ACTION_SEND = 0, ACTION_GET = 1 };

  std::string date;
  ItemPacket itemData;
  int32 avatarUuid{};
  int8 actionCode{};  // ActionCode: into the storage, or out of it
};

/// The storage's history.
struct GuildStrageItemLogPackeArray {
  std::vector<GuildStrageItemLogPacket> array;
};

struct GuildStrageLogCompressPacke {
  std::vector<GuildStrageItemLogPacket> array;
};

}  // namespace morva
