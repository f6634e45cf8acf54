// What the player does with the pets on the island. A yes that comes late still counts, for PetCare
// follows the answer and not whoever waits; the pets on the screen say what came of it.
#pragma once
#include "net/deed.h"
#include "net/packets/pet_care.h"

namespace morva {

// Where a pet comes out, its uuid; 0 when none does
/// Out of an egg in the bag.
Deed<int32> RequestHatching(int32 egg, CancelToken token);
/// The wild pet stays.
Deed<int32> RequestWildPet(CancelToken token);

enum class SynthesisResult { MADE, FAILED, REFUSED };
struct Synthesis {
  SynthesisResult result = SynthesisResult::REFUSED;
  int32 pet = 0;  // that was made
};
Deed<Synthesis> RequestSynthesis(PetSynthesizePacket wish, CancelToken token);

// False when the server refuses
Deed<bool> RequestPetName(int32 pet, std::string name, CancelToken token);
Deed<bool> RequestPetTraining(int32 pet, int8 training, CancelToken token);
/// The skill that it learns from an egg takes the place of the one that it has.
Deed<bool> RequestPetSkill(int32 pet, int32 egg, CancelToken token);
constexpr int32 kForgettingCost = 500, kSynthesisCost = 100;  // island points
Deed<bool> RequestPetForgetting(int32 pet, CancelToken token);
Deed<bool> RequestPetFarewell(int32 pet, CancelToken token);
/// The answer tells how the pet liked it.
Deed<Verdict<PetFeedPacketRes>> RequestPetFood(PetFeedPacket meal, CancelToken token);

// The storage
/// Fills PetCare::stored.
Task<bool> RequestStoredPets(CancelToken token);
Task<bool> RequestPetStorageSize(CancelToken token);
Task<Reply<StragePetStatus>> RequestStoredPet(int32 pet, CancelToken token);
/// Hears that it has gone there, however late the server agrees.
using Stored = std::function<void()>;
/// Without a ticket it costs money.
Deed<bool> RequestPetDeposit(int32 pet, int32 ticket, Stored stored, CancelToken token);
Deed<bool> RequestPetPickUp(int32 pet, CancelToken token);

// Houses
/// Hears who lives there from now on, however late the server agrees.
using PetMoved = std::function<void(int32 pet)>;
/// 0 is nobody.
Deed<bool> RequestPetHouse(ShiftPetHousePacket wish, PetMoved moved, CancelToken token);
/// The same for a stored pet and an empty house.
Deed<bool> RequestStoredPetHouse(ShiftPetHousePacket wish, PetMoved moved, CancelToken token);

}  // namespace morva
