// Raising pets: eggs, food, training and the pet storage.
#pragma once
#include "net/packets/pet.h"

namespace morva {

constexpr PacketIdToClient PI_IslandPetHouseData{0xA010, kUnanswered};
constexpr PacketIdToClient PI_PetHatchOut{0xA040, kOneAtATime};
constexpr PacketIdToClient PI_PetRename{0xA041, kOneAtATime};
constexpr PacketIdToClient PI_PetFeed{0xA042, kOneAtATime};
constexpr PacketIdToClient PI_WildPetResidence{0xA043, kAnswered};
constexpr PacketIdToClient PI_PetSynthesize{0xA045, kOneAtATime};
constexpr PacketIdToClient PI_PetEggSkill{0xA047, kOneAtATime};
constexpr PacketIdToClient PI_PetSkillForget{0xA048, kOneAtATime};
constexpr PacketIdToClient PI_PetRelease{0xA049, kSettled};
constexpr PacketIdToClient PI_PetStrageList{0xA04B, kAnswered};
constexpr PacketIdToClient PI_PetTraningChange{0xA04C, kAnswered};
constexpr PacketIdToClient PI_PetTraningResults{0xA04D, kAnswered};
constexpr PacketIdToClient PI_ReadStragePetStatus{0xA04E, kAnswered};
constexpr PacketIdToClient PI_DepositStragePet{0xA04F, kOneAtATime};
constexpr PacketIdToClient PI_PickUpStragePet{0xA050, kOneAtATime};
constexpr PacketIdToClient PI_CheckImportPetStorage{0xA051, kAnswered};
constexpr PacketIdToClient PI_ImportPetStorage{0xA052, kAnswered};
constexpr PacketIdToClient PI_ShiftPetHouse{0xA053, kSettled};
constexpr PacketIdToClient PI_PickUpStragePetToHut{0xA055, kOneAtATime};
constexpr PacketIdToClient PI_PetStorageMax{0xA056, kAnswered};
constexpr PacketIdToClient PI_PetStrageListCompression{0xA057, kAnswered};
constexpr PacketIdToClient PI_PetHungryTime{0xA1A1, kAnswered};

/// The player hatches an egg. Sent.
struct PetHatchOutPacket {
  static constexpr auto id = PI_PetHatchOut;
  int32 itemuuid{};
};

/// The pet that was hatched. Received.
struct PetHatchOutPacketRes {
  static constexpr auto id = PI_PetHatchOut;
  int8 result{};
  IslandPetStatusPacket pet;
};

/// The player renames a pet. Sent.
struct PetRenamePacket {
  static constexpr auto id = PI_PetRename;
  int32 uuid{};
  std::string name;
};

/// The player feeds a pet. Sent.
struct PetFeedPacket {
  static constexpr auto id = PI_PetFeed;
  int32 petuuid{};
  int32 fooduuid{};
  int32 foodType{};
  std::vector<int32> supplementuuid;
  std::vector<int32> supplementnum;  // one for each of supplementuuid
};

/// How a pet is after its food. Received.
struct PetFeedPacketRes {
  static constexpr auto id = PI_PetFeed;
  int8 result{};  // how it likes the food, in flags
  PetBaseIslandStatusPacket status;
};

/// The player makes one pet of two. Sent.
struct PetSynthesizePacket {
  static constexpr auto id = PI_PetSynthesize;
  int32 baseuuid{};
  int32 materialuuid{};
  int16 skill{};
};

/// The pet that was made of two. Received.
struct PetSynthesizePacketRes {
  static constexpr auto id = PI_PetSynthesize;
  int8 result{};  // 0 and 1 are successes
  PetBaseIslandStatusPacket status;
};

/// A pet learns from an egg. Sent.
struct PetEggSkillPacket {
  static constexpr auto id = PI_PetEggSkill;
  int32 petuuid{};
  int32 egguuid{};
};

/// The skill that a pet learnt from an egg. Received.
struct PetEggSkillPacketRes {
  static constexpr auto id = PI_PetEggSkill;
  int32 skillID{};
};

/// A pet trains something else. Sent.
struct PetTraningChangePacket {
  static constexpr auto id = PI_PetTraningChange;
  int32 uuid{};
  int8 traning{};  // PetBaseIslandStatusPacket::TRANING
};

struct PetTraningResult {
  int32 uuid{};
  int16 fatigue{};
  int16 love{};
  int16 status{};
  int16 healStamina{};
};

/// What the pets' training brought. Received.
struct PetTraningResultsPacketRes {
  static constexpr auto id = PI_PetTraningResults;
  std::vector<PetTraningResult> array;
};

/// How often pets are hungry. Received.
struct IslandPetHungryTimeNoticePacket {
  static constexpr auto id = PI_PetHungryTime;
  int32 time{};  // hours
};

/// A pet in the storage. Received in lists as 0xA057.
struct StragePetListStatus {
  int32 uuid{};
  std::string name;
  int16 lv{};
  int16 id{};
  int16 skill{};
  int8 flag{};  // not 0 if it may be renamed
};

/// All pets in the storage. Received.
struct StragePetListStatusVector {
  static constexpr auto id = PI_PetStrageList;
  std::vector<StragePetListStatus> array;
};

/// How a pet in the storage is. Received.
struct StragePetStatus {
  static constexpr auto id = PI_ReadStragePetStatus;
  int16 love{};
  int16 stamina{};
  int16 _base{};
  int16 bStr{};
  int16 bInt{};
  int16 bVit{};
  int16 bDex{};
  int16 bAgi{};
  int16 bLuk{};
};

/// A pet goes into the storage. Sent.
struct DepositStragePetPacket {
  static constexpr auto id = PI_DepositStragePet;
  int32 petuuid{};
  int32 ticketuuid{};
};

/// A pet goes to a hut, from another (0xA053) or out of the storage (0xA055).
struct ShiftPetHousePacket {
  int32 petuuid{};
  int32 hutuuid{};
};

/// How many pets the storage holds. Received.
struct PetStorageMaxPacketRes {
  static constexpr auto id = PI_PetStorageMax;
  int16 storageMax{};
};

/// How many pets would move into the storage. Received.
struct CheckEmigratePetStorage {
  static constexpr auto id = PI_CheckImportPetStorage;
  int16 importNum{};  // negative is a failure
};

/// How many pets moved into the storage. Received.
struct EmigratePetStoragePacket {
  static constexpr auto id = PI_ImportPetStorage;
  int8 result{};  // -1 is a failure
  int16 importedNum{};
};

}  // namespace morva
