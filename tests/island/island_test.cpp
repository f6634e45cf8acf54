// A player goes to the island, builds there, and finds it all again.
#include "state/island.h"

#include "battle/buff.h"
#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "engine/app/application.h"
#include "engine/draw/fog.h"
#include "foundation/screen_signals.h"
#include "island/house/island_house_manager.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_layout.h"
#include "island/things/island_look.h"
#include "island/things/island_move_object.h"
#include "island/things/island_tools.h"
#include "island/things/use_thing.h"
#include "net/client_socket.h"
#include "net/packets/house.h"
#include "net/packets/login.h"
#include "net/packets/position.h"
#include "net/packets/transform.h"
#include "net/requests/bag.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/island.h"
#include "skills/rules/buffs.h"
#include "state/account_ban.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/position.h"
#include "tests/expect_error.h"
#include "tests/net/received.h"
#include "tests/on_island.h"
#include "ui/game_master_commands.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

using namespace NativeConnection;
using sample::Mishap;

// Stands in for a neighbour's uuid as well as for the arangeUuid of a thing, so the sample world
// must use it for neither.
constexpr int32 kNobody = 4711;             // of whom the server never speaks
// What getObjnum() gives outside on an untouched island. Tests that build and fail, or give a
// thing back, compare with it, so a change to the sample island has to change it here.
constexpr int32 kAtFirst = 8;               // things
constexpr int32 kBridge = 10, kHouse = 12;  // things, by their uuids
// Numbers of kinds, as the bag counts them. The uuids above name single things that already stand
// there; the two are not interchangeable, and thing() takes only the latter.
constexpr int32 kBench = 51001, kMusicBox = 51004, kWall = 51061, kDoor = 51063, kWindow = 51064,
                kCarpet = 51066;  // items

// Short ways for the tests to reach both sides of the game: the client's own things, bag and
// player, and the sample server's record of the player called Mira. Many tests change something on
// one side, hold back or refuse a packet with world.islands.mishap(), and then compare the two.
struct Island : OnIsland {
  // Looks the thing up anew at each call and is false once it is gone. Tests that leave the island
  // keep the uuid and ask again, since the things are made anew on the next visit.
  static Ref<IslandObject> thing(int32 uuid) { return things().getNowObj(uuid); }
  static Task<IslandObjectManager::Packed> packAll() {
    std::vector<Ref<IslandObject>> all;
    // Collected first, because packing takes things out of the very list that is walked here.
    for (const auto& [uuid, one] : things().getIslandObjList()) all.push_back(one);
    return things().packAll(std::move(all));
  }
  /// As the server counts.
  int32 kept(int32 item) {
    // Adds up slotnum, as one item may lie in several slots: slots of 3 and 2 give 5, and none
    // gives 0. It goes by the server's record, whereas inBag() goes by the client's.
    int32 count = 0;
    world.islands.tell("Mira", [&](sample::Person& mira) {
      for (const auto& one : mira.part<sample::Bag>().items)
        if (one.id == item) count += one.slotnum;
    });
    return count;
  }
  /// With hats. Returns what there was.
  static std::vector<ItemPacket> fillBag() {
    // Changes the client's bag directly, without a request to the server, so kept() does not see
    // the hats. Whoever needs room in the bag afterwards has to set() the returned items again.
    auto& bag = customer().part<ItemBag>();
    const auto before = bag.items();
    std::vector<ItemPacket> hats(size_t(bag.size), {.id = 3101});
    // Each slot gets a uuid of its own, 100000, 100001 and so on, so that no two hats pass for the
    // same one.
    for (size_t i = 0; i < hats.size(); ++i) hats[i].uuid = 100'000 + int32(i);
    bag.set(hats);
    return before;
  }
  static Vector3 player() { return Player::Instance()->m_position; }
  void enterHouse() {
    // useHouse() only asks; the tap says yes. Being in the house is not enough to go on, the scene
    // has to be ready as well. A failed ASSERT leaves just this helper, and the calling test runs
    // on.
    IslandHouseManager::Instance()->useHouse(thing(kHouse));
    tap("はい");
    ASSERT_TRUE(until([] { return IslandAreaManager::Instance()->isInHouse() && isThere(); }));
  }
  /// To that owner's, by way of another scene.
  void goToIsland(int32 owner, IslandMode mode) {
    ASSERT_EQ(result(islandLogin({.avatar = owner, .mode = mode}, {})), Passage::Granted);
    // Waits first for the old island to go. Without this the next wait would be content with the
    // island the player is about to leave.
    ASSERT_TRUE(until([] { return !isThere(); }));
    ASSERT_TRUE(until(isThere));
  }
  void goHome(IslandMode mode = LOGIN_MODE_EDIT) { goToIsland(customer().loginAvatarUuid, mode); }

  /// One out of the bag, put down at that place.
  Ref<IslandObject> build(int32 item, Vector2 at) {
    // Goes the way of a player: the thing is made, taken in hand as new and confirmed. Where it
    // cannot stand it stays in hand, and the test has to answer the message and tap "return"
    // itself.
    const auto built = things().CreateObj(item, at);
    IslandMoveObject::hold(built, /*isNew=*/true);
    tap("finish");
    frames(10);
    return built;
  }
};

TEST_F(Island, isNoWayOutOfAFightThatBeginsWhileThePlayerIsAsked) {
  enter("Mira");
  world.obey("warp 260 50 140");
  ASSERT_TRUE(until([] { return plays() && isAnyMonsterThere(); }, 60));
  // The question has to be on the screen before the fight begins; asked during a fight, it would
  // be another case than the one meant here.
  tap("menu", "アイランドへ");
  ASSERT_TRUE(shows("はい", 5));
  Player::Instance()->UpdatePositionWithHeight(52, 92);
  ASSERT_TRUE(until([] { return InCombatPlayer(); }, 20)) << "mice begin it";
  tap("はい");
  // What held when the question was asked no longer holds at the answer, so the check has to come
  // again after "はい", and the scene must not change.
  EXPECT_TRUE(until([] { return isLogged("戦闘中や、敵を狙っている間は行けません。"); }, 5));
  EXPECT_EQ(activeScene(), "Game");
}

TEST_F(Island, isReachedFromTheFieldAndLeadsBackToWhereThePlayerStood) {
  enter("Mira");
  const Vector3 before = player();
  tap("menu", "アイランドへ", "はい");
  goOn();
  EXPECT_EQ(islandScene(), ISLAND_SCENE_EDIT);
  EXPECT_EQ(things().getObjnum(), kAtFirst);
  // Given as 60000 and read back as 60. After ten frames on the island it has to read the same.
  const auto buff = std::make_shared<Buff>(Buff::CATEGORY_HP, SKILL_LIFECHARGE, 1, 60000);
  SkillManager::addBuff(buff, false);
  frames(10);
  EXPECT_EQ(buff->getRemainTime(), 60) << "buffs last longer than the visit";
  tap("menu", "移動・終了", "ゲームへ");
  ASSERT_TRUE(until(plays));
  EXPECT_EQ(islandScene(), ISLAND_SCENE_GAME);
  // The distance counts in three dimensions, and less than 1 is allowed for settling on the
  // ground.
  EXPECT_NEAR(length(player() - before), 0, 1);
}

