/*
 * Instantiates Wire for the records of raising and storing pets, so that their wire code is
 * emitted in this object file. Several questions and answers share an id but are separate types,
 * and each needs its own line.
 */
#include "net/packets/pet_care.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<PetHatchOutPacket>;
template struct Wire<PetHatchOutPacketRes>;
template struct Wire<PetRenamePacket>;
template struct Wire<PetFeedPacket>;
template struct Wire<PetFeedPacketRes>;
template struct Wire<PetSynthesizePacket>;
template struct Wire<PetSynthesizePacketRes>;
template struct Wire<PetEggSkillPacket>;
template struct Wire<PetEggSkillPacketRes>;
template struct Wire<PetTraningChangePacket>;
template struct Wire<PetTraningResult>;
template struct Wire<PetTraningResultsPacketRes>;
template struct Wire<IslandPetHungryTimeNoticePacket>;
template struct Wire<StragePetListStatus>;
// Compressed is a type of its own, so the line above does not cover it.
template struct Wire<Compressed<StragePetListStatus>>;
template struct Wire<StragePetListStatusVector>;
template struct Wire<StragePetStatus>;
template struct Wire<DepositStragePetPacket>;
template struct Wire<ShiftPetHousePacket>;
template struct Wire<PetStorageMaxPacketRes>;
template struct Wire<CheckEmigratePetStorage>;
template struct Wire<EmigratePetStoragePacket>;

}  // namespace morva
