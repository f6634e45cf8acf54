// What fits into a bag beside what is to come already.
#include "state/packing.h"

namespace morva {
namespace {

// The uuid follows the count, so held stacks of different sizes have different ones.
ItemPacket herbs(int32 count) {
  return {.id = 1, .slotnum = int16(count), .flag = ItemPacket::STACKABLE, .uuid = count};
}
// Two colours share the id 2 and differ in attack, so the id alone can't decide what stacks.
ItemPacket crystas(int32 colour, int32 count) {
  return {.id = 2,
          .slotnum = int16(count),
          .attack = int16(colour),
          .flag = ItemPacket::STACKABLE | ItemPacket::ALCRISTA};
}
const ItemPacket kSword{.id = 3, .slotnum = 2};

TEST(Packing, keepsPlacesForWhatIsPromised) {
  using Wish = std::pair<ItemPacket, int32>;
  // A stack holds 99: herbs 90 and 9 share one new stack, 90 and 10 need two. 120 held herbs take
  // two places and leave room for 78, as 2 * 99 = 198. 390 need four places where there are three.
  const struct {
    const char* about;
    std::vector<ItemPacket> held;
    std::vector<Wish> wishes;
    bool fits;
  } cases[] = {
      {"a sword for the last place", {kSword, kSword}, {{kSword, 1}}, true},
      {"two swords", {kSword, kSword}, {{kSword, 1}, {kSword, 1}}, false},
      {"a sword where herbs come", {kSword, kSword}, {{herbs(0), 1}, {kSword, 1}}, false},
      {"one new stack", {kSword, kSword}, {{herbs(0), 90}, {herbs(0), 9}}, true},
      {"more than a new stack", {kSword, kSword}, {{herbs(0), 90}, {herbs(0), 10}}, false},
      {"a stack of two places", {herbs(120), kSword}, {{herbs(0), 78}}, true},
      {"and one more", {herbs(120), kSword}, {{herbs(0), 79}}, false},
      {"another colour", {crystas(1, 5), kSword, kSword}, {{crystas(2, 0), 1}}, false},
      {"too much of everything", {}, {{kSword, INT32_MAX}}, false},
      {"a bag that holds too much", {herbs(390)}, {{herbs(0), 1}}, false},
  };
  for (const auto& [about, held, wishes, fits] : cases) {
    Packing bag(3, held);
    bool have = true;
    // Wishes add up in one bag, and the first that doesn't fit ends the adding.
    for (const auto& [item, count] : wishes) have = have && bag.add(item, count);
    EXPECT_EQ(have, fits) << about;
  }
}

TEST(Packing, fillsOneStackOrAll) {
  const Packing full(3, {herbs(98), herbs(97), kSword});
  // The widest gap in a single stack is 99 - 97 = 2; all stacks together give 1 + 2 = 3.
  EXPECT_EQ(full.room(herbs(0)), 2);
  EXPECT_EQ(full.room(herbs(0), Packing::AllStacks), 3);
  EXPECT_EQ(full.room(kSword, Packing::AllStacks), 0);
}

}  // namespace
}  // namespace morva
