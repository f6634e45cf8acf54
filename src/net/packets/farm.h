// Sowing and reaping on the island.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_ReadHarvestList{0xA014, kAnswered};
constexpr PacketIdToClient PI_Cultivation{0xA500, kAnswered};
constexpr PacketIdToClient PI_CultivationSeeds{0xA501, kOneAtATime};
constexpr PacketIdToClient PI_CultivationWatering{0xA502, kOneAtATime};
constexpr PacketIdToClient PI_CultivationHarvest{0xA503, kOneAtATime};
constexpr PacketIdToClient PI_CultivationDestruction{0xA504, kSettled};
constexpr PacketIdToClient PI_HarvestListUpdate{0xA505, kOneAtATime};

/// A planter. Received.
struct CultivationDataPacket {
  static constexpr auto id = PI_CultivationSeeds;
  int32 seedID{};
  int16 index{};
  int16 elapsedDay{};
  int16 harvestID{};
  int16 harvestNum{};
  int8 modelIndex{};
  int8 flag{};
};

/// All planters. Received.
struct CultivationDataVector {
  static constexpr auto id = PI_Cultivation;
  std::vector<CultivationDataPacket> array;
};

/// The player sows a planter. Sent.
struct CultivationSeedsPacket {
  static constexpr auto id = PI_CultivationSeeds;
  int32 planteruuid{};
  int32 seeduuid{};
  int32 fertilizeruuid{};
};

struct CultivationHarvestDataPacket {
  int32 itemID{};
  int16 num{};
  bool operator==(const CultivationHarvestDataPacket&) const = default;
};

/// What was harvested: just now (0xA503), or all that waits to be taken (0xA014). Received as
/// 0xA014, 0xA503.
struct CultivationHarvestDataPacketVector {
  std::vector<CultivationHarvestDataPacket> array;
};

/// The player takes something harvested, or throws it away. Sent.
struct HarvestListUpdatePacket {
  static constexpr auto id = PI_HarvestListUpdate;
  enum Type : int8 { THROW_AWAY = 1, TAKE = 2 };
  CultivationHarvestDataPacket harvestData;
  int8 type{};
};

struct CultivationPlantIndexPacket {
  int16 index{};
};

}  // namespace morva
