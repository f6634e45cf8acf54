// Players go to each other's islands, and change who may come to theirs.
#include "bridge/connection.h"
#include "characters/vicinage_manager.h"
#include "engine/base/global.h"
#include "gfx/camera_manager.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_layout.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/buffs.h"
#include "sampleworld/world/island.h"
#include "skills/rules/conditions.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/friend_status.h"
#include "state/island.h"
#include "state/settings/feature_config.h"
#include "tests/expect_error.h"
#include "tests/on_island.h"
#include "ui/reconnect.h"
#include "ui/touch_values.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/ui_hierarchy_manager.h"
#include "world/target.h"

namespace morva {
namespace {

using namespace NativeConnection;
using sample::Mishap;

// Sends the player between islands and compares where the client believes to be with where the
// server has put them. Some journeys go through the menus, others through a login request, whose
// answer comes before the arrival, so tests wait for the new owner and the loaded scene. Mishaps
// make answers late or silent at chosen moments, to show that things built on one island never end
// up on another. The remaining tests cover what a tap hits, what guests and owners may do, and how
// new islands replace old ones.
constexpr int32 kMira = 1001, kNils = 2105, kMona = 2103, kWim = 2202;
constexpr int32 kBench = 51001;

struct Visits : OnIsland {
  // This is the client's view of the island, and host() the server's. A journey has succeeded only
  // when both agree.
  static const IslandState& state() { return customer().part<IslandState>(); }
  /// Whose island the server has the player on.
  int32 host() {
    int32 host = 0;
    world.islands.tell("Mira", [&](auto& mira) { host = mira.template part<sample::Stay>().host; });
    return host;
  }
  // Looks the owner up anywhere on the server, since they needn't be where the player is. The land
  // counts as one of the things, so an island with nothing built on it gives 1.
  size_t thingsOf(int32 owner) {
    size_t count = 0;
    world.islands.change([&](sample::GameServer& islands) {
      count = islands.findAnywhere(owner)->part<sample::Islands>().at(1).things.size();
    });
    return count;
  }
};

TEST_F(Visits, leadToWhereTheServerLetsThePlayerIn) {
  // The cases run in one session, each from where the last one ended. Nils comes again at the end
  // to show that neither a refusal nor a missing answer stops the next journey.
  const struct {
    const char* island;
    std::vector<const char*> taps;
    const char* password;
    int32 goal;  // 0 is nowhere
    const char* why = "アイランドに入れませんでした";
  } kCases[] = {
      {"ニルスの浜辺", {"はい"}, nullptr, kNils},
      {"ひみつの入り江", {}, "9999", 0},
      {"ひみつの入り江", {}, "1234", kMona},
      {"Kayaのアイランド", {"はい"}, nullptr, 0},
      {"霧の島", {"はい"}, nullptr, 0, "まだ返事がありません"},
      {"ニルスの浜辺", {"はい"}, nullptr, kNils},
  };
  travel();
  for (const auto& [island, taps, password, goal, why] : kCases) {
    SCOPED_TRACE(island);
    const int32 before = host();
    tap("menu", "移動・終了", "ほかの人のアイランド", "新しい順");
    ASSERT_TRUE(shows(island));
    tap(island);
    if (password) {
      tap("field");
      driver.type(password);
      tap("決定");
    }
    for (const char* button : taps) tap(button);
    if (goal) {
      // The owner alone isn't enough: the scene must be loaded too, before the menu can be tapped
      // for the next case.
      ASSERT_TRUE(until([&] { return state().owner.avatar == goal && isThere(); }));
      EXPECT_EQ(islandScene(), ISLAND_SCENE_INVIT);
      EXPECT_TRUE(until([] { return customer().part<OnlineStatuses>().of(kWim) != 0; }))
          << "what guests have chosen to be is told on islands, too";
      // Emptied so that the next successful visit can't pass on what this one was told.
      customer().part<OnlineStatuses>().all.clear();
    } else {
      EXPECT_TRUE(shows(why, 10));
      // After a refusal the player must still be on the island they were on, whether their own or
      // that of an earlier case.
      EXPECT_EQ(state().owner.avatar, before);
      tap("OK");
      driver.back(), driver.back();
    }
    EXPECT_EQ(host(), state().owner.avatar);
  }
}

TEST_F(Visits, tellWhoseIslandItIsAndLeadToItsSeller) {
  travel();
  ASSERT_EQ(result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT}, {})), Passage::Granted);
  ASSERT_TRUE(until([&] { return state().owner.avatar == kNils && isThere(); }));
  EXPECT_TRUE(shows("Nilsのアイランド"));
  const auto seller = standing(IslandObject::SELLER);
  // Another object has to be the near one first, or finding the seller there at the end would say
  // nothing about the tap.
  things().setNearObj(standing(IslandObject::HOUSE));
  ASSERT_TRUE(things().getNearObj()) << "it takes only taps that are for nobody";
  const auto [x, y, z] = seller->m_position;
  const auto camera = CameraManager::Instance()->GetMainCamera();
  const Vector3 pixel = camera->worldToScreen({-x, y + 1, z});
  const auto fingers = findAny<Raycaster>();
  fingers->OnTouchDown({pixel.x, pixel.y});
  // The camera turns between the touch and the tap, so the same pixel no longer shows the seller.
  // What counts is what the finger met when it came down.
  camera->lookAt({0, 50, 0}, {0, 100, 1});  // the other thumb walks on during a tap
  fingers->OnTap({pixel.x, pixel.y});
  EXPECT_TRUE(until([&] { return things().getNearObj() == seller; }, 10));
}

