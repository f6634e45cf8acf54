// Mira's planters: an orange tree grows in one of them, one is empty, and one lies in her bag.
#include "island/farm/harvest.h"
#include "island/farm/menu_island_cultivation.h"
#include "island/things/island_layout.h"
#include "island/things/island_move_object.h"
#include "island/things/island_tools.h"
#include "island/things/use_thing.h"
#include "net/packets/packet_ids.h"
#include "net/requests/bag.h"
#include "net/requests/farm.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/farm.h"
#include "state/customer.h"
#include "tests/expect_error.h"
#include "tests/game_master.h"
#include "tests/on_island.h"
#include "ui/game_master_commands.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

using sample::Mishap;

// Indices into Farm::planters; a planter that stands on the island names its own by mother().
constexpr int32 kTree = 1, kEmpty = 2, kPacked = 3;
constexpr int32 kOrange = 9521, kHerb = 9522, kBench = 51001, kSheep = 51003;

struct OnFarm : OnIsland {
  void SetUp() override {
    travel();
    ASSERT_TRUE(until([] { return planter(kTree).plant; }));
  }
  /// The next day.
  void comeBack() {
    ASSERT_EQ(result(NativeConnection::ownIslandLogin(NativeConnection::LOGIN_MODE_EDIT)),
              Passage::Granted);
    // Waiting for the leave comes first, because the island that the player still stands on would
    // satisfy the second wait at once.
    ASSERT_TRUE(until([] { return !isThere(); }));
    ASSERT_TRUE(until([] { return isThere() && planter(kTree).plant; }));
    ASSERT_TRUE(result(RequestPlants({})));
  }
  static Farm& farm() { return customer().part<Farm>(); }
  static Planter& planter(int32 index) { return farm().planters[index]; }
  static Ref<IslandObject> thing(int32 index) {
    for (const auto& [uuid, one] : things().getIslandObjList())
      if (one->getObjType() == IslandObject::PLANTER && one->mother() == index) return one;
    return nullptr;
  }
  static bool isOpen() { return bool(findAny<MenuIslandCultivation>()); }
  void open(int32 index) {
    useThing(thing(index));
    ASSERT_TRUE(until(isOpen));
    frames(5);
  }
};

TEST_F(OnFarm, whatStandsWhereThePlayerArrivesIsAtHand) {
  IslandTools::place(kBench);
  tap("finish"), frames(10);
  // What comeBack() shows is what the server has, so the bench must be saved first. It then has to
  // be near without a step taken.
  ASSERT_TRUE(result(IslandLayout::save()));
  comeBack();
  EXPECT_TRUE(things().getNearObj());
}

/// One went at last while the player was asked about the other.
TEST_F(OnFarm, aPlayerKeepsAStackLikeTheOneThatGoesLate) {
  const CultivationHarvestDataPacket stack{.itemID = kOrange, .num = 3};
  world.islands.tell("Mira", [=](sample::Person& mira) {
    for (int i = 0; i < 2; ++i) sample::harvest(mira, stack);
  });
  ASSERT_TRUE(until([] { return farm().box->size() == 2; }, 5));
  CreateWindow<WindowIslandHarvestMenu>({});
  // With Late the server's answer is held back until the mishap is set to None; meanwhile the
  // player is let go on.
  world.islands.mishap(PI_HarvestListUpdate, Mishap::Late);
  tap("オレンジ", "throwAway", "はい");
  ASSERT_TRUE(isLetGoOn());
  frames(10);
  // Empties what the server has heard, the first stack's request included, so the count of 0 at
  // the end proves that the second try sent nothing.
  world.islands.takeHeard();
  tap("オレンジ", "throwAway"), frames(10);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("はい"));
  world.islands.mishap(PI_HarvestListUpdate, Mishap::None);
  ASSERT_TRUE(until([] { return farm().box->size() == 1; }, 5));
  EXPECT_EQ(std::ranges::count(world.islands.takeHeard(), PI_HarvestListUpdate), 0);
}

TEST_F(OnFarm, aPlayerReapsTakesSowsAndWaters) {
  open(kTree);
  tap("reap", "はい", "OK", "close");
  ASSERT_TRUE(until([] { return !isOpen(); }));
  EXPECT_FALSE(planter(kTree).plant->isRipe());
  CreateWindow<WindowIslandHarvestMenu>({});
  tap("オレンジ", "take", "はい");
  ASSERT_TRUE(until([] { return inBag(kOrange) == 8; }));
  EXPECT_TRUE(farm().box->empty());
  tap("close");

  open(kEmpty);
  tap("はい", "ハーブの種", "select", "next", "next", "たいひ", "select", "はい", "OK");
  ASSERT_TRUE(until([] { return !isOpen(); }));
  // Watering alone doesn't age the plant; the next day does. The first round goes from 0 to 1 and
  // the second from 1 to 2, when the herb can be reaped.
  for (int32 days : {1, 2}) {
    open(kEmpty);
    tap("water", "はい", "OK");
    ASSERT_TRUE(until([] { return !isOpen(); }));
    EXPECT_EQ(planter(kEmpty).plant->days, days - 1);
    comeBack();
    EXPECT_EQ(planter(kEmpty).plant->days, days);
  }
  open(kEmpty);
  tap("reap", "はい", "OK", "close");
  ASSERT_TRUE(until([] { return !isOpen(); }));
  // A herb is gone with its harvest and its seed goes too, unlike the orange tree, which stays and
  // is merely no longer ripe.
  EXPECT_EQ(planter(kEmpty).seed, 0);
  EXPECT_EQ(farm().box->at(0).itemID, kHerb);
}

