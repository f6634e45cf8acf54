// What of the bag is of use on the island.
#include "state/island_items.h"

#include "features/item/item_manager.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/master/db_access.h"
#include "tests/in_game.h"

namespace morva {
namespace {

using namespace IslandItems;

// Puts five each of eleven made-up kinds of items into the bag and checks what the island's
// searches and the premium box make of them. The searches read the bag and the island's state, so
// a change to either shows in the next answer. Placing and packing change the counts at once, and
// the bag keeps that difference until the server's own list has taken it in.
struct IslandBag : InGame {
  void SetUp() override {
    enter("Tobin");
    DBAccess::Instance().ExecSQL(asBytes(std::string_view(
        "INSERT INTO ItemMaster (ItemID,Name,Type,BuyPrice,Range,Mode) VALUES"
        " (90,'Ham',0,0,1,64),(91,'Carrot',2,0,256,64),(92,'Carrot seed',2,0,16777216,64),"
        "(93,'Rod',19,0,0,262144),(94,'Worm',2,0,0,2147745856),(95,'Sword',19,0,0,0),"
        "(9225,'Slime',2,0,0,64),(9307,'Treat',2,0,0,64),(19900,'Vitamin',2,0,0,64),"
        "(70061,'Egg',7,0,0,64),(70062,'Bought egg',7,9,0,64);\n")));
    int32 uuid = 900;
    for (int32 id : {90, 91, 92, 93, 94, 95, 9225, 9307, 19900, 70061, 70062})
      bag().add({.id = id, .slotnum = 5, .flag = ItemPacket::STACKABLE, .uuid = ++uuid});
  }
  static ItemBag& bag() { return customer().part<ItemBag>(); }
  static std::vector<int32> ids(const Items& items) {
    std::vector<int32> all;
    for (const auto& item : items) all.push_back(item->id);
    return all;
  }
  static std::vector<int32> counts(int32 id) {
    std::vector<int32> all;
    for (const auto& item : bag().findItemsByID(id)) all.push_back(item->slotnum);
    return all;
  }
};

TEST_F(IslandBag, isSearchedForWhatIsOfUse) {
  using Ids = std::vector<int32>;
  auto& island = customer().part<IslandState>();
  // Each search runs while its row is built, from top to bottom, so the changes to the island in
  // the last two rows can't touch the rows above. The plants' row assigns a whole new state, which
  // also ends the care for pets, and 9307 is gone again.
  const struct {
    const char* what;
    Items found;
    Ids expected;
  } cases[] = {
      {"meat", getFoodFertilizer(FF_TYPE_MEAT), {90}},
      {"meat and vegetables", getFoodFertilizer(FF_TYPE_MEAT | FF_TYPE_VEGETABLES), {90, 91}},
      {"seeds aren't food", getFoodFertilizer(FF_TYPE_SEED), {}},
      {"seeds", GetSeed(), {92}},
      {"rods", GetFishingItem(FISHING_ITEM_ROD), {93}},
      {"rods and bait", GetFishingItem(FISHING_ITEM_ROD | FISHING_ITEM_FEED), {93, 94}},
      {"supplements", GetSupplement(), {19900}},
      {"eggs that weren't bought", getPetSkillEgg(), {70061}},
      {"for pets", (island.caresForPets = true, getFoodFertilizer(FF_TYPE_MEAT)), {90, 9225, 9307}},
      {"for plants", (island = {.cultivates = true}, getFoodFertilizer(FF_TYPE_MEAT)), {90, 9225}},
  };
  for (const auto& [what, found, expected] : cases) EXPECT_EQ(ids(found), expected) << what;
  const auto tackle = GetFishingItem(FISHING_ITEM_ROD | FISHING_ITEM_FEED);
  EXPECT_EQ(tackle[0]->getDisplayCommentText(), "Rod") << "it isn't sealed";
  EXPECT_EQ(tackle[1]->getDisplayCommentText(), "未実装のアイテムです");
}

/// The server hears of it with the layout, and tells the bag anew some time after that.
TEST_F(IslandBag, countsWhatIsPlacedAndPackedUntilTheServerDoes) {
  using Counts = std::vector<int32>;
  const auto told = bag().items();
  // A negative number packs and a positive one places: 5 + 94 fill a place with 99, one more opens
  // a second, and 97 placed leave 3.
  bag().place(90, -94);
  EXPECT_EQ(counts(90), Counts{99});
  bag().place(90, -1);
  EXPECT_EQ(counts(90), (Counts{99, 1}));
  bag().place(90, 97);
  EXPECT_EQ(counts(90), Counts{3}) << "two less than the server knows of";
  bag().set(told);
  EXPECT_EQ(counts(90), Counts{3}) << "it hasn't heard of it";
  // What was placed up to here goes with the layout. The one placed next doesn't, so it still
  // comes off the server's 5 when the list arrives after the answer.
  bag().layoutMade(), bag().layoutSent();
  bag().place(90, 1);
  bag().set(told);
  EXPECT_EQ(counts(90), Counts{2});
  bag().layoutAnswered();
  EXPECT_EQ(counts(90), Counts{2}) << "until it tells the bag";
  bag().set(told);
  EXPECT_EQ(counts(90), Counts{4}) << "one is in the player's hand";
}

TEST_F(IslandBag, hasRoomForAllOrNone) {
  bag().size += 1 - bag().getBagSpace();
  // With 98 of them there, two more make 100 and need the one free place, as 5 + 95 carrots do.
  // Either fits by itself.
  bag().place(90, -93);
  EXPECT_TRUE(isAddIslandItem({{90, 2}}) && isAddIslandItem({{91, 95}}));
  EXPECT_FALSE(isAddIslandItem({{90, 2}, {91, 95}})) << "there is one place for both";
}

TEST_F(IslandBag, showsImitationsInThePremiumBox) {
  auto& manager = *ItemManager::Instance();
  auto kind = *GetItemData(90);
  kind.name += "もどき";
  Item imitation(std::make_shared<const ItemDB>(kind), 70);
  const auto shown = [&] {
    manager.getChargeItemListFromNative();
    std::vector<int32> all;
    for (const auto& item : manager.chargeItem)
      if (item->id == 90) all.push_back(item->slotnum);
    return all;
  };
  // Two lots of 70 add up to 140, shown as 99 and 41. Using 42 leaves 98, which take one row.
  manager.setModokiList(imitation), manager.setModokiList(imitation);
  EXPECT_EQ(shown(), (std::vector<int32>{99, 41}));
  for (int i = 0; i < 42; ++i) EXPECT_TRUE(manager.useModoki(imitation));
  EXPECT_EQ(shown(), std::vector<int32>{98});
  // The bag's own ham has the same id but another name, and isn't taken for an imitation.
  EXPECT_FALSE(manager.useModoki(*bag().findItemsByID(90)[0]));
}

}  // namespace
}  // namespace morva