TEST_F(Visits, endWhenTheOwnerWantsItAlone) {
  travel();
  ASSERT_EQ(result(ownIslandLogin(LOGIN_MODE_INVIT)), Passage::Granted);
  // The player is on their own island already, and isThere() would hold at once. Waiting for the
  // scene to be left first makes the second wait mean the new one.
  ASSERT_TRUE(until([] { return !isThere(); }));
  ASSERT_TRUE(until(isThere));
  tap("menu", "移動・終了", "自分のアイランド", "いいえ");
  // Gives a journey begun by mistake after いいえ the time to show.
  frames(60);
  EXPECT_EQ(islandScene(), ISLAND_SCENE_MYINVIT);
  tap("menu", "移動・終了", "自分のアイランド", "はい");
  EXPECT_TRUE(until([] { return islandScene() == ISLAND_SCENE_EDIT; }));
}

TEST_F(Visits, letAFingerChooseBetweenTheSellerAndAGuest) {
  travel();
  ASSERT_EQ(result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT}, {})), Passage::Granted);
  ASSERT_TRUE(until([&] { return state().owner.avatar == kNils && isThere(); }));
  const auto wim = [] { return VicinageManager::Instance()->getVicinage(kWim); };
  ASSERT_TRUE(until([&] { return bool(wim()); }));
  const auto seller = standing(IslandObject::SELLER);
  things().setNearObj(seller);
  frames(2);  // everybody takes their place, and the ring is around the seller
  const auto tapOn = [](SceneObject& who, Vector3 from = {0, 8, .1f}) {  // nobody stands between
    const auto camera = CameraManager::Instance()->GetMainCamera();
    const Vector3 feet = who.position();
    // By default the camera looks down from eight above. The .1 keeps the view from being exactly
    // vertical, where its upward direction would be undefined.
    camera->lookAt(feet + from, feet);
    const Vector3 pixel = camera->worldToScreen(feet + Vector3{0, 1, 0});
    const auto fingers = findAny<Raycaster>();
    fingers->OnTouchDown({pixel.x, pixel.y});
    fingers->OnTap({pixel.x, pixel.y});
  };
  const auto menus = [] { return UIHierarchyManager::Instance()->GetMenuHierarchyCount(); };
  tapOn(wim()->object());
  EXPECT_EQ(target().id, kWim);
  frames(30);
  // The ring is around the seller, yet the tap on Wim must not open the seller's menu as well.
  EXPECT_EQ(menus(), 0);
  const auto house = standing(IslandObject::HOUSE);
  things().setNearObj(house);
  // Wim now stands five behind the house, and the camera twenty before Wim, so the line between
  // them runs through the house.
  wim()->object().setPosition(house->object().position() + Vector3{0, 0, 5});
  // Wim was chosen by the first tap. Unless that is undone, the check below couldn't tell a new
  // choice from the old.
  target().unset();
  tapOn(wim()->object(), {0, 2, -20});
  EXPECT_FALSE(target().isShown) << "the house hides Wim";
  things().setNearObj(seller);
  tapOn(seller->object());
  EXPECT_TRUE(until([&] { return menus() == 1; }, 5));
}

