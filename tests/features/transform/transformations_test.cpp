// What players turn into, and how that gets faster.
#include "features/transform/synthesis.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/transform.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"

namespace morva {
namespace {

using sample::Mishap;

/// One letter for a piece: a and A are bronze, slow and as fast as it gets; b is another bronze, s
/// a silver one, L the last of its line, m a material.
TransformItemRef piece(char letter) {
  // Read as item, rank, slowest and fastest speed, next item. The level adds to the slowest speed:
  // A stands at 20 + 4 = 24 and L at 90 + 9 = 99, so neither can get faster, while a at 22 still
  // can.
  static const std::map<char, std::pair<TransformKind, int8>> kPieces{
      {'a', {{{1, 1, 20, 24, 2}}, 2}}, {'A', {{{1, 1, 20, 24, 2}}, 4}},
      {'b', {{{5, 1, 20, 24, 6}}, 3}}, {'s', {{{7, 2, 30, 40, 8}}, 0}},
      {'L', {{{9, 4, 90, 99, 0}}, 9}}, {'m', {{{3, 0, 0, 0, 0}}, 0}},
      {'l', {{{9, 4, 90, 99, 0}}, 0}}};
  const auto found = kPieces.find(letter);
  // Letters outside the table, such as the space in "ab s", give null, which leaves that place of
  // the plan empty.
  if (found == kPieces.end()) return nullptr;
  const auto& [kind, level] = found->second;
  return std::make_shared<TransformItem>(
      TransformItem{std::make_shared<TransformKind>(kind), {int16(kind.itemID), level}});
}

TEST(TransformSynthesis, promisesSpeedOrRankAndWarnsOfWaste) {
  constexpr struct {
    const char* pieces;  // the first one is to get better
    // Gains add up over the materials. For a, b brings 120 and s 40, so "ab s" promises 160. Once
    // the piece is at its fastest they count towards rank: a and m bring 20 each and s nothing, so
    // "Aaams" promises 60.
    int32 levelUp, rankUp;
    const char* question;
  } kCases[] = {
      {"ab", 120, 0, "transform_dialog_synthesis"},
      {"ab s", 160, 0, "transform_dialog_synthesis"},
      {"aba", 240, 0, "transform_dialog_warning_rankup"},
      {"lbm", 120, 0, "transform_dialog_warning_max"},
      {"am", 0, 0, nullptr},  // a material makes nobody faster
      {"Aam", 0, 40, "transform_dialog_synthesis"},
      {"Aaams", 0, 60, "transform_dialog_warning_lvup"},
      {"As", 0, 0, nullptr},
      {"Lbbb", 0, 0, nullptr},
      {"a", 0, 0, nullptr},
      {" b", 0, 0, nullptr},
  };
  for (const auto& [pieces, levelUp, rankUp, question] : kCases) {
    TransformSynthesis plan{piece(pieces[0])};
    // The piece at index i goes to material i - 1, gaps included, so a string may hold no more
    // letters after the first than the plan has places.
    for (size_t i = 1; pieces[i]; ++i) plan.materials[i - 1] = piece(pieces[i]);
    EXPECT_EQ(plan.levelUp(), levelUp) << pieces;
    EXPECT_EQ(plan.rankUp(), rankUp) << pieces;
    // EXPECT_STREQ takes two null pointers as equal, so the cases without a question need no
    // branch of their own.
    EXPECT_STREQ(plan.question(), question) << pieces;
  }
}

// Drives the transform menu as Mira against the sample world. The tests compare what the player
// sees with the item list held by the customer, and check that operation is free again afterwards.
struct ShapesOfMira : InGame {
  // Pieces are counted by item and level together, so one that gains a level leaves one count and
  // joins another.
  static int32 count(int16 item, int8 level) {
    return customer().part<TransformItemList>().count({item, level});
  }
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
  /// The first two mushrooms that aren't marked.
  void choose() {
    open("UI_Menu_Trans", "Mira");
    tap("合成");
    tapIn(0, "name");
    tapIn(1, "name");
    tapIn(1, "name");
    tapIn(2, "name");
    // A failing ASSERT leaves only this helper; the calling test runs on and is reported as
    // failed.
    ASSERT_TRUE(shows("上がりやすさ"));
  }
};

TEST_F(ShapesOfMira, becomeOneThatIsFaster) {
  choose();
  // Taken after choosing and before the request, so the check does not depend on how many Mira
  // starts with.
  const int32 before = count(1, 0);
  tap("begin", "はい");
  EXPECT_TRUE(until([] { return isLogged("速さが21になりました"); }, 10));
  // Two leave level 0: the material is used up, and the bettered piece itself moves on to level 1.
  EXPECT_EQ(count(1, 0), before - 2);
  EXPECT_EQ(count(1, 1), 1);
  EXPECT_TRUE(sees("きのこ +1") && isFree());
}

/// One of two materials is gone by then, and what is left promises less.
TEST_F(ShapesOfMira, areKeptWhenAnotherLeavesWhileThePlayerIsAsked) {
  choose();
  tapIn(2, "name");
  tapIn(3, "name");
  // This opens only the question. The answer is held back so that the list can change while the
  // dialog stands.
  tap("begin");
  ASSERT_TRUE(shows("はい", 5));
  customer().part<TransformItemList>().change({{{{1, 4}, 0, 0}}});
  customer().raise(RECIEVED::DATA_FROM_SERVER_TRANSFORM_ITEM_LIST);
  // Empties the record of what was heard, so that the count below covers only what the answer
  // sends.
  world.willow.takeHeard();
  // The frames give a request time to arrive; without them a count of zero would prove nothing.
  tap("はい"), frames(20);
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_TransformComposite), 0);
  EXPECT_TRUE(until([] { return isLogged("状況が変わったため"); }, 5));
}

