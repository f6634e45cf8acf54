// The bag as players see it, beside what the server says.
#include "features/item/item_manager.h"
#include "foundation/text.h"
#include "net/packets/bag.h"
#include "skills/presentation/message_listeners.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/master/db_access.h"
#include "state/master/item_display.h"
#include "tests/game_master.h"
#include "tests/in_game.h"
#include "ui/items/item_choice.h"

namespace morva {
namespace {

// Feeds the bag single packets, as the server would send them, and compares the places it shows
// with a short text. A packet states the whole count of a stack, and the bag itself divides it
// into places of 99 and decides which of them wait for room. Counts of disposals under way are
// kept beside that, so the order of add, hold, giveUp and the server's messages matters. The last
// tests turn to names, descriptions and kinds of items.
constexpr uint8 kStack = ItemPacket::STACKABLE;

struct Bag : InGame {
  void SetUp() override {
    enter("Tobin");
    DBAccess::Instance().ExecSQL(asBytes(std::string_view(
        "INSERT INTO ItemMaster (ItemID,Name,Type,Attack,Slot,SellPrice,Mode,Comment) VALUES"
        " (90,'Moss',2,0,0,3,64,'Soft、green'),(91,'Blade',19,12,2,90,0,'@One@@Two@3@4@5@6'),"
        "(92,'▲Gem',118,0,0,9,72,''),(93,'Spell blade',19,9,0,90,1064960,''),"
        "(94,'Buckler',36,0,1,5,258,''),(95,'Sealed blade',19,0,0,0,2147483648,'');\n")));
    // Empties the bag of what came with entering, so that shown lists only what a test has put in.
    bag().atLogin();
  }
  static ItemBag& bag() { return customer().part<ItemBag>(); }
  static ItemManager& items() { return *ItemManager::Instance(); }

