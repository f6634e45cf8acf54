// Pets move between the island, their houses and the storage.
#include "island/pet_care/pet_house.h"

#include "bridge/connection.h"
#include "engine/base/clock.h"
#include "foundation/ground_plane.h"
#include "foundation/local_time.h"
#include "island/house/island_house_manager.h"
#include "island/land/island_area_manager.h"
#include "island/pet_care/pet_storage.h"
#include "island/things/island_layout.h"
#include "island/things/island_tools.h"
#include "island/things/use_thing.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/pet_care.h"
#include "sampleworld/world/status.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/news.h"
#include "state/pet_care.h"
#include "state/settings/configuration.h"
#include "state/status.h"
#include "tests/expect_error.h"
#include "tests/game_master.h"
#include "tests/on_island.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/windows/ask.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

using sample::Mishap;

// Both sides know the houses by these uuids: the client through getNowObj(), the server through
// arangeUuid. The gym starts with kTrained inside, while kHome starts empty.
constexpr int32 kHome = 51, kGym = 52;                        // houses
// In the menus these are モコ, ゴロ and フワ, in this order. The last one starts in the storage, the
// other two on the island.
constexpr int32 kFirst = 701, kTrained = 703, kStored = 704;  // pets

// The tests compare two snapshots of the same shape: told() is built from the client's state and
// kept() from the server's. Equal maps mean that money, tenants and the place of each pet agree on
// both sides.
struct PetHouses : OnIsland {
  void SetUp() override { travel(); }
  static bool isInRoom() { return IslandAreaManager::Instance()->isInHouse(); }
  static Ref<IslandObject> house(int32 uuid) { return things().getNowObj(uuid); }
  void visit(int32 uuid) {
    PetHouse::visit(house(uuid));
    tap("はい");
    // Entering takes many frames, so this waits for the house and for the scene. A failed ASSERT
    // leaves only this helper, and the calling test goes on.
    ASSERT_TRUE(until([&] { return bool(PetHouse::Instance()) && isThere(); }));
  }
  // Gives 0 for an empty house. The house itself must stand on the client's island, since the
  // result of house() is dereferenced.
  static int32 tenant(int32 uuid) {
    const auto* pet = PetHouse::tenantOf(*house(uuid));
    return pet ? pet->status.status.uuid : 0;
  }

  /// Where each pet lives, and what storing them has cost.
  using Homes = std::map<std::string, int32>;
  // Pets are keyed by name, so the pets of a test need different names. The value is the whole
  // status type, which includes the HOMELESS bit, so a wrong bit on one side also breaks the
  // equality.
  static void add(Homes& homes, const std::vector<IslandPetStatusPacket>& pets) {
    for (const auto& pet : pets) homes[pet.status.status.name] = pet.status.type;
  }
  static Homes told() {
    Homes homes{{"money", customer().part<PlayerStatus>().status.bMoney},
                {"home", tenant(kHome)},
                {"gym", tenant(kGym)}};
    add(homes, petCare().pets);
    for (const auto& pet : petCare().stored) homes[pet.name] = 0;
    return homes;
  }
  // The lambda fills a local map by reference, so this relies on tell() having run it before it
  // returns. A house that the server lacks leaves its key out, which differs from told(), where
  // both keys are present.
  Homes kept() {
    Homes homes;
    world.islands.tell("Mira", [&](sample::Person& mira) {
      homes["money"] = mira.part<sample::Purse>().coins;
      for (const auto& thing : mira.part<sample::Islands>().at(1).things)
        if (thing.arangeUuid == kHome || thing.arangeUuid == kGym)
          homes[thing.arangeUuid == kHome ? "home" : "gym"] = thing.childUuid;
      const auto& herd = mira.part<sample::IslandPets>();
      add(homes, herd.pets);
      for (const auto& pet : herd.stored) homes[pet.status.status.name] = 0;
    });
    return homes;
  }
};

