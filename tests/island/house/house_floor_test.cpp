// The floor of a pet's house, whole and damaged.
#include "island/pet_care/house_floor.h"

namespace morva {
namespace {

using Tool = PetHouseFloor::Tool;

/// 4 x 5 cells with a wall that has one gap; a bed, and two tools.
Bytes house() {
  // Six bytes of header, of which the last two are width and depth, then 4 * 5 = 20 heights row by
  // row. Cell x, z is at 6 + x + 4 * z. Things follow from byte 27 on, eight bytes each, ending in
  // x, z, width and depth: the bed at 0, 0 of 2 by 2 has its centre at 1, 1.
  return {0,   0,   0,   0,   4, 5,        //
          0,   0,   0,   0,                //
          0,   0,   0,   199,              //
          200, 255, 255, 0,                //
          0,   0,   0,   0,                //
          0,   0,   0,   0,                //
          3,                               //
          0,   0,   0,   8,   0, 0, 2, 2,  // a bed
          0,   0,   33,  1,   3, 3, 1, 1,  // to attack, facing up
          0,   0,   50,  1,   0, 4, 1, 1,  // to attack or run, facing down
          255};
}

TEST(PetHouseFloor, tellsWhereOneCanWalkAndWhatStandsThere) {
  const auto floor = PetHouseFloor::read(house());
  EXPECT_EQ(floor.gate, Vector2(2, 3));
  EXPECT_EQ(floor.middle, Vector2(2, 2));
  EXPECT_EQ(floor.bed, Vector2(1, 1));
  ASSERT_EQ(floor.tools.size(), 2u);
  EXPECT_EQ(floor.tools[0].kind, Tool::ATTACK);
  EXPECT_EQ(floor.tools[0].yaw, 180);
  EXPECT_EQ(floor.tools[0].at, Vector2(3.5f, 3.5f));
  EXPECT_EQ(floor.tools[1].kind, Tool::ATTACK);
  EXPECT_EQ(floor.tools[1].yaw, 0);
  const struct {
    Vector2 at;
    float height;
    bool isFree;
  } kPlaces[] = {{{0, 0}, .3f, true},       {{3, 1}, 20.2f, true},  {{0, 2}, 20.3f, false},
                 {{-.1f, 0}, 25.5f, false}, {{4, 0}, 25.5f, false}, {{0, 5}, 25.5f, false}};
  for (const auto& [at, height, isFree] : kPlaces) {
    EXPECT_FLOAT_EQ(floor.height(at), height) << at.x << ' ' << at.y;
    EXPECT_EQ(floor.isFree(at), isFree) << at.x << ' ' << at.y;
  }
}

TEST(PetHouseFloor, letsNothingLieInWalls) {
  const auto floor = PetHouseFloor::read(house());
  EXPECT_EQ(floor.reach({2, 1}, {3, 0}), Vector2(3, 0));
  // The goal lies outside, and the answer is whole steps back from it, 9 to 4. The wall between,
  // at row 2, does not matter here.
  EXPECT_EQ(floor.reach({2, 1}, {2, 9}), Vector2(2, 4));
  EXPECT_EQ(floor.reach({1, 1}, {-.5f, 1}), Vector2(.5f, 1));
}

TEST(PetHouseFloor, leadsAroundWalls) {
  auto file = house();
  // Byte 7 of the heights is cell 3, 1, since 3 + 4 * 1 = 7. The way is given in cell centres, so
  // the gap at 3, 2 reads 3.5, 2.5.
  file[6 + 7] = 0;  // so high that nobody climbs it
  const auto way = PetHouseFloor::read(file).way({0, 0}, {2, 4});
  ASSERT_EQ(way.size(), 9u);
  EXPECT_EQ(way[4], Vector2(3.5f, 2.5f));  // the gap
  EXPECT_EQ(way.back(), Vector2(2.5f, 4.5f));
  // 3 + 4 * 2 = 11 closes the gap, and no way is left.
  file[6 + 11] = 255;
  EXPECT_TRUE(PetHouseFloor::read(file).way({0, 0}, {2, 4}).empty());
}

TEST(PetHouseFloor, countsAsFarAsItWasRead) {
  const auto whole = house();
  for (size_t size = 0; size < whole.size(); ++size) {
    // A file cut short is no error. After the header all 20 heights exist, even unread ones. The
    // bed is complete at 27 + 8 = 35 bytes, the tools at 43 and 51; until then the middle stands
    // in for the bed.
    const auto floor = PetHouseFloor::read(ByteView(whole).first(size));
    EXPECT_EQ(floor.heights.size(), size < 6 ? 0u : 20u) << size;
    EXPECT_EQ(floor.bed, size < 6 ? Vector2() : size < 35 ? floor.middle : Vector2(1, 1)) << size;
    EXPECT_EQ(floor.tools.size(), size < 43 ? 0u : size < 51 ? 1u : 2u) << size;
  }
  auto endless = whole;
  // The last byte has to be the closing 255; another value there is damage, not a short file.
  endless.back() = 7;
  EXPECT_THROW(PetHouseFloor::read(endless), DataError);
}

}  // namespace
}  // namespace morva