TEST_F(Island, hasACameraOfItsOwnAndNoneOfTheFieldsRules) {
  travel();
  EXPECT_FALSE(fog().on);
  // A reference into the customer's own part, so the check after the next login reads the live
  // value and not a copy.
  auto& ban = customer().part<Ban>().type;
  ban = 14;
  // Ban and buff are both in force before the walk below, which has to succeed in spite of them.
  SkillManager::addBuff(std::make_shared<Buff>(Buff::CATEGORY_HP, SKILL_LIFECHARGE, 1, 60000),
                        false);
  const Vector3 before = player();
  const float yaw = fieldCamera().getRotation().y;
  // Movement and rotation are given anew in each of the 20 rounds, with one frame after each to
  // carry them out. Only that something moved and turned is checked, not how far.
  for (int i = 0; i < 20; ++i) {
    Player::Instance()->InputMove(0, -1);
    fieldCamera().SetRotXY(300, 0);
    fieldCamera().update(32);
    frames(1);
  }
  EXPECT_GT(length(player() - before), 1);
  EXPECT_NE(fieldCamera().getRotation().y, yaw);

  // 14 has to outlast the change from island to island, while the return to the field brings 8
  // again. Both halves are needed to show that the two views do not share one zoom.
  fieldCamera().setZoom(14);
  ASSERT_EQ(result(ownIslandLogin(LOGIN_MODE_EDIT)), Passage::Granted);
  ASSERT_TRUE(until([] { return !isThere(); }));
  ASSERT_TRUE(until(isThere));
  EXPECT_EQ(fieldCamera().getZoom(), 14);
  EXPECT_EQ(ban, 14) << "who is banned stays so on the next island";
  goToField();
  ASSERT_TRUE(until(plays));
  EXPECT_EQ(fieldCamera().getZoom(), 8);
}

TEST_F(Island, asksBeforeItsArchivesAreFetched) {
  enter("Mira");
  // Removed after entering and before the way to the islands, so that the lack is met on that way.
  // The first tap below, "OK", agrees to the fetching.
  std::filesystem::remove(dataFolder().root() / "land/pack_2.zip");
  goToIslands();
  tap("OK", "自分のアイランド", "自分のアイランドへ");
  EXPECT_TRUE(until(isThere));
}

TEST_F(Island, offersWhatItsMenusList) {
  travel();
  for (const char* menu : {"UI_Menu_FixedPhrase", "UI_Menu_CharacterStatus", "UI_Menu_MailPost",
                           "UI_Menu_SystemSetting"}) {
    // Each menu has to add exactly one level. The call at the end of the round takes it away
    // again, or the second menu would already count 2.
    result(MenuCreater::CreateMenuAsync(menu));
    EXPECT_EQ(UIHierarchyManager::Instance()->GetMenuHierarchyCount(), 1) << menu;
    UIHierarchyManager::Instance()->AllSubHierarchy();
  }
}

TEST_F(Island, keepsWhatWasBuiltForTheNextVisit) {
  travel();
  // Counted before building, since the bench leaves the bag as soon as it is taken in hand.
  const int32 benches = inBag(kBench);
  const auto bench = build(kBench, {30, 28});
  ASSERT_TRUE(bench);
  // The uuid outlives the visit; the handle belongs to a thing that goes with the island.
  const auto uuid = bench->uuid();
  // Moves, turns and raises the bridge at once, so that a layout that loses one of these on its
  // way to the server and back shows up in the comparison below.
  auto pose = thing(kBridge)->pose();
  IslandMoveObject::hold(thing(kBridge), /*isNew=*/false);
  pose.at += Vector2{2, 3}, pose.yaw = 90, pose.raised = .3f;
  thing(kBridge)->setPose(pose);
  tap("finish");
  frames(10);
  // One visit would not show a bench that is charged again at each arrival: the count would then
  // go from benches - 1 to benches - 2 on the next. Client and server are both asked, as either
  // could be wrong alone.
  for (int visit = 0; visit < 3; ++visit) {
    goToField();
    ASSERT_TRUE(until(plays));
    goToIslands();
    goOn();
    EXPECT_EQ(thing(kBridge)->pose(), pose) << visit;
    EXPECT_TRUE(thing(uuid)) << visit;
    EXPECT_EQ(inBag(kBench), benches - 1) << visit;
    EXPECT_EQ(kept(kBench), benches - 1) << visit;
  }
}

TEST_F(Island, tellsGameMastersNoticesAlsoToWhoBuilds) {
  travel();
  std::string said;
  // Declared after the string its callback writes to, and therefore destroyed before it.
  Subscriptions listening;
  screenSignals().toast.add(listening, [&](const std::string& toast) { said = toast; });
  // With the bridge in hand the player is building, and the notice has to come as a toast then,
  // too.
  IslandMoveObject::hold(thing(kBridge), /*isNew=*/false);
  frames(10);
  textLog().SetLog(MSG_GM, "We close at ten.");
  EXPECT_TRUE(until([&] { return said == "We close at ten."; }, 5)) << "it stands over the field";
}

TEST_F(Island, isNoNewGuildToWhoComes) {
  travel();
  // Something that must not happen needs time to happen: the frames let a late message arrive
  // before the log is read.
  frames(150);
  EXPECT_FALSE(isLogged("ギルドに入りました"));
}