TEST_F(PetHouses, letPetsMoveOutAndInAndRememberWhoLivesThere) {
  // told() lists petCare().stored, so the storage is loaded before the first comparison.
  ASSERT_TRUE(result(PetStorage::load({})));
  visit(kGym);
  EXPECT_EQ(tenant(kGym), kTrained);
  // The moves build on each other and can't be reordered: the gym goes from 703 to 0, 701, 703, 0
  // and 704. The first label depends on the state before, as an empty house offers ペットを入れる and an
  // occupied one 交代させる.
  const struct {
    std::vector<const char*> taps;
    int32 tenant;
  } kMoves[] = {
      {{"外に出す", "はい"}, 0},
      {{"ペットを入れる", "モコ", "モコ", "はい"}, kFirst},
      {{"交代させる", "ゴロ", "ゴロ", "はい"}, kTrained},
      {{"預ける", "はい"}, 0},
      {{"預けたペットを入れる", "フワ", "引き取る", "はい"}, kStored},
  };
  for (const auto& [taps, expected] : kMoves) {
    for (const char* one : taps) tap(one);
    EXPECT_TRUE(until([&] { return tenant(kGym) == expected; }, 20)) << taps[0];
    // The tenant alone may be right early. The further frames let money, types and storage settle
    // before everything is compared.
    frames(300);
    EXPECT_EQ(told(), kept()) << taps[0];
  }
  tap("back", "はい");
  EXPECT_TRUE(until([] { return !PetHouse::Instance() && isThere(); }));
  // Once outside, the camera must be back with the player, within 30 units, and not still at the
  // room.
  EXPECT_NEAR(length(fieldCamera().getEye() - Player::Instance()->m_position), 0, 30);
}

/// The server hears first what stands there, and takes its time over it.
TEST_F(PetHouses, areEnteredOnce) {
  world.islands.mishap(PI_IslandWriteArange, Mishap::Late);
  // Gives the visit a changed layout to send first, so that the mishap has an answer to hold back.
  IslandLayout::changed();
  PetHouse::visit(house(kGym));
  tap("はい");
  frames(30);
  // While that answer is awaited, input stays restricted, which is what keeps a second tap from
  // entering again.
  EXPECT_TRUE(OperationRestrict::Instance()->RestrictFlag());
  world.islands.mishap(PI_IslandWriteArange, Mishap::None);
  EXPECT_TRUE(until([] { return bool(PetHouse::Instance()) && isThere(); }));
}

TEST_F(PetHouses, keepTheirPetWhenTheServerRefusesOrIsSilent) {
  const ExpectError any("");
  visit(kGym);
  const auto before = told();
  // The snapshot is taken once, before both rounds, so the second round also shows that the
  // refusal left nothing behind. A refusal ends in a message to confirm, whereas silence has none
  // to tap away here.
  for (const Mishap mishap : {Mishap::Refused, Mishap::Silence}) {
    world.islands.mishap(PI_ShiftPetHouse, mishap);
    ASSERT_TRUE(shows("外に出す"));
    tap("外に出す", "はい");
    if (mishap == Mishap::Silence) {
      ASSERT_TRUE(isLetGoOn());
    } else {
      tap("OK");
    }
    EXPECT_EQ(told(), before);
  }
}

/// The client hears of it after all, whatever it has told the player.
TEST_F(PetHouses, areAsTheServerSaysHoweverLateItAgrees) {
  visit(kGym);
  world.islands.mishap(PI_ShiftPetHouse, Mishap::Late);
  tap("交代させる", "モコ", "モコ", "はい");
  ASSERT_TRUE(isLetGoOn());
  // Until the server answers, the old tenant stays: 703 here, and 701 only after the mishap is
  // lifted.
  EXPECT_EQ(tenant(kGym), kTrained);
  world.islands.mishap(PI_ShiftPetHouse, Mishap::None);
  ASSERT_TRUE(until([] { return tenant(kGym) == kFirst; }));
  // The tenant is data and HousePet is the figure in the room. It gets two frames to follow.
  frames(2);
  EXPECT_EQ(findAny<HousePet>()->about.uuid, kFirst);
}

