// Houses, huts and planters on an island, and who lives there.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_HouseAdd{0xA011, kOneAtATime};
constexpr PacketIdToClient PI_IndexObjectList{0xA013, kAnswered};
constexpr PacketIdToClient PI_HouseIn{0xA018, kAnswered};
constexpr PacketIdToClient PI_HouseOut{0xA019, kAnswered};
constexpr PacketIdToClient PI_IsPutAwayHouse{0xA020, kAnswered};

/// The player enters a house. Sent.
struct IslandHouseInPacket {
  static constexpr auto id = PI_HouseIn;
  int32 areaNo{};  // the area inside
  int32 arangeUuid{};
};

/// The player leaves a house. Sent.
struct IslandHouseOutPacket {
  static constexpr auto id = PI_HouseOut;
  int32 arangeUuid{};
};

/// Asks whether a house may be picked up. The answer is 1 if so. Sent.
struct IsPutAwayHousePacket {
  static constexpr auto id = PI_IsPutAwayHouse;
  int32 itemuuid{};
};

/// The player places a house. Sent.
struct HouseAddPacket {
  static constexpr auto id = PI_HouseAdd;
  int32 houseUuid{};
  int16 islandNo{};
  int16 setIslandNo{};  // a free area for its inside
};

struct ObjectIndexData {
  int16 index{};
  int8 flag{};
};

struct PetHouseIndexData {
  ObjectIndexData indexData;
  int32 petuuid{};
};

struct FishbowlIndexData {
  ObjectIndexData indexData;
  int32 val{};
};

struct PlanterIndexData {
  ObjectIndexData indexData;
  int32 seedID{};
};

struct HouseObjectIndexDataPacket {
  int32 itemID{};
  std::vector<ObjectIndexData> index;
};

struct PetHouseIndexDataPacket {
  int32 houseID{};
  std::vector<PetHouseIndexData> index;
};

/// All houses, planters, huts and fish bowls of the island. Received.
struct ObjectIndexDataPacketRes {
  static constexpr auto id = PI_IndexObjectList;
  std::vector<HouseObjectIndexDataPacket> houseList;
  std::vector<PlanterIndexData> planterList;
  std::vector<PetHouseIndexDataPacket> petHouseList;
  std::vector<FishbowlIndexData> fishbowlList;
};

struct IslandShelterDataPacket {
  int32 houseItemID{};
  int16 index{};
  int8 type{};
};

struct IslandShelterDataPacketRes {
  int32 houseItemID{};
  int32 val{};
};

struct PetHouseIdentificationData {
  int32 itemID{};
  int32 petUuid{};
  std::string petName;
  int8 itemIndex{};
};

}  // namespace morva
