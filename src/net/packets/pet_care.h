// Raising pets: eggs, food, training and the pet storage.
#pragma once
#include "net/packets/pet.h"

namespace morva {

/// The player hatches an egg. Sent as 0xA040.
struct PetHatchOutPacket {
  int32 itemuuid{};
};

/// The pet that was hatched. Received as 0xA040.
struct PetHatchOutPacketRes {
  int8 result{};
  IslandPetStatusPacket pet;
};

/// The player renames a pet. Sent as 0xA041.
struct PetRenamePacket {
  int32 uuid{};
  std::string name;
};

/// The player feeds a pet. Sent as 0xA042.
struct PetFeedPacket {
  int32 petuuid{};
  int32 fooduuid{};
  int32 foodType{};
  std::vector<int32> supplementuuid;
  std::vector<int32> supplementnum;  // one for each of supplementuuid
};

/// How a pet is after its food. Received as 0xA042.
struct PetFeedPacketRes {
  int8 result{};  // how hungry it still is
  PetBaseIslandStatusPacket status;
};

/// The player makes one pet of two. Sent as 0xA045.
struct PetSynthesizePacket {
  int32 baseuuid{};
  int32 materialuuid{};
  int16 skill{};
};

/// The pet that was made of two. Received as 0xA045.
struct PetSynthesizePacketRes {
  int8 result{};  // 0 and 1 are successes
  PetBaseIslandStatusPacket status;
};

/// A pet learns from an egg. Sent as 0xA047.
struct PetEggSkillPacket {
  int32 petuuid{};
  int32 egguuid{};
};

/// The skill that a pet learnt from an egg. Received as 0xA047.
struct PetEggSkillPacketRes {
  int32 skillID{};
};

/// A pet trains something else. Sent as 0xA04C.
struct PetTraningChangePacket {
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

/// What the pets' training brought. Received as 0xA04D.
struct PetTraningResultsPacketRes {
  std::vector<PetTraningResult> array;
};

/// How often pets are hungry. Received as 0xA1A1.
struct IslandPetHungryTimeNoticePacket {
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

/// All pets in the storage. Received as 0xA04B.
struct StragePetListStatusVector {
  std::vector<StragePetListStatus> array;
};

/// How a pet in the storage is. Received as 0xA04E.
struct StragePetStatus {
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

/// A pet goes into the storage. Sent as 0xA04F.
struct DepositStragePetPacket {
  int32 petuuid{};
  int32 ticketuuid{};
};

/// A pet goes to a hut, from another (0xA053) or out of the storage (0xA055).
struct ShiftPetHousePacket {
  int32 petuuid{};
  int32 hutuuid{};
};

/// How many pets the storage holds. Received as 0xA056.
struct PetStorageMaxPacketRes {
  int16 storageMax{};
};

/// How many pets would move into the storage. Received as 0xA051.
struct CheckEmigratePetStorage {
  int16 importNum{};  // negative is a failure
};

/// How many pets moved into the storage. Received as 0xA052.
struct EmigratePetStoragePacket {
  int8 result{};  // -1 is a failure
  int16 importedNum{};
};

}  // namespace morva
