// The player's islands, what stands on them, and the way to those of others.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_VendorIslandList{0x2421, kAnswered};
constexpr PacketIdToClient PI_IslandLogin{0xA000, kAnswered};
constexpr PacketIdToClient PI_IslandReadCustomerStatus{0xA002, kAnswered};
constexpr PacketIdToClient PI_IslandWriteCustomerStatus{0xA003, kAnswered};
constexpr PacketIdToClient PI_IslandWriteArange{0xA004, kSettled};
constexpr PacketIdToClient PI_IslandMove{0xA005, kAnswered};
constexpr PacketIdToClient PI_IslandAdd{0xA006, kSettled};
constexpr PacketIdToClient PI_IslandDestruction{0xA007, kSettled};
constexpr PacketIdToClient PI_OtherIslandList{0xA008, kAnswered};
constexpr PacketIdToClient PI_OtherIslandFavorite{0xA009, kUnanswered};
constexpr PacketIdToClient PI_IslandVisitNumber{0xA00A, kUnanswered};
constexpr PacketIdToClient PI_IslandPointItemBuy{0xA00B, kUnanswered};
constexpr PacketIdToClient PI_GetIslandPremiumList{0xA00C, kAnswered};
constexpr PacketIdToClient PI_IslandModeChange{0xA00D, kUnanswered};
constexpr PacketIdToClient PI_IslandForcedLogout{0xA00E, kAnswered};
constexpr PacketIdToClient PI_HouseWriteArange{0xA012, kSettled};
constexpr PacketIdToClient PI_IslandFirstLoginSave{0xA015, kAnswered};
constexpr PacketIdToClient PI_GetIslandList{0xA016, kAnswered};
constexpr PacketIdToClient PI_IslandPoint{0xA017, kAnswered};

/// Something placed on an island or in a house.
struct ArangeObjectPacket {
  int32 itemID{};
  int32 arangeUuid{};
  int32 motherUuid{};  // what it stands on
  int32 childUuid{};   // what stands on it; of a house the area inside
  int16 x{};
  int16 y{};
  int16 z{};
  int16 angle{};
};

struct ArangeObjectPacketArray {
  std::vector<ArangeObjectPacket> array;
};

/// All that is placed on an island or in a house. Received as 0xA005, 0xA018, 0xA019; sent as
/// 0xA004.
struct IslandArangeDataPacket {
  int32 islandNo{};
  std::vector<ArangeObjectPacket> list;
};

/// All that shall be in a house. Sent.
struct HouseWriteArangePacket {
  static constexpr auto id = PI_HouseWriteArange;
  int32 arangeuuid{};  // the house
  std::vector<ArangeObjectPacket> list;
};

struct ArangeObjectCountPacket {
  int32 itemID{};
  int32 num{};
};

struct ArangeObjectCountPacketArray {
  std::vector<ArangeObjectCountPacket> array;
};

struct IslandObjectCountPacket {
  std::array<ArangeObjectCountPacketArray, 4> island{};
};

struct IslandBillingObject {
  int32 itemID{};
  int16 num{};
};

/// A page of the premium things for the island. Received.
struct IslandBillingObjectPacketArray {
  static constexpr auto id = PI_GetIslandPremiumList;
  int16 page{};
  int16 max{};  // the last page
  std::vector<IslandBillingObject> list;
};

/// A place for an island, and what island is there; sent, a new one. Sent.
struct IslandIndexPacket {
  static constexpr auto id = PI_IslandAdd;
  int16 islandNo{};  // 1 to 4
  int32 itemID{};
};

struct IslandSpotPacket {
  int32 hit{};
  int32 item{};
};

struct IslandIndexData {
  IslandIndexPacket index;
  IslandSpotPacket spot;
};

/// The player's islands.
struct IslandIndexDataArray {
  int16 invite{};  // where a visitor comes in, times 100, and where the owner does
  std::vector<IslandIndexData> indexArray;
};

