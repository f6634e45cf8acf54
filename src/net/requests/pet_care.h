// What the player does with the pets on the island. A yes that comes late still counts, for PetCare
// follows the answer and not whoever waits; the pets on the screen say what came of it.
#pragma once
#include "net/ask.h"
#include "net/packets/pet_care.h"

namespace morva {

// Where a pet comes out, its uuid; 0 when none does
/// Out of an egg in the bag.
Task<int32> RequestHatching(int32 egg, CancelToken token);
/// The wild pet stays.
Task<int32> RequestWildPet(CancelToken token);

enum class SynthesisResult { MADE, FAILED, REFUSED };
struct Synthesis {
  SynthesisResult result = SynthesisResult::REFUSED;
  int32 pet = 0;  // that was made
};
Task<Synthesis> RequestSynthesis(PetSynthesizePacket wish, CancelToken token);

// False when the server refuses or stays silent
Task<bool> RequestPetName(int32 pet, std::string name, CancelToken token);
Task<bool> RequestPetTraining(int32 pet, int8 training, CancelToken token);
/// The skill that it learns from an egg takes the place of the one that it has.
Task<bool> RequestPetSkill(int32 pet, int32 egg, CancelToken token);
constexpr int32 kForgettingCost = 500, kSynthesisCost = 100;  // island points
Task<bool> RequestPetForgetting(int32 pet, CancelToken token);
Task<bool> RequestPetFarewell(int32 pet, CancelToken token);
/// The answer tells how the pet liked it.
Task<Reply<PetFeedPacketRes>> RequestPetFood(PetFeedPacket meal, CancelToken token);

// The storage
/// Fills PetCare::stored.
Task<bool> RequestStoredPets(CancelToken token);
Task<bool> RequestPetStorageSize(CancelToken token);
Task<Reply<StragePetStatus>> RequestStoredPet(int32 pet, CancelToken token);
/// Without a ticket it costs money.
Task<bool> RequestPetDeposit(int32 pet, int32 ticket, CancelToken token);
Task<bool> RequestPetPickUp(int32 pet, CancelToken token);

// Houses
/// Hears who lives there from now on, however late the server agrees.
using PetMoved = std::function<void(int32 pet)>;
/// Whoever lived there before is free again. 0 is nobody.
Task<bool> RequestPetHouse(ShiftPetHousePacket wish, int32 before, PetMoved moved,
                           CancelToken token);
/// The same for a stored pet and an empty house.
Task<bool> RequestStoredPetHouse(ShiftPetHousePacket wish, PetMoved moved, CancelToken token);

}  // namespace morva
