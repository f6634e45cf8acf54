// What pets are by nature, and what their skills are called.
#include "state/pet.h"

#include "state/pet_skills.h"
#include "tests/state/master_data.h"

namespace morva {
namespace {

using PetRecords = WithMasterData;

TEST_F(PetRecords, growWithTheirSpeciesAndTheirLevel) {
  constexpr struct {
    int32 species, level, base, status;
  } kCases[] = {{100, 10, 0, 10}, {57, 3, 200, 2},  {50, 10, 100, 5}, {100, 10, -50, 10},
                {60, 9, 1000, 0}, {60, 9, 2000, 0}, {0, 9, 1000, 0}};
  for (const auto& [species, level, base, status] : kCases)
    EXPECT_EQ(PetBaseStatus(species, level, base), status) << species << ' ' << base;
  const PetBaseStatusPacket pet{.id = 1, .lv = 20, .bStr = 2, .bInt = -20, .bDex = 3, .bAgi = 100};
  EXPECT_THAT(baseStatuses(pet), testing::ElementsAre(12, 1, 12, 108, 12, 10));
}

TEST_F(PetRecords, nameTheirSkillsAsTheServerDoesNow) {
  EXPECT_EQ(petSkillName(1), "たいあたり");
  EXPECT_EQ(petSkillName(2), "かみつき すばやく");
  EXPECT_EQ(petSkillName(4), std::nullopt);
}

}  // namespace
}  // namespace morva
