// Players fish on their islands, and sell what they have caught.
#include "engine/app/application.h"
#include "engine/base/global.h"
#include "engine/input/input.h"
#include "island/fishing/fish.h"
#include "sampleworld/world/pet_care.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/fishing.h"
#include "state/invitation.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "tests/expect_error.h"
#include "tests/game_master.h"
#include "tests/island/fishing/angler.h"
#include "ui/game_master_commands.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

using sample::Mishap;

// Plays whole fishing trips through the game's own buttons against the sample world. SetUp()
// enters as Mira, opens her island and leaves her at the water with rod, float and bait chosen; a
// test then usually goes through hook(), land() and a tap on keep or sell. What comes of it is
// read from the fish box, from the points the world holds and from the equipment worn. A mishap
// makes the server fail one kind of message until it is set back to None, so tests set it just
// before the tap it is meant for. Fishing changes the equipment, so it has to be noted before the
// first cast.
struct FishingTrip : OnIsland, Angler {
  FishingTrip() : Angler{static_cast<OnIsland&>(*this)} {}  // else it would copy itself
  void SetUp() override {
    enter("Mira");
    NativeConnection::goToIslands();
    tap("自分のアイランド", "アイランドを開放する");
    ASSERT_TRUE(until(isThere));
    // Last, because it needs an open island. If it finds no water it fails fatally, and the test
    // body is not run.
    begin();
  }
  static Fishing& fishing() { return customer().part<Fishing>(); }
  int32 points() {
    int32 points = 0;
    // Reads the world's own count and not what the client shows. tell() must have run the lambda
    // before it returns, as the lambda fills a local. The word template is needed because mira's
    // type is deduced.
    world.islands.tell(
        "Mira", [&](auto& mira) { points = mira.template part<sample::IslandPets>().points; });
    return points;
  }

  // Waits, since the change back may still be under way when a test asks. The whole array is
  // compared, so one slot left with fishing tackle is enough to fail.
  static bool wears(const std::array<int32, Morva_Avatar::kSlots>& before) {
    return until([&] { return Player::Instance()->m_equipUUID == before; });
  }
};

TEST_F(FishingTrip, endsWithAFishInTheBoxOrSold) {
  const auto worn = Player::Instance()->m_equipUUID;
  const int32 before = points();
  hook();
  land();
  ASSERT_TRUE(shows("海ます"));
  EXPECT_TRUE(shows("新記録！"));
  tap("keep");
  ASSERT_TRUE(until([] { return fishing().box->size() == 1; }));
  EXPECT_TRUE(wears(worn)) << "the rod is put away";
  EXPECT_EQ(fishRecords().size(), 1u);
  // With the seal on and 3 in it, the records also list a fish that was not caught yet, with a
  // count of 0.
  featureConfig().isUseFishingSeal = 1;
  featureConfig().settingsFishingSealID = {3};
  const auto all = fishRecords();
  ASSERT_EQ(all.size(), 2u) << "whatever isn't held back";
  EXPECT_EQ(all[0].best.fishingNum, 1);
  EXPECT_EQ(all[1].best.fishingNum, 0);

  result(MenuCreater::CreateMenuAsync("UI_Menu_IslandFishing"));
  world.islands.mishap(PI_Graft_FishingMenuSell, Mishap::Refused);
  tap("fish", "海ます", "sell", "はい");
  ASSERT_TRUE(shows("売れませんでした"));
  EXPECT_EQ(fishing().box->size(), 1u);
  world.islands.mishap(PI_Graft_FishingMenuSell, Mishap::None);
  // The fish is not tapped again: it has to stay chosen after the refusal.
  tap("OK", "sell", "はい");
  EXPECT_TRUE(until([] { return fishing().box->empty(); }));
  EXPECT_GT(points(), before);
}

TEST_F(FishingTrip, holdsWhomAThumbHasLedToTheWater) {
  constexpr int32 kWaits = 2;
  const Vector2 middle = driver.find("MovePad").area.center();
  // The driver and the input count y from opposite edges. On a screen 1000 high, a middle at 800
  // is touched at 200.
  const Vector2 pad{middle.x, application().screenSize().y - middle.y};
  input().touch(1, Touch::Began, pad);
  tap("fish");
  // The finger went down before the tap on fish and is still pushing the pad 90 off its middle.
  // The player must nevertheless come to wait for the bite instead of walking on.
  input().touch(1, Touch::Held, pad + Vector2{0, 90});
  EXPECT_TRUE(
      until([] { return Player::Instance()->getAvatar().isFishingEmotion() == kWaits; }, 9));
}

