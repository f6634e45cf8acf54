// The player's boxes, and what goes in and out of them.
#include "state/storage.h"

#include "net/packets/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "tests/net/received.h"

namespace morva {
namespace {

// Stacks share id 90 by default, so that amounts can pass between them; a hat has no flag and
// moves whole.
constexpr uint8 kStack = ItemPacket::STACKABLE;

ItemPacket stack(int32 uuid, int16 count, int32 id = 90) {
  return {.id = id, .slotnum = count, .flag = kStack, .uuid = uuid};
}
ItemPacket hat(int32 uuid) { return {.id = 91, .slotnum = 1, .uuid = uuid}; }

Storage& storage() { return customer().part<Storage>(); }

TEST(Storage, hasABoxForEachHundredSlots) {
  const struct {
    int32 size;
    std::vector<int32> slots;
  } cases[] = {{0, {}}, {-5, {}}, {100, {100}}, {101, {100, 1}}, {250, {100, 100, 50}}};
  // The last box takes what the full hundreds leave over: 250 slots give 100, 100 and 50. A
  // negative size counts as none.
  for (const auto& [size, slots] : cases) {
    received(PI_StrageList, StrageListPacketRes{int16(size), {{30, "Winter"}}});
    std::vector<int32> found;
    for (int32 i = 0; i < storage().available(); ++i) found.push_back(storage().find(i)->slots);
    EXPECT_EQ(found, slots) << size;
  }
  EXPECT_EQ(storage().boxes[0].name, "Winter");
  received(PI_StrageList, StrageListPacketRes{0, {}});
  EXPECT_EQ(storage().boxes[0].name, "") << "none is left";
  // The size is capped at 255 boxes of 100 slots each.
  received(PI_StrageList, StrageListPacketRes{30000, {}});
  EXPECT_EQ(storage().size(), 25500);
}

TEST(Storage, hearsOfTheBoxThatItAskedFor) {
  storage().resize(150);
  // The packets below name an item but no box, so openBox decides where they apply.
  storage().openBox = 1;
  received(PI_StrageItemList, StrageItemListPacketRes{1, 50, {{stack(7, 5), hat(8)}}});
  received(PI_StrageItemReplace, stack(7, 9));
  received(PI_StrageItemDepletion, ItemUuidPacket{8});
  ASSERT_EQ(storage().boxes[1].items.size(), 1u);
  EXPECT_EQ(storage().boxes[1].items[0].slotnum, 9);
  // Neither is the number of a box: 255 is one past the last index that 25500 slots allow.
  for (int16 nowhere : {int16(-1), int16(255)})
    received(PI_StrageItemList, StrageItemListPacketRes{nowhere, 50, {{hat(9)}}});
  storage().openBox = -1;
  received(PI_StrageItemReplace, stack(7, 9));
  EXPECT_TRUE(storage().boxes[0].items.empty());
}

TEST(Storage, takesPagesInTurn) {
  const auto page = [](int16 number) {
    received(PI_NewStrageItemList,
             NewStrageItemListPacketPageNoticePacketRes{
                 .nowpage = number, .totalpage = 3, .array = {.array = {{0, stack(number, 1)}}}});
  };
  storage().forgetAll();
  storage().all = {
      {0, stack(0, 1)}};  // its deposit was answered late, while the list was asked for
  // Only the next page in turn is taken, so 2 is dropped after 0 and has to come again after 1.
  // Page 0 must not double the stack that is already there.
  for (int16 number : {0, 2, 1}) page(number);
  EXPECT_FALSE(storage().isWhole);
  page(2);
  EXPECT_TRUE(storage().isWhole);
  received(PI_NewStrageItemListCompress, Compressed<NewStrageItemPacket>{{0, hat(4)}});
  EXPECT_EQ(storage().all.size(), 3u) << "it has been told already";
}

/// What the bag and the storage hold, as uuid x count.
std::string both(const ItemBag& bag) {
  std::string text;
  for (const auto& item : bag.items()) text += fmt::format("{}x{} ", item.uuid, item.GetNum());
  text += "|";
  for (const auto& [box, item] : storage().all)
    text += fmt::format(" {}:{}x{}", box, item.uuid, item.GetNum());
  return text;
}

TEST(Storage, followsWhatTheServerMoves) {
  ItemBag bag;
  bag.set({stack(1, 5), hat(2)});
  storage().all = {{0, stack(50, 3)}};
  // The second list gives each item's uuid where it arrives: 3 of stack 1 join the 3 of stack 50,
  // and the hat becomes 51 in box 2.
  EXPECT_TRUE(storage().deposited({{{0, 1, 3}, {2, 2, 1}}}, {50, 51}, bag));
  EXPECT_EQ(both(bag), "1x2 | 0:50x6 2:51x1");
  EXPECT_TRUE(storage().withdrawn({{{0, 50, 4}, {2, 51, 1}}}, {1, 3}, bag));
  EXPECT_EQ(both(bag), "1x6 3x1 | 0:50x2");
  // Stack 1 has the same id, but the server's uuid decides, so a new stack 4 appears.
  EXPECT_TRUE(storage().withdrawn({{{0, 50, 2}}}, {4}, bag));
  EXPECT_EQ(both(bag), "1x6 3x1 4x2 |");

  // Seven are wanted where six are left, item 9 isn't there, and zero or less is no amount. A
  // refusal must leave both sides as they were.
  for (const auto& wish : {StrageDepositPacket{0, 1, 7}, {0, 9, 1}, {0, 1, 0}, {0, 1, -1}})
    EXPECT_FALSE(storage().deposited({{wish}}, {60}, bag)) << wish.itemuuid << " " << wish.num;
  EXPECT_FALSE(storage().deposited({{{0, 1, 1}}}, {}, bag)) << "there is no word on it";
  EXPECT_EQ(both(bag), "1x6 3x1 4x2 |");
}

}  // namespace
}  // namespace morva
