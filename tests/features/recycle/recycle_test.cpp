// Finery is given back for something else.
#include "features/recycle/recycle.h"

#include "engine/app/application.h"
#include "engine/input/input.h"
#include "foundation/parse.h"
#include "net/packets/bag.h"
#include "net/requests/zuridodur.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/status.h"
#include "state/bag.h"
#include "state/customer.h"
#include "tests/in_game.h"
#include "ui/operation_restrict.h"

namespace morva {
namespace {

using sample::Mishap;
// The finery that is given back, and the powder that one can have for it.
constexpr int32 kHat = 3801, kPowder = 8209;

struct Recycling : InGame {
  void SetUp() override {
    enter("Mira");
    ASSERT_TRUE(until([] { return plays() && !bag().itemBag().empty(); }));
    openMenu();
  }
  static const ItemBag& bag() { return customer().part<ItemBag>(); }
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
  void openMenu() {
    // Takes the first hat in the bag, which is why SetUp waits until the bag has come.
    openRecycling(bag().findItemsByID(kHat).at(0));
    // Either the explanation or the offers come first, so both are waited for; the ASSERT below
    // decides whether the offers are there.
    until([] { return sees("OK") || sees("300sにする"); });
    if (sees("OK")) tap("OK");  // the first time one reads what it is about
    ASSERT_TRUE(shows("300sにする"));
  }
};

TEST_F(Recycling, turnsAHatIntoPowder) {
  const int32 powder = customer().part<ItemBag>().getItemAllSlotNum(kPowder);
  tap("流れ星の粉にする", "交換する");
  ASSERT_TRUE(until([] { return isLogged("流れ星の粉と交換しました"); }, 10));
  EXPECT_EQ(customer().part<ItemBag>().getItemAllSlotNum(kPowder), powder + 1);
  EXPECT_TRUE(bag().findItemsByID(kHat).empty());
  EXPECT_FALSE(sees("所持")) << "the player has gone on";
}

TEST_F(Recycling, bringsTheExperienceThatItPromises) {
  result(  // which helps elsewhere
      RequestExtraAllocation(ExtraStatus{{{ExtraStatus::EXPUP, 50}}}, {}).showsItself());
  // Reads the total from the sample server and not from the client, so the difference is what was
  // really granted. The callback has run by the time tell returns, or points would still be 0.
  const auto gained = [&] {
    int32 points = 0;
    world.willow.tell(
        "Mira", [&](sample::Person& mira) { points = mira.part<sample::Experience>().points; });
    return points;
  };
  const int32 before = gained();
  // Kept in a variable because offer points into it and its text is read after the screen has
  // changed.
  const auto shown = Driver::shown();
  const auto offer = std::ranges::find_if(
      shown, [](const ShownThing& one) { return one.text.starts_with("経験値"); });
  ASSERT_NE(offer, shown.end());
  tap(offer->text, "交換する");
  ASSERT_TRUE(until([] { return isLogged("経験値と交換しました"); }, 10));
  // The label is the promise: the number in its text must equal what the server added, in spite of
  // the bonus of 50 set above.
  EXPECT_EQ(gained() - before, safeParseInt(offer->text));
}

TEST_F(Recycling, canBeThoughtBetterOf) {
  tap("300sにする", "交換する");
  ASSERT_TRUE(shows("キャンセル"));
  tap("キャンセル");
  // Waits well past the time in which an exchange could still be called off, so one that went on
  // regardless would be logged.
  frames(300);
  EXPECT_FALSE(isLogged("交換しました"));
  EXPECT_TRUE(sees("300sにする") && !sees("キャンセル"));
  tap("300sにする");
  // Going back is tried at both stages: here at the question, and below while the exchange can
  // still be cancelled.
  driver.back();
  EXPECT_FALSE(sees("交換します"));
  tap("300sにする", "交換する");
  driver.back();
  frames(200);
  EXPECT_FALSE(isLogged("交換しました"));
  EXPECT_TRUE(sees("300sにする") && !sees("キャンセル"));
}

TEST_F(Recycling, isNotCalledOffByTheSecondOfTwoTaps) {
  tap("300sにする");
  ASSERT_TRUE(shows("交換する"));
  Vector2 button = driver.find("\"交換する\"").area.center();
  // The driver counts y from the other edge than touches do: on a screen 1000 high, 200 becomes
  // 800.
  button.y = application().screenSize().y - button.y;
  // Raw touches hit the same spot twice, whatever lies there by then. Tapping by name would look
  // for the label again, and that may be gone after the first tap.
  for (int taps = 0; taps < 2; ++taps)
    for (const auto phase : {Touch::Began, Touch::Ended}) {
      input().touch(0, phase, button);
      frames(2);
    }
  EXPECT_TRUE(until([] { return isLogged("お金と交換しました"); }, 10));
}

TEST_F(Recycling, claimsNothingThatTheServerDidNotGrant) {
  world.willow.mishap(PI_RecycleAvatar, Mishap::Refused);
  tap("300sにする", "交換する");
  EXPECT_TRUE(until([] { return isLogged("受け付けませんでした"); }, 30));
  EXPECT_FALSE(isLogged("交換しました"));
}

TEST_F(Recycling, tellsOfAnExchangeHoweverLate) {
  world.willow.mishap(PI_RecycleAvatar, Mishap::Late);
  tap("300sにする", "交換する");
  EXPECT_TRUE(until([] { return isLogged("時間がかかっています"); }, 30));
  // Lets the answer through that was held back. The exchange must be told of although the client
  // has already said that it takes long.
  world.willow.mishap(PI_RecycleAvatar, Mishap::None);
  EXPECT_TRUE(until([] { return isLogged("お金と交換しました"); }, 10));
  frames(30);
  EXPECT_FALSE(sees("所持")) << "the player has gone on";
}

TEST_F(Recycling, endsWithItsMenu) {
  tap("300sにする", "交換する");
  // The exchange has to be under way, still open to cancelling, when the menu is destroyed.
  ASSERT_TRUE(shows("キャンセル", 1));
  destroy(findObject("UI_Menu_AvatarRecycle"));
  frames(2);
  EXPECT_FALSE(sees("キャンセル"));
}

}  // namespace
}  // namespace morva