/// Who would throw "the other" away finds one alone, as soon as the server has said yes.
TEST_F(OnFarm, ofTwoEqualStacksOneIsLeftInEachWindow) {
  // Twice a full stack fills two rows of the same name, so the player can't tell which of them is
  // already on its way out.
  constexpr int16 kTwoStacks = 2 * Farm::kFullStack;
  world.islands.tell("Mira", [](auto& mira) { sample::harvest(mira, {kOrange, kTwoStacks}); });
  const auto rows = [] {
    return std::ranges::count(Driver::shown(), "オレンジ", &ShownThing::text);
  };
  const auto throwOneAway = [&] {
    CreateWindow<WindowIslandHarvestMenu>({});
    ASSERT_TRUE(until([&] { return rows() == 2; }));
    tap("オレンジ", "throwAway");
  };
  world.islands.mishap(PI_HarvestListUpdate, Mishap::Late);
  throwOneAway();
  tap("はい");
  ASSERT_TRUE(isLetGoOn());
  tap("close");
  throwOneAway();
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5));
  // The window opened last was there before the answer came, and has to drop the row by itself.
  world.islands.mishap(PI_HarvestListUpdate, Mishap::None);
  EXPECT_TRUE(until([&] { return rows() == 1; }, 5));
}

struct FullBag : OnFarm {
  void SetUp() override {
    OnFarm::SetUp();
    open(kTree);
    tap("reap", "はい", "OK", "close");
    ASSERT_TRUE(until([] { return !isOpen(); }));
  }
  static ItemBag& bag() { return customer().part<ItemBag>(); }
  /// There is one bench in the bag, and so many places are free.
  void leave(int32 places) {
    world.islands.tell("Mira", [=](sample::Person& mira) {
      auto& owned = mira.part<sample::Bag>();
      const ItemPacket bench{.id = kBench, .flag = ItemPacket::STACKABLE};
      sample::take(mira, owned.stackOf(bench)->uuid, 2);
      // The size less placesLeft() is what is in use. With 30 places and 12 free that is 18, so
      // leave(1) makes the bag 19 large.
      sample::resizeBag(mira, owned.size - owned.placesLeft() + places);
    });
    // The client's own bag has to agree before a test goes on, as the tests read the free places
    // from that one.
    ASSERT_TRUE(until([=] { return inBag(kBench) == 1 && bag().getBagSpace() == places; }, 5));
  }
};

TEST_F(FullBag, hasRoomForOrangesWhereABenchHasLain) {
  leave(0);
  IslandMoveObject::hold(things().CreateObj(kBench, {24, 30}), /*isNew=*/true);
  tap("finish");
  frames(10);
  // The only bench stands on the island now, and its place is free at once; that is where the
  // oranges go.
  EXPECT_EQ(bag().getBagSpace(), 1);
  CreateWindow<WindowIslandHarvestMenu>({});
  tap("オレンジ", "take", "はい");
  EXPECT_TRUE(until([] { return inBag(kOrange) == 8; }, 5))
      << "the server counts as the player does";
  EXPECT_EQ(bag().getBagSpace(), 0);
}

TEST_F(FullBag, givesItsLastPlaceToOneThingAlone) {
  leave(1);
  // The server doesn't answer the change of layout, so the sheep already holds the last place on
  // the client when the oranges ask for it.
  world.islands.mishap(PI_IslandWriteArange, Mishap::Silence);
  result(MenuCreater::CreateMenuAsync("UI_Menu_IslandPossessionObjectList"));
  tap("配置済み", "もこもこ羊", "putAway", "はい");
  driver.back();
  frames(10);
  CreateWindow<WindowIslandHarvestMenu>({});
  tap("オレンジ", "take");
  EXPECT_TRUE(shows("バッグがいっぱい", 5));
  tap("OK", "close");
  // Asks for the server's own list while the putting away is still unanswered; the sheep must be
  // neither lost nor doubled by it.
  SendItemList();
  frames(30);
  EXPECT_EQ(inBag(kSheep), 1) << "whatever the server tells meanwhile";
  world.islands.mishap(PI_IslandWriteArange, Mishap::None);
  EXPECT_TRUE(result(IslandLayout::save()));
  frames(30);
  EXPECT_EQ(inBag(kSheep), 1);
  EXPECT_EQ(bag().getBagSpace(), 0);
  EXPECT_EQ(farm().box->size(), 1u) << "the oranges wait";
}

