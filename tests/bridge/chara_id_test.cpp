/*
 * Turns character numbers into short ids and back, with -1 for text that is no id.
 */
#include "bridge/chara_id.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

TEST(CharacterID, namesACharacterBothWays) {
  using namespace ConvertCharaID;
  // The letter tells the range: 100,000,000 is still w with seven characters after it, 100,000,001
  // begins x with one.
  for (auto [uuid, letter, length] : {std::tuple(0, 'w', 1),
                                      {100'000'000, 'w', 8},
                                      {100'000'001, 'x', 2},
                                      {300'000'001, 'y', 2},
                                      {2'000'000'000, 'z', 9}}) {
    const auto id = getID(uuid);
    EXPECT_EQ(id[0], letter) << uuid;
    EXPECT_EQ(id.size(), size_t(length)) << uuid;
    EXPECT_EQ(getUuid(id), uuid);
  }
  EXPECT_EQ(getUuid(""), -1);
  EXPECT_EQ(getUuid("a1"), -1);
  EXPECT_EQ(getUuid("w0000000f"), -1) << "more than there can be";
}

}  // namespace
}  // namespace morva
