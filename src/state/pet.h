// What makes pets strong.
#pragma once
#include <array>

#include "net/packets/pet.h"

namespace morva {

/// As players read them.
enum class PetStatus { Str, Int, Vit, Agi, Dex, Luk, COUNT };
extern const char* const kPetStatusNames[size_t(PetStatus::COUNT)];  // texts' keys
using PetStatuses = std::array<int32, size_t(PetStatus::COUNT)>;

/// What a pet has by nature, out of its species' value. `base` makes it grow better.
int16 PetBaseStatus(int32 species, int32 level, int32 base);
/// The same for all six; 0 for a species that isn't known.
PetStatuses naturalStatuses(int32 species, int32 level, int32 base);
/// What it has been trained to.
PetStatuses trainedStatuses(const PetBaseStatusPacket& pet);
/// Both together, of a pet that fights: at least 1.
PetStatuses baseStatuses(const PetBaseStatusPacket& pet);

}  // namespace morva
