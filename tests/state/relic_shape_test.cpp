/*
 * Reads crystal shapes from rows of digits and turns them about their axis.
 */
#include "state/relic_shape.h"

namespace morva {
namespace {

TEST(CrystalShapes, endWhereTheirTextMakesNoSense) {
  // Type 5 has no rows and gives no shape. The x under type 8 ends the reading, so type 9 is lost
  // too.
  const auto shapes = readCrystalShapes(
      "010\ntype 3\n010\n121\n\ntype 5\ntype 7 // a bar\n11\ntype 8\n1x\ntype 9\n1\n");
  ASSERT_EQ(shapes.size(), 2u);
  const auto& cross = shapes.at(3);
  EXPECT_EQ(cross.axis(), (GlassCell{1, 1}));
  EXPECT_EQ(shapes.at(7).reach(), (GlassCell{2, 1}));
  const auto once = cross.turned(1);
  EXPECT_EQ(once.width, 2);
  EXPECT_EQ(once.axis(), (GlassCell{1, 1}));
  EXPECT_EQ(once.cells[0].at, (GlassCell{0, 1})) << "a quarter to the left";
  EXPECT_EQ(cross.turned(4).cells, cross.cells);
}

}  // namespace
}  // namespace morva
