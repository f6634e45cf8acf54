// Sets of clothes that a player changes into at once.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_DressupImportPreset{0x23F3, kAnswered};
constexpr PacketIdToClient PI_DressupExportPreset{0x23F4, kSettled};

struct DressupPresetPartsPacket {
  int32 uuid{};  // the item, 0 is none
};

/// One set of clothes: four parts.
struct DressupPresetSettingPacket {
  std::vector<DressupPresetPartsPacket> parts;
};

/// Asks for the three sets. Sent.
struct DressupPresetImportPacket {
  static constexpr auto id = PI_DressupImportPreset;
  int32 avatarUuid{};
};

/// The player changes the sets. Sent.
struct DressupPresetExportPacket {
  static constexpr auto id = PI_DressupExportPreset;
  int32 avatarUuid{};
  std::vector<DressupPresetSettingPacket> preset;
};

/// The sets, as the server has them. Received.
struct CacheDressupPresetImportPacketRes {
  static constexpr auto id = PI_DressupImportPreset;
  int8 resultStatus{};
  std::vector<DressupPresetSettingPacket> preset;
};

/// The sets, as the server now has them. Received.
struct CacheDressupPresetExportPacketRes {
  static constexpr auto id = PI_DressupExportPreset;
  int8 resultStatus{};
  std::vector<DressupPresetSettingPacket> preset;
};

}  // namespace morva
