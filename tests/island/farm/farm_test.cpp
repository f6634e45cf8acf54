// What grows on an island, as the server tells it and as players see it.
#include "island/farm/crops.h"
#include "island/farm/fertilizer.h"

namespace morva {
namespace {

using Box = std::vector<CultivationHarvestDataPacket>;

Plant plant(Plant::Stage stage, int16 crop, int8 flags = 0) {
  return Plant({.harvestID = crop, .modelIndex = stage, .flag = flags});
}

TEST(Crops, lookLikeWhatTheyAre) {
  const struct {
    Plant plant;
    // The second number comes with ripeness or with an egg: crop 51 gives 201 alone until it is
    // ripe, then 201 and 501. Ripe crop 999 has no such number and stays at 201.
    PlantLook look;
  } kCases[] = {
      {plant(Plant::SOWN, 1), {}},
      {plant(Plant::BUD, 51), {101}},
      {plant(Plant::BUD, 3), {105}},
      {plant(Plant::MATURE, 1, 3), {102}},
      {plant(Plant::MATURE, 51), {201}},
      {plant(Plant::MATURE, 51, Plant::RIPE), {201, 501}},
      {plant(Plant::MATURE, 61, Plant::RIPE), {201, 511}},
      {plant(Plant::MATURE, 107, Plant::RIPE), {201, 307}},
      {plant(Plant::MATURE, 999, Plant::RIPE), {201}},
      {plant(Plant::WITHERED, 108), {310}},
      {plant(Plant::WITHERED, 102), {103}},
      {plant(Plant::WITHERED, 106), {202}},
      {plant(Plant::DEAD, 3), {107}},
      {plant(Plant::EGG, 1), {201, 311}},
  };
  for (const auto& [plant, look] : kCases)
    EXPECT_EQ(lookOf(plant), look) << plant.crop << " at stage " << int(plant.stage);
}

TEST(Crops, leaveOnlyTreesBehind) {
  const struct {
    int16 crop;
    Plant::Stage stage;
    // This is 0 where the planter is empty afterwards. Ripe crop 107 shows 201 as 51 does, yet
    // leaves nothing, so the crop decides and not the look. An egg leaves 201 even for crop 1.
    int32 left;
  } kCases[] = {
      {51, Plant::MATURE, 201}, {51, Plant::WITHERED, 202}, {107, Plant::MATURE, 0},
      {1, Plant::MATURE, 0},    {1, Plant::WITHERED, 0},    {154, Plant::EGG, 201},
      {1, Plant::EGG, 201},
  };
  for (const auto& [crop, stage, left] : kCases) {
    Planter planter{.seed = 9511, .plant = plant(stage, crop, Plant::RIPE)};
    reap(planter);
    EXPECT_EQ(planter.plant ? lookOf(*planter.plant) : PlantLook{}, PlantLook{left}) << crop;
    EXPECT_EQ(planter.seed != 0, left != 0) << crop;
  }
}

TEST(Farm, harvestsEndAtAnEmptyPlaceAndTheBoxGoesOnBehindIt) {
  const Box told{{101, 100}, {0, 0}, {102, 7}};
  Farm farm;
  farm.fill(told);
  // The 100 of item 101 split into 99 and 1, and 102 follows from behind the empty place, which
  // makes 3. For reaped() the harvest stops at that place, with only the 99 and the 1.
  EXPECT_EQ(farm.box->size(), 3u);
  EXPECT_EQ(Farm::reaped(told).size(), 2u);
}

TEST(Farm, believesTheNewestWordOfEachPlant) {
  const CultivationDataPacket held{
      .seedID = 5, .index = 2, .elapsedDay = 3, .flag = Plant::THIRSTY};
  const struct {
    const char* what;
    CultivationDataPacket told;
    int16 days;
    int8 flags;
  } kCases[] = {
      {"older", {.seedID = 5, .index = 2, .elapsedDay = 2, .flag = 3}, 3, Plant::THIRSTY},
      {"of that day", {.seedID = 5, .index = 2, .elapsedDay = 3}, 3, Plant::THIRSTY},
      {"newer", {.seedID = 5, .index = 2, .elapsedDay = 4, .flag = 2}, 4, Plant::RIPE},
      {"another plant", {.seedID = 6, .index = 2, .elapsedDay = 0}, 0, 0},
  };
  // For the same seed only a later day counts: day 2 or 3 leaves the held day 3 and its thirst,
  // day 4 replaces them. Seed 6 is another plant and is believed even at day 0.
  for (const auto& [what, told, days, flags] : kCases) {
    Farm farm;
    farm.see(held);
    farm.see(told);
    EXPECT_EQ(farm.planters[2].plant->days, days) << what;
    EXPECT_EQ(farm.planters[2].plant->flags, flags) << what;
  }
}

TEST(Farm, isThatOfTheIslandWhereThePlayerIs) {
  const std::vector<PlanterIndexData> own{{{.index = 1}, 5}};
  const CultivationDataPacket foreign{.seedID = 5, .index = 1, .elapsedDay = 9},
      home{.seedID = 5, .index = 1, .elapsedDay = 3};
  for (bool isListedFirst : {true, false}) {
    Farm farm;
    farm.see(foreign);
    // Without this the foreign day 9 would stay, since the home plant has the same index and seed
    // and its day 3 would pass for old news. A list that comes before arrive() must outlast it.
    farm.setOut();
    if (isListedFirst) farm.list(own);
    farm.arrive();
    EXPECT_EQ(farm.isListed, isListedFirst);
    farm.see(home);
    if (!isListedFirst) farm.list(own);
    ASSERT_TRUE(farm.isListed && farm.planters[1].plant) << isListedFirst;
    EXPECT_EQ(farm.planters[1].plant->days, 3) << isListedFirst;
  }
}

TEST(Farm, keepsItsHarvestInFullStacks) {
  const struct {
    // The harvest joins what is there and moves to the end: 80 and 30 are 110, stored as 99 and 11
    // behind item 8. Empty entries drop out, and 198 becomes two stacks of 99.
    Box before, harvest, after;
  } kCases[] = {
      {{}, {{7, 150}}, {{7, 99}, {7, 51}}},
      {{{7, 80}, {8, 1}}, {{7, 30}}, {{8, 1}, {7, 99}, {7, 11}}},
      {{{7, 99}}, {{7, 30}}, {{7, 99}, {7, 30}}},
      {{}, {{7, 5}, {0, 0}, {8, 7}}, {{7, 5}}},
      {{{7, 198}, {8, 0}}, {}, {{7, 99}, {7, 99}}},
  };
  for (const auto& [before, harvest, after] : kCases) {
    Farm farm;
    farm.fill(before);
    farm.reap(harvest);
    EXPECT_EQ(farm.box.value(), after);
  }
}

TEST(Fertilizer, givesWhatBothItsNumbersSay) {
  const struct {
    ItemDB kind;
    std::array<int32, 7> elements;
  } kCases[] = {
      {{.id = 9305}, {8, 9, 9, 9, 9, 9, 9}},
      {{.id = 9306}, {4, 4, 4, 4, 4, 4, 4}},
      {{.id = 1, .attack = 0x5000021, .defence = 0x5000003}, {11, 4, 4, 0, 0, 0, 0}},
  };
  // The first two kinds give nothing but an id, so their elements are found by that alone.
  for (const auto& [kind, elements] : kCases) EXPECT_EQ(elementsOf(kind), elements) << kind.id;
}

}  // namespace
}  // namespace morva