  /// "90x99 90x52 | 91" is what is in the bag, and what waits.
  static std::string shown() {
    std::string text;
    const auto add = [&](const ItemBag::Items& some) {
      for (const auto& item : some)
        text += (text.empty() || text.ends_with("| ") ? "" : " ") + std::to_string(item->id) +
                (item->isStackable() ? fmt::format("x{}", item->slotnum) : "");
    };
    add(bag().itemBag());
    if (!bag().exceedItem().empty()) text += " | ";
    add(bag().exceedItem());
    return text;
  }
  // With a colour it is the gem, which keeps the colour in attack; without one it is the moss. The
  // same uuid means the same stack, whose count is then replaced and not added to.
  static ItemPacket stack(int32 uuid, int16 count, int16 color = 0) {
    return {.id = color ? 92 : 90, .slotnum = count, .attack = color, .flag = kStack, .uuid = uuid};
  }
};

TEST_F(Bag, showsStacksInPartsAndWhatDidNotFit) {
  bag().add(stack(901, 250));
  EXPECT_EQ(shown(), "90x99 90x99 90x52");
  ItemChoice choice;
  // The choice belongs to a part of the stack. When 250 becomes 199 the third part shrinks to 1,
  // and the 7 chosen of it are cut to that.
  choice.set(*bag().itemBag()[1], 70), choice.set(*bag().itemBag()[2], 7);
  bag().add(stack(901, 199));
  EXPECT_EQ(shown(), "90x99 90x99 90x1");
  EXPECT_EQ(choice.of(*bag().itemBag()[1]), 70) << "what was chosen stays so";
  EXPECT_EQ(choice.of(*bag().itemBag()[2]), 1) << "as far as it is there";

  // 198 is less than the 199 the bag had, so by the numbers nothing has come. The last full part
  // is put to wait all the same.
  bag().hold(stack(901, 198));
  EXPECT_EQ(shown(), "90x99 | 90x99") << "and not an empty window";
  bag().hold(stack(902, 5, 1));
  bag().add(stack(903, 8, 3));
  EXPECT_EQ(shown(), "90x99 92x8 | 90x99 92x5") << "each off its own stack";
  // Nothing from the bag may be thrown away while other things wait.
  EXPECT_FALSE(bag().mayDispose(903));

  items().exchangeExceedItem(bag().itemBag()[1], bag().exceedItem()[1]);
  EXPECT_EQ(shown(), "90x99 92x5 | 90x99 92x8");
  // The stack has changed sides by the exchange, and its new count must follow it there.
  bag().add(stack(903, 2, 3));
  EXPECT_EQ(shown(), "90x99 92x5 | 90x99 92x2") << "less of it waits";
  bag().remove(901), bag().remove(903);
  EXPECT_EQ(shown(), "92x5");
  EXPECT_TRUE(bag().mayDispose(902));
}

/// Else the bag would show more places than it has.
TEST_F(Bag, letsAllWaitThatCameSince) {
  bag().hold(stack(901, 194));
  EXPECT_EQ(shown(), "90x99 | 90x95");
  // The 99 in the bag stay, and the other 105 wait as 99 and 6.
  bag().hold(stack(901, 204));
  EXPECT_EQ(shown(), "90x99 | 90x99 90x6");
  // The 207 still include the 99 given up, as the server hasn't taken them off yet. Its 108 do: 99
  // stay in the bag and 9 wait.
  bag().giveUp(901, 99);
  bag().hold(stack(901, 207));
  bag().add(stack(901, 108));
  EXPECT_EQ(shown(), "90x99 | 90x9") << "the first have been thrown away";
}

TEST_F(Bag, isHeldUpByNothingThatHasBeenThrownAway) {
  bag().add(stack(901, 60));
  bag().hold(stack(901, 20));
  bag().hold(stack(902, 5, 1));
  bag().giveUp(901, 20);
  // The message names the id and not the stack. This one is about gems, so it can't settle the
  // disposal of the moss, and the gems themselves were never given up.
  messageListeners().itemThrownAway(92);
  EXPECT_TRUE(bag().isHeld(901)) << "who waits for room goes on waiting";
  messageListeners().itemThrownAway(90);
  EXPECT_FALSE(bag().isHeld(901));
  EXPECT_TRUE(bag().isHeld(902));
}

/// Changes of the bag don't show while something waits, so the player may swap more than is there.
TEST_F(Bag, letsNoMoreWaitThanThereIs) {
  bag().add(stack(901, 5));
  bag().hold(stack(902, 7, 1));
  EXPECT_EQ(shown(), "90x5 | 92x7");
  bag().add(stack(901, 4));
  // The bag still shows 5 here, though the stack has 4 by now. The exchange must go by the newer
  // count.
  items().exchangeExceedItem(bag().itemBag()[0], bag().exceedItem()[0]);
  EXPECT_EQ(shown(), "92x7 | 90x4");
}

TEST_F(Bag, hidesWhatSealedThingsAreWorth) {
  bag().add({.id = 95, .attack = 250, .defence = 7, .uuid = 901});
  const auto worth = [] {
    const auto item = bag().itemBag().at(0);
    return std::pair(item->attack, item->defence);
  };
  EXPECT_EQ(worth(), std::pair(int16(1), int16(0)));
  becomeGameMaster();
  // The same item is read again with nothing added, so the figures were hidden and not lost.
  EXPECT_EQ(worth(), std::pair(int16(250), int16(7)));
}

TEST_F(Bag, showsWhatNobodyKnows) {
  bag().add({.id = 12345, .uuid = 907});  // seems to stack, and is a piece of equipment
  EXPECT_EQ(shown(), "12345x0");
}

/// Nothing in the bag can be given up for it, and the server won't take it back.
TEST_F(Bag, keepsWhatNobodyTakesBack) {
  // The lock keeps the blade from being given up, so with nothing to exchange the gems are
  // disposed of without asking the player.
  bag().add({.id = 91, .flag = ItemPacket::LOCK, .uuid = 905});
  bag().hold(stack(902, 5, 1));
  world.willow.mishap(PI_ItemDispose, sample::Mishap::Refused);
  // Clears what the server has heard before, so that the count is of disposals from here on. After
  // the refusal it must not be asked again, however many frames pass.
  world.willow.takeHeard();
  customer().raise(CHANGE_FLAG::ITEM);
  frames(200);
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_ItemDispose), 1);
  EXPECT_EQ(shown(), "91 92x5");

