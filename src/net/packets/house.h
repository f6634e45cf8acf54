// Houses, huts and planters on an island, and who lives there.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// The player enters a house. Sent as 0xA018.
struct IslandHouseInPacket {
  int32 areaNo{};  // the area inside
  int32 arangeUuid{};
};

/// The player leaves a house. Sent as 0xA019.
struct IslandHouseOutPacket {
  int32 arangeUuid{};
};

/// Asks whether a house may be picked up. The answer is 1 if so. Sent as 0xA020.
struct IsPutAwayHousePacket {
  int32 itemuuid{};
};

/// The player places a house. Sent as 0xA011.
struct HouseAddPacket {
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

/// All houses, planters, huts and fish bowls of the island. Received as 0xA013.
struct ObjectIndexDataPacketRes {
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
