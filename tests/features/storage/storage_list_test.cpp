// The storage as one list, and what is planned for things that go in and out.
#include "features/storage/transfer.h"
#include "foundation/setting.h"
#include "state/bag.h"
#include "state/master/db_access.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

// Checks the logic behind the one-list storage without a menu: which rows a page shows, and which
// moves are planned for a deposit or a withdrawal. Each test fills a Storage through put(), then
// compares a short string made by shown() for rows or moves() for plans. The constructor loads the
// item table first, since names and types from it decide page, order and search hits.
constexpr uint8 kStack = ItemPacket::STACKABLE, kLock = ItemPacket::LOCK;

struct StorageList : testing::Test {
  StorageList() {
    DBAccess::Instance().OpenDB();
    DBAccess::Instance().ExecSQL(asBytes(std::string_view(
        "CREATE TABLE ItemMaster (ItemID,Name,Type,BuyPrice,SellPrice,Attack,Defence,Range,Slot,"
        "Level,Model,Texture,Mode,Comment,Script);\n"
        "INSERT INTO ItemMaster (ItemID,Name,Type,Slot,Mode) VALUES"
        " (1,'ポーション',0,0,64),(2,'やくそう',0,0,64),(3,'◆ひばな',6,0,64),(4,'ポーションⅢ',0,0,"
        "64),"
        " (5,'鉄',5,0,64),(6,'Iron "
        "Ore',5,0,64),(20,'服',20,1,0),(19,'剣',19,1,0),(47,'宝剣',147,1,0),"
        " (7,'かご',1,0,64),(8,'がけの花',1,0,64),(9,'カキ',1,0,64);\n")));
    storage.resize(250);
  }

  /// As "2:1x60", from box 2.
  void put(int32 box, int32 id, int32 count, uint8 flag = kStack) {
    // Counts up with the put() calls: the first thing gets 100, the next 101. plansWhatComesOut
    // names its sources by these numbers.
    const int32 uuid = 100 + int32(storage.all.size());
    storage.all.push_back(
        {int16(box), {.id = id, .slotnum = int16(count), .flag = flag, .uuid = uuid}});
  }
  std::string shown(int32 page, const std::string& search = "", uint8 kinds = kAllKinds) const {
    std::string text;
    for (const auto& row : rowsOf(merged(storedItems(storage)), page, kinds, search))
      text += row.item ? fmt::format("{}x{} ", row.item->id, row.count) : "| ";
    return text;
  }
  static ItemRef held(int32 id, int32 count, int32 uuid, uint8 flag = kStack) {
    return std::make_shared<Item>(
        ItemPacket{.id = id, .slotnum = int16(count), .flag = flag, .uuid = uuid});
  }
  /// "2:100x99" is 99 of 100 in box 2.
  static std::string moves(const StorageTransfer& transfer) {
    std::string text;
    for (const auto& move : transfer.moves)
      text += fmt::format("{}:{}x{} ", move.box, move.uuid, move.count);
    return text;
  }

  Storage storage;
};

TEST_F(StorageList, showsEqualThingsOnce) {
  // Boxes 0 to 2 give 60 + 150 + 60 = 270, the locked stack included. Its 150 pieces fill two
  // places of up to 99, so 98 are left.
  put(2, 1, 60), put(0, 1, 60), put(1, 1, 150, kStack | kLock), put(3, 1, 5);
  EXPECT_EQ(shown(ItemBag::MENU_HEAL), "1x270 ") << "the fourth box isn't there";
  EXPECT_EQ(storage.packing()[1].placesLeft(), 98);
  // Unlike the stacks above, a locked sword gets a row of its own: 19x2 beside 19x1.
  put(0, 19, 1, 0), put(1, 19, 1, 0), put(1, 19, 1, kLock), put(0, 47, 1, 0), put(2, 20, 1, 0);
  EXPECT_EQ(shown(ItemBag::MENU_EQUIP), "| 20x1 | 19x2 19x1 | 47x1 ");
  EXPECT_EQ(shown(ItemBag::MENU_EQUIP, "", 32), "| 20x1 ");
  EXPECT_EQ(shown(ItemBag::MENU_EQUIP, "", 0), "");
}

