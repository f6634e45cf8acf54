// What players own on their islands: things, layouts of them, and the money in their boxes.
#include "bridge/connection.h"
#include "characters/player.h"
#include "island/house/island_house_manager.h"
#include "island/land/island_area_manager.h"
#include "island/layout/layout_file.h"
#include "island/money/window_island_rezuv_box.h"
#include "island/things/island_tools.h"
#include "island/things/use_thing.h"
#include "sampleworld/world/billing.h"
#include "sampleworld/world/status.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/island_items.h"
#include "state/pet_care.h"
#include "tests/expect_error.h"
#include "tests/on_island.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

using sample::Mishap;

// Handles what players own as they would, mostly through menus, and checks that things, bag, saved
// layouts and money agree with each other afterwards. A thing is either in the bag or standing on
// the land, where it also blocks the ground it covers; placing, packing and loading a layout have
// to change these together. Layouts are compared by the text that layout() makes of them. The
// money tests compare what the box shows with what the sample world holds, also when an answer is
// late or lost. Several tests run through cases that build on one another, so their order matters.
constexpr int32 kBench = 51001, kSheep = 51003, kPetHouse = 51051;
constexpr int32 kPetHouses = 2;  // which stay

struct Belongings : OnIsland {
  void SetUp() override { travel(); }
  // Counts what stands on the island; inBag() counts the rest.
  static int32 countOf(int32 item) {
    return int32(std::ranges::count_if(things().getIslandObjList(),
                                       [=](auto& one) { return one.second->item() == item; }));
  }
  /// What stands where.
  static std::vector<std::string> layout() {
    // The uuids are left out and the lines sorted, so two layouts are equal when the same items
    // stand in the same places, whichever objects they are and however the map orders them.
    std::vector<std::string> all;
    for (const auto& [uuid, thing] : things().getIslandObjList()) {
      const auto& [at, raised, yaw] = thing->pose();
      all.push_back(fmt::format("{} {} {} {} {}", thing->item(), at.x, at.y, raised, yaw));
    }
    std::ranges::sort(all);
    return all;
  }
};

TEST_F(Belongings, arePlacedAndPackedFromTheirList) {
  // Taken before anything is placed, as the cases below count from it.
  const int32 benches = inBag(kBench);
  const struct {
    const char* what;
    std::vector<const char*> taps;
    int32 item, stands, inBag;
  } kCases[] = {
      {"placed", {"バッグの中", "木のベンチ", "putAway", "finish"}, kBench, 1, benches - 1},
      {"where one stands already",
       {"バッグの中", "木のベンチ", "putAway", "finish"},
       kBench,
       2,
       benches - 2},
      {"no longer wanted",
       {"配置済み", "もこもこ羊", "putAway", "いいえ", "もこもこ羊", "putAway", "いいえ"},
       kSheep,
       1,
       0},
      {"packed", {"配置済み", "もこもこ羊", "putAway", "はい"}, kSheep, 0, 1},
      {"all of a kind", {"配置済み", "木のベンチ", "putAway", "はい"}, kBench, 0, benches},
      {"nobody could place it again", {"配置済み", "ペットの家", "putAway", "OK"}, kPetHouse, 1, 0},
      {"not outdoors", {"バッグの中", "赤い窓", "putAway", "OK"}, kBench, 0, benches},
  };
  // Every case starts from what the one before has left: two benches are placed one by one, and a
  // single yes then packs both, which brings the bag back to its first count.
  for (const auto& [what, taps, item, stands, bag] : kCases) {
    SCOPED_TRACE(what);
    result(MenuCreater::CreateMenuAsync("UI_Menu_IslandPossessionObjectList"));
    for (const char* button : taps) tap(button), frames(5);
    // Some cases end with the list still open. It is closed here, or the next one would open on
    // top of it.
    if (sees("putAway")) driver.back();
    frames(10);
    EXPECT_EQ(countOf(item), stands);
    EXPECT_EQ(inBag(item), bag);
  }
}

/// The player has read why, and chooses something else.
TEST_F(Belongings, stayListedWhenNoEggCanHatch) {
  // Copies of the first pet, with uuids of their own, fill the house until there is no room, so
  // the egg cannot hatch.
  for (int32 uuid = 1; petCare().hasRoom(); ++uuid) {
    auto more = petCare().pets[0];
    more.status.status.uuid = uuid;
    petCare().add(more);
  }
  result(MenuCreater::CreateMenuAsync("UI_Menu_IslandPossessionObjectList"));
  tap("卵", "もこもこの卵", "putAway", "OK");
  frames(10);
  EXPECT_TRUE(sees("もこもこの卵"));
}

