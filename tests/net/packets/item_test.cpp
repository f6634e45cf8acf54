/*
 * Checks when two item records merge into one stack and how many pieces a record stands for.
 */
#include "net/packets/item.h"

namespace morva {
namespace {

constexpr uint8 kStack = ItemPacket::STACKABLE, kAlcrista = kStack | ItemPacket::ALCRISTA;

TEST(Item, joinsAStackOfItsKind) {
  struct Case {
    ItemPacket one, other;
    int left;  // 0: they stay apart
  };
  // 3 and 4 make 7, though only the first has the flag and their uuids differ. The others stay
  // apart: another id, no flag, an alcrista with an attack of its own, and two sums that an int16
  // cannot hold, 32768 and -32769.
  const Case cases[] = {
      {{.id = 5, .slotnum = 3, .flag = kStack, .uuid = 1}, {.id = 5, .slotnum = 4, .uuid = 2}, 7},
      {{.id = 5, .slotnum = 3, .flag = kStack}, {.id = 6, .slotnum = 4, .flag = kStack}, 0},
      {{.id = 5, .slotnum = 3}, {.id = 5, .slotnum = 3}, 0},
      {{.id = 5, .slotnum = 3, .attack = 1, .flag = kAlcrista}, {.id = 5, .slotnum = 4}, 0},
      {{.id = 5, .slotnum = 32767, .flag = kStack}, {.id = 5, .slotnum = 1, .flag = kStack}, 0},
      {{.id = 5, .slotnum = -32768, .flag = kStack}, {.id = 5, .slotnum = -1, .flag = kStack}, 0},
  };
  for (auto [one, other, left] : cases) {
    // Marge() changes `one` in place, so its count is kept to show that a refusal leaves it alone.
    int before = one.slotnum;
    EXPECT_EQ(one.Marge(other), left != 0) << before;
    EXPECT_EQ(one.slotnum, left ? left : before);
  }
}

TEST(Item, countsAnEquipmentAsOne) {
  EXPECT_EQ((ItemPacket{.slotnum = 37, .flag = kStack}.GetNum()), 37);
  EXPECT_EQ(ItemPacket{.slotnum = 2}.GetNum(), 1);
  // REItemPacket goes by its type instead: 10 counts its slotnum without the flag, 11 is one piece
  // in spite of it.
  EXPECT_EQ((REItemPacket{.slotnum = 37, .type = 10}.GetNum()), 37);
  EXPECT_EQ((REItemPacket{.slotnum = 2, .flag = kStack, .type = 11}.GetNum()), 1);
}

}  // namespace
}  // namespace morva