  bag().hold(stack(901, 20));
  EXPECT_EQ(shown(), "91 92x5 | 90x20") << "now there is something to give up";
  items().disposeExceedItems();
  // The server's count says that 15 are still there after the disposal. They move into the bag
  // instead of waiting again.
  bag().add(stack(901, 15));
  frames(60);
  EXPECT_EQ(shown(), "91 92x5 90x15") << "what can't be thrown away stays, and asks no more";
}

TEST_F(Bag, hasRoomForWhatIsNotThereYet) {
  bag().size = 3;
  bag().add(stack(901, 60));
  shown();
  // One of three places holds 60 moss. It takes 39 more, and the two free ones 99 each, so 237 fit
  // and 238 don't. Blades need a place each.
  const struct {
    int32 id, most;
  } cases[] = {{90, 39 + 2 * 99}, {91, 2}, {92, 2 * 99}};
  for (const auto& [id, most] : cases) {
    EXPECT_TRUE(bag().isAddItem(id, most)) << most << " of " << id;
    EXPECT_FALSE(bag().isAddItem(id, most + 1)) << most + 1 << " of " << id;
  }
  EXPECT_FALSE(bag().isAddItem(12345, 1)) << "nobody knows what it is";
  EXPECT_FALSE(bag().isFull());
  bag().add(stack(901, 199));
  EXPECT_TRUE(bag().isFull()) << "one stack takes three places";
}

TEST_F(Bag, callsItemsByTheirNames) {
  const ItemPacket blade{.id = 91,
                         .slot =
                             {
                                 90,
                                 0,
                             },
                         .slotnum = 2,
                         .attack = 12,
                         .refine = 3,
                         .star = 6,
                         .uuid = 905};
  // The filled slot shows as ◆ and the empty one as ◇, and a star of 6 amounts to level 1 and a
  // single ☆.
  EXPECT_EQ(Item(blade).getNameMarka(), "Blade+3◆◇☆");
  EXPECT_EQ(Item(blade).getStarLv(), 1);
  // After the leading @ the parts are One, an empty one, Two, 3 and 4. The empty one counts
  // towards the five but makes no line, and 5 and 6 are left out.
  EXPECT_EQ(Item(blade).getDisplayCommentText(), "One\nTwo\n3\n4")
      << "five parts, one of them empty";
  EXPECT_EQ(Item(stack(901, 3)).getDisplayCommentText(), "Soft､green");
  // The gem has no comment of its own, so its name stands in.
  EXPECT_EQ(Item(stack(901, 3, 2)).getDisplayCommentText(), "▲Gem");
  EXPECT_NE(Item(stack(901, 3, 2)).getDrawName(), Item(stack(901, 3, 1)).getDrawName());
  EXPECT_FALSE(Item(stack(901, 3, 2)).isTradeableItem());

  // Type alone doesn't decide: 91 and 93 are both of type 19, and yet only one is a magic sword.
  const std::pair<int32, ItemDisplayType::ID> kinds[] = {{90, ItemDisplayType::COLLECT},
                                                         {91, ItemDisplayType::SWORD},
                                                         {93, ItemDisplayType::MAGIC_SWORD},
                                                         {94, ItemDisplayType::SHIELD}};
  for (const auto [id, kind] : kinds) EXPECT_EQ(ItemDisplayType::idOf(*GetItemData(id)), kind);
}

TEST_F(Bag, leavesRenamingToTheGuildsMenu) {
  bag().add({.id = 11682, .slotnum = 1, .flag = kStack, .uuid = 906});
  shown();
  EXPECT_TRUE(items().useItem(906)) << "the bag closes, for the player to read why";
  EXPECT_TRUE(until([] { return isLogged("ギルドに所属していません。"); }, 5));
  // Nothing was used, so no delay may have begun.
  EXPECT_EQ(Player::Instance()->itemDelay.left, 0);
}

}  // namespace
}  // namespace morva
