// Fishing, and the fish that come of it.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_IslandFishingStart{0xA400, kUnanswered};
constexpr PacketIdToClient PI_IslandFishingFailure{0xA401, kUnanswered};
constexpr PacketIdToClient PI_IslandFishingSuccess{0xA402, kUnanswered};
constexpr PacketIdToClient PI_IslandFishingResidencePet{0xA403, kUnanswered};
constexpr PacketIdToClient PI_IslandFishingRelease{0xA404, kUnanswered};
constexpr PacketIdToClient PI_IslandWriteFishbowl{0xA405, kUnanswered};
constexpr PacketIdToClient PI_IslandSetFishingItem{0xA406, kUnanswered};
constexpr PacketIdToClient PI_FishExchangeList{0xA407, kUnanswered};
constexpr PacketIdToClient PI_FishExchange{0xA408, kUnanswered};
constexpr PacketIdToClient PI_FishNoticeOtherResult{0xA409, kAnswered};
constexpr PacketIdToClient PI_Graft_FishingStart{0xA410, kOneAtATime};
constexpr PacketIdToClient PI_Graft_FishingFightStart{0xA411, kUnanswered};
constexpr PacketIdToClient PI_Graft_FishingInterruption{0xA412, kAnswered};
constexpr PacketIdToClient PI_Graft_FishingFighting{0xA413, kUnanswered};
constexpr PacketIdToClient PI_Graft_FishingResultMsg{0xA414, kAnswered};
constexpr PacketIdToClient PI_Graft_FishingPetSelect{0xA416, kAnswered};
constexpr PacketIdToClient PI_Graft_FishingBoxList{0xA417, kAnswered};
constexpr PacketIdToClient PI_Graft_FishingResultAddFish{0xA418, kSettled};
constexpr PacketIdToClient PI_Graft_FishingResultBundleSell{0xA419, kSettled};
constexpr PacketIdToClient PI_Graft_FishingResultSell{0xA420, kSettled};
constexpr PacketIdToClient PI_Graft_FishingMenuSell{0xA421, kOneAtATime};
constexpr PacketIdToClient PI_Graft_FishRecordList{0xA422, kAnswered};

/// The player casts. Sent.
struct FishingModeStartPacket {
  static constexpr auto id = PI_Graft_FishingStart;
  int32 uuid{};
  int32 feedid{};  // the bait
};

struct GraftFishingStartPacketResultUnit {
  enum TYPE { FISH = 0, ITEM = 1, PET = 2, TINCAN = 3 };
  static constexpr int32 DIFFICULT_UNDONE = 0;

  int32 id{};        // of the fish, or of the item that it isn't
  int32 fishSize{};  // tenths, as all sizes here
  int32 difficulty{};
  int32 maxFishPhysical{};  // its stamina
  int32 intervaltime{};
  int32 fishUuid{};
  int8 type{};  // TYPE
};

/// What may bite. The first one does. Received.
struct GraftFishingStartPacketResult {
  static constexpr auto id = PI_Graft_FishingStart;
  std::vector<GraftFishingStartPacketResultUnit> array;
};

/// Where the fish is in the fight. Sent.
struct GraftFishingFightPacket {
  static constexpr auto id = PI_Graft_FishingFighting;
  int32 fishDistace{};
  int32 fishPositionX{};  // percent of the way to the right
  int32 fishPositionY{};  // percent of the way to the line
};

/// What the server thinks of the catch. Received.
struct GraftFishingFightResult {
  static constexpr auto id = PI_Graft_FishingResultMsg;
  std::vector<int32> isNewRecordUuidArray;  // fish larger than all before
  int8 isCheat{};                           // 1: it isn't accepted
};

struct GraftFishDataPacket {
  int32 uuid{};
  int32 fishID{};
  int32 fishSize{};
  bool operator==(const GraftFishDataPacket&) const = default;
};

/// The fish box. Received.
struct GraftFishBoxListPacketArray {
  static constexpr auto id = PI_Graft_FishingBoxList;
  std::vector<GraftFishDataPacket> array;
};

/// The player sells a fish. Sent.
struct GraftFishingBoxSellUnitPacket {
  static constexpr auto id = PI_Graft_FishingMenuSell;
  int32 fishID{};
  int32 uuid{};
};

/// The player sells all that were just caught. Sent.
struct GraftFishingBoxSellPacketArray {
  static constexpr auto id = PI_Graft_FishingResultBundleSell;
  std::vector<GraftFishingBoxSellUnitPacket> array;
};

struct GraftFishRecordUnit {
  int32 fishID{};
  int32 maxSize{};
  int32 fishingNum{};
};

/// The largest fish of each kind. Received.
struct GraftFishRecordListPacketArray {
  static constexpr auto id = PI_Graft_FishRecordList;
  std::vector<GraftFishRecordUnit> array;
};

/// Somebody's catch. Received.
struct GraftFishingNoticeOtherResult {
  static constexpr auto id = PI_FishNoticeOtherResult;
  std::string avatarName;
  std::vector<int32> fishIDVec;
  std::vector<int32> fishSizeVec;  // one for each of fishIDVec
};

/// The player caught a pet, and keeps it or lets it go. Sent.
struct GraftFishingPetSelectPacket {
  static constexpr auto id = PI_Graft_FishingPetSelect;
  enum { EXCHANGE = 0, LET_OUT = 1 };

  int32 uuid{};
  int8 select{};
};

struct FishDataPacket {
  int32 id{};
  int16 uuid{};
  int16 size{};
};

struct FishBoxPacket {
  std::vector<FishDataPacket> array;
};

struct IslandSetFishingItemPacket {
  int32 rotuuid{};
  int32 floatuuid{};
  int32 baituuid{};
};

struct IslandFishingSuccessPacketRes {
  int32 id{};
  int16 uuid{};
  int16 value{};
  int8 type{};
};

struct IslandFishingReleasePacket {
  int32 fishuuid{};
  int8 type{};
};

struct IslandFishingReleasePacketRes {
  int8 result{};
};

struct IslandWriteFishbowlPacket {
  int32 fishuuid{};
  int32 objectuuid{};
  int16 islandNo{};
};

struct FishExchangePacket {
  int32 fishuuid{};
  int16 index{};
};

struct FishExchangeData {
  int16 fishIndex{};
  int16 itemIndex{};
};

}  // namespace morva