TEST_F(FishingTrip, losesNoLandedFishToAnInvitationOrTheBackKey) {
  hook();
  land();
  ASSERT_TRUE(shows("海ます"));
  world.obey("pester Vera 1");
  ASSERT_TRUE(until([] { return invitationQueue().getInviteData(); }, 20));
  // Time for the invitation to open over the landed fish, if it were going to. The back key then
  // asks a question, and after a no the fish must still be there to keep.
  frames(60);
  driver.back();
  tap("いいえ", "keep");
  ASSERT_TRUE(until([] { return fishing().box->size() == 1; }));
  EXPECT_TRUE(shows(getRString("invite_friend"), 20)) << "it has waited";
}

TEST_F(FishingTrip, tellsOfALandedFishThatWentWithTheLink) {
  hook(), land();
  ASSERT_TRUE(shows("新記録！"));
  const ExpectError cut("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(isThere));
  // The link went before keep or sell was chosen, so the fish is in no box, and the player is told
  // so once back on the island.
  EXPECT_TRUE(until([] { return isLogged("釣った魚に逃げられました"); }, 5));
}

TEST_F(FishingTrip, mournsNoFishThatIsInTheBoxThoughTheLinkIsCut) {
  hook(), land();
  ASSERT_TRUE(shows("新記録！"));
  const ExpectError cut("connection lost");
  // The answer to keep is held back and the link cut, so the client can't tell from it what became
  // of the fish. The box after the reconnect decides.
  world.islands.mishap(PI_Graft_FishingResultAddFish, Mishap::Held);
  tap("keep"), frames(10);
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(isThere));
  // A check that something was not logged would pass at once, so the message gets 60 frames to
  // appear.
  frames(60);
  EXPECT_EQ(fishing().box->size(), 1u);
  EXPECT_FALSE(isLogged("釣った魚に逃げられました"));
}

TEST_F(FishingTrip, leavesTheChoiceOfWhatStaysInAFullBox) {
  hook();
  land();
  tap("keep");
  ASSERT_TRUE(until([] { return fishing().box->size() == 1; }));
  // Brings the box down to one place, as the flag's value is added to the least capacity: were
  // that 10, the value would be -9, and 10 - 9 = 1. The fish kept above fills it.
  customer().part<ScriptState>().flags.push_back(
      {FlagListPacket::FLAG_EXTEND_FISHBOX, 1 - Fishing::kLeastCapacity});
  const int32 before = points();
  hook();
  land();
  // The old fish is marked for sale and the new one moved to the box, and both take effect with
  // the final yes. Fish 2 is the new one.
  tap("keep", "海ます", "売る魚にする", "縞あじ", "魚ボックスへうつす", "これで決める", "はい");
  EXPECT_TRUE(until([] { return fishing().box->size() == 1 && fishing().box->at(0).fishID == 2; }));
  EXPECT_GT(points(), before);
}

/// Nobody can sell it twice.
TEST_F(FishingTrip, losesNoFishWhenAnotherIsSoldWhileThePlayerChooses) {
  hook(), land();
  tap("keep");
  ASSERT_TRUE(until([] { return fishing().box->size() == 1; }));
  customer().part<ScriptState>().flags.push_back(
      {FlagListPacket::FLAG_EXTEND_FISHBOX, 1 - Fishing::kLeastCapacity});
  result(MenuCreater::CreateMenuAsync("UI_Menu_IslandFishing"));
  // The sale of the first fish stays unanswered, so the box still counts as full when the second
  // is landed and the player is asked to choose.
  world.islands.mishap(PI_Graft_FishingMenuSell, Mishap::Late);
  tap("fish", "海ます", "sell", "はい");
  ASSERT_TRUE(isLetGoOn());
  driver.back(), frames(5), driver.back(), frames(30);
  hook(), land();
  tap("keep", "海ます");
  world.islands.mishap(PI_Graft_FishingMenuSell, Mishap::None);
  // The late sale now empties the box under the open choice. A second keep must then store the new
  // fish, although the one chosen to make room is gone.
  ASSERT_TRUE(until([] { return fishing().box->empty(); }, 5));
  tap("keep");
  EXPECT_TRUE(
      until([] { return fishing().box->size() == 1 && fishing().box->at(0).fishID == 2; }, 5));
}