/// The bag isn't empty because the player looks for something that isn't in it.
TEST_F(Belongings, areMissedOnlyWhereTheyAreSought) {
  result(MenuCreater::CreateMenuAsync("UI_Menu_IslandPossessionObjectList"));
  tap("バッグの中", "narrowDown", "機能のあるもの");
  EXPECT_TRUE(shows("何もありません。", 5));
}

TEST_F(Belongings, standNowhereWhereSomethingIsInTheWay) {
  std::vector<Ref<IslandObject>> benches;
  const auto place = [&] {
    ASSERT_TRUE(IslandTools::place(kBench));
    // Collected anew after each placing, so the list holds exactly what stands now.
    benches.clear();
    for (const auto& [uuid, thing] : things().getIslandObjList())
      if (thing->item() == kBench) benches.push_back(thing);
  };
  place();
  tap("finish");
  place();
  ASSERT_EQ(benches.size(), 2u);
  // The map's order does not tell which bench is the new one. Giving both the first one's pose
  // makes them overlap either way.
  for (auto& bench : benches) bench->setPose(benches[0]->pose());
  tap("finish");
  ASSERT_TRUE(shows("ここには置けません", 2));
  // Going back drops the bench that was not finished, and the one finished before stays.
  tap("OK", "return");
  EXPECT_EQ(countOf(kBench), 1);
}

/// The server hears of it later, and the bag's menu asks it anew.
TEST_F(Belongings, whichStandAreNotInTheBagToo) {
  const int32 benches = inBag(kBench);
  ASSERT_TRUE(IslandTools::place(kBench));
  tap("finish");
  ASSERT_EQ(countOf(kBench), 1);
  result(MenuCreater::CreateMenuAsync("UI_Menu_PossessionItemList"));
  ASSERT_TRUE(shows("収集", 2));
  tap("収集");
  EXPECT_EQ(inBag(kBench), benches - 1);
}

/// The archives name the last one.
TEST_F(Belongings, countEggsThatCameLater) {
  const auto eggs = [] { return IslandItems::getPetSkillEgg().size(); };
  const size_t before = eggs();
  // Two neighbouring numbers at the edge of the range, of which one is an egg. A bound off by one
  // would add none or both.
  for (const int32 id : {70099, 70100}) customer().part<ItemBag>().add({.id = id, .uuid = id});
  EXPECT_EQ(eggs(), before + 1);
}

TEST_F(Belongings, comeBackWhereALayoutHasThem) {
  const auto before = layout();
  IslandTools::saveLayout();
  tap("new", "はい", "field");
  driver.type("休日");
  tap("決定");
  ASSERT_TRUE(shows("休日"));
  driver.back();
  IslandTools::pickUpAll();
  tap("はい", "OK");
  EXPECT_EQ(things().getObjnum(), kPetHouses);
  const auto area = IslandAreaManager::Instance();
  const auto player = Player::Instance();
  player->UpdatePositionWithHeight(36, 36);
  // One cell, 255 high, put right where the player stands. After loading, the player must have
  // been moved to the start point instead of being left inside it.
  const ScriptHeight column{
      .m_centerX = 36, .m_centerY = 36, .m_width = 1, .m_height = 1, .m_heightData = {255}};
  area->blocks.add(0, player->m_position.y, column);
  IslandTools::loadLayout();
  tap("休日", "load", "はい");
  ASSERT_TRUE(shows("配置を戻しました"));
  EXPECT_EQ(layout(), before);
  // The height is not compared, just the place on the ground.
  EXPECT_EQ(Vector2(player->m_position.x, player->m_position.z), area->getStartPoint())
      << "one was buried";
}

/// Later they could stand again.
TEST_F(Belongings, areSaidToBePackedBeforeTheServerAnswers) {
  world.islands.mishap(PI_IslandWriteArange, sample::Mishap::Late);
  IslandTools::pickUpAll();
  tap("はい");
  EXPECT_TRUE(shows("置いたものをしまいました", 2));
}

