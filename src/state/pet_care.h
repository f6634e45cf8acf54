// The pets on the island, as the server last said they are: the player's own, and the wild one that
// visits. Whoever shows a pet shows its record.
#pragma once
#include <optional>
#include <vector>

#include "net/packets/island.h"
#include "net/packets/pet_care.h"

namespace morva {

/// What a pet's training has done to it.
struct PetTraining {
  PetTraningResult result;
  PetBaseIslandStatusPacket before, now;
};

struct PetCare {
  static constexpr int32 kGuest = 0;  // the wild pet's uuid
  static constexpr int32 kMostFree = 3;

  std::vector<IslandPetStatusPacket> pets;  // the player's own, wherever they live
  std::optional<IslandPetStatusPacket> guest;
  std::optional<WildPetStatus> nextGuest;  // comes as soon as nobody is busy with the pets
  bool isWooed = false;                    // the wild pet wants to stay
  int32 hungerHours = 0;                   // how long a fed pet is full
  std::vector<PetTraining> results;        // that the player hasn't read, maybe of pets at home

  std::vector<StragePetListStatus> stored;
  int32 storageSize = 0;
  int32 storedElsewhere = 0, broughtHere = 0;  // how many, when another world's storage joins this

  /// None when there is no such pet.
  IslandPetStatusPacket* find(int32 uuid);
  /// Those that live free on the island, the wild one first.
  std::vector<const IslandPetStatusPacket*> atLarge() const;
  int32 countFree() const;
  bool hasRoom() const { return countFree() < kMostFree; }

  /// The player sets out for an island, and arrives or is sent back. Its pets, what they have
  /// trained and what its guest wants are told in between, or behind it, in any order. The guest
  /// itself comes with the arrival.
  void setOut() { _isListed = false, _trained.clear(), _wasWooed = isWooed; }
  void list(std::vector<IslandPetStatusPacket> all);
  void arrive(WildPetStatus itsGuest);
  void stay() { list(std::move(pets)); }
  /// Takes the place of the one that is there. Its kind may say that there is none any more. True
  /// when somebody new has come.
  bool welcome(WildPetStatus who);
  /// It has left, and the next one has nothing to remember.
  void forgetGuest();

  // What answers say. A record without a uuid is no pet.
  void add(IslandPetStatusPacket pet);
  void remove(int32 uuid);
  /// The whole storage. Who is there isn't on the island any more.
  void listStored(std::vector<StragePetListStatus> all);
  /// Into the storage, for that much money.
  void store(int32 uuid);
  int32 storingFee() const { return int32(stored.size() * stored.size()) * 100; }
  /// Out of the storage.
  void pickUp(IslandPetStatusPacket pet);
  /// How it is now; who it is and what it has eaten and trained today stay. Without a level the
  /// status is a refusal, and false.
  bool update(int32 uuid, PetBaseIslandStatusPacket status);
  /// As soon as the pets are listed, for the next status that the server tells counts it, too.
  void train(const PetTraningResult& result);
  /// The last result of a pet that is here. None when there is nothing to read.
  const PetTraining* news() const;
  /// In a house, or free on the island.
  void settle(int32 uuid, PetBaseIslandStatusPacket::TYPE home);

  void atLogin() { *this = {}; }

  static constexpr int8 kStarving = 7;  // what hunger and appetite are when nobody says them

 private:
  bool _isListed = true;                   // the pets are those of where the player is going
  std::vector<PetTraningResult> _trained;  // before they were
  bool _wasWooed = false;                  // by the guest of where the player comes from
  WildPetStatus _lastGuest{-1, 0, kStarving};
};

PetCare& petCare();

constexpr bool isFree(const IslandPetStatusPacket& pet) {
  return pet.status.type & PetBaseIslandStatusPacket::FREE;
}
constexpr bool isWild(const IslandPetStatusPacket& pet) {
  return pet.status.status.uuid == PetCare::kGuest;
}
/// It takes food today, and may train something else.
constexpr bool mayEat(const IslandPetStatusPacket& pet) {
  return pet.flag & IslandPetStatusPacket::FED;
}
constexpr bool mayTrain(const IslandPetStatusPacket& pet) {
  return pet.flag & IslandPetStatusPacket::TRAINED;
}
/// Starving, and eager to train.
inline IslandPetStatusPacket newborn(PetBaseIslandStatusPacket status) {
  return {.status = std::move(status),
          .flag = IslandPetStatusPacket::FED | IslandPetStatusPacket::TRAINED,
          .foodtype = WildPetStatus::FASTING};
}

}  // namespace morva