TEST_F(ShapesOfMira, areChosenBeforeThePlayerIsInvited) {
  choose();
  world.obey("pester Greta 1");
  // Long enough for the invitation to come up if it did not wait for the menu to close.
  frames(120);
  ASSERT_TRUE(sees("上がりやすさ"));
  driver.back();
  EXPECT_TRUE(shows(getRString("invite_friend"), 10));
}

TEST_F(ShapesOfMira, areNotLostWhenTheServerKeepsSilent) {
  choose();
  const int32 before = count(1, 0);
  // The request goes out but gets no answer, so the client has to give up by itself; hence the
  // longer wait below.
  world.willow.mishap(PI_TransformComposite, Mishap::Silence);
  tap("begin", "はい");
  EXPECT_TRUE(until([] { return isLogged("時間がかかっています"); }, 40));
  EXPECT_TRUE(isFree() && sees("上がりやすさ"));
  // Nothing may be taken from the list before the server has confirmed it.
  EXPECT_EQ(count(1, 0), before);
}

// Gives the item whose shape the player wears, or -1 when the player wears none.
int32 shapeOfPlayer() { return Player::Instance()->getTransformModel().getItemID(); }

/// Two of them look the same.
TEST_F(ShapesOfMira, takeThePlayersPlaceAndGiveItBack) {
  open("UI_Menu_Trans", "Mira");
  tap("変身する", "きのこ", "use");
  EXPECT_TRUE(until([] { return shapeOfPlayer() == 1; }, 10));
  world.willow.tell("Mira", [](sample::Person& mira) {
    // Names item 2 while the player wears item 1. Were it taken for the newest state, the menu
    // would no longer fit what the player wears.
    mira.send(PI_TransformIsOnNotice, TransformResultPacket{{2, 0}, mira.uuid()});  // out of date
  });
  frames(90);
  MenuCreater::CreateMenuAsync("UI_Menu_Trans");
  tap("変身する", "きのこ +4", "use");
  frames(60);
  MenuCreater::CreateMenuAsync("UI_Menu_Trans");
  // The entry with +4 must now offer 変身解除, so the menu has to tell the worn piece by its level as
  // well as by its item.
  tap("変身する", "きのこ +4", "変身解除");
  EXPECT_TRUE(until([] { return shapeOfPlayer() == -1; }, 10));
}

TEST_F(ShapesOfMira, areLeftByTheFallen) {
  enter("Mira");
  world.obey("transform 1");
  // The shape must be on before the fall, or the wait for -1 below would pass at once.
  ASSERT_TRUE(until([] { return shapeOfPlayer() == 1; }, 10));
  world.obey("fall");
  EXPECT_TRUE(until([] { return shapeOfPlayer() == -1; }, 10));
}

}  // namespace
}  // namespace morva