/// Else the next thing could be put right into one of them.
TEST_F(Belongings, areInTheWayAfterALayoutHasChangedTheirPlaces) {
  constexpr Vector2 kHere{30, 28}, kThere{24, 30};
  const auto build = [](Vector2 at) {
    const auto bench = things().CreateObj(kBench, at);
    bench->accept();
    things().putDown(*bench);
    return bench;
  };
  const auto first = build(kHere), second = build(kThere);
  const auto file = LayoutFile::now();
  // The benches swap places. Both are lifted and moved before either is put down, since the first
  // one's new place is still taken by the second until that is lifted.
  for (const auto& [bench, at] : {std::pair{first, kThere}, {second, kHere}}) {
    things().lift(*bench);
    bench->setPose({at});
    bench->accept();
  }
  for (const auto& bench : {first, second}) things().putDown(*bench);
  result(applyLayout(file));
  ASSERT_EQ(first->pose().at, kHere);
  // The ground must be blocked where the benches stand after loading. The extra bench is just
  // tried and then packed, so it cannot affect the next check.
  for (const Vector2 at : {kHere, kThere}) {
    const auto another = things().CreateObj(kBench, at);
    EXPECT_FALSE(things().CheckHeight(*another)) << at.x;
    result(things().pack(another));
  }
}

TEST_F(Belongings, keepTheirLayoutsWhenTheListOfThemIsDamaged) {
  constexpr auto kList = "land/IslandObjTmpData.txt";
  // The second line has lost its number, but its name is readable and a file exists for number 1.
  // The file names are 50001 times 1000 plus the number, so the layout called Autumn is in
  // 50001001.
  dataFolder().writeText(kList, "0,50001,A\n?,50001,Autumn\n2,50001,C\n");
  for (int32 number : {0, 1, 2})
    dataFolder().writeText(fmt::format("land/objTmp{}.dat", 50001000 + number), "");
  IslandTools::saveLayout();
  EXPECT_TRUE(shows("Autumn", 5));
  EXPECT_TRUE(until([] { return isLogged("一覧が壊れていた"); }, 5));
  // The repaired list is written back, with the lines in their old order and the lost number
  // filled in.
  EXPECT_EQ(dataFolder().readText(kList), "0,50001,A\n1,50001,Autumn\n2,50001,C\n");
}

TEST_F(Belongings, returnThoughTheLinkIsCutWhileALayoutLoads) {
  const ExpectError lost("connection lost");
  const auto before = layout();
  const auto file = LayoutFile::now();
  IslandTools::pickUpAll();
  tap("はい", "OK");
  ASSERT_EQ(things().getObjnum(), kPetHouses);
  // Not waited for, unlike elsewhere, so the link is cut while the things are still being put
  // back.
  applyLayout(file);
  world.obey("cut");
  // First gone, then back; isThere alone could still be true from before the cut.
  ASSERT_TRUE(until([] { return !isThere(); }));
  ASSERT_TRUE(until(isThere));
  EXPECT_EQ(layout(), before);
}

TEST_F(Belongings, hangAgainOnTheWallWhereALayoutHasThem) {
  constexpr int32 kWall = 51061, kWindow = 51064;
  IslandHouseManager::Instance()->useHouse(standing(IslandObject::HOUSE));
  tap("はい");
  ASSERT_TRUE(until([] { return IslandAreaManager::Instance()->isInHouse() && isThere(); }));
  const auto put = [](int32 item, Vector2 at) {
    const auto thing = things().CreateObj(item, at);
    thing->accept();
    return thing;
  };
  // The wall comes first, as the window hangs on it at the same place.
  put(kWall, {12, 14});
  const auto window = put(kWindow, {12, 14});
  const auto before = layout();
  const auto file = LayoutFile::now();
  // A second wall that the saved layout doesn't have, with the window moved onto it. Loading has
  // to remove this wall and hang the window on the first one again.
  put(kWall, {12, 20});
  window->setPose({{12, 20}});
  window->accept();
  // Two steps from the wall at 14, so that something is near enough to use once the layout is
  // back.
  Player::Instance()->UpdatePositionWithHeight(12, 16);
  EXPECT_EQ(result(applyLayout(file)), nullptr);
  EXPECT_EQ(layout(), before);
  EXPECT_TRUE(things().getNearObj()) << "the player needs no step to use them";
}