TEST_F(Visits, sayWhichMenusAreForGuestsOrOwnersAlone) {
  travel();
  // The player is at home here, where there is no other owner to block. On Nils's island the
  // opposite menu must be refused.
  tap("menu", "アイランド設定", "島主をブロック");
  EXPECT_TRUE(until([] { return isLogged("ほかの人のアイランドでだけ"); }, 5));
  ASSERT_EQ(result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT}, {})), Passage::Granted);
  ASSERT_TRUE(until([&] { return state().owner.avatar == kNils && isThere(); }));
  tap("menu", "アイランド設定", "アイランド設定");
  EXPECT_TRUE(until([] { return isLogged("自分のアイランドでだけ"); }, 5));
}

TEST_F(Visits, letGuestsBlockAsMuchOfTheOwnerAsTheOperatorsWant) {
  travel();
  ASSERT_EQ(result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT}, {})), Passage::Granted);
  ASSERT_TRUE(until([&] { return state().owner.avatar == kNils && isThere(); }));
  featureConfig().isUseBlackListFull = 0;
  // Throws away what the server has heard so far, so that the messages counted below stem from
  // this tap.
  world.islands.takeHeard();
  tap("menu", "アイランド設定", "島主をブロック", "yes");
  ASSERT_TRUE(until([] { return customer().part<BlockList>().has(kNils); }));
  const auto heard = world.islands.takeHeard();
  EXPECT_TRUE(std::ranges::count(heard, PI_BlackListAdd));
  EXPECT_FALSE(std::ranges::count(heard, PI_CustomerBlackListAdd));
}

/// The server's yes counts, however late and whoever still waits for it.
TEST_F(Visits, endWhereALateAnswerSays) {
  travel();
  const size_t nothingNew = thingsOf(kNils);
  const int32 before = things().getObjnum();
  // The request runs out of time, but its answer is still to come. In between the client can't
  // know whose island it is on.
  world.islands.mishap(PI_IslandLogin, Mishap::Late);
  EXPECT_EQ(result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT}, {})),
            Passage::Unanswered);
  // The bench is placed in that gap. Saving must fail then, or the server might store the layout
  // of Mira's island as that of Nils's.
  ASSERT_TRUE(things().CreateObj(kBench, {30, 28}));
  IslandLayout::changed();
  EXPECT_FALSE(result(IslandLayout::save())) << "nobody knows whose island it would lie on";
  // Later answers are punctual again. The delayed one still arrives and takes the player to Nils.
  world.islands.mishap(PI_IslandLogin, Mishap::None);
  ASSERT_TRUE(until([&] { return state().owner.avatar == kNils && isThere(); }));
  EXPECT_EQ(host(), kNils);
  EXPECT_EQ(thingsOf(kNils), nothingNew);

  ASSERT_EQ(result(islandLogin({.avatar = kMona, .mode = LOGIN_MODE_INVIT, .pass = "1234"}, {})),
            Passage::Granted);
  ASSERT_TRUE(until([&] { return state().owner.avatar == kMona && isThere(); }));
  ASSERT_EQ(result(ownIslandLogin(LOGIN_MODE_EDIT)), Passage::Granted);
  ASSERT_TRUE(until([&] { return state().owner.avatar == kMira && isThere(); }));
  EXPECT_EQ(things().getObjnum(), before + 1) << "the bench was kept for its own island";
  // The count of objects from before leaves out the land: with the bench and the land the server
  // has two more.
  EXPECT_EQ(thingsOf(kMira), size_t(before) + 2) << "the land is one of them";
}

