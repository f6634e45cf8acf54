// The characters of an account.
#pragma once
#include "net/packets/status.h"

namespace morva {

constexpr PacketIdToClient PI_DisplayIslandEquip{0x0207, kUnanswered};
constexpr PacketIdToClient PI_CharacterRenameTicketUse{0x8600, kOneAtATime};
constexpr PacketIdToClient PI_CreateAvatar{0xF001, kUnanswered};
constexpr PacketIdToClient PI_ImportAvatarList{0xF002, kUnanswered};
constexpr PacketIdToClient PI_ImportAvatarStatus{0xF003, kUnanswered};
constexpr PacketIdToClient PI_ImportAvatar{0xF004, kUnanswered};
constexpr PacketIdToClient PI_CreateAvatarExtend{0xF005, kAnswered};
constexpr PacketIdToClient PI_AvatarDelete{0xFF04, kAnswered};
constexpr PacketIdToClient PI_CreateAvatarStart{0xFF0E, kUnanswered};
constexpr PacketIdToClient PI_JobCatalog{0xFFF7, kAnswered};

/// A new character. Sent.
struct CreateAvatarExtendPacket {
  static constexpr auto id = PI_CreateAvatarExtend;
  enum CreateAvatarDataIndex {
    AVATAR_HAIRTYPE,
    AVATAR_HAIRCOLOR,
    AVATAR_FACETYPE,
    AVATAR_GENDER,
    STATUS_STR,
    STATUS_AGI,
    STATUS_VIT,
    STATUS_INT,
    STATUS_DEX,
    STATUS_LUK,
    AVATAR_COSTUME,
    CA_MAX,
  };

  std::string name;
  std::vector<int32> extend_data;  // by CreateAvatarDataIndex
};

struct CreateAvatarPacket {
  int32 customeruuid{};
  std::string name;
  int16 hairType{};
  int16 hairColor{};
  int16 gender{};
  StatusAllocationPacket status;
};

/// The new character.
struct CreateAvatarPacketRes {
  int32 uuid{};  // 0 if there is none
};

struct AvatarJobPacket {
  int32 uuid{};
  int16 bJobs{};
};

/// The jobs of the account's characters. Received.
struct AvatarJobArrayPacket {
  static constexpr auto id = PI_JobCatalog;
  std::vector<AvatarJobPacket> array;
};

/// The player renames a character. Sent.
struct CharacterRenameTicketUsePacket {
  static constexpr auto id = PI_CharacterRenameTicketUse;
  int32 avatarUuid{};
  std::string newName;
};

/// Whether others see the island's equipment (0x0207), or the name in daily raids (0xB103).
struct DisplayIslandEquipPacket {
  enum eDisplay { DISPLAY_ON = 0, DISPLAY_OFF = 1 };

  int8 flag{};  // eDisplay; in 0xB103 1 shows the name
};

}  // namespace morva