/// Whatever becomes of an answer, the menu ends, and the planter is what the server has.
TEST_F(OnFarm, aLostAnswerCostsNothing) {
  const ExpectError any("");
  const struct {
    const char* button;
    PacketIdToClient id;
    Mishap mishap;
    bool isDoneLater;
  } kCases[] = {
      {"water", PI_CultivationWatering, Mishap::Refused, false},
      {"water", PI_CultivationWatering, Mishap::Late, true},
      {"water", PI_CultivationWatering, Mishap::Silence, false},
      {"reap", PI_CultivationHarvest, Mishap::Late, true},
      {"clear", PI_CultivationDestruction, Mishap::Silence, false},
      {"clear", PI_CultivationDestruction, Mishap::Late, true},
  };
  for (const auto& [button, id, mishap, isDoneLater] : kCases) {
    SCOPED_TRACE(fmt::format("{} {}", button, int(mishap)));
    // A planter without a plant reads as -1 and -1, so clearing it shows as a change just as
    // watering or reaping does.
    const auto now = [] {
      const auto& plant = planter(kTree).plant;
      return plant ? std::pair(plant->days, plant->flags) : std::pair(int16(-1), int8(-1));
    };
    comeBack();  // this world does what it refuses
    const auto before = now();
    world.islands.mishap(id, mishap);
    open(kTree);
    tap(button, "はい");
    if (mishap == Mishap::Refused) {
      ASSERT_TRUE(shows("うまくいきませんでした"));
      tap("OK");
    }
    ASSERT_TRUE(until([] { return !isOpen(); }));
    EXPECT_EQ(now(), before);
    world.islands.mishap(id, Mishap::None);
    // Where isDoneLater is false nothing may change for the full five seconds, so until is
    // expected to fail. Only a late answer still takes effect.
    EXPECT_EQ(until([&] { return now() != before; }, 5), isDoneLater);
  }
}

/// An answer that was given up may clear the planter before which the player stands again.
TEST_F(OnFarm, nobodyTendsWhatIsGone) {
  for (const char* button : {"water", "reap", "clear"}) {
    // The round before emptied the planter on the client only, so the tree is asked for again.
    ASSERT_TRUE(result(RequestPlants({})));
    open(kTree);
    // Day 99 is newer than what is held, so see() believes it, and NONE leaves no plant while the
    // menu is still open.
    farm().see({.index = kTree, .elapsedDay = 99, .modelIndex = Plant::NONE});
    tap(button);
    EXPECT_TRUE(until([] { return !isOpen(); })) << button;
  }
}

TEST_F(OnFarm, aPlanterKeepsWhatGrowsInIt) {
  things().setNearObj(thing(kTree));
  IslandTools::pickUp();
  tap("はい");
  ASSERT_TRUE(until([] { return planter(kTree).isPickedUp; }));
  EXPECT_TRUE(planter(kPacked).isPickedUp);
  // Two planters are picked up now, this one and kPacked, and the player tells them apart by the
  // seed.
  IslandTools::place(Farm::kPlanter);
  tap("オレンジの種");
  ASSERT_TRUE(until([] { return bool(thing(kTree)); }));
  thing(kTree)->setPose({{28, 28}});  // away from the flag
  tap("finish");
  ASSERT_TRUE(until([] { return !planter(kTree).isPickedUp; }));
  EXPECT_EQ(thing(kTree)->packet().childUuid, planter(kTree).seed);
}

TEST_F(OnFarm, isWateredFreelyByGameMastersWhoWantIt) {
  becomeGameMaster();
  for (const char* answer : {"今は水がいりません。", "水をやりますか？"}) {
    open(kTree);
    // With no flags the plant isn't thirsty, so the first round is turned down; the command at its
    // end lets the second round ask whether to water.
    planter(kTree).plant->flags = 0;
    tap("water");
    EXPECT_TRUE(shows(answer)) << answer;
    frames(10);
    driver.back();
    driver.back();
    ASSERT_TRUE(until([] { return !isOpen(); }));
    gamemasterOnlyCommand("/water");
  }
}

/// The back key leads from the fertilisers to the seeds, and from there out.
TEST_F(OnFarm, theBackKeyLeadsOut) {
  open(kEmpty);
  tap("はい", "ハーブの種", "select");
  frames(5);
  driver.back();
  ASSERT_TRUE(shows("ハーブの種"));
  driver.back();
  ASSERT_TRUE(until([] { return !isOpen(); }));
  const auto stands = thing(kEmpty);
  // Looking through the seeds and leaving again keeps the planter at the pose last accepted for
  // it.
  EXPECT_EQ(stands->pose(), stands->accepted());
}

}  // namespace
}  // namespace morva
