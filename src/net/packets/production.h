// Items made by recipe.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_Production{0x8001, kAnswered};
constexpr PacketIdToClient PI_Production2{0x8002, kOneAtATime};

/// The player makes something. 0x8002 asks for the longer answer. Sent as 0x8001, 0x8002.
struct ProductionPacket {
  int16 RecipeIndex{};
  uint8 ProductionNum{};
  std::vector<int32> ItemUuid;
};

struct ProductionDeliverable {
  int32 ResultItemID{};
  int16 ResultItemNum{};
};

struct ProductionDeliverableArray {
  std::vector<ProductionDeliverable> array;
};

struct ProductionLostItemPacket {
  int32 LostItemID{};
  uint8 LostNum{};
};

struct ProductionLostItemArray {
  std::vector<ProductionLostItemPacket> array;
};

struct ProductionAddExpPacket {
  uint8 SkillID{};
  uint8 AddExp{};
  uint8 ResultLevel{};  // the skill's, afterwards
};

struct ProductionAddExpArray {
  std::vector<ProductionAddExpPacket> array;
};

/// What the player made. Received.
struct ProductionPacketRes {
  static constexpr auto id = PI_Production;
  uint8 ResultID{};
  uint8 ProductionNum{};
  uint8 SuccessNum{};
  ProductionDeliverableArray ResultItemArray;
  ProductionLostItemArray LostItem;
  ProductionAddExpArray AddExp;
};

struct ProductionDeliverableWithSlotStar {
  ProductionDeliverable productionDeliverable;
  int8 slotnum{};
  uint8 star{};
};

struct ProductionDeliverableWithSlotStarArray {
  std::vector<ProductionDeliverableWithSlotStar> array;
};

/// What the player made, with slots and stars. Received.
struct ProductionWithSlotStarPacketRes {
  static constexpr auto id = PI_Production2;
  ProductionPacketRes productionRes;
  ProductionDeliverableWithSlotStarArray ResultItemWithSlotStarArray;
};

}  // namespace morva