/// Whatever the player has done meanwhile.
TEST_F(PetHouses, leaveNoPetWithoutAHomeHoweverLateTheServerAgrees) {
  // The second case needs the first: ゴロ can be chosen as the new tenant only because the late move
  // of モコ has sent him out of the gym.
  const struct {
    const char *pet, *meanwhile;
    std::function<void()> act;
  } kCases[] = {
      {"モコ", "the player is in a room, where the pet's house isn't",
       [this] {
         tap("back", "はい");
         ASSERT_TRUE(until([] { return !PetHouse::Instance() && isThere(); }));
         IslandHouseManager::Instance()->useHouse(standing(IslandObject::HOUSE));
         tap("はい");
         ASSERT_TRUE(until([] { return isInRoom() && isThere(); }));
       }},
      {"ゴロ", "the island has begun anew",
       [this] {
         result(NativeConnection::ownIslandLogin(NativeConnection::LOGIN_MODE_EDIT));
         // The old scene still counts as there right after the login. Waiting for it to go first
         // keeps the next wait from passing at once.
         ASSERT_TRUE(until([] { return !isThere(); }));
         ASSERT_TRUE(until(isThere));
         slow = 0;  // and the log
       }},
  };
  for (const auto& [pet, meanwhile, act] : kCases) {
    SCOPED_TRACE(meanwhile);
    visit(kGym);
    world.islands.mishap(PI_ShiftPetHouse, Mishap::Late);
    tap("交代させる", pet, pet, "はい");
    ASSERT_TRUE(isLetGoOn());
    act();
    world.islands.mishap(PI_ShiftPetHouse, Mishap::None);
    frames(120);
    // Only the first case ends in a room. told() looks the houses up among the things around the
    // player, so he has to be back on the island before the comparison.
    if (isInRoom()) {
      IslandHouseManager::Instance()->leaveHouse();
      tap("はい");
      ASSERT_TRUE(until([] { return !isInRoom() && isThere(); }));
    }
    ASSERT_TRUE(result(PetStorage::load({})));
    EXPECT_EQ(told(), kept());
  }
}

/// A late answer may change what stands there while the player is inside.
TEST_F(PetHouses, keepTheirPetWhenAnOlderLayoutIsStored) {
  ASSERT_TRUE(result(PetStorage::load({})));
  visit(kGym);
  // The first round swaps 703 for 701, the second sends 701 out and leaves 0. Each one marks the
  // layout as changed before the move and saves it afterwards.
  for (const int32 next : {kFirst, 0}) {
    IslandLayout::changed();
    for (const char* one : {"交代させる", "モコ", "モコ", "はい"})
      if (next) tap(one);
    if (!next) tap("外に出す", "はい");
    ASSERT_TRUE(until([&] { return tenant(kGym) == next; }, 20));
    frames(300);
    // If this save carried the tenant from before the move, the server would put the old pet back
    // and kept() would differ from told().
    ASSERT_TRUE(result(IslandLayout::save()));
    EXPECT_EQ(told(), kept());
  }
}

/// What was built is told when the player is back.
TEST_F(PetHouses, keepAPetWhoseMoveTheLostLinkHasSwallowed) {
  const ExpectError lost("connection lost");
  // Both rounds start and end with ゴロ in the gym, so the second can repeat the same taps, this
  // time with a layout change still to be sent when the link breaks.
  for (const bool hasBuilt : {false, true}) {
    SCOPED_TRACE(hasBuilt);
    visit(kGym);
    tap("交代させる", "モコ", "モコ", "はい");
    ASSERT_TRUE(until([] { return tenant(kGym) == kFirst; }, 20));
    frames(300);
    if (hasBuilt) IslandLayout::changed();
    world.islands.mishap(PI_ShiftPetHouse, Mishap::Cut);
    tap("交代させる", "ゴロ", "ゴロ", "はい");
    ASSERT_TRUE(reaches("Reconnect"));
    world.islands.mishap(PI_ShiftPetHouse, Mishap::None);
    ASSERT_TRUE(until(isThere));
    frames(60);
    // The server and the client are checked separately, as both have to arrive at the second move
    // and not at モコ, whose move was answered.
    EXPECT_EQ(kept()["gym"], kTrained);
    EXPECT_EQ(tenant(kGym), kTrained);
  }
}

/// A yes would be to another's move, and another one would come to the food.
TEST_F(PetHouses, areLeftAloneUntilTheLastMoveIsAnswered) {
  visit(kGym);
  world.islands.mishap(PI_ShiftPetHouse, Mishap::Late);
  tap("交代させる", "モコ", "モコ", "はい");
  ASSERT_TRUE(isLetGoOn());
  for (const char* deed : {"預ける", "外に出す", "交代させる", "ごはん"}) {
    // Each deed is answered with the same log line. Remembering the length of the log keeps the
    // line of an earlier deed from counting for this one.
    const size_t before = textLog().GetLogList().size();
    tap(deed);
    EXPECT_TRUE(until([=] { return isLogged("前の結果を待っています", before); }, 5)) << deed;
    EXPECT_TRUE(sees(deed));
  }
  tap("ステータス");
  EXPECT_TRUE(shows("スキル", 5)) << "which moves nobody";
}