TEST_F(FishingTrip, endsWithAWordWhenTheServerDoesntPlayAlong) {
  const auto worn = Player::Instance()->m_equipUUID;
  const int32 before = points();
  const struct {
    uint16 message;
    Mishap mishap;
    std::function<void()> play;
    const char* says = nullptr;  // in a window
  } kCases[] = {
      {PI_Graft_FishingInterruption, Mishap::Silence, [&] { tap("fish", "return"); }},
      {PI_Graft_FishingResultAddFish, Mishap::Refused, [&] { hook(), land(), tap("keep"); },
       "魚に逃げられました"},
      {PI_Graft_FishingResultSell, Mishap::Silence, [&] { hook(), land(), tap("sell", "はい"); }},
      {PI_Graft_FishingStart, Mishap::Late, [&] { tap("fish"); }},
  };
  // Each case fails one message and must end alike: the game closed, the old equipment on, no fish
  // in the box. The points are compared once at the end, so that not even the unanswered sale may
  // have paid.
  for (const auto& [message, mishap, play, says] : kCases) {
    world.islands.mishap(message, mishap);
    play();
    if (says) {
      ASSERT_TRUE(shows(says)) << message;
      tap("OK");
    } else if (message != PI_Graft_FishingInterruption) {
      EXPECT_TRUE(isLetGoOn()) << message;
    }
    // Set back before the next case, which is to fail by its own message alone.
    world.islands.mishap(message, Mishap::None);
    ASSERT_TRUE(until([] { return !findAny<MenuIslandFishingGame>(); })) << message;
    EXPECT_TRUE(wears(worn)) << message;
    EXPECT_TRUE(fishing().box->empty()) << message;
  }
  EXPECT_EQ(points(), before);
  EXPECT_TRUE(until([] { return isLogged("使ったえさは戻りません"); }, 5));
}

TEST_F(FishingTrip, goesByItselfForGameMastersWhoWantIt) {
  // Typed before the player is a game master. The commands must have no effect on the first fight,
  // yet count later without being typed again. The extreme numbers must still give a fight that
  // ends.
  for (const char* typed : {"/fishauto 1", "/fishd 2000000000", "/fishpower -1"})
    gamemasterOnlyCommand(typed);
  hook();
  EXPECT_GT(fightPage()->fight().line(), 0) << "not for others";
  tap("return");
  ASSERT_TRUE(until([] { return !findAny<MenuIslandFishingGame>(); }));

  becomeGameMaster();
  tap("fish");
  // Nobody strikes or holds an arrow here: the line has to reach 0, as in a won fight, by itself.
  ASSERT_TRUE(until([] { return fightPage() && fightPage()->fight().line() == 0; }));
  EXPECT_TRUE(isLogged("食いつき成功エリアの大きさ:"));
  tap("keep");
  ASSERT_TRUE(until([] { return fishing().box->size() == 1; }));
  frames(60);
  EXPECT_FALSE(isLogged(getRString("server_up_fish_box"))) << "the server has told no box";
}

TEST_F(FishingTrip, costsNobodyTheirClothes) {
  const auto worn = Player::Instance()->m_equipUUID;
  // With this off, the tap on fish does not cast yet and leaves time to cancel.
  options().FishingAtOnce = Options::SETTING_OFF;
  tap("fish", "cancel");
  ASSERT_TRUE(until([] { return !findAny<MenuIslandFishingGame>(); }));
  EXPECT_TRUE(wears(worn)) << "before the first cast";

  options().FishingAtOnce = Options::SETTING_ON;
  hook();
  // Without a real change of equipment, the check at the end would prove nothing.
  ASSERT_NE(Player::Instance()->m_equipUUID, worn);
  ExpectError lost("connection lost: ");
  world.obey("cut");
  // First out of the island, then back: isThere alone could still be true of the scene before the
  // cut.
  ASSERT_TRUE(until([] { return activeScene() != "Island"; }));
  ASSERT_TRUE(until(isThere));
  EXPECT_TRUE(wears(worn)) << "after the line broke";
}

/// The phone ends the game without a word.
TEST(FishingTripOfYesterday, costsNobodyTheirClothes) {
  // A fixture that can be built by hand. TestBody is pure virtual in gtest and needs a body,
  // though it is not run.
  struct Trip : FishingTrip {
    void TestBody() override {}
  };
  // The optional lets one test end a first run of the game and start a second. SetUp() has to be
  // called by hand, as gtest does that just for fixtures it creates itself.
  std::optional<Trip> trip(std::in_place);
  trip->SetUp();
  const auto worn = Player::Instance()->m_equipUUID;
  trip->hook();
  application().pause();
  application().resume();
  EXPECT_NE(Player::Instance()->m_equipUUID, worn) << "the fish is still on the line";
  trip.reset();
  resetGlobals();

  trip.emplace();
  // enter() and not SetUp(), so no tackle is chosen anew and the old equipment has to come back
  // from what the first run left behind.
  trip->enter("Mira");
  EXPECT_TRUE(FishingTrip::wears(worn));
  // Once the equipment is back, both notes are cleared, so a later start finds nothing to restore.
  EXPECT_TRUE(Trip::until([] { return options().WornRod == 0 && options().WornFloat == 0; }, 5));
}

}  // namespace
}  // namespace morva
