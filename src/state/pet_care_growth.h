// How pets grow by food and training, and what the player reads of it.
#pragma once
#include <cstdlib>
#include <string>
#include <vector>

#include "net/packets/pet_care.h"
#include "state/pet.h"

namespace morva::PetGrowth {

/// What a pet can train, by PetBaseIslandStatusPacket::TRANING. Each but rest raises the status
/// before it.
constexpr int32 kTrainings = int32(PetStatus::COUNT) + 1;
struct Training {
  const char *name, *description;
};
/// In a house it has tools for it. What nobody knows counts as rest.
const Training& training(int32 number, bool isInHouse = false);
const Training& trainingOf(const PetBaseIslandStatusPacket& pet);

/// From this trained level to the next. Below 0 a pet has unlearnt: all is negative there.
inline int32 neededExperience(int32 level) {
  constexpr struct {
    int32 upTo, experience;
  } kBands[] = {{10, 50},  {20, 80},  {30, 120}, {40, 170}, {50, 230}, {60, 300},  {70, 380},
                {80, 470}, {85, 570}, {90, 680}, {95, 800}, {98, 930}, {100, 1000}};
  for (const auto& [upTo, experience] : kBands)
    if (std::abs(level) <= upTo) return level < 0 ? -experience : experience;
  return 0;
}
/// What a pet has gathered since level 0.
int32 totalExperience(int32 level, int32 experience);
int32 experience(const PetBaseIslandStatusPacket& pet, PetStatus which);

/// As PetValues.xml shows them: level, love, stamina, and by PetStatus how strong it is.
std::vector<int32> values(const PetBaseIslandStatusPacket& pet);

/// What training has done to it, as the server reckons, too.
void train(PetBaseIslandStatusPacket& pet, const PetTraningResult& result);

/// How much better the base grows once the other has merged into it; below 1 no better.
int32 mergeGain(const PetBaseStatusPacket& base, const PetBaseStatusPacket& material);
constexpr int32 kBestGrowth = 303;

/// What is different, in colored lines. Empty when nothing is.
std::string statusChanges(const PetBaseIslandStatusPacket& before,
                          const PetBaseIslandStatusPacket& now);

}  // namespace morva::PetGrowth