TEST_F(Visits, goOnThoughTheBackKeyIsPressedOnTheWay) {
  enter("Mira");
  goToIslands();
  tap("自分のアイランド", "自分のアイランドへ");
  // The key has to be pressed while the old scene is being left, as that is when it could call off
  // the journey.
  ASSERT_TRUE(until(isSceneBeingLeft, 5));
  for (int i = 0; i < 3; ++i) driver.back(), frames(3);
  ASSERT_TRUE(until(isThere));
  const ExpectError lost("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  // Waits for either outcome, the island or the ordinary world, so that the last check can tell
  // which of them the reconnect led to.
  EXPECT_TRUE(until([] { return isThere() || plays(); }));
  EXPECT_EQ(activeScene(), "Island") << "it meant nothing any more";
}

TEST_F(Visits, forgetWhereToWhenTheLinkIsLostAtThatMoment) {
  enter("Mira");
  reconnectAfterLoss();
  // The journey is asked for while the link is already being given up. It must be dropped: going
  // to the islands later has to offer the choice again instead of leading to Nils.
  goToIslandOf({.avatar = kNils, .mode = LOGIN_MODE_INVIT});
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until([] { return plays(); }));
  goToIslands();
  EXPECT_TRUE(shows("自分のアイランド"));
}

/// The server tells them only to who logs in.
TEST_F(Visits, takeWhatStrengthensThePlayerAlong) {
  constexpr int32 kOath = 85;
  const auto isStrengthened = [] { return SkillManager::hasBuff(kOath); };
  travel();
  world.islands.tell("Mira", [](sample::Person& mira) {
    sample::addBuff(mira, {.category = kOath, .remainTime = 1000});
  });
  // The effect must have reached the client before the journey, for afterwards it is to be still
  // there and not newly told.
  ASSERT_TRUE(until(isStrengthened));
  ASSERT_EQ(result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT}, {})), Passage::Granted);
  ASSERT_TRUE(until([&] { return state().owner.avatar == kNils && isThere(); }));
  EXPECT_TRUE(until(isStrengthened, 5));
}

