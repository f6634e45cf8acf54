/*
 * Writes a shortcut layout as the server's bytes and reads it back, once whole and once cut short.
 * The expected values come from filled() too, so both sides start from the same layout. What was
 * read before a record breaks off is kept.
 */
#include "hud/shortcuts/shortcut_data.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

ShortCutSaveData filled() {
  ShortCutSaveData layout{.UsuallyLine = 5, .ExpansionLine = 2};
  layout.UsuallyPages[0][0] = {TYPE_SKILL, 1001, 4};
  layout.UsuallyPages[4][14] = {TYPE_ITEM_EQUIP, -7, -25536};
  layout.ExpansionPage[3] = {TYPE_PAGE_CHANGE, 1, 0};
  return layout;
}

TEST(ShortCutSaveData, travelsInTheServersRecord) {
  const auto record = filled().written();
  ASSERT_EQ(record.size(), 641u);
  // The second number, 0x279, is 633: the 641 bytes less the first eight. Each slot takes seven
  // bytes, with 1001 as 0, 0, 3, 0xE9.
  EXPECT_EQ(Bytes(record.begin(), record.begin() + 16),
            Bytes({0, 0, 0, 100, 0, 0, 2, 0x79, 55, TYPE_SKILL, 0, 0, 3, 0xE9, 0, 4}));
  EXPECT_EQ(Bytes(record.begin() + 16, record.begin() + 23),
            Bytes({255, 255, 255, 255, 255, 0, 0}));
  EXPECT_EQ(Bytes(record.begin() + 142, record.begin() + 149), Bytes({255, 0, 0, 0, 0, 0, 0}));
  // The highest byte comes first for negative numbers too: -25536 is 0x9C40.
  EXPECT_EQ(Bytes(record.begin() + 562, record.begin() + 572),
            Bytes({TYPE_ITEM_EQUIP, 255, 255, 255, 249, 0x9C, 0x40, 4, 2, 0}));

  ShortCutSaveData read;
  ASSERT_TRUE(read.read(record));
  EXPECT_EQ(read.UsuallyPages, filled().UsuallyPages);
  EXPECT_EQ(read.ExpansionPage, filled().ExpansionPage);
  EXPECT_EQ(std::pair(read.UsuallyLine, read.ExpansionLine), std::pair(5, 2));
}

TEST(ShortCutSaveData, takesWhatLiesBeforeTheEndOfADamagedRecord) {
  auto record = filled().written();
  record.resize(300);
  ShortCutSaveData read{.UsuallyLine = 3};
  EXPECT_FALSE(read.read(record));
  EXPECT_EQ(read.UsuallyPages[0], filled().UsuallyPages[0]);
  EXPECT_EQ(read.UsuallyLine, 3);
}

}  // namespace
}  // namespace morva
