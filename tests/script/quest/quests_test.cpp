// The list of what a player has been asked to do.
#include "foundation/localized_text.h"
#include "gfx/camera_manager.h"
#include "net/packets/avatar.h"
#include "net/packets/growth.h"
#include "net/packets/monster.h"
#include "net/packets/script.h"
#include "net/requests/area_for_party.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/guild_quests.h"
#include "sampleworld/world/missions.h"
#include "sampleworld/world/monsters.h"
#include "scenes/game/touch.h"
#include "script/engine/script_manager.h"
#include "script/quest/menu_mission_and_quest_list.h"
#include "script/quest/quest_manager.h"
#include "script/ui/scroll_dialog.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/guild_home.h"
#include "state/guild_quest.h"
#include "state/mission.h"
#include "state/monster.h"
#include "state/script_marks.h"
#include "state/server_info.h"
#include "state/status.h"
#include "tests/in_game.h"
#include "tests/net/received.h"
#include "ui/log/text_log.h"
#include "ui/ui_hierarchy_manager.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"

namespace morva {
namespace {

// Starts each test with the list already open for Tobin. heard takes the message ids that the
// sample server has received and is true as soon as one of them is PI_QuestGiveup, since a count
// above zero converts to true.
struct QuestList : InGame {
  void SetUp() override { open("UI_Menu_MissionAndQuestList", "Tobin"); }
  static bool heard(const std::vector<uint16>& messages) {
    return std::ranges::count(messages, PI_QuestGiveup);
  }
};

TEST_F(QuestList, tellsWhatIsToBeDone) {
  ASSERT_TRUE(shows("畑を守れ", 5));
  EXPECT_FALSE(sees("あきらめる")) << "nothing is chosen yet";
  tap("はじめの一歩");
  EXPECT_TRUE(shows("話しかけてみよう。", 5) && !sees("あきらめる")) << "missions stay";
  tap("畑を守れ");
  EXPECT_TRUE(shows("ころころ茸", 5) && sees("0/3") && sees("あきらめる"));
  QuestManager::Instance()->countDefeat("ころころ茸");
  frames(2);
  EXPECT_TRUE(sees("1/3"));
  customer().part<Missions>().list.array[1].enemy[0].name = "ころころ茸#2";  // another kind of it
  // Writing into the state tells nobody, so the event is raised by hand to make the page read the
  // list again. What follows the # keeps kinds apart and must not reach the screen.
  customer().raise(CHANGE_FLAG::EVENT);
  frames(5);
  EXPECT_TRUE(sees("ころころ茸") && !sees("#2"));
  tap("guilds");
  frames(2);
  EXPECT_FALSE(sees("畑を守れ"));
}

/// After a pause all news comes at once: somebody fights it again already.
TEST_F(QuestList, countsWhatHasGrownAgainSinceItWasBeaten) {
  // One and the same mushroom under three ids: it is beaten as 900'001, then becomes 900'002 and
  // 900'003.
  constexpr int32 kMushroom = 26001, kBeaten = 900'001, kGrown = 900'002, kClaimed = 900'003;
  received(PI_MonsterAppear, MonsterPacket{kBeaten, kMushroom, 0, PacketPosition::at(50, 130)});
  frames(5);
  // No frame runs between these messages, so the id named in the experience has been replaced
  // twice by the time the next frame comes.
  received(PI_MonsterDie, MonsterDiePacket{kBeaten});
  received(PI_ExpChange,
           ExpChangePacketRes{
               .playeruuid = customer().loginAvatarUuid, .monsteruuid = kBeaten, .addexp = 1});
  received(PI_MonsterRegrowth, MonsterRegrowthPacketRes{kBeaten, kGrown, 0});
  received(PI_MonsterRegrowth, MonsterRegrowthPacketRes{kGrown, kClaimed, 77});
  tap("畑を守れ");
  EXPECT_TRUE(shows("1/3", 5));
  frames(60);  // the log takes its time
  const auto line = getRString("format_native_defeated", "ころころ茸");
  EXPECT_EQ(std::ranges::count(textLog().GetLogList(), line, &TextLogData::m_str), 1);
  // The old ids are needed only until the defeat has been counted; kept, they would pile up with
  // each regrowth.
  EXPECT_TRUE(customer().part<NativeMonsterManager>().former.empty()) << "an evening has thousands";
}

// Both entries want the same monster. One becomes the mission and the other the first quest, and
// each has to keep its own count; goals looked up by the monster's name alone would mix up 4 and
// 2.
TEST_F(QuestList, countsDefeatsForTheOneThatWantsThem) {
  customer().part<Missions>().list.array = {
      {.id = 3, .title = "mission", .enemy = {{"a", 4, 10}}},
      {.id = 100'003, .title = "quest", .enemy = {{"a", 2, 10}}},
  };
  customer().raise(CHANGE_FLAG::EVENT);
  frames(5);
  const auto quests = QuestManager::Instance();
  EXPECT_EQ(quests->mission().goals[0].now, 4);
  EXPECT_EQ(quests->quests()[0].goals[0].now, 2);
}

/// From anywhere; and who is there stays there.
TEST_F(QuestList, leadsToTheGuildsHome) {
  world.obey("guildjoin Ada");
  ASSERT_TRUE(until([] { return customer().part<GuildHome>().data.has_value(); }, 5));
  // The home lies in another world, so a question comes first. The answer is No, and the page of
  // guild quests must still be there.
  tap("guilds", "home", "いいえ");
  frames(10);
  EXPECT_TRUE(sees("きのこ狩り(20P)")) << "it is in another world";
  // Without another world to change to, the question falls away and the tap below warps at once.
  customer().part<GuildHome>().data->port = 0;  // in this world
  const int32 home = customer().part<GuildHome>().data->areaID;
  world.obey("warp 300 50 100");
  ASSERT_TRUE(until([] { return AreaManager::Instance()->getAreaID() == 300 && plays(); }, 20));
  // The first round sets out from area 300. The second begins in the guild's home itself and must
  // come back to it.
  for (int i = 0; i < 2; ++i) {
    UIHierarchyManager::Instance()->AllSubHierarchy();
    openGuildQuests();
    ASSERT_TRUE(
        until([] { return std::ranges::count(Driver::shown(), "home", &ShownThing::id); }, 5));
    tap("home");
    // The warp has to be seen starting, for in the second round the area is already the right one
    // and the next check would pass at once.
    ASSERT_TRUE(until([] { return isWarpExe(); }, 5));
    EXPECT_TRUE(until([=] { return AreaManager::Instance()->getAreaID() == home && plays(); }, 20));
  }
}

TEST_F(QuestList, tellsMembersWhatTheirGuildIsToDo) {
  tap("guilds");
  EXPECT_TRUE(shows("ギルドに加入していません。", 5));
  world.obey("guildjoin Ada");
  ASSERT_TRUE(shows("きのこ狩り(20P)", 5));
  tap("きのこ狩り(20P)");
  EXPECT_TRUE(shows("0/5", 5) && !sees("あきらめる"));
  // Counts on the server's side as if the member had done the deed so many times. The client
  // learns of it only through what it is sent.
  const auto advance = [this](int32 quest, int times) {
    world.willow.tell("Tobin", [=](sample::Person& who) {
      for (int i = 0; i < times; ++i) sample::countForGuild(who, quest);
    });
  };
  advance(sample::kFightingQuest, 5);
  EXPECT_TRUE(until([] { return isLogged("ころころ茸 5/5ギルドクエストを達成しました！"); }, 5));
  advance(sample::kPlayingQuest, 60);
  EXPECT_TRUE(until([] { return isLogged("（分） 60/60ギルドクエストを達成しました！"); }, 5));
}

TEST_F(QuestList, letsPlayersGiveUpTheQuestThatTheyWereAskedAbout) {
  tap("畑を守れ", "giveUp");
  ASSERT_TRUE(shows("はい", 5));
  // Empties what the server has heard so far; whatever the next call returns has come after this
  // point.
  world.willow.takeHeard();
  tap("いいえ");
  frames(10);
  EXPECT_FALSE(heard(world.willow.takeHeard()));

  tap("giveUp");
  ASSERT_TRUE(shows("はい", 5));
  // Meanwhile the other one takes its place
  auto& missions = customer().part<Missions>().list.array;
  // The question on the screen is about the quest in place 1, which now moves to place 2. Were the
  // answer carried out by place, 薬師のたのみ would be given up instead.
  std::swap(missions[1], missions[2]);
  customer().raise(CHANGE_FLAG::EVENT);
  frames(10);
  tap("はい");
  EXPECT_TRUE(until([] { return !sees("畑を守れ"); }, 5));
  EXPECT_TRUE(sees("薬師のたのみ") && !sees("あきらめる"));
}

// ---- The story

struct Story : InGame {
  static Script& script() { return ScriptManager::Instance()->script(); }
  static int32 mission() { return QuestManager::Instance()->mission().number; }
  /// Reads on until nothing more is said.
  void listen() {
    // A talk begins some frames after it is asked for. Without this wait the loop below would take
    // the silence before it for its end.
    ASSERT_TRUE(until([] { return script().isRunning(); }, 10));
    until(
        [&] {
          // One tap at most for each look. The loop stops at a menu too, since there the caller
          // has to choose.
          if (sees("次へ")) tap("next");
          return !script().isRunning() || script().phase == PHASE_SC_MENU;
        },
        60);
  }
  /// Stands before somebody.
  void meet(const char* name, int32 area, int32 x, int32 z) {
    world.obey(fmt::format("warp {} {} {}", area, x, z));
    ASSERT_TRUE(until([&] { return plays() && script().person.name == name; }, 20));
  }
  void choose(const std::string& answer) {
    ASSERT_TRUE(shows(answer, 5));
    tap(answer);
  }
  // Puts the player at a quest on the server. A quest already running isn't started again, so a
  // second call can add just an item; 0 means no item. The client is told last, when both are in
  // place, and gets ten frames to hear it.
  void give(int32 quest, int32 item = 0, int32 count = 0) {
    world.willow.tell("Tobin", [&](sample::Person& who) {
      if (!sample::hasQuest(who, 0, quest)) sample::startQuest(who, 0, quest);
      if (item) sample::give(who, sample::newItem(item, count));
      sample::tellQuests(who);
    });
    frames(10);
  }
  static constexpr const char* kWhatToDo = "何をすればいいですか？";
};

TEST_F(Story, givesTheSparkToWhoHasBeatenItsGuard) {
  enter("Tobin");
  world.willow.tell("Tobin", [](sample::Person& who) {
    sample::startQuest(who, 0, 7);
    sample::tellQuests(who);
  });
  world.obey("warp 500 88 88");
  ASSERT_TRUE(
      until([] { return AreaManager::Instance()->getAreaID() == 500 && !isWarpExe(); }, 20));
  frames(30);
  EXPECT_FALSE(script().isRunning());
  world.willow.tell("Tobin", [](sample::Person& who) {
    for (auto& monster : sample::monstersOf(who.world()))
      if (monster.kind == sample::Kind::Ram) {
        // The ram is claimed for Tobin before the blow, so that its defeat is his.
        sample::claim(who, monster);
        sample::wound(who, monster, 10'000);
      }
  });
  ASSERT_TRUE(shows("火種が燃えている", 5));
  listen();
  findAny<ScrollDialog>()->selectIndex = 1;  // stays there
  ASSERT_TRUE(until([] { return !script().isRunning(); }, 5));
  frames(30);
  EXPECT_FALSE(script().isRunning()) << "and isn't asked again";
}

/// Where it is found, it would be found again at once.
TEST_F(Story, letsWhoHasAFullBagLeaveTheTrees) {
  enter("Tobin");
  // The bag is filled on the server until no place is left, so nothing that the trees give can be
  // taken.
  world.willow.tell("Tobin", [](sample::Person& who) {
    sample::startQuest(who, 0, 6);
    sample::tellQuests(who);
    while (who.part<sample::Bag>().placesLeft() > 0) sample::give(who, sample::newItem(3101));
  });
  world.obey("warp 300 58 98");
  ASSERT_TRUE(shows("バッグを少し空けて", 20));
  listen();
  frames(30);
  EXPECT_FALSE(script().isRunning());
}

/// The server tells what a defeat has fulfilled once the monster lies there, and a while later.
TEST_F(Story, thanksWhoHasJustReadThatItIsDone) {
  constexpr int32 kPotion = 9001;
  const auto potions = [] { return customer().part<ItemBag>().getItemAllSlotNum(kPotion); };
  const auto beatMushrooms = [&](int count) {
    world.willow.tell("Tobin", [&](sample::Person& who) {
      for (auto& monster : sample::monstersOf(who.world())) {
        // The dead can still be in the list, without hp; a later call must pass over them to find
        // living ones.
        if (monster.kind != sample::Kind::Mushroom || monster.area != 260 || monster.hp <= 0)
          continue;
        // With count 2 the first living mushroom sees 2, the second 1, and the third sees 0 and
        // ends the loop.
        if (count-- <= 0) break;
        sample::claim(who, monster);
        sample::wound(who, monster, 10'000);
      }
    });
  };
  enter("Tobin");
  meet("案内人", 260, 54, 133);
  beatMushrooms(2);
  ASSERT_TRUE(until([] { return isLogged("2/2"); }, 5));
  // Asked at once, while word that the mission is fulfilled may still be on its way.
  script().setSelected();
  EXPECT_TRUE(shows("おみごと！", 5));
  listen();
  findAny<ScrollDialog>()->selectIndex = 1;  // not yet to the village
  EXPECT_TRUE(until([] { return mission() == 5; }, 5));
  EXPECT_TRUE(until([] { return isLogged("ミッションで経験値"); }, 5));

  // The two defeats for the guide count for the farmer as well, 2/3, so one more is enough below.
  meet("農夫", 260, 55, 113);
  script().setSelected();
  EXPECT_TRUE(shows("まだ茸がのこっているよ", 5));
  listen();
  const int32 before = potions();
  beatMushrooms(1);
  ASSERT_TRUE(until([] { return isLogged("3/3"); }, 5));
  script().setSelected();
  EXPECT_TRUE(shows("助かった！", 5));
  listen();
  EXPECT_TRUE(until([&] { return potions() == before + 3; }, 5));
  EXPECT_TRUE(until([] { return isLogged("クエストで経験値"); }, 5));
  frames(10);
  script().setSelected();
  EXPECT_TRUE(shows("東の石ころ", 5)) << "and has more to do";
}

/// Whoever has what was wanted isn't sent for it again.
TEST_F(Story, tellsTheWayAtEachStep) {
  constexpr int32 kResin = 31, kSpark = 32;
  // The rows build on each other: the third adds three resins to the quest that the second began.
  // The guide has to name the next stop from both the quest and the bag.
  const struct {
    int32 quest, item, count;
    const char* way;
  } kSteps[] = {{5, 0, 0, "灯守りが待っています"},        {6, 0, 0, "もみの森の木こり"},
                {6, kResin, 3, "灯守りにとどけましょう"}, {7, 0, 0, "船頭が送ってくれます"},
                {7, kSpark, 1, "灯守りにとどけましょう"}, {8, 0, 0, "緑のしるし"}};
  enter("Tobin");
  meet("案内人", 260, 54, 133);
  for (const auto& [quest, item, count, way] : kSteps) {
    SCOPED_TRACE(way);
    give(quest, item, count);
    script().setSelected();
    listen();
    choose(kWhatToDo);
    EXPECT_TRUE(shows(way, 5));
    listen();
  }
}

TEST_F(Story, isKnownToAllGuides) {
  enter("Tobin");
  const struct {
    int32 area, x, z;
  } kGuides[] = {{400, 79, 29}, {400, 53, 138}, {300, 53, 138}};
  give(5);
  for (const auto& [area, x, z] : kGuides) {
    meet("案内人", area, x, z);
    script().setSelected();
    listen();
    choose(kWhatToDo);
    EXPECT_TRUE(shows("灯守りが待っています", 5));
    listen();
  }
}

/// The server is still busy with the last talk: the next one waits for it.
TEST_F(Story, goesOnWithWhoeverIsTappedAtOnce) {
  enter("Tobin");
  meet("案内人", 260, 54, 133);
  const EventPanel guide = script().field.panels.at(size_t(script().person.panel));
  script().setSelected();
  listen();
  choose("贈り物をください。");
  // From here the server answers the start of a talk late, so the gift is still being settled when
  // the pages are over.
  world.willow.mishap(PI_EventStart, sample::Mishap::Late);
  listen();
  frames(10);
  const auto& [x, y, z] = guide.ring;
  const Vector3 pixel = CameraManager::Instance()->GetMainCamera()->worldToScreen(
      {-x, AreaManager::Instance()->ground.getHeight(x, z) + 1, z});
  EXPECT_TRUE(touchField(sightAt({pixel.x, pixel.y})));
  // The tap is taken, but nothing may begin while the server owes its answer. Afterwards the talk
  // has to start without a second tap.
  frames(30);
  EXPECT_FALSE(script().isRunning());
  EXPECT_FALSE(isLogged("案内人のところへ歩きます。")) << "the guide stands here";
  world.willow.mishap(PI_EventStart, sample::Mishap::None);
  EXPECT_TRUE(until([] { return script().isRunning(); }, 40));
}

/// They have the whole story before them.
TEST_F(Story, tellsWhoComesTooEarlyThatTheLampIsOut) {
  enter("Tobin");
  meet("灯守り", 400, 74, 32);
  script().setSelected();
  EXPECT_TRUE(shows("灯が消えて", 5));
}

TEST_F(Story, goesOnForWhoHasGivenTheResinAway) {
  enter("Tobin");
  give(6);
  world.willow.tell("Tobin", [](sample::Person& who) {
    // The trees count as used up although no resin was given. The talk with the woodcutter has to
    // open them again, or there would be no way on.
    for (const int32 tree : {1, 2, 3}) sample::setQuestFlag(who, 0, 6, tree, 1);
    sample::tellQuests(who);
  });
  meet("木こり", 300, 61, 125);
  script().setSelected();
  listen();
  world.obey("warp 300 58 98");
  EXPECT_TRUE(shows("樹脂をとった", 20));
}

/// There the client takes no quest for fulfilled, and neither may the server.
TEST_F(Story, standsStillInAPartysOwnArea) {
  constexpr int32 kHerb = 1;
  const auto herbs = [] { return customer().part<ItemBag>().getItemAllSlotNum(kHerb); };
  enter("Tobin");
  meet("案内人", 260, 54, 133);
  world.willow.tell("Tobin", [](sample::Person& who) {
    // Mission 4 is marked as fulfilled, so anywhere else the guide would give thanks here and lead
    // on to 5.
    sample::setQuestFlag(who, 0, 4, 0, 1);
    sample::tellQuests(who);
  });
  frames(10);
  result(CreatePartyOnlyArea(260, {}));
  // Positions are given in 256ths of a cell: 54 * 256 = 13824 and 133 * 256 = 34048, the guide's
  // place.
  setWarp(AreaManager::PARTY_ONLY_AREA_ID, 54 * 256, 133 * 256);
  ASSERT_TRUE(until([] { return AreaManager::Instance()->isPartyOnlyArea() && plays(); }, 20));
  ASSERT_TRUE(until([] { return script().person.name == "案内人"; }, 5));
  const int32 before = herbs();
  script().setSelected();
  listen();
  choose("贈り物をください。");
  listen();
  EXPECT_TRUE(until([&] { return herbs() == before + 3; }, 5));
  EXPECT_EQ(mission(), 4);
}

/// Who taps on somebody with something to say means nobody else.
TEST_F(Story, hasNobodyElseInTheWayOfItsPeople) {
  constexpr double kRoom = 3, kRound = 45;
  enter("Tobin");
  for (const int32 area : {260, 400}) {
    world.obey(fmt::format("warp {} 50 150", area));
    ASSERT_TRUE(until([=] { return AreaManager::Instance()->getAreaID() == area && plays(); }, 20));
    std::set<std::string> met;
    until(
        [&] {
          world.willow.change([&](sample::GameServer& willow) {
            for (const auto& who : willow.people())
              for (const auto& panel : script().field.panels)
                if (who->isResident && who->place.area == area &&
                    panel.mode == EventPanel::TAPPED &&
                    std::hypot(who->place.x - panel.ring.x, who->place.z - panel.ring.z) < kRoom)
                  met.insert(who->figure.name + " meets " + panel.name);
          });
          // Returning false each time keeps until watching for the full 45, because residents may
          // come too near at any moment of their walk. A pair that meets often is noted once, as
          // met is a set.
          return false;
        },
        kRound);
    EXPECT_THAT(met, testing::IsEmpty());
  }
}

/// Somebody who has just been created.
struct Newcomer : Story {
  static constexpr const char* kMushroom = "ころころ茸~Rolling mushroom";
  void SetUp() override {
    CreateAvatarExtendPacket wish{.name = "Lina"};
    wish.extend_data.resize(CreateAvatarExtendPacket::CA_MAX, 1);
    ASSERT_TRUE(world.characters.create(wish, ""));
    enter("Lina");
  }
};

TEST_F(Newcomer, isMetTaughtAndRewarded) {
  const auto hasDailyPage = [] {
    return CheckIsServerEventIsHeld(SERVER_EVENT_LOGIN_BONUS_FUNCTION);
  };
  ASSERT_TRUE(shows("おや、気がつきましたか？", 20));
  EXPECT_FALSE(hasDailyPage()) << "it would hide the guide";
  listen();
  ASSERT_TRUE(until([] { return mission() == 4; }, 5));
  EXPECT_TRUE(until([&] { return sees("Lv.1") && !script().isRunning(); }, 5)) << "and is free";

  // Two rounds, as the mission wants two defeats; then flag 0 of quest 4 turns 1.
  for (int i = 0; i < 2; ++i)
    world.willow.tell("Lina", [](sample::Person& who) {
      sample::gainExperience(who, 1);
      sample::countDefeat(who, kMushroom);
    });
  ASSERT_TRUE(until([] { return QuestManager::Instance()->getQuestFlag(0, 4, 0) == 1; }, 5));
  const auto& marks = customer().part<ScriptMarks>().people;
  constexpr uint8 kRed = 1;
  EXPECT_TRUE(until([&] { return marks.value()[0].kind == kRed; }, 5)) << "the guide waits";

  Player::Instance()->UpdatePositionWithHeight(54, 133);
  ASSERT_TRUE(until([] { return script().person.name == "案内人"; }, 5));
  script().setSelected();
  listen();
  findAny<ScrollDialog>()->selectIndex = 1;  // not yet to the village
  EXPECT_TRUE(until([&] { return sees("Lv.3"); }, 5));
  EXPECT_TRUE(until([] { return mission() == 5; }, 5));
  // Entering again takes the mission from the server, so 5 must have been stored there and not
  // just shown.
  enter("Lina");
  EXPECT_EQ(mission(), 5) << "the next time it goes on there";
  EXPECT_TRUE(until(hasDailyPage, 5));

  constexpr int32 kResin = 31;
  meet("灯守り", 400, 74, 32);
  // The first talk leads to 6 and is followed by the three resins that the second one wants before
  // it leads to 7.
  for (const int32 next : {6, 7}) {
    script().setSelected();
    listen();
    ASSERT_TRUE(until([=] { return mission() == next; }, 5));
    world.willow.tell("Lina",
                      [](sample::Person& who) { sample::give(who, sample::newItem(kResin, 3)); });
    frames(10);
  }
  EXPECT_GE(customer().part<PlayerStatus>().status.bLevel, 6) << "the maze wants that";
}

}  // namespace
}  // namespace morva
