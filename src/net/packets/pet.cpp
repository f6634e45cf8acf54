/*
 * Instantiates Wire for the pet records, from the shared status up to the island's list and the
 * fighting instructions.
 */
#include "net/packets/pet.h"

#include "net/packets/codec.h"

namespace morva {

// Nested in the island, list and accompanying records, so a change to its members reaches those
// too.
template struct Wire<PetBaseStatusPacket>;
template struct Wire<PetBaseIslandStatusPacket>;
template struct Wire<PetBaseIslandStatusPacketVector>;
template struct Wire<PetMorvaStatusPacket>;
template struct Wire<IslandPetStatusPacket>;
template struct Wire<IslandPetListPacketRes>;
template struct Wire<ChangeWildPetPacket>;
template struct Wire<PetInstructData>;
template struct Wire<PetInstructStatusPacket>;
template struct Wire<UpdatePetTypePacket>;

}  // namespace morva