TEST_F(PetHouses, sendNoGuestAwayInPlaceOfAPetThatHasGone) {
  // Without a guest on the island there would be nobody to be taken by mistake, and the test would
  // prove nothing.
  ASSERT_TRUE(petCare().guest);
  visit(kGym);
  world.islands.mishap(PI_PetStrageList, Mishap::Late);
  tap("預ける");
  frames(10);
  // The pet goes while the storage list is still awaited, so the menu has to look for its tenant
  // again when the answer comes. It then offers the empty house instead of asking to confirm.
  petCare().remove(kTrained);
  world.islands.mishap(PI_PetStrageList, Mishap::None);
  ASSERT_TRUE(shows("ペットを入れる"));
  EXPECT_FALSE(sees("はい"));
}

/// A menu that still shows the pet doesn't ask for it once more.
TEST_F(PetHouses, loseAPetThatTheStorageTakesLate) {
  // Leaves the answer pending on return. The caller lifts the mishap once it has looked at the
  // state in between.
  const auto sendAway = [&](std::vector<const char*> taps) {
    world.islands.mishap(PI_DepositStragePet, Mishap::Late);
    ASSERT_TRUE(shows(taps[0]));
    for (const char* one : taps) tap(one);
    ASSERT_TRUE(isLetGoOn());
  };
  int32& purse = customer().part<PlayerStatus>().status.bMoney;
  purse = 10000;
  // This copy follows the purse only through the STATUS event. If the fee were taken without the
  // event, shown would stay at 10000 while purse is lower, and the comparison below would fail.
  int32 shown = purse;
  Subscriptions listening;
  onChange(CHANGE_FLAG::STATUS).add(listening, [&] { shown = purse; });
  world.islands.tell("Mira",
                     [](sample::Person& mira) { mira.part<sample::Purse>().coins = 10000; });
  MenuCreater::CreateMenuAsync("UI_Menu_IslandPetStorageMenu");
  sendAway({"預ける", "deposit", "はい"});
  ASSERT_TRUE(sees("モコ"));
  tap("deposit");
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5));
  EXPECT_FALSE(sees("はい")) << "to a price that the last one may change";
  world.islands.mishap(PI_DepositStragePet, Mishap::None);
  ASSERT_TRUE(until([] { return !petCare().find(kFirst); }));
  frames(2);
  EXPECT_FALSE(sees("モコ"));
  EXPECT_LT(purse, 10000);
  EXPECT_EQ(shown, purse) << "all windows hear of the fee";
  driver.back(), driver.back();

  visit(kGym);
  sendAway({"預ける", "はい"});
  ASSERT_TRUE(shows("預ける"));
  world.islands.mishap(PI_DepositStragePet, Mishap::None);
  ASSERT_TRUE(until([] { return !petCare().find(kTrained); }));
  EXPECT_TRUE(shows("ペットを入れる"));
}

TEST_F(PetHouses, letPetsWithoutANameGetOne) {
  ASSERT_TRUE(result(PetStorage::load({})));
  // The name is cleared on both sides, so that client and server start from the same nameless pet
  // and must end with the same new key in told() and kept().
  world.islands.tell("Mira", [](sample::Person& mira) {
    mira.part<sample::IslandPets>().find(kTrained)->status.status.name.clear();
  });
  petCare().find(kTrained)->status.status.name.clear();
  visit(kGym);
  tap("名前をつける", "field");
  driver.type("モモ");
  tap("enter", "yes");
  ASSERT_TRUE(until([] { return petCare().find(kTrained)->status.status.name == "モモ"; }));
  EXPECT_TRUE(shows("ごはん"));
  EXPECT_EQ(told(), kept());
}

TEST_F(PetHouses, offerAnewWhenTheChosenPetHasGoneMeanwhile) {
  visit(kHome);
  tap("ペットを入れる");
  ASSERT_TRUE(shows("モコ"));
  // The list on screen still offers モコ, but the pet is gone from the state. Choosing it must bring
  // a fresh list, not a move.
  petCare().remove(kFirst);
  tap("モコ", "モコ");
  EXPECT_TRUE(until([&] { return !sees("モコ") && sees("チュウ"); }));
}

TEST_F(PetHouses, openToGuestsOnlyWhenSomebodyIsAtHome) {
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_INVIT;
  for (const int32 one : {kHome, kGym}) {
    EXPECT_TRUE(useThing(house(one)));
    // useThing() accepts both houses, but the question appears only for the gym, which has a
    // tenant.
    EXPECT_EQ(shows("ペットの家に入りますか？", 1), one == kGym);
  }
}