TEST_F(Island, keepsWhatWasBuiltWhenThePhoneEndsTheGame) {
  travel();
  const int32 benches = kept(kBench);
  ASSERT_TRUE(build(kBench, {30, 28}));
  application().pause();  // no frame comes any more
  // until() and frames() need frames, and there are none now. So the server's record is asked
  // directly, 500 times at 20 ms, which gives up after some ten seconds.
  for (int i = 0; i < 500 && kept(kBench) == benches; ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  // An EXPECT, so that a wrong count still lets the test reach resume().
  EXPECT_EQ(kept(kBench), benches - 1);
  application().resume();
}

TEST_F(Island, endsALookAtWhatIsPacked) {
  travel();
  // The look has the bridge as its target; once the bridge is packed there is nothing left to look
  // at, and the look has to end by itself.
  IslandTools::lookAt(kBridge);
  ASSERT_TRUE(findAny<IslandLook>());
  IslandTools::pickUp();
  tap("はい");
  EXPECT_TRUE(until([] { return !findAny<IslandLook>(); }, 5));
  EXPECT_FALSE(thing(kBridge));
}

/// A device may lack what a newer one has placed there.
TEST_F(Island, leavesWhatItCannotShow) {
  travel();
  const ArangeObjectPacket unknown{.itemID = 59999, .arangeUuid = kNobody};
  // Hands the server's list of things on the present island to the given function, for changing it
  // as well as for counting in it.
  const auto onServer = [&](auto act) {
    world.islands.tell("Mira", [&](sample::Person& mira) {
      act(mira.part<sample::Islands>().at(IslandAreaManager::Instance()->islandNo()).things);
    });
  };
  onServer([&](auto& all) { all.push_back(unknown); });
  // Put into the client's layout, too, so that both sides agree before the things are built anew
  // from it by Dispose() and initialize().
  customer().part<IslandState>().layout.list.push_back(unknown);
  things().Dispose();
  things().initialize();
  // The unknown thing does not stand there, yet its entry must stay in the layout. The next save
  // sends the whole of it, and an entry dropped here would be lost on the server.
  EXPECT_EQ(things().getObjnum(), kAtFirst);
  ASSERT_TRUE(build(kBench, {30, 28}));
  EXPECT_TRUE(result(IslandLayout::save()));
  onServer([](const auto& all) {
    EXPECT_EQ(std::ranges::count(all, kBench, &ArangeObjectPacket::itemID), 1);
    EXPECT_EQ(std::ranges::count(all, kNobody, &ArangeObjectPacket::arangeUuid), 1);
  });
}

/// From one to the next there is no login, after which the server would tell of it.
TEST_F(Island, findsThePlayerInTheSameDisguise) {
  travel();
  // Feeds the packet to the client as though the server had sent it. The last value is the model
  // that magicalModel() has to give after the change of island.
  received(PI_MagicalCookie, MagicalCookiePacketRes{customer().loginAvatarUuid, 1});
  ASSERT_TRUE(until([] { return isLogged("の姿になりました"); }, 5));
  goHome();
  // The log begins anew with the island, so the line from before is not found again, and only a
  // second announcement could make this true. The wait runs its full length when things go well.
  EXPECT_FALSE(until([] { return isLogged("の姿になりました"); }, 5)) << "that is no news";
  EXPECT_EQ(Player::Instance()->guise().magicalModel(), 1);
}

TEST_F(Island, letsNobodyStandInTheDarkWhenTheServerIsSilentOrRefuses) {
  const ExpectError any("");
  const struct {
    // The packet that fails, how it fails, and the words the player has to read. The packets
    // belong to different steps of the way, so some cases end before the choice of an island and
    // others after it.
    uint16 message;
    Mishap mishap;
    const char* says;
  } kCases[] = {
      {PI_IslandReadCustomerStatus, Mishap::Silence, "通信が切れました"},
      {PI_LoginCustomer, Mishap::Refused, "通信が切れました"},
      {PI_LoginRequest, Mishap::Refused, "このキャラクターは、ワールドに入れませんでした"},
      {PI_IslandLogin, Mishap::Refused, "アイランドに入れませんでした"},
      {PI_GetIslandPremiumList, Mishap::Silence, "通信がタイムアウト"},
      {PI_IslandPoint, Mishap::Silence, "通信がタイムアウト"},
  };
  for (const auto& [message, mishap, says] : kCases) {
    SCOPED_TRACE(says);
    enter("Mira");
    // Set only after enter(), which has to get into the field undisturbed.
    world.islands.mishap(message, mishap);
    goToIslands();
    // Waits for whichever comes first, the choice or the message. The tap below is left out where
    // the way has already ended, for there is no button to find then.
    const bool isOnTheWay = until([&] { return sees("自分のアイランド") || sees(says); }, 90);
    ASSERT_TRUE(isOnTheWay);
    if (!sees(says)) tap("自分のアイランド", "自分のアイランドへ");
    EXPECT_TRUE(shows(says, 90));
    world.islands.mishap(message, Mishap::None);
    clientSocket().Disconnect();  // nobody plays the same character twice
  }
}

TEST_F(Island, staysWhereThePlayerIsWhenAHouseOpensTooLate) {
  travel();
  // The number of the island whose layout the client holds, which differs between the field
  // outside and a room.
  const auto told = [] { return customer().part<IslandState>().layout.islandNo; };
  const auto outside = told();
  // The answer stays away until the mishap is lifted, by which time the client has given up
  // waiting and told the player so.
  world.islands.mishap(PI_HouseIn, Mishap::Late);
  IslandHouseManager::Instance()->useHouse(thing(kHouse));
  tap("はい");
  ASSERT_TRUE(shows("通信がタイムアウトしました", 20));
  tap("OK");
  constexpr int32 kInside = 77;
  // Somebody near, as known before the late answer. The server's yes means that it has already
  // moved the player, so whoever was near has to be forgotten.
  customer().part<Neighbours>().SetPosition({.uuid = kInside});
  // takeHeard() hands over what the server has heard and empties it. Called before the answer is
  // let through, it leaves only what the client sends in reply.
  world.islands.takeHeard();
  world.islands.mishap(PI_HouseIn, Mishap::None);
  frames(10);
  EXPECT_EQ(told(), outside);
  EXPECT_FALSE(customer().part<Neighbours>().find(kInside)) << "the server will tell who is near";
  // The player stays outside while the server has them in the house, so the client has to step out
  // again on the server, once and no more.
  EXPECT_EQ(std::ranges::count(world.islands.takeHeard(), PI_HouseOut), 1);
  EXPECT_FALSE(IslandAreaManager::Instance()->isInHouse());
}

/// The server says yes both times, and has the player where they are.
TEST_F(Island, letsWhoAsksAHouseTwicePass) {
  travel();
  auto houses = IslandHouseManager::Instance();
  const struct {
    PacketIdToClient id;
    std::function<void()> pass;
    bool isInside;
    // How many things have to stand on the other side. The second way begins where the first has
    // ended, in the house, so the order of the two matters.
    size_t things;
  } kWays[] = {
      {PI_HouseIn, [&] { houses->useHouse(thing(kHouse)); }, true, 0},
      {PI_HouseOut, [&] { houses->leaveHouse(); }, false, size_t(kAtFirst)},
  };
  for (const auto& [id, pass, isInside, count] : kWays) {
    SCOPED_TRACE(isInside);
    world.islands.mishap(id, Mishap::Late);
    pass();
    tap("はい");
    ASSERT_TRUE(shows("通信がタイムアウトしました", 20));
    tap("OK");
    // The second request goes out while the first is still unanswered. Both get a yes, and the
    // player wants to pass, so here the late yes must not be undone.
    pass();
    tap("はい");
    frames(10);
    // Drops the two requests themselves, so that the count at the end sees only what was sent
    // after the answers.
    world.islands.takeHeard();
    world.islands.mishap(id, Mishap::None);
    ASSERT_TRUE(until(
        [&] { return IslandAreaManager::Instance()->isInHouse() == isInside && isThere(); }, 20));
    frames(30);
    EXPECT_EQ(size_t(things().getObjnum()), count);
    // Outside, the layout has one entry more than there are things: 9 for 8. The room is empty and
    // has neither.
    EXPECT_EQ(customer().part<IslandState>().layout.list.size(), isInside ? 0 : count + 1);
    const auto heard = world.islands.takeHeard();
    // Any further request would take the player through the door again, or back.
    EXPECT_EQ(std::ranges::count(heard, PI_HouseIn) + std::ranges::count(heard, PI_HouseOut), 0);
  }
}

/// What is left of the room behind the dark screen would be a place out there.
TEST_F(Island, tellsNoPlaceBetweenTheSidesOfADoor) {
  travel();
  const auto houses = IslandHouseManager::Instance();
  const auto isInHouse = [] { return IslandAreaManager::Instance()->isInHouse(); };
  houses->useHouse(thing(kHouse));
  tap("はい");
  ASSERT_TRUE(until([&] { return isInHouse() && isThere(); }, 20));
  frames(30);
  houses->leaveHouse();
  tap("はい");
  std::vector<uint16> heard;
  ASSERT_TRUE(until(
      [&] {
        // Taken before the condition is judged, so that what was heard up to the last round is
        // kept, too. Each call empties the server's list, hence the gathering.
        std::ranges::copy(world.islands.takeHeard(), std::back_inserter(heard));
        return !isInHouse();
      },
      20));
  // Moves before the request to leave are in order, as the player still walks in the room. From
  // this packet on there may be none until the client is outside.
  const auto out = std::ranges::find(heard, PI_HouseOut);
  ASSERT_NE(out, heard.end());
  EXPECT_EQ(std::count(out, heard.end(), PI_Move), 0);
}

/// The server has the player on the next one already, where others would see them at that place.
TEST_F(Island, tellsNoPlaceOfAnIslandThatIsBeingLeft) {
  travel();
  // Turns false when the player of the old island is gone, which marks the end of the time in
  // which a wrong place could be told.
  const auto leaving = Player::Instance();
  ASSERT_EQ(result(ownIslandLogin(LOGIN_MODE_INVIT, {})), Passage::Granted);
  ASSERT_TRUE(until([&] { return !leaving; }));
  // Taken as soon as the old player is gone, before the new one has its own places to tell.
  const auto heard = world.islands.takeHeard();
  const auto login = std::ranges::find(heard, PI_IslandLogin);
  ASSERT_NE(login, heard.end());
  EXPECT_EQ(std::count(login, heard.end(), PI_Move), 0);
}

TEST_F(Island, isNoHouseThatOpensWhileThePlayerComesBack) {
  travel();
  world.islands.mishap(PI_HouseIn, Mishap::Late);
  IslandHouseManager::Instance()->useHouse(thing(kHouse));
  tap("はい");
  ASSERT_TRUE(shows("通信がタイムアウトしました", 20));
  tap("OK");
  ASSERT_EQ(result(ownIslandLogin(LOGIN_MODE_EDIT)), Passage::Granted);
  ASSERT_TRUE(until([] { return !isThere(); }));
  // The late yes to the first house has to arrive while the player is on the way. Holding back
  // PI_HouseOut keeps the client's step out unanswered meanwhile, and whatever the order, the
  // player must end up outside among the 8 things.
  world.islands.mishap(PI_HouseOut, Mishap::Late);
  world.islands.mishap(PI_HouseIn, Mishap::None);
  ASSERT_TRUE(until(isThere));
  EXPECT_EQ(things().getObjnum(), kAtFirst);
}

TEST_F(Island, hasAHouseThatStaysFurnished) {
  travel();
  auto houses = IslandHouseManager::Instance();
  const auto area = IslandAreaManager::Instance();
  for (int visit = 0; visit < 2; ++visit) {
    const auto bridge = thing(kBridge)->pose().at;
    // Drops the player from 3 above the ground at the bridge. The height is read after 30 frames,
    // when they have come to rest, and is what leaving the house has to restore.
    Player::Instance()->m_position = {bridge.x, area->ground.getHeight(bridge) + 3, bridge.y};
    frames(30);
    const float height = player().y;
    houses->useHouse(thing(kHouse));
    tap("はい");
    ASSERT_TRUE(until([&] { return area->isInHouse() && isThere(); })) << visit;
    // Nothing on the first visit, one window on the second: the number of the visit is also the
    // number of things expected.
    EXPECT_EQ(things().getObjnum(), visit);
    frames(30);
    if (visit == 0) {
      const int32 windows = inBag(kWindow);
      ASSERT_TRUE(build(kWindow, {8, 21}));
      // The place is taken by the first window. "いいえ" and "return" give the second one back, so
      // one thing stands and the bag is short of one, not two.
      build(kWindow, {8, 21});  // it would hang in the other one
      tap("いいえ", "return");
      frames(10);
      EXPECT_EQ(things().getObjnum(), 1);
      EXPECT_EQ(inBag(kWindow), windows - 1);
    }
    houses->leaveHouse();
    tap("はい");
    ASSERT_TRUE(until([&] { return !area->isInHouse() && isThere(); })) << visit;
    EXPECT_EQ(things().getObjnum(), kAtFirst);
    frames(30);
    EXPECT_NEAR(player().y, height, .1f) << "on the bridge, as before";
  }
}

/// The server has given it one, though nobody was there to hear of it.
TEST_F(Island, asksForOnePlaceForEachHouse) {
  constexpr int32 kNils = 2105, kPlace = 2;
  const ExpectError any("");
  travel();
  const struct {
    const char* meanwhile;
    Mishap mishap;
    // Whose island the player goes to while the answer is outstanding. 0 stands for none: the link
    // breaks instead, and the test waits for the reconnection.
    int32 goal;
  } kCases[] = {
      {"the island has begun anew", Mishap::Late, customer().loginAvatarUuid},
      {"the player is a guest elsewhere", Mishap::Late, kNils},
      {"the link has broken", Mishap::Cut, 0},
  };
  // Takes the place away again after each case, so that the next one begins with a house that has
  // none. The layout is saved first, since goHome() reads back what the server has.
  const auto empty = [&] {
    result(IslandLayout::save());
    world.islands.tell("Mira",
                       [](auto& mira) { mira.template part<sample::Islands>().at(kPlace) = {}; });
    goHome();
    EXPECT_EQ(thing(kHouse)->inside(), 0) << "nothing is where the house says";
  };
  for (const auto& [meanwhile, mishap, goal] : kCases) {
    SCOPED_TRACE(meanwhile);
    world.islands.mishap(PI_HouseAdd, mishap);
    IslandHouseManager::Instance()->useHouse(thing(kHouse));
    tap("はい");
    if (goal) {
      slow = 0;  // the log has begun anew
      ASSERT_TRUE(isLetGoOn());
      goToIsland(goal, goal == kNils ? LOGIN_MODE_INVIT : LOGIN_MODE_EDIT);
    } else {
      ASSERT_TRUE(reaches("Reconnect"));
    }
    world.islands.mishap(PI_HouseAdd, Mishap::None);
    // The house can be looked up only on the player's own island, so a guest has to return first.
    if (goal == kNils) goHome();
    // Nothing asks a second time here: the place of the first request has to find its house,
    // although the island has been left and built anew.
    EXPECT_TRUE(until([] { return isThere() && thing(kHouse)->inside() == kPlace; }));
    empty();
  }
}

/// However late the server grants the first one its place.
TEST_F(Island, letsNoTwoHousesShareAPlace) {
  constexpr int32 kOther = 9, kPlace = 2;
  travel();
  const auto ask = [&](int32 house) {
    IslandHouseManager::Instance()->useHouse(thing(house));
    tap("はい");
  };
  // What happens while the first house still waits. The second house is merely used, without a
  // yes; the other case takes the player off the island and back.
  const std::pair<const char*, std::function<void()>> kCases[] = {
      {"the other one asks for a place, too",
       [] { IslandHouseManager::Instance()->useHouse(thing(kOther)); }},
      {"the island has begun anew", [&] { goHome(); }},
  };
  for (const auto& [meanwhile, act] : kCases) {
    SCOPED_TRACE(meanwhile);
    result(IslandLayout::save());
    world.islands.tell("Mira", [=](auto& mira) {
      auto& islands = mira.template part<sample::Islands>();
      // The server's list for island 1; inside this function it hides the things() of the fixture.
      auto& things = islands.at(1).things;
      // The second case finds the other house left by the first, and a second entry with the same
      // uuid would make thing(kOther) ambiguous.
      if (!std::ranges::count(things, kOther, &ArangeObjectPacket::arangeUuid))
        things.push_back({sample::kHouse, kOther, 1, 0, 44, 0, 40, 0});
      // Emptied on the server, then read by goHome(), so that the house has to ask for a place
      // again.
      islands.at(kPlace) = {};
    });
    goHome();
    world.islands.mishap(PI_HouseAdd, Mishap::Held);
    slow = 0;  // the log has begun anew
    ask(kHouse);
    ASSERT_TRUE(isLetGoOn());
    // Between the request and its answer, which is the only time in which the place could go to
    // the wrong house.
    act();
    frames(30);
    world.islands.mishap(PI_HouseAdd, Mishap::None);
    EXPECT_TRUE(until([] { return thing(kHouse)->inside() == kPlace; }, 5));
    EXPECT_EQ(thing(kOther)->inside(), 0);
  }
}

/// Nobody but who has asked can tell then which house it is for.
TEST_F(Island, findsTheInsideThatALostLinkHeldBack) {
  constexpr int32 kOther = 9, kPlace = 2;
  const ExpectError any("");
  travel();
  // Each case makes it impossible to tell from the islands alone whose place it is. The second
  // begins by emptying island 3, which undoes the first.
  const std::pair<const char*, std::function<void(sample::Islands&)>> kCases[] = {
      {"it may be for a house on another island",
       [](auto& islands) { islands.at(3) = {sample::kLand + 1}; }},
      {"there is another house",
       [](auto& islands) {
         islands.at(3) = {};
         islands.at(1).things.push_back({sample::kHouse, kOther, 1, 0, 44, 0, 40, 0});
       }},
  };
  for (const auto& [why, prepare] : kCases) {
    SCOPED_TRACE(why);
    result(IslandLayout::save());
    world.islands.tell("Mira", [&](auto& mira) {
      auto& islands = mira.template part<sample::Islands>();
      islands.at(kPlace) = {};
      prepare(islands);
    });
    goHome();
    ASSERT_EQ(thing(kHouse)->inside(), 0);
    // The link breaks over the request, so the answer never comes. After the reconnection the
    // place has to be matched with the house that had asked, which the client must remember across
    // the break.
    world.islands.mishap(PI_HouseAdd, Mishap::Cut);
    IslandHouseManager::Instance()->useHouse(thing(kHouse));
    tap("はい");
    ASSERT_TRUE(reaches("Reconnect"));
    world.islands.mishap(PI_HouseAdd, Mishap::None);
    ASSERT_TRUE(until(isThere));
    EXPECT_EQ(thing(kHouse)->inside(), kPlace);
  }
  // Only after the loop, as the other house stands there only since the last case.
  EXPECT_EQ(thing(kOther)->inside(), 0);
}

TEST_F(Island, findsTheInsideOfAHouseThatIsBuiltAgain) {
  travel();
  world.islands.mishap(PI_HouseAdd, Mishap::Late);
  // The house must have no place, or using it would not ask for one. goHome() makes the client
  // read the change.
  world.islands.tell("Mira", [](auto& mira) { mira.template part<sample::Islands>().at(2) = {}; });
  goHome();
  IslandHouseManager::Instance()->useHouse(thing(kHouse));
  tap("はい");
  ASSERT_TRUE(isLetGoOn());
  // Packed and saved while the request is under way, so the place is granted to a house that no
  // longer stands.
  result(things().pack(thing(kHouse)));
  result(IslandLayout::save());
  world.islands.mishap(PI_HouseAdd, Mishap::None);
  frames(30);
  const auto again = build(sample::kHouse, {40, 27});
  IslandHouseManager::Instance()->useHouse(again);
  // Read directly after the use, without a frame between. An answer from the server could not be
  // there yet, so 2 has to be known already.
  EXPECT_EQ(again->inside(), 2) << "none is asked for twice";
}

TEST_F(Island, packsOnlyWhatTheBagAndTheServerTake) {
  using enum IslandObjectManager::Packed;
  travel();
  enterHouse();
  frames(30);
  // A window hung inside is what keeps the house from being packed: an empty one would not show
  // the refusal.
  build(kWindow, {8, 21});
  IslandHouseManager::Instance()->leaveHouse();
  tap("はい");
  ASSERT_TRUE(until([] { return !IslandAreaManager::Instance()->isInHouse() && isThere(); }));
  EXPECT_EQ(result(things().pack(thing(kHouse))), REFUSED);

  const auto before = fillBag();
  EXPECT_EQ(result(things().pack(thing(kBridge))), BAG_IS_FULL);
  // Nothing may be taken away when there is no room: the count below is still 8.
  EXPECT_EQ(result(packAll()), BAG_IS_FULL);
  EXPECT_EQ(things().getObjnum(), kAtFirst);

  customer().part<ItemBag>().set(before);
  // Reports the refusal of the house although the other 7 of the 8 things did go into the bag. The
  // result speaks of what stayed behind, not of nothing having happened.
  EXPECT_EQ(result(packAll()), REFUSED);
  EXPECT_EQ(things().getObjnum(), 1) << "the house stays";
  EXPECT_EQ(kept(51002), 1) << "the server has heard of the bridge";
}

TEST_F(Island, hasWallsThatTakeAlongWhatHangsOnThem) {
  travel();
  enterHouse();
  frames(30);
  const auto first = things().CreateObj(kWall, {8, 8});
  const auto wall = build(kWall, {12, 14}), window = build(kWindow, {12, 14});
  ASSERT_TRUE(first && wall && window);
  result(things().pack(first));
  IslandMoveObject::hold(wall, /*isNew=*/false);
  frames(2);
  // While a thing is in hand the pad moves it and not the player, whose way has to remain zero
  // during the drag.
  const Vector2 pad = driver.find("MovePad").area.center();
  driver.drag(pad, pad + Vector2{60, 0}, .4);
  EXPECT_EQ(Player::Instance()->walk.way, Vector2());
  frames(10);
  tap("finish");
  frames(5);
  // How far the wall went does not matter, only that it moved. Otherwise the comparison with the
  // window would hold without anything having been done.
  EXPECT_NE(wall->pose().at, Vector2(12, 14));
  EXPECT_EQ(window->pose().at, wall->pose().at);
  // The accepted pose has to follow as well as the present one, so that the window is not left
  // behind when its wall is settled.
  EXPECT_EQ(window->accepted().at, wall->accepted().at);

  // Made at the very place of the old wall, where the window hangs. Moving the new one must not
  // take along a window that belongs to the other.
  const auto another = things().CreateObj(kWall, wall->pose().at);
  ASSERT_TRUE(another);
  IslandMoveObject::hold(another, /*isNew=*/true);
  another->setPose({{8, 8}});
  frames(2);
  EXPECT_EQ(window->pose().at, wall->pose().at) << "a new wall has none yet";
}

TEST_F(Island, letsNobodyWalkOnWhoUsesAThingOrTakesItInHand) {
  travel();
  auto player = Player::Instance();
  player->setMoveValue(1, 0);
  EXPECT_TRUE(useThing(thing(kHouse)));
  EXPECT_EQ(player->walk.way, Vector2());
  // Walks again before the second check, which gives hold() something to stop and shows that the
  // first stop was not for good.
  player->setMoveValue(1, 0);
  EXPECT_NE(player->walk.way, Vector2());
  IslandMoveObject::hold(thing(kBridge), /*isNew=*/false);
  EXPECT_EQ(player->walk.way, Vector2());
}

TEST_F(Island, hasHousesWithAWayOutOverACarpet) {
  travel();
  enterHouse();
  const auto area = IslandAreaManager::Instance();
  const Vector2 door = area->door()->middle();
  ASSERT_TRUE(build(kCarpet, door));
  // At .2 from the middle of the door the carpet must not be offered, or it would be in the way of
  // leaving; at 2 it must. The 1 below merely parts these two.
  for (const float way : {.2f, 2.f}) {
    Player::Instance()->UpdatePositionWithHeight(door.x + .4f, door.y + way);
    things().SearchNearObject();
    EXPECT_EQ(bool(things().getNearObj()), way > 1) << "further in it can be picked up";
  }
}

/// Visitors walk through open doors alone, and close none on themselves.
TEST_F(Island, hasPartsForItsHouses) {
  travel();
  enterHouse();
  const auto area = IslandAreaManager::Instance();
  frames(30);
  // No place is given here, so the client chooses one. If the choice were bad, "finish" would be
  // refused and the thing would still be in hand.
  IslandTools::place(kBench);
  tap("finish");
  frames(10);
  ASSERT_FALSE(findAny<IslandMoveObject>()) << "it begins where it can stand";
  result(packAll());
  ASSERT_TRUE(build(kCarpet, {8, 16}));
  // The carpet lies at 8, 16 and the wall would be at 9, 17, so they meet only at a corner. The
  // wall is packed again to leave the room free for the door.
  const auto wall = things().CreateObj(kWall, {9, 17});
  EXPECT_FALSE(things().CheckHeight(*wall)) << "it would stand on the carpet's corner";
  result(things().pack(wall));
  const auto door = build(kDoor, {8, 20});
  ASSERT_TRUE(door);

  // Sets the scene to the one in which the player has visitors, and puts the door down again so
  // that it takes on what holds there.
  islandScene() = ISLAND_SCENE_MYINVIT;
  things().putDown(*door);
  // A closed door raises the ground at its place to the height of a wall, and that is how it stops
  // people. The height is therefore the truest sign of its state.
  const auto isClosed = [&] { return area->ground.getHeight(door->pose().at) >= kWallHeight; };
  // Chooses the door as the near thing by hand, touches the screen, and gives it 40 frames to
  // move. Returns the state afterwards, so false means open.
  const auto use = [&] {
    things().setNearObj(door);
    things().isTouchDownSingle({640, 360}, {});
    frames(40);
    return isClosed();
  };
  EXPECT_TRUE(isClosed());
  frames(1);
  EXPECT_LT(door->m_position.y, kHighestGround) << "it stands on the floor, not on what it closed";
  EXPECT_FALSE(use());
  // Right in the doorway. Closing would raise the ground under the player, so the touch has to
  // leave the door open; from 3 further off, at 17, it closes.
  Player::Instance()->UpdatePositionWithHeight(8, 20);
  EXPECT_FALSE(use()) << "the player stands in it";
  Player::Instance()->UpdatePositionWithHeight(8, 17);
  EXPECT_TRUE(use());
}

TEST_F(Island, showsWhatIsBeforeTheCamera) {
  travel();
  for (const auto& [yaw, isSeen] : {std::pair{0.f, true}, {180.f, false}}) {
    // Set anew in each round, so that only the direction of the camera differs between the two.
    Player::Instance()->UpdatePositionWithHeight(32, 24);
    fieldCamera().SetRotationY(yaw);
    frames(30);
    EXPECT_EQ(thing(kBridge)->GetVisibility(), isSeen) << yaw;
  }
}

TEST_F(Island, isLookedAtFromAfar) {
  travel();
  const auto looksAt = [](Vector3 place) {
    // Height is left out, as the camera looks at a point that need not lie on the ground.
    const Vector3 way = fieldCamera().getCenter() - place;
    return length(Vector2{way.x, way.z}) < 1;
  };
  std::set<int32> seen;
  // Each look has to pass on to another thing; three looks at the same one would leave a single
  // uuid in the set.
  for (int32 i = 0; i < 3; ++i) {
    IslandTools::look();
    seen.insert(things().getNearObj()->uuid());
    EXPECT_TRUE(until([&] { return looksAt(things().getNearObj()->m_position); }));
  }
  EXPECT_EQ(seen.size(), 3u);
  tap("return");
  EXPECT_TRUE(until([&] { return looksAt(player()); }));

  IslandTools::lookAt(kBridge);
  EXPECT_TRUE(until([&] { return looksAt(thing(kBridge)->m_position); }));
  // The phone's key ends the look here and goes no further. Otherwise it would bring up the
  // question whether to end the game.
  driver.back();
  EXPECT_TRUE(until([&] { return looksAt(player()); }));
  EXPECT_FALSE(sees("ゲームを終了しますか？"));
}

TEST_F(Island, forgetsNoGuestBeforeThePlayerGoes) {
  travel();
  auto& guests = customer().part<Neighbours>();
  guests.SetPosition({.uuid = kNobody});
  // 270 frames without news of the guest must not be taken for their going. Entering the house
  // does clear the list, as others are near in there.
  frames(9 * 30);
  EXPECT_TRUE(guests.find(kNobody));
  enterHouse();
  EXPECT_FALSE(guests.find(kNobody));
}

TEST_F(Island, losesNothingWithItsLink) {
  travel();
  const int32 benches = inBag(kBench);
  // Built but not saved by the test, so the bench has to get to the server in spite of the break
  // that follows.
  const auto uuid = build(kBench, {30, 28})->uuid();
  ExpectError cut("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(isThere));
  EXPECT_TRUE(thing(uuid));
  EXPECT_EQ(inBag(kBench), benches - 1);
}

TEST_F(Island, countsEachThingOnceHoweverLateALayoutIsAnswered) {
  travel();
  const int32 benches = inBag(kBench);
  const auto answer = [&](Mishap mishap) { world.islands.mishap(PI_IslandWriteArange, mishap); };
  answer(Mishap::Late);
  build(kBench, {30, 28});
  // No answer means false, though the layout may yet be taken. The client must neither give the
  // bench back nor charge it twice.
  EXPECT_FALSE(result(IslandLayout::save()));
  // Asks for the bag while the layout is unanswered. The list that comes must not undo the
  // client's own count, and neither must the one asked for after the answer.
  SendItemList();
  frames(30);
  EXPECT_EQ(inBag(kBench), benches - 1) << "the server counts it, and so does the client";
  answer(Mishap::None);
  frames(30);
  SendItemList();
  frames(30);
  EXPECT_EQ(inBag(kBench), benches - 1);

  answer(Mishap::Late);
  build(kBench, {34, 28});
  // Not awaited, so that two layouts are under way at once, the second with one thing more than
  // the first.
  const auto first = IslandLayout::save();
  build(kMusicBox, {30, 33});
  const auto second = IslandLayout::save();
  IslandTools::place(kBench);
  answer(Mishap::None);
  EXPECT_TRUE(until([&] { return first.done() && second.done(); }, 5));
  frames(30);
  EXPECT_EQ(kept(kBench), benches - 2);
  // Two benches stand and a third is in hand. The server knows of two, hence benches - 2 there,
  // while the client has taken out three.
  EXPECT_EQ(inBag(kBench), benches - 3) << "one is in the player's hand";
}

TEST_F(Island, showsWhatTheServerHasWhenItRefusesALayout) {
  travel();
  for (const bool isLate : {false, true}) {
    SCOPED_TRACE(isLate);
    world.islands.mishap(PI_IslandWriteArange, isLate ? Mishap::Late : Mishap::Refused);
    build(kBench, {30, 28});
    EXPECT_FALSE(result(IslandLayout::save()));
    // Lets the late answer through as a refusal. In the first round it changes nothing, since the
    // refusal has already come.
    world.islands.mishap(PI_IslandWriteArange, Mishap::Refused);
    // The bench goes and the 8 things of the server's layout stand again, which also gives the
    // second round a clean start.
    EXPECT_TRUE(until([] { return isThere() && things().getObjnum() == kAtFirst; }));
    EXPECT_TRUE(until([] { return isLogged("アイランドの保存：失敗しました"); }, 5));
  }
}

/// The player learns of it where they miss it.
TEST_F(Island, tellsAtHomeOfALayoutThatWasRefusedAsThePlayerLeft) {
  travel();
  // Delays the traffic, so that the refusal arrives when the player is no longer on the island
  // where they built.
  world.obey("lag 0.3");
  for (const char* way : {"アイランドに入りなおす", "ゲームへ"}) {
    SCOPED_TRACE(way);
    build(kBench, {30, 28});
    world.islands.mishap(PI_IslandWriteArange, Mishap::Refused);
    tap("menu", "移動・終了", way);
    // The two ways lead to different scenes. From the field the test has to go to the islands
    // itself, while the other way leads there on its own.
    ASSERT_TRUE(until([] { return plays() || activeScene() == "IslandConnect"; }));
    if (plays()) goToIslands();
    goOn();
    EXPECT_EQ(things().getObjnum(), kAtFirst);
    EXPECT_TRUE(until([] { return isLogged("アイランドの保存：失敗しました"); }, 5));
  }
}

/// What was built has no answer then, and stands there the next time.
TEST_F(Island, isLeftSoonThoughTheServerIsSilent) {
  travel();
  const auto uuid = build(kBench, {30, 28})->uuid();
  world.islands.mishap(PI_IslandWriteArange, Mishap::Late);
  tap("menu", "移動・終了", "タイトルへ");
  // The limit of 8 is the point of the test: the way out must not wait for an answer that does not
  // come.
  ASSERT_TRUE(until([] { return activeScene() == "Title"; }, 8));
  world.islands.mishap(PI_IslandWriteArange, Mishap::None);
  travel();
  EXPECT_TRUE(thing(uuid));
}

TEST_F(Island, isEnteredOnceThoughALayoutIsRefusedOnTheWay) {
  travel();
  world.islands.mishap(PI_IslandWriteArange, Mishap::Late);
  build(kBench, {30, 28});
  EXPECT_FALSE(result(IslandLayout::save()));
  // Forgets the login by which the player first came, so that the count at the end begins at 0.
  world.islands.takeHeard();
  ASSERT_EQ(result(ownIslandLogin(LOGIN_MODE_EDIT)), Passage::Granted);
  // A refusal normally brings the island up anew. As the player is already on the way to it, that
  // must not lead to a second login.
  world.islands.mishap(PI_IslandWriteArange, Mishap::Refused);
  ASSERT_TRUE(until([] { return !isThere(); }));
  ASSERT_TRUE(until(isThere));
  frames(60);
  EXPECT_TRUE(isThere());
  EXPECT_EQ(std::ranges::count(world.islands.takeHeard(), PI_IslandLogin), 1);
  EXPECT_EQ(things().getObjnum(), kAtFirst);
}

TEST_F(Island, keepsWhatIsBuiltWhileTheWayToItIsLate) {
  travel();
  const int32 benches = inBag(kBench);
  for (const auto mode : {LOGIN_MODE_EDIT, LOGIN_MODE_INVIT}) {
    SCOPED_TRACE(mode);
    world.islands.mishap(PI_IslandLogin, Mishap::Late);
    // The player stays and may go on building, although the server's yes is still to come and will
    // take them away after all.
    EXPECT_EQ(result(ownIslandLogin(mode)), Passage::Unanswered);
    const auto uuid = build(kBench, {mode == LOGIN_MODE_EDIT ? 30.f : 34.f, 28})->uuid();
    world.islands.mishap(PI_IslandLogin, Mishap::None);
    ASSERT_TRUE(until([] { return !isThere(); }));
    ASSERT_TRUE(until(isThere));
    frames(30);
    EXPECT_TRUE(thing(uuid));
    // The mode serves as the number of benches built so far: 1 after the first round and 2 after
    // the second. Other modes, or another order, would need a count of their own.
    EXPECT_EQ(inBag(kBench), benches - mode);
    EXPECT_EQ(kept(kBench), benches - mode);
  }
}

/// What stands there when the player comes back is built upon.
TEST_F(Island, showsWhatACutLinkHeldBackThoughTheServerTakesItLate) {
  const ExpectError any("");
  travel();
  for (const bool isTaken : {true, false}) {
    SCOPED_TRACE(isTaken);
    // Counted in each round, since the bench of the first one was taken and stays out of the bag.
    const int32 benches = inBag(kBench);
    const auto uuid = build(kBench, {isTaken ? 30.f : 34.f, 28})->uuid();
    world.islands.mishap(PI_IslandWriteArange, Mishap::Late);
    world.obey("cut");
    ASSERT_TRUE(reaches("Reconnect"));
    ASSERT_TRUE(until(isThere));
    EXPECT_TRUE(thing(uuid));
    // Only now does the server decide, after the player has come back and seen the bench standing.
    world.islands.mishap(PI_IslandWriteArange, isTaken ? Mishap::None : Mishap::Refused);
    // isTaken counts as 1 or 0: a bench that was taken is missing from the bag, a refused one is
    // back in it.
    EXPECT_TRUE(until([&] { return inBag(kBench) == benches - isTaken; }, 5));
    EXPECT_TRUE(until([&] { return isThere() && bool(thing(uuid)) == isTaken; }, 20));
    EXPECT_EQ(kept(kBench), benches - isTaken);
  }
}

TEST_F(Island, losesNothingWhenTheNextLinkBreaksToo) {
  const ExpectError any("");
  travel();
  const auto uuid = build(kBench, {30, 28})->uuid();
  // Hits the layout when it is sent again over the new link, so that the second try fails as the
  // first did. The client has to keep the bench until travel() gives it a third.
  world.islands.mishap(PI_IslandWriteArange, Mishap::HangUp);
  world.obey("cut");
  ASSERT_TRUE(shows("通信エラー", 60));
  world.islands.mishap(PI_IslandWriteArange, Mishap::None);
  travel();
  EXPECT_TRUE(thing(uuid));
}

/// It may be where nothing can stand, such as where everybody arrives.
TEST_F(Island, leavesInTheBagWhatWasNeverPutDown) {
  travel();
  const int32 benches = inBag(kBench);
  // Made and held, but never confirmed, so the bench is out of the bag without being part of the
  // layout.
  const auto take = [] { IslandMoveObject::hold(things().CreateObj(kBench, {24, 26}), true); };
  const auto expectNothingNew = [=](const char* after) {
    EXPECT_EQ(things().getObjnum(), kAtFirst) << after;
    EXPECT_EQ(inBag(kBench), benches) << after;
  };
  take();
  goToField();
  ASSERT_TRUE(until(plays));
  goToIslands();
  goOn();
  expectNothingNew("the player left");
  take();
  ExpectError cut("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(isThere));
  expectNothingNew("the link was cut");

  world.islands.tell("Mira", [](auto& mira) { mira.template part<sample::Islands>().at(2) = {}; });
  goHome();
  // Holds back the place so that the answer comes while the bench is in hand. The layout that is
  // saved after it must contain the house's place and not the bench.
  world.islands.mishap(PI_HouseAdd, Mishap::Late);
  IslandHouseManager::Instance()->useHouse(thing(kHouse));
  tap("はい");
  slow = 0;  // the log has begun anew
  ASSERT_TRUE(isLetGoOn());
  take();
  world.islands.mishap(PI_HouseAdd, Mishap::None);
  ASSERT_TRUE(until([] { return thing(kHouse)->inside() == 2; }));
  result(IslandLayout::save());
  frames(30);
  EXPECT_EQ(inBag(kBench), benches - 1) << "it is still in the player's hand";
  // Reads back what the server has. Had the bench been saved along with the house, it would stand
  // here now.
  goHome();
  expectNothingNew("the server gave a house its place meanwhile");
  EXPECT_EQ(thing(kHouse)->inside(), 2);
}

/// What can go wrong with a thing in the player's hands, and what stands in the end.
TEST_F(Island, putsThingsOnlyWhereTheyCanStand) {
  travel();
  const int32 benches = inBag(kBench);
  const struct {
    const char* what;
    Vector2 at;
    std::vector<const char*> taps;
    bool stands;
  } kEdits[] = {
      {"and another, but not that", {30, 28}, {"another", "return"}, true},
      {"free ground", {24, 30}, {"finish"}, true},
      {"on the bench", {30, 28}, {"finish", "OK", "return"}, false},
      {"changed their mind", {24, 26}, {"return"}, false},
      {"by the phone's key", {24, 26}, {}, false},
  };
  int32 placed = 0;
  for (const auto& [what, at, taps, stands] : kEdits) {
    const auto made = things().CreateObj(kBench, at);
    IslandMoveObject::hold(made, /*isNew=*/true);
    for (const char* button : taps) {
      tap(button);
      frames(10);
    }
    // No buttons stands for the phone's own key, which has to do the same as "return".
    if (taps.empty()) driver.back();
    placed += stands;
    // The handle turns false once the thing is gone, so it tells whether the very thing that was
    // made still stands.
    EXPECT_EQ(bool(made), stands) << what;
    EXPECT_EQ(inBag(kBench), benches - placed) << what;
    EXPECT_EQ(uiSurroundings().headerType(), HeaderDisplayType::IslandStatus) << what;
  }
  // A thing that stood before must go back to its old pose on "return", not into the bag as a new
  // one does.
  const auto before = thing(kBridge)->pose();
  IslandMoveObject::hold(thing(kBridge), /*isNew=*/false);
  thing(kBridge)->turn(90);
  tap("return");
  frames(10);
  EXPECT_EQ(thing(kBridge)->pose(), before);

  const auto bench = things().CreateObj(kBench, {24, 26});
  IslandMoveObject::hold(bench, /*isNew=*/true);
  // With no room left "return" cannot give the bench back. After the message is answered, "finish"
  // has to settle it where it is, as a solid thing.
  fillBag();  // out of letters, meanwhile
  tap("return", "OK", "finish");
  frames(10);
  EXPECT_TRUE(bench && bench->inTheWay) << "it has to stay, but not as a ghost";
}

TEST_F(Island, takesOneThingAfterAnotherAndCountsThem) {
  travel();
  IslandMoveObject::hold(things().CreateObj(kBench, {30, 28}), /*isNew=*/true);
  // "another" puts the first bench down and takes a second in hand, and both count: 8 + 2 gives
  // "10/128".
  tap("direction", "another");
  frames(10);
  EXPECT_TRUE(sees(fmt::format("{}/128", kAtFirst + 2)));
  EXPECT_TRUE(sees("向きを決めてください")) << "as the last one";
}

TEST_F(Island, letsGameMastersTryThingsOut) {
  travel();
  gamemasterOnlyCommand("/putheight");
  // The last number is how many things are added, hence the 8 + 2 below.
  gamemasterOnlyCommand("/randobjn 0 2");
  EXPECT_EQ(things().getObjnum(), kAtFirst + 2);
  // Something that is no number has to be turned down with a message; the same command with
  // numbers goes through and reports the item.
  gamemasterOnlyCommand("/setsize 51002 x 3");
  EXPECT_TRUE(until([] { return isLogged("不正文字入力/setsize"); }, 5));
  gamemasterOnlyCommand("/setsize 51002 1 3");
  EXPECT_TRUE(until([] { return isLogged("itemID=51002"); }, 5));
}

}  // namespace
}  // namespace morva