TEST_F(Visits, leaveWhatWasBuiltWhenTheGameEnds) {
  travel();
  const size_t before = thingsOf(kMira);
  ASSERT_TRUE(things().CreateObj(kBench, {30, 28}));
  IslandLayout::changed();
  // The game ends right after the change, with no time for an ordinary save. What is unsaved has
  // to go out as the game is torn down.
  resetGlobals();
  // The client is gone, so the loop watches the server alone, for at most 100 × 50 ms = 5 seconds.
  for (int i = 0; i < 100 && thingsOf(kMira) == before; ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
  EXPECT_EQ(thingsOf(kMira), before + 1);
}

TEST_F(Visits, canLeadToANewIslandInAnEmptyPlace) {
  travel();
  tap("menu", "移動・終了", "アイランド内の別の島", "change");
  driver.back();
  ASSERT_TRUE(shows("ここへ行く")) << "the key closes only what lies on top";
  const int32 before = things().getObjnum();
  const auto have = [&](int16 islands) {
    world.islands.tell("Mira", [=](sample::Person& mira) {
      mira.part<sample::Islands>().paid.at(0).num = islands;
    });
  };
  // The client still believes the island is paid for and lets it be chosen. The server, which now
  // counts none, has to refuse it.
  have(0);  // as far as the server knows
  tap("put", "ひろびろ島", "置く", "はい", "OK");
  EXPECT_EQ(things().getObjnum(), before) << "all stands as it did";
  have(1);
  // いいえ leads back to the choice of islands, from where the same one can be placed after all.
  tap("next", "put", "ひろびろ島", "置く", "いいえ", "ひろびろ島", "置く", "はい");
  EXPECT_TRUE(shows("2  ひろびろ島"));
}

/// However late the last layout of the old one is stored.
TEST_F(Visits, findANewIslandWhereTheOldOneLay) {
  travel();
  // The server never answers the save of the bench. The menu has to open all the same, with that
  // layout still unsettled.
  world.islands.mishap(PI_IslandWriteArange, Mishap::Silence);
  ASSERT_TRUE(things().CreateObj(kBench, {30, 28}));
  IslandLayout::changed();
  tap("menu", "移動・終了", "アイランド内の別の島");
  ASSERT_TRUE(shows("ここへ行く", 30));
  world.islands.mishap(PI_IslandWriteArange, Mishap::None);
  tap("put", "ひろびろ島", "置く", "はい", "go", "はい");
  // The old scene must go before the new one is awaited. On the new island nothing may stand,
  // neither the bench nor what was there before it.
  ASSERT_TRUE(until([] { return !isThere(); }));
  ASSERT_TRUE(until(isThere));
  EXPECT_EQ(things().getObjnum(), 0);
  EXPECT_EQ(thingsOf(kMira), 1u) << "the land alone";
}

/// What stood there is in the bag by then.
TEST_F(Visits, leadToANewIslandThatComesLateWhereThePlayerStands) {
  travel();
  world.islands.mishap(PI_IslandAdd, Mishap::Late);
  tap("menu", "移動・終了", "アイランド内の別の島", "put", "ひろびろ島", "置く", "はい");
  // The player may go on although the answer to the new island is outstanding. The old things stay
  // until it arrives.
  ASSERT_TRUE(isLetGoOn());
  driver.back();
  ASSERT_TRUE(until([] { return isThere() && !sees("ここへ行く"); }));
  EXPECT_GT(things().getObjnum(), 0);
  world.islands.mishap(PI_IslandAdd, Mishap::None);
  // The late answer replaces the ground under the player, so the scene is loaded again and comes
  // up empty.
  EXPECT_TRUE(until([] { return isThere() && things().getObjnum() == 0; }, 20));
  EXPECT_EQ(thingsOf(kMira), 1u) << "the land alone";
}

/// A late answer may change what stands there, such as a plant.
TEST_F(Visits, emptyNoIslandWhoseOwnerLooksAround) {
  travel();
  const size_t before = thingsOf(kMira);
  tap("menu", "移動・終了", "アイランド内の別の島", "next", "previous");
  // Looking at the next island and back must leave no trace in the layout. Marking it as changed
  // forces a save, which would store anything that got mixed up.
  IslandLayout::changed();
  result(IslandLayout::save());
  EXPECT_EQ(thingsOf(kMira), before);
}

TEST_F(Visits, areOpenToWhomTheOwnerWants) {
  enter("Mira");
  goToIslands();
  tap("自分のアイランド", "アイランド設定", "name");
  driver.type("みらいの島");
  tap("password");
  driver.type("kai ");
  // The settings are opened again after saving, so what is checked below has been stored and isn't
  // merely left in the fields.
  tap("保存", "アイランド設定");
  ASSERT_TRUE(shows("みらいの島"));
  EXPECT_EQ(state().settings->password, "kai") << "guests can't see a blank behind it";
  tap("name");
  driver.type("12345678");
  // The name is refused with a message, which OK closes. The title stays as it was, and the later
  // save of who may come must not bring the refused one back.
  tap("保存", "OK");
  ASSERT_TRUE(shows("みらいの島")) << "nothing is saved in place of what was typed";
  tapIn(0, "plus");
  tap("保存");
  ASSERT_TRUE(shows("パーティの仲間"));
  EXPECT_EQ(state().settings->title, "みらいの島");
  EXPECT_EQ(state().settings->inviteType, IslandCustomerStatusPacket::PARTY);
}

}  // namespace
}  // namespace morva
