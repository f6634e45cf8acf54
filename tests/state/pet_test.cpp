// What pets are by nature, and what their skills are called.
#include "state/pet.h"

#include "state/pet_care.h"
#include "state/pet_skills.h"
#include "tests/state/master_data.h"

namespace morva {
namespace {

using PetRecords = WithMasterData;

TEST_F(PetRecords, growWithTheirSpeciesAndTheirLevel) {
  // A species figure of 100 gives 10 at level 10 and one of 50 gives 5, with bases of 0, -50 and
  // 100 alike. With a base of 1000 or 2000, 60 at level 9 gives 0.
  constexpr struct {
    int32 species, level, base, status;
  } kCases[] = {{100, 10, 0, 10}, {57, 3, 200, 2},  {50, 10, 100, 5}, {100, 10, -50, 10},
                {60, 9, 1000, 0}, {60, 9, 2000, 0}, {0, 9, 1000, 0}};
  for (const auto& [species, level, base, status] : kCases)
    EXPECT_EQ(PetBaseStatus(species, level, base), status) << species << ' ' << base;
  // The -20 in bInt leaves the second figure at 1, not at zero or below.
  const PetBaseStatusPacket pet{.id = 1, .lv = 20, .bStr = 2, .bInt = -20, .bDex = 3, .bAgi = 100};
  EXPECT_THAT(baseStatuses(pet), testing::ElementsAre(12, 1, 12, 108, 12, 10));
}

TEST_F(PetRecords, nameTheirSkillsAsTheServerDoesNow) {
  EXPECT_EQ(petSkillName(1), "たいあたり");
  EXPECT_EQ(petSkillName(2), "かみつき すばやく");
  EXPECT_EQ(petSkillName(4), std::nullopt);
}

/// As hungry and as fond of the player as the last one, when the server doesn't tell.
TEST_F(PetRecords, letTheNextGuestTakeAfterTheLastOne) {
  constexpr WildPetStatus kNobody{-1, 0, PetCare::kStarving};
  // Love 0 with kStarving stands for a server that doesn't tell. Guest 1 then takes over love 400
  // from guest 3 and may not eat. After a guest without love, another id may eat but the same id
  // may not. A message with 50 and 1 stands as told.
  const struct {
    WildPetStatus last, next;
    int32 love;
    bool eats;
  } kGuests[] = {
      {{3, 400, 0}, {1, 0, PetCare::kStarving}, 400, false},
      {{3, 0, 0}, {1, 0, PetCare::kStarving}, 0, true},
      {{3, 0, 0}, {3, 0, PetCare::kStarving}, 0, false},
      {{3, 400, 0}, {1, 50, 1}, 50, true},
  };
  for (const auto& [last, next, love, eats] : kGuests) {
    PetCare pets;
    EXPECT_TRUE(pets.welcome(last));
    // Set by hand to show that a repeated welcome leaves it alone, while the welcome of nobody
    // clears it.
    pets.isWooed = true;
    EXPECT_FALSE(pets.welcome(last)) << "is there already";
    EXPECT_TRUE(pets.isWooed);
    EXPECT_FALSE(pets.welcome(kNobody));
    EXPECT_FALSE(pets.guest || pets.isWooed);
    ASSERT_TRUE(pets.welcome(next));
    EXPECT_EQ(pets.guest->status.status.love, love) << next.id;
    EXPECT_EQ(mayEat(*pets.guest), eats) << next.id;
  }
}

/// In whatever order the server tells of the pets, their training and the player's arrival.
TEST_F(PetRecords, forgetNoNewsOnTheWayToTheIsland) {
  constexpr int32 kPet = 7;
  enum Step { LIST, TRAIN, ARRIVE, WOO };
  // Training may come before its pet is listed, and wooing before the player arrives; both must be
  // kept until they can be used.
  constexpr Step kOrders[][4] = {
      {LIST, TRAIN, WOO, ARRIVE}, {TRAIN, LIST, WOO, ARRIVE}, {WOO, TRAIN, ARRIVE, LIST}};
  const IslandPetStatusPacket pet{
      .status = {.status = {.uuid = kPet, .id = 1, .lv = 3, .love = 100}, .traningNo = 1}};
  for (bool wasThereBefore : {false, true})
    for (const auto& order : kOrders) {
      PetCare pets;
      if (wasThereBefore) pets.list({pet});
      pets.setOut();
      for (auto step : order) {
        if (step == LIST) pets.list({pet});
        if (step == TRAIN) pets.train({.uuid = kPet, .love = 10});
        if (step == WOO) pets.isWooed = true;
        if (step == ARRIVE) pets.arrive({.id = 3});
      }
      // ARRIVE is in all the orders, so nextGuest is set by now. Welcoming that guest must not
      // undo the wooing.
      pets.welcome(*pets.nextGuest);
      EXPECT_TRUE(pets.isWooed);
      // One training gives one result, even where the pet was listed twice.
      ASSERT_EQ(pets.results.size(), 1u);
      // A list that comes after the training still says 100, and the trained figure must outlast
      // it.
      EXPECT_EQ(pets.find(kPet)->status.status.love, pets.results[0].now.status.love);
      EXPECT_NE(pets.results[0].now.status.love, 100);
    }
}

}  // namespace
}  // namespace morva