TEST_F(StorageList, isFoundAsItSounds) {
  put(0, 1, 1), put(0, 2, 1), put(0, 4, 1), put(0, 3, 1), put(0, 5, 1);
  EXPECT_EQ(shown(ItemBag::MENU_HEAL), "1x1 4x1 2x1 ");
  const std::pair<const char*, const char*> cases[] = {
      {"ぽーしょん", "1x1 4x1 "}, {"3", "4x1 "}, {"ﾎﾟｰ", "1x1 4x1 "}, {"やく", "2x1 "}, {"x", ""}};
  for (const auto& [typed, found] : cases)
    EXPECT_EQ(shown(ItemBag::MENU_HEAL, typed), found) << typed;
  EXPECT_EQ(shown(ItemBag::MENU_CRYSTA, "しかく"), "3x1 ");
  EXPECT_EQ(shown(ItemBag::MENU_CRYSTA, "", 8), "5x1 ");
  // Put in this late because it has the same type as 5, which the kind filter above has to find
  // alone.
  put(0, 6, 1);
  EXPECT_EQ(shown(ItemBag::MENU_CRYSTA, "iron o"), "6x1 ");
  EXPECT_EQ(kindsOf(ItemBag::MENU_CRYSTA).size(), 4u);
  EXPECT_TRUE(kindsOf(ItemBag::MENU_HEAL).empty());
}

TEST_F(StorageList, isOrderedLikeADictionary) {
  // By code points these would come out as 7, 8, 9. Here kana type and voicing don't count at
  // first, so the second sound decides: ki, ke, ko.
  put(0, 7, 1), put(0, 8, 1), put(0, 9, 1);
  EXPECT_EQ(shown(ItemBag::MENU_USE), "9x1 8x1 7x1 ");
}

TEST_F(StorageList, plansWhatGoesIn) {
  put(1, 1, 80);
  const auto stored = storage.packing()[1].items();
  // The 80 in box 1 take 19 more, up to 99. So 150 pieces split into 99 + 19 + 32, and 300 without
  // room need four places, as three hold 297.
  const struct {
    const char* about;
    std::vector<Chosen> chosen;
    std::vector<int32> places;
    std::string moves;
    int32 missing;
  } cases[] = {
      {"fills the stack first",
       {{held(1, 99, 7), 99}, {held(1, 51, 7), 51}},
       {1, 99},
       "0:7x99 1:7x19 1:7x32 ",
       0},
      {"gives room away once",
       {{held(1, 15, 7), 15}, {held(1, 15, 8), 15}},
       {0, 0},
       "1:7x15 1:8x4 ",
       1},
      {"has no room", {{held(19, 1, 9, 0), 1}, {held(2, 99, 8), 99}}, {0, 0}, "", 2},
      {"counts places, not things", {{held(2, 99, 8), 300}}, {0, 0}, "", 4},
      {"tops up a stack in a box that has shrunk", {{held(1, 60, 7), 60}}, {0, -1}, "1:7x19 ", 1},
  };
  for (const auto& [about, chosen, places, planned, missing] : cases) {
    // The numbers are free places. Box 1 gets one more for the stack it already holds, so -1 makes
    // a box of size 0 with a stack in it.
    auto transfer = planDeposit(chosen, {{places[0], {}}, {places[1] + 1, stored}});
    EXPECT_EQ(moves(transfer), planned) << about;
    // Treats the plan as carried out, which leaves missingPlaces() to count what found no room.
    for (auto& wish : transfer.wishes) wish.done = wish.planned;
    EXPECT_EQ(transfer.missingPlaces(), missing) << about;
  }
}

TEST_F(StorageList, plansWhatComesOut) {
  put(2, 1, 120), put(0, 1, 200), put(1, 19, 1, 0), put(2, 19, 1, 0);
  const auto stored = storedItems(storage);
  // For 250 pieces box 2 gives all its 120 and box 0 the other 130. A bag of three places with 50
  // in one takes 49 + 99 + 99 = 247.
  const struct {
    const char* about;
    Chosen chosen;
    Packing bag;
    std::string moves;
    int32 planned;
  } cases[] = {
      {"from the last box",
       {held(1, 1, 0), 250},
       {5, {}},
       "0:101x99 0:101x31 2:100x99 2:100x21 ",
       250},
      {"as much as fits",
       {held(1, 1, 0), 300},
       {3, {*held(1, 50, 7)}},
       "0:101x99 0:101x28 2:100x99 2:100x21 ",
       247},
      {"a full bag", {held(1, 1, 0), 9}, {1, {*held(1, 99, 7)}}, "", 0},
      {"one sword", {held(19, 1, 0, 0), 2}, {1, {}}, "1:102x1 ", 1},
      {"more than there is", {held(19, 1, 0, 0), 3}, {9, {}}, "", 0},
  };
  for (const auto& [about, chosen, bag, planned, count] : cases) {
    const auto transfer = planWithdrawal({chosen}, stored, bag);
    EXPECT_EQ(moves(transfer), planned) << about;
    EXPECT_EQ(transfer.wishes[0].planned, count) << about;
    // Three swords are wanted and two exist: the wish counts as gone and takes none, not even the
    // two.
    EXPECT_EQ(transfer.wishes[0].isGone, chosen.count == 3) << about;
  }
}

}  // namespace
}  // namespace morva