TEST_F(PetHouses, showOnlyTheOwnerHowThePetIs) {
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_INVIT;
  visit(kGym);
  tap("ステータス");
  EXPECT_TRUE(shows(getRString("pet_house_not_yours")));
}

TEST_F(PetHouses, letPetsEatWhereThePlayerWants) {
  constexpr int32 kMeat = 9401;
  const int32 meat = inBag(kMeat);
  visit(kGym);
  // The first round takes the placing back, the second goes through with it. Together they may
  // cost one piece of meat, which the last check counts.
  for (const bool isMeant : {false, true}) {
    tap("ごはん", "OK", "骨つき肉", "select", "はい", "いいえ");
    ASSERT_TRUE(shows("ここに置く"));
    driver.drag({480, 270}, {400, 330}, .3);
    const auto spot = findAny<FoodSpot>();
    // Copied now, because the spot is gone once the pet has eaten, and the place is still needed
    // to see where it stands.
    const Vector3 place = spot->m_position;
    tap(isMeant ? "ここに置く" : "back");
    if (!isMeant) {
      ASSERT_TRUE(shows("預ける"));
      EXPECT_FALSE(spot);
      continue;
    }
    frames(30);
    // The pet may or may not have arrived by now. Both are fine, provided that one food is shown
    // while the spot exists and none afterwards.
    EXPECT_EQ(std::ranges::count(Driver::shown(), "food", &ShownThing::id), bool(spot))
        << "it lies there until the pet has come";
    ASSERT_TRUE(shows("ふつうに食べている。"));
    EXPECT_LT(MagnitudeXZ(findAny<HousePet>()->m_position, place), 1);
  }
  EXPECT_TRUE(until([=] { return inBag(kMeat) == meat - 1; }));
}

/// As an invitation does, which closes what is open.
TEST_F(PetHouses, waitForWhoeverAsksThePlayerDuringAMeal) {
  visit(kGym);
  tap("ごはん", "OK", "骨つき肉", "select", "はい", "いいえ");
  ASSERT_TRUE(shows("ここに置く"));
  const auto menus = UIHierarchyManager::Instance();
  menus->AllSubHierarchy();
  leaveNote("server_refused"_text);
  frames(30);
  // The house menu must stay closed while the question is open. It comes back after the question
  // has been answered.
  EXPECT_EQ(menus->GetMenuHierarchyCount(), 0) << "the back key means the question";
  driver.back();
  ASSERT_TRUE(shows("ごはん"));
  EXPECT_FALSE(findAny<FoodSpot>());
}

/// Only game masters build them.
TEST_F(PetHouses, areRebuiltForThePetsThatLivedThere) {
  constexpr int32 kKind = 51052;
  EXPECT_FALSE(IslandTools::place(kKind));
  tap("OK");
  becomeGameMaster();
  things().setNearObj(house(kGym));
  IslandTools::pickUp();
  tap("はい");
  ASSERT_TRUE(until([] { return !house(kGym); }));
  // The picked-up house has to arrive among the paid items before it can be placed again.
  ASSERT_TRUE(until([] { return !customer().part<IslandState>().paidItems.empty(); }));
  EXPECT_TRUE(IslandTools::place(kKind));
  EXPECT_TRUE(shows("トレーニングハウス"));
  tap("ゴロ");
  ASSERT_TRUE(until([] {
    // The rebuilt house is searched by kind and tenant, not by kGym, as the old object has been
    // taken away.
    return std::ranges::any_of(things().getIslandObjList(), [](const auto& one) {
      return one.second->item() == kKind && one.second->tenant() == kTrained;
    });
  }));
  tap("finish");
  EXPECT_FALSE(petCare().find(kTrained)->status.type & PetBaseIslandStatusPacket::HOMELESS);
}

TEST_F(PetHouses, stayClosedWithoutAFloor) {
  const ExpectError missing("");
  std::filesystem::remove(dataFolder().root() / "land/pack_3.zip");
  PetHouse::visit(house(kHome));
  tap("はい");
  // Before the visit gets going, the player is there and no house is open, so the next wait would
  // pass at once without these frames.
  frames(60);
  EXPECT_TRUE(until([] { return isThere() && !PetHouse::Instance(); }));
  EXPECT_FALSE(fieldCamera().GetScriptCameraFlg());
}

