/*
 * Reckons a pet's six statuses in the order of PetStatus. The natural part comes from species,
 * level and base, the trained part straight from the packet, and baseStatuses adds the two.
 */
#include "state/pet.h"

#include <cmath>

#include "engine/base/numbers.h"
#include "foundation/localized_text.h"
#include "state/master/monster.h"

namespace morva {

const char* const kPetStatusNames[] = {"island_pet_STR"_text, "island_pet_INT"_text,
                                       "island_pet_VIT"_text, "island_pet_AGI"_text,
                                       "island_pet_DEX"_text, "island_pet_CRT"_text};

int16 PetBaseStatus(int32 species, int32 level, int32 base) {
  constexpr double kExactness = 1e5;
  // With base 200 the divisor is 80, so a species value of 40 at level 10 gives 5, where base 0
  // gives 4.
  const double share = species / (100 - std::max(base, 0) / 10.) * level;
  // Base 1000 makes the divisor 0 and a higher one turns it negative.
  if (!std::isfinite(share) || share < 0) return 0;
  // Five decimals are enough to mend a result that floating point left just beside a whole number.
  return toWhole<int16>(std::nearbyint(share * kExactness) / kExactness);
}

PetStatuses naturalStatuses(int32 species, int32 level, int32 base) {
  PetStatuses all{};
  const auto kind = FindIslandMonsterData(species);
  if (!kind) return all;
  const int32 values[] = {kind->Str, kind->Int, kind->Vit, kind->Agi, kind->Dex, kind->Luk};
  for (size_t i = 0; i < all.size(); ++i) all[i] = PetBaseStatus(values[i], level, base);
  return all;
}

PetStatuses trainedStatuses(const PetBaseStatusPacket& pet) {
  return {pet.bStr, pet.bInt, pet.bVit, pet.bAgi, pet.bDex, pet.bLuk};
}

PetStatuses baseStatuses(const PetBaseStatusPacket& pet) {
  auto all = naturalStatuses(pet.id, pet.lv, pet._base);
  const auto trained = trainedStatuses(pet);
  for (size_t i = 0; i < all.size(); ++i) all[i] = std::max(all[i] + trained[i], 1);
  return all;
}

}  // namespace morva