TEST_F(Belongings, lieInTheStorageThatAChestOpens) {
  const auto chest = things().CreateObj(51030, {40, 28});
  things().putDown(*chest);
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_MYINVIT;
  ASSERT_TRUE(chest && useThing(chest));
  // Comes before the chest has finished opening, and two frames later it has to be open.
  useThing(chest);
  frames(2);
  EXPECT_TRUE(chest->isOpen()) << "a second tap hurries it";
  EXPECT_TRUE(chest->inTheWay) << "nobody walks through it";
  ASSERT_TRUE(shows("倉庫"));
  driver.back();
  // Closing the storage shuts the chest, which takes a while.
  EXPECT_TRUE(until([&] { return chest->isShut(); }));
}

TEST_F(Belongings, letGuestsUseAMoneyBoxThatIsNotGolden) {
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_INVIT;
  // Both boxes are tried as a guest: 57640 answers that it is for its owner, while 57639 opens and
  // shows the balance.
  for (const auto& [box, says] : {std::pair{57640, "持ち主だけが"}, {57639, "15億"}}) {
    const auto thing = things().CreateObj(box, {40, 28});
    ASSERT_TRUE(thing && useThing(thing));
    EXPECT_TRUE(shows(says)) << box;
    driver.back();
    frames(10);
  }
}

/// Whatever got lost, the box shows what the server has.
TEST_F(Belongings, areCountedAnewAfterEachLostAnswer) {
  const ExpectError any("");
  CreateWindow<WindowIslandRezuvBox>({});
  ASSERT_TRUE(shows("15億"));
  const struct {
    const char* what;
    Mishap mishap;
    const char* balance;
  } kCases[] = {
      {"done", Mishap::None, "15億300"},
      {"refused", Mishap::Refused, "15億300"},
      {"late", Mishap::Late, "15億600"},
      {"silent", Mishap::Silence, "15億600"},
  };
  // The balance carries over from case to case, 300 at a time. A late deposit has been booked and
  // counts, so 300 becomes 600; a refused or silent one adds nothing.
  for (const auto& [what, mishap, balance] : kCases) {
    SCOPED_TRACE(what);
    world.islands.mishap(PI_DepositMoney, mishap);
    tap("deposit", "3", "0", "0", "determine");
    if (mishap == Mishap::Refused) {
      EXPECT_TRUE(shows("受け付けませんでした"));
      tap("OK");
    } else if (mishap != Mishap::None) {
      EXPECT_TRUE(isLetGoOn());
    }
    // Back to normal before the balance is read, so that the next deposit starts without a mishap
    // as well.
    world.islands.mishap(PI_DepositMoney, Mishap::None);
    EXPECT_TRUE(shows(balance));
  }
  const auto isGivenUp = [] { return !clientSocket().Tcp().isUnderway(PI_DepositMoney); };
  // The silent deposit may still be waiting for its answer. The ticket is made once that has been
  // given up and the balance is certain again.
  ASSERT_TRUE(until(isGivenUp, 80)) << "nobody knew what there was to move";
  tap("create", "貯金箱で払う", "enter", "はい");
  // 1,500,000,600 less 1,001,000,000 for the ticket leaves 499,000,600.
  ASSERT_TRUE(shows("4億9900万600"));
  EXPECT_TRUE(until([] { return inBag(MoneyBox::kTicket) == 1; }));
}

/// Nor as long as nobody knows what they own.
TEST_F(Belongings, areNotSoldTwiceToWhoWantsALargerMoneyBox) {
  CreateWindow<WindowIslandRezuvBox>({});
  ASSERT_TRUE(shows("15億"));
  // Without the list nobody knows whether the player already has a ticket, so the shop must not be
  // offered, not even after the timeout.
  world.islands.mishap(PI_BillingList, Mishap::Silence);
  tap("大きくする");
  EXPECT_TRUE(until([] { return isLogged("タイムアウト"); }, 20));
  EXPECT_FALSE(sees("ショップを見ますか"));

  world.islands.mishap(PI_BillingList, Mishap::None);
  // The ticket is put straight into the world's premium box, without telling the client. The next
  // tap must ask for the list again to find it.
  world.islands.tell("Mira", [](sample::Person& mira) {
    mira.part<sample::PremiumBox>().items = {{9, MoneyBox::kExpansionTicket, 1}};
  });
  tap("大きくする");
  EXPECT_TRUE(shows("お持ちです", 5));
  // With the ticket gone again, the same tap leads to the shop, so the earlier answer must not
  // have been remembered.
  world.islands.tell("Mira",
                     [](sample::Person& mira) { mira.part<sample::PremiumBox>().items = {}; });
  tap("OK", "大きくする");
  EXPECT_TRUE(shows("ショップを見ますか", 5));
}

}  // namespace
}  // namespace morva
