// How pets learn: what they have gathered in all is what counts, up to the last level.
#include "state/pet_care_growth.h"

#include "tests/state/master_data.h"

namespace morva {
namespace {

using Pet = PetBaseIslandStatusPacket;

TEST(PetGrowth, addsWhatTrainingBringsAtEveryLevel) {
  constexpr int16 kGain = 60, kNotMuch = 7;
  // The levels run through zero, where experience is counted differently. Level and rest together
  // must grow by exactly the gain, whatever level that leads to.
  for (int16 level = -100; level < 100; ++level)
    for (const int16 gain : {kNotMuch, kGain, int16(level < 10 ? 400 : 60)}) {
      Pet pet{.status = {.lv = 1, .bStr = level}, .traningNo = Pet::ATTACK};
      // Below zero the pet starts from the level's whole needed experience, not from nothing.
      if (level < 0) pet.expStr = int16(PetGrowth::neededExperience(level));
      const int32 before = PetGrowth::totalExperience(level, pet.expStr);
      PetGrowth::train(pet, {.status = gain});
      EXPECT_EQ(PetGrowth::totalExperience(pet.status.bStr, pet.expStr), before + gain)
          << level << " + " << gain;
      // Sizes are compared, so the check holds whatever sign the two figures have.
      EXPECT_LE(std::abs(pet.expStr), std::abs(PetGrowth::neededExperience(pet.status.bStr)));
    }
}

TEST(PetGrowth, endsAtTheLastLevel) {
  Pet pet{.status = {.lv = 30, .bStr = 100}, .expStr = 0, .traningNo = Pet::ATTACK};
  // At level 100 the gain is dropped and isn't kept as a rest.
  PetGrowth::train(pet, {.status = 500});
  EXPECT_EQ(pet.status.bStr, 100);
  EXPECT_EQ(pet.expStr, 0);
}

TEST(PetGrowth, makesPetsTiredAndLetsThemRest) {
  Pet pet{.status = {.lv = 1, .love = 3}, .stamina = 10, .traningNo = Pet::DANCE};
  // Fatigue and love are taken away and stop at zero: 10 - 20 and 3 - 5 both end at 0. What
  // dancing brings goes to expDex.
  PetGrowth::train(pet, {.fatigue = 20, .love = 5, .status = 10});
  EXPECT_EQ(pet.stamina, 0);
  EXPECT_EQ(pet.status.love, 0);
  EXPECT_EQ(pet.expDex, 10);
  PetGrowth::train(pet, {.healStamina = 500});
  EXPECT_EQ(pet.stamina, 500);
  EXPECT_EQ(pet.traningNo, Pet::RELAX);
}

/// Elements that don't suit each other can make a merge a waste.
TEST_F(WithMasterData, tellsWhatAMergeIsWorth) {
  constexpr int16 kSqueaky = 2, kPebbly = 3;  // of elements 1 and 4
  // Two unlike pets of level 10 gain nothing and two alike gain 2, but at levels 50 and 30 even
  // the unlike ones gain 3.
  EXPECT_EQ(PetGrowth::mergeGain({.id = kPebbly, .lv = 50}, {.id = kSqueaky, .lv = 30}), 3);
  EXPECT_EQ(PetGrowth::mergeGain({.id = kPebbly, .lv = 10}, {.id = kSqueaky, .lv = 10}), 0);
  EXPECT_EQ(PetGrowth::mergeGain({.id = kSqueaky, .lv = 10}, {.id = kSqueaky, .lv = 10}), 2);
}

}  // namespace
}  // namespace morva