/// The wild pet that lives on an island.
struct WildPetStatus {
  enum FOOD { COLY = 0, FEED = 1, NORMAL = 1, HUNGER = 2, FASTING = 3 };

  int16 id{};
  int16 love{};
  int8 foodType{};  // FOOD
};

/// Who may visit the player's island. Received as 0xA002; sent as 0xA003.
struct IslandCustomerStatusPacket {
  enum INVITE { NON = 0, NUMBER = 1, PARTY = 2, FRIEND = 3, GUILD = 4 };
  enum { NUM_MIN = 1, NUM_MAX = 50 };

  std::string title;
  int16 inviteType{};  // INVITE
  int16 number{};      // of visitors, NUM_MIN to NUM_MAX
  Secret<std::string> password;
  int16 startIsland{};
  WildPetStatus wild;
};

struct IslandStatusPacket {
  int32 islandPoint{};
  int32 maxislandPoint{};
  int16 fishingProficiency{};
  int16 fishingNum{};
};

struct IslandVisitData {
  int16 today{};
  int16 yesterday{};
};

/// Asks for islands of others. Sent as 0x2421, 0xA008.
struct OtherIslandTypePacket {
  enum eOtherIslandType {
    NON = 0,
    UPDATE = 1,
    PARTY = 2,
    GUILD = 3,
    FRIEND = 4,
    FAVORITE = 5,
    EVENT = 6,
  };

  int8 type{};   // eOtherIslandType
  int16 page{};  // from 1
};

struct OtherIslandStatusPacket {
  int32 avataruuid{};
  int32 customeruuid{};
  std::string avatarname;
  std::string title;
  int16 inviteType{};  // IslandCustomerStatusPacket::INVITE
  int16 inviteMax{};
  int16 inviteNum{};
  int16 flag{};  // 1 if there is a password

  bool asksPassword() const {
    return inviteType == IslandCustomerStatusPacket::NUMBER && flag == 1;
  }
};

/// A page of other players' islands. Received as 0x2421, 0xA008.
struct OtherIslandStatusPacketList {
  int16 startIndex{};
  int16 pageMax{};
  std::vector<OtherIslandStatusPacket> list;
};

/// The player enters an island. Sent.
struct IslandLoginPacket {
  static constexpr auto id = PI_IslandLogin;
  int32 owneruuid{};
  int16 mode{};  // 1 alone, to change it; 2 with others
  Secret<std::string> password;
};

/// The island that the player enters. Received.
struct IslandLoginPacketRes {
  static constexpr auto id = PI_IslandLogin;
  int8 result{};  // 2 is a stopped server, any other but 0 a failure
  IslandArangeDataPacket arangeData;
  WildPetStatus wild;
  IslandIndexDataArray islandList;
};

/// The player goes to another of the own islands. Sent.
struct IslandMovePacket {
  static constexpr auto id = PI_IslandMove;
  int32 islandNo{};
};

/// The player removes an island. Sent.
struct IslandDestructionPacket {
  static constexpr auto id = PI_IslandDestruction;
  int16 islandNo{};
};

/// How adding or removing an island went. Received as 0xA006, 0xA007.
struct IslandAddPacketRes {
  int8 result{};  // 1 to 3 are failures
};

/// The player chooses the island to start on. Sent.
struct IslandFirstLoginSavePacket {
  static constexpr auto id = PI_IslandFirstLoginSave;
  int16 startIsland{};
};

/// Asks for somebody's islands. Sent.
struct GetIslandListPacket {
  static constexpr auto id = PI_GetIslandList;
  int32 owneruuid{};
};

/// Somebody's islands. Received.
struct GetIslandListPacketRes {
  static constexpr auto id = PI_GetIslandList;
  int8 result{};
  IslandIndexDataArray islandList;
};

/// The player's island points. Received.
struct IslandPointPacketRes {
  static constexpr auto id = PI_IslandPoint;
  int32 point{};
  int32 maxpoint{};
};

struct IslandPointItemData {
  int16 id{};
  int8 num{};
};

}  // namespace morva