TEST_F(PetHouses, areSleptInFromTenToSix) {
  constexpr Vector2 kBed{3.5f, 3.5f};
  using std::chrono::minutes;
  visit(kGym);
  const auto pet = findAny<HousePet>();
  const Vector3 bed = HousePet::kHouse + Vector3{kBed.x, 0, kBed.y};
  const struct {
    int32 hour, minute;
    bool isNight;
  } kTimes[] = {{21, 58, false}, {22, 0, true}, {5, 58, true}, {6, 0, false}};
  for (const auto& [hour, minute, isNight] : kTimes) {
    const auto now = localNow();
    // Replaces the local time of day and keeps the date and the seconds. At 14:20:30, the target
    // 21:58 gives 1318 - 860 = 458 minutes to add, hence 21:58:30. From 22:00 to 5:58 the clock
    // goes back within the same day.
    clock().setWallTime(clock().wallTime() + minutes(hour * 60 + minute) -
                        floor<minutes>(now - floor<std::chrono::days>(now)));
    // Gives the pet time to reach its bed or to get up. Only then are 300 frames watched, and a
    // single change of position counts as being awake.
    frames(450);
    int32 steps = 0;
    for (int32 i = 0; i < 300; ++i) {
      const Vector3 before = pet->m_position;
      frames(1);
      steps += pet->m_position != before;
    }
    EXPECT_EQ(steps == 0, isNight) << hour << ':' << minute;
    if (isNight) EXPECT_LT(MagnitudeXZ(pet->m_position, bed), .1f) << hour << ':' << minute;
  }
}

TEST_F(PetHouses, leadToAStorageThatTakesAndGives) {
  world.islands.tell("Mira", [](sample::Person& mira) {
    auto& stored = mira.part<sample::IslandPets>().stored;
    // Each copy gets its own uuid, level and name: the names are the keys of told() and kept(),
    // and the levels serve the sorting. P3 becomes 903 with level 3. The copy is taken before
    // push_back(), which may move the elements.
    for (int16 i = 3; i <= 25; ++i) {
      auto pet = stored[0];
      pet.status.status.uuid = 900 + i, pet.status.status.lv = i;
      pet.status.status.name = fmt::format("P{}", i);
      stored.push_back(pet);
    }
  });
  const auto expectTheServersWord = [&](const char* when) {
    frames(10);
    EXPECT_EQ(told(), kept()) << when;
  };
  MenuCreater::CreateMenuAsync("UI_Menu_IslandPetStorageMenu");
  tap("引き取る");
  EXPECT_TRUE(shows("1/3"));
  // The pages wrap around: back from the first leads to the third, and on from the third to the
  // first.
  tap("previous");
  EXPECT_TRUE(shows("3/3") && sees("P25") && !sees("P20"));
  tap("next");
  // Scrolling the ten rows to their end hides P3. If the next page kept that position, its first
  // row, P11, would be out of sight.
  for (const auto& list : findAll<ListScroll>())
    if (list->count() == 10) list->toRow(9);
  frames(3);
  EXPECT_FALSE(sees("P3"));
  tap("next");
  EXPECT_TRUE(shows("P11")) << "each page begins at its first row";
  tap("previous", "byLevel", "byLevel");
  EXPECT_TRUE(shows("1/3") && sees("P25") && !sees("P5"));
  world.islands.mishap(PI_ReadStragePetStatus, Mishap::Silence);
  tap("P25");
  // A condition that can't come true makes this a plain wait, here for the values that the server
  // keeps to itself.
  until([] { return false; }, 6);
  tap("pickUp", "はい");  // whatever is known of its values
  world.islands.mishap(PI_ReadStragePetStatus, Mishap::None);
  ASSERT_TRUE(until([] { return petCare().countFree() == 3; }));
  expectTheServersWord("one has come");
  // With three free pets the island is full, so P3 is turned away. Storing P25 again brings the
  // count back to two.
  tap("P3", "pickUp", "はい");
  EXPECT_TRUE(shows("アイランドがペットでいっぱいです。"));
  tap("OK", "back", "預ける", "P25", "ticket", "はい");
  ASSERT_TRUE(until([] { return petCare().countFree() == 2; }));
  EXPECT_TRUE(shows("所持1"));
  expectTheServersWord("one has gone for a ticket");
  tap("deposit", "はい");
  EXPECT_TRUE(shows("お金が足りません。"));
  expectTheServersWord("nobody has gone without money");
}

}  // namespace
}  // namespace morva
