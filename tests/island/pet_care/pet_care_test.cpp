// Mira looks after the pets on her island; whatever befalls the answers, the client knows in the
// end what the server does.
#include "net/requests/pet_care.h"

#include "bridge/connection.h"
#include "features/chat/speech.h"
#include "island/land/island_area_manager.h"
#include "island/pet_care/pet_flows.h"
#include "island/pet_care/pet_menu.h"
#include "presentation/screen/screen_fade.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/pet_care.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/pet_care.h"
#include "state/settings/configuration.h"
#include "tests/expect_error.h"
#include "tests/game_master.h"
#include "tests/on_island.h"
#include "ui/game_master_commands.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

using sample::Mishap;

// Plays whole visits to the pets by menu, chat and direct requests, and holds the client's pets
// against those of the sample server. A test starts a flow, often with a mishap on its message,
// lets the answer come late, be refused or fail to come, and then asks expectTheServersWord
// whether both sides agree. That check also waits until the pet manager is no longer busy, so it
// belongs at the end of a flow. The tests share the client's pet care, the bag and the island
// points, and names, eggs and meat used up by one step are missing in the next.
constexpr int32 kWoolly = 701, kMouse = 702, kEgg = 70003, kMeat = 9401;

// Begins each test on the island, and adds the taps that lead through the menus of the pets. The
// helpers tap but mostly don't wait for the server, so a test must do that before it compares
// anything.
struct IslandPets : OnIsland {
  void SetUp() override {
    travel();
    ReadSettingFile();
  }
  /// All that both sides keep of the pets; and nobody is busy with them any more.
  void expectTheServersWord(const std::string& when) {
    // Waits first, since a running flow may still change the pets and hold the camera.
    EXPECT_TRUE(until([] { return !IslandPetManager::Instance()->isBusy(); }, 30)) << when;
    EXPECT_FALSE(fieldCamera().GetScriptCameraFlg()) << when;
    std::vector<IslandPetStatusPacket> pets;
    int32 points = 0;
    // Copies the server's pets while it is told to, and compares afterwards on the test's own
    // side.
    world.islands.tell("Mira", [&](sample::Person& mira) {
      pets = mira.part<sample::IslandPets>().pets;
      points = mira.part<sample::IslandPets>().points;
    });
    EXPECT_EQ(customer().part<IslandState>().islandPoints, points) << when;
    // Ends here if the numbers differ. Pets are then matched by uuid, so their order may differ
    // between the two sides.
    ASSERT_EQ(petCare().pets.size(), pets.size()) << when;
    // Printing the packet compares all that goes over the wire, without a list of fields to be
    // kept here.
    const auto all = [](const auto& pet) { return Wire<PetBaseIslandStatusPacket>::print(pet); };
    for (const auto& told : pets) {
      const auto* pet = petCare().find(told.status.status.uuid);
      ASSERT_TRUE(pet) << when;
      EXPECT_EQ(all(pet->status), all(told.status)) << when;
    }
  }
  /// The first tap marks a row, the second one chooses it.
  void pick(int row) {
    for (int i = 0; i < 2; ++i) tapIn(row, "text");
  }
  // A menu counts as open as long as something with the id "back" is shown.
  static bool isOpen() { return std::ranges::count(Driver::shown(), "back", &ShownThing::id); }
  /// In the menu of a pet, where what was chosen last is marked already.
  void choose(int deed) {
    ASSERT_TRUE(until(isOpen));
    tapIn(deed, "text");
    // If the row was marked already, the first tap has chosen it and the menu is gone. A second
    // tap would then hit whatever has opened instead.
    if (isOpen()) tapIn(deed, "text");
    frames(30);
  }
  void name(const char* name) {
    tap("field");
    driver.type(name);
    tap("enter", "yes");
  }
  /// Whatever is told, to its end.
  void readOn() {
    while (until([] { return sees("OK"); }, 2)) tap("OK");
  }
  // The first one of this kind in the client's bag, or null if there is none. Where a test takes
  // its uuid at once, the bag must hold one.
  static ItemRef item(int32 id) {
    for (const auto& one : customer().part<ItemBag>().itemBag())
      if (one->id == id) return one;
    return nullptr;
  }
};

// Each value is the row to tap, from FEED at 0 to LEAVE at 6, so the order must be that of the
// menu. The guest's menu has other rows: sending it away is 1 there.
enum PetDeed { FEED, TRAIN, MERGE, LEARN, FORGET, RENAME, LEAVE };  // rows of a pet's menu

TEST_F(IslandPets, hatchGetANameAndLeave) {
  PetFlows::hatch(item(kEgg));
  tap("はい", "field");
  // A single wide space is no name and is answered with a notice. The next name loses the space at
  // its end and is kept as "ポチ".
  driver.type("　");
  tap("enter", "OK");
  name("ポチ ");
  expectTheServersWord("a pet has hatched");
  EXPECT_EQ(petCare().pets.back().status.status.name, "ポチ");
  EXPECT_FALSE(item(kEgg));
  const auto isBesidePlayer = [](const auto& pet) {
    return pet->about.name == "ポチ" &&
           length(pet->m_position - Player::Instance()->m_position) < 4;
  };
  EXPECT_TRUE(std::ranges::any_of(findAll<IslandPet>(), isBesidePlayer));
  ASSERT_TRUE(IslandPetManager::Instance()->touch());  // perhaps another one, which is nearer
  frames(30);
  tap("back");

  openPetMenu(kWoolly);
  choose(LEAVE);
  tap("はい", "はい");
  expectTheServersWord("a pet has left");
  EXPECT_FALSE(petCare().find(kWoolly));

  // The first tap marks the row and must not ask anything yet, least of all about a farewell.
  openPetMenu(kMouse);  // for which nothing is marked yet
  ASSERT_TRUE(until(isOpen));
  tapIn(LEAVE, "text");
  frames(30);
  EXPECT_FALSE(sees("はい"));
}

TEST_F(IslandPets, becomeOne) {
  openPetMenu(kWoolly);
  choose(MERGE);
  pick(1);
  tap("いいえ");  // and the menu is there again
  choose(MERGE);
  pick(1);
  // Yes to the other pet, nothing to be inherited, and two more times yes before the request goes
  // out. From then on "back" must not stop the flow, and the new pet still gets its name.
  tap("はい", "受け継がない", "はい", "はい");
  frames(10);
  driver.back();  // it is too late for that
  name("ミックス");
  expectTheServersWord("two have become one");
  EXPECT_FALSE(petCare().find(kWoolly) || petCare().find(kMouse));
}

/// It is named before it stays, and its menu goes on with the pet that it has become.
TEST_F(IslandPets, areFedAndTheGuestStays) {
  openPetMenu(PetCare::kGuest);
  choose(FEED);
  tap("OK", "骨つき肉", "select", "はい", "OK", "OK");
  ASSERT_TRUE(shows("はい"));
  // Closes the windows while the guest's question is still open. Opening the menu again must bring
  // the question back, without another meal.
  UIHierarchyManager::Instance()->AllSubHierarchy();  // as an invitation does
  openPetMenu(PetCare::kGuest);
  tap("はい");
  name("イシ");
  ASSERT_TRUE(shows("イシ"));
  tap("back");
  expectTheServersWord("the guest stays");
  EXPECT_FALSE(petCare().guest);
  EXPECT_EQ(petCare().pets.back().status.status.name, "イシ");
}

TEST_F(IslandPets, eatOrangesAndNoCompost) {
  constexpr int32 kOrange = 9521, kCompost = 9306, kKinds = 6;
  world.islands.tell("Mira",
                     [](sample::Person& mira) { sample::give(mira, sample::newItem(kOrange, 2)); });
  // The bag has to know of the oranges first, and must hold compost, or its absence from the list
  // would mean nothing.
  ASSERT_TRUE(until([] { return inBag(kOrange) == 2 && inBag(kCompost) > 0; }, 5));
  openPetMenu(kWoolly);
  choose(FEED);
  tap("OK");
  ASSERT_TRUE(shows("骨つき肉"));
  // Turns the list once per kind and looks for compost each time, as one view doesn't show every
  // food.
  for (int i = 0; i < kKinds; ++i, tap("next")) EXPECT_FALSE(sees("たいひ")) << i;
  tap("next", "next", "オレンジ", "select", "はい", "いいえ", "OK");
  readOn();
  tap("back");
  EXPECT_EQ(inBag(kOrange), 1);
  expectTheServersWord("an orange was eaten");
  // One orange is enough: after the meal the pet may not eat again yet.
  EXPECT_FALSE(mayEat(*petCare().find(kWoolly)));
}

TEST_F(IslandPets, areFedOnceHoweverLateTheServerAnswers) {
  world.islands.mishap(PI_PetFeed, Mishap::Late);
  PetFlows::feed(kWoolly, IslandPetManager::Instance()->object());
  tap("OK", "骨つき肉", "select", "はい", "いいえ");
  frames(10);
  // While the meal is unanswered, the player is kept from starting anything else. That ends when
  // the wait is given up, and then the open request itself has to stop a second meal.
  EXPECT_TRUE(OperationRestrict::Instance()->RestrictFlag()) << "nobody begins another meal";
  ASSERT_TRUE(isLetGoOn());
  PetFlows::feed(kWoolly, IslandPetManager::Instance()->object());
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5));
  // Counted before the answer is let through, so that the one piece eaten shows as the difference.
  const int32 meat = inBag(kMeat);
  world.islands.mishap(PI_PetFeed, Mishap::None);
  EXPECT_TRUE(until([] { return isLogged("完了しました"); }, 5));
  frames(30);
  EXPECT_EQ(inBag(kMeat), meat - 1);
  expectTheServersWord("a late meal");
}

/// Nothing else tells whether the first card is gone.
TEST_F(IslandPets, costNoSecondCardForANameThatIsNeverAnswered) {
  const ExpectError any("");
  world.islands.mishap(PI_PetRename, Mishap::Silence);
  world.islands.takeHeard();
  for (int i = 0; i < 2; ++i) {
    // The same name twice, each time with a long wait. The server must hear of it once: the second
    // request is held back, as the first may have used up a card.
    RequestPetName(kWoolly, "モモ", {});
    // The condition never holds, so this lets the whole time pass.
    until([] { return false; }, 70);
  }
  EXPECT_EQ(std::ranges::count(world.islands.takeHeard(), PI_PetRename), 1);
}

/// What was eaten is told by the bag.
TEST_F(IslandPets, areFedThoughAnothersMealWasNeverAnswered) {
  const ExpectError any("");
  world.islands.mishap(PI_PetFeed, Mishap::Silence);
  RequestPetFood({.petuuid = kWoolly, .fooduuid = item(kMeat)->uuid}, {});
  until([] { return false; }, 70);
  world.islands.mishap(PI_PetFeed, Mishap::None);
  // Drops the meal of the first pet, so that the count is of the second pet's alone. Unlike a
  // name, an unanswered meal must not hold back the next one.
  world.islands.takeHeard();
  RequestPetFood({.petuuid = kMouse, .fooduuid = item(kMeat)->uuid}, {});
  frames(60);
  EXPECT_EQ(std::ranges::count(world.islands.takeHeard(), PI_PetFeed), 1);
}

TEST_F(IslandPets, areOfferedTheSameSupplementsAgainAfterANo) {
  openPetMenu(kWoolly);
  choose(FEED);
  // One of nine is chosen with "plus" and then declined at the last question. The choice has to be
  // there again, still at 1.
  tap("OK", "骨つき肉", "select", "はい", "はい", "力のサプリ", "select", "plus", "enter", "use",
      "いいえ");
  EXPECT_TRUE(shows("1/9"));
}

TEST_F(IslandPets, giveUpAStrollThatAThingIsInTheWayOf) {
  constexpr int32 kAt = 24;
  frames(10);  // each gets its figure
  auto& area = *IslandAreaManager::Instance();
  const auto pet = findAll<IslandPet>()[0];
  pet->m_position = {kAt + .5f, area.ground.getHeight(kAt, kAt), kAt + .5f};
  // A wall around the middle of three by three fields: 0 where the pet stands and 255 on all eight
  // sides. There is no way out, so the pet must stay on its field and stop walking.
  const ScriptHeight fence{.m_centerX = kAt,
                           .m_centerY = kAt,
                           .m_width = 3,
                           .m_height = 3,
                           .m_heightData = {255, 255, 255, 255, 0, 255, 255, 255, 255}};
  area.blocks.add(0, pet->m_position.y, fence);
  frames(30 * 30);
  EXPECT_EQ(int32(pet->m_position.x), kAt);
  EXPECT_TRUE(until([&] { return pet->getAnimIndex() != PetBase::WALK; }, 60))
      << "one stroll may follow another, but not for ever";
}

TEST_F(IslandPets, standBetweenThePlayerAndAThingOnlyWhileTheyAreThere) {
  frames(10);  // each gets its figure
  const auto house = standing(IslandObject::PET_HOUSE);
  auto& player = *Player::Instance();
  player.m_position = house->m_position;
  // Finds the house once without a pet nearby, so that its absence later is the pet's doing.
  things().SearchNearObject();
  ASSERT_EQ(things().getNearObj(), house);
  const auto pets = findAll<IslandPet>();
  const Vector3 away = house->m_position + Vector3{10, 0, 0};
  for (const auto& pet : pets) pet->m_position = away;  // they came to anywhere, here included
  // A pet as close to the player as the house takes its place as what is near. One frame after it
  // has gone, the house must be found again.
  pets[0]->m_position = player.m_position;
  frames(1);
  EXPECT_FALSE(things().getNearObj());
  pets[0]->m_position = away;
  frames(1);
  EXPECT_EQ(things().getNearObj(), house);
}

/// Who is fond of the player comes, others don't care.
TEST_F(IslandPets, hearTheirNames) {
  frames(10);  // each gets its figure
  auto& mouse = petCare().find(kMouse)->status.status;
  mouse.love = 100;
  // The name holds a no-break space, and what is said below has a plain one. Both must count as
  // the same, or the mouse would not know that it is meant.
  mouse.name = "チ\u00A0ュウ";  // as its field has typed it
  say(*chatChannel(MSG_SAY), "モコ、チ ュウ、おいで");
  EXPECT_TRUE(
      until([] { return isLogged("モコがこちらに気づいた") && isLogged("は知らんぷり"); }, 10));
}

TEST_F(IslandPets, comeThoughAnotherIsBesideThePlayer) {
  frames(10);
  const Vector3 here = Player::Instance()->m_position;
  Ref<IslandPet> called;
  // The called pet is 5 away on one side and the guest 1 away on the other. The nearer one must
  // not keep the called one from coming within 1.5.
  for (auto& pet : findAll<IslandPet>())
    if (pet->about.uuid == kWoolly)
      called = pet, pet->m_position = here + Vector3{5, 0, 0};
    else if (pet->about.uuid == PetCare::kGuest)
      pet->m_position = here - Vector3{1, 0, 0};
  say(*chatChannel(MSG_SAY), "モコ");
  EXPECT_TRUE(until([&] { return length(called->m_position - here) < 1.5f; }, 10));
}

TEST_F(IslandPets, areFedAndReadByGameMastersAtAnyTime) {
  becomeGameMaster();
  auto& fed = *petCare().find(kWoolly);
  // Without the flag the pet takes no food. The command must change that for the same pet, without
  // its flag being set again here.
  fed.flag = 0;
  EXPECT_FALSE(PetFlows::takesFood(fed));
  gamemasterOnlyCommand("/food");
  EXPECT_TRUE(PetFlows::takesFood(fed));
  // 701 is kWoolly. The 0 chooses what is printed, and of the two values looked for just "bStrE"
  // may appear.
  gamemasterOnlyCommand("/petst 701 0");
  EXPECT_TRUE(until([] { return isLogged("bStrE"); }, 10));
  EXPECT_FALSE(isLogged("bInt"));
}

/// Without the white of a birth before them. Who comes late gets a name once they do nothing else.
TEST_F(IslandPets, getANameThoughTheyComeAfterThePlayerHasGoneOn) {
  // In each case the answer is held until the player has given up waiting and opened another menu.
  // The field for the name may not appear over that menu, and must come once it is closed.
  const struct {
    const char* name;
    uint16 message;
    std::function<void()> begin;
  } kBirths[] = {
      {"ポチ", PI_PetHatchOut, [&] { PetFlows::hatch(item(kEgg)), tap("はい"); }},
      {"ミックス", PI_PetSynthesize,
       [&] {
         openPetMenu(kWoolly);
         choose(MERGE);
         pick(1);
         tap("はい", "受け継がない", "はい", "はい");
       }},
  };
  for (const auto& [name, message, begin] : kBirths) {
    world.islands.mishap(message, Mishap::Late);
    begin();
    ASSERT_TRUE(isLetGoOn()) << name;
    EXPECT_TRUE(until([] { return !IslandPetManager::Instance()->isBusy(); }, 5)) << name;
    // The screen must be clear again as soon as the player goes on, even though the birth is still
    // unanswered.
    EXPECT_EQ(scriptFade().getAlpha(), 0) << name;
    MenuCreater::CreateMenuAsync("UI_Menu_IslandPetStorageMenu");
    ASSERT_TRUE(shows("ペット預かり所"));
    world.islands.mishap(message, Mishap::None);
    frames(60);
    EXPECT_FALSE(std::ranges::count(Driver::shown(), "field", &ShownThing::id)) << name;
    tap("back");
    // The case's own name hides the method here, hence this->.
    this->name(name);
    expectTheServersWord(name);
    EXPECT_EQ(petCare().pets.back().status.status.name, name);
  }
}

/// The bag is too full, and its window waits until the pets are done.
TEST_F(IslandPets, comeAndGoUndisturbed) {
  // The order matters: the farewell is for the last pet in the list, which is the one that the egg
  // before it has brought. The two that become one are then still there.
  const struct {
    const char* what;
    std::function<void()> begin;
    const char* name;  // of who has come
  } kFlows[] = {
      {"an egg", [&] { PetFlows::hatch(item(kEgg)), tap("はい"); }, "ポチ"},
      {"a farewell",
       [&] {
         openPetMenu(petCare().pets.back().status.status.uuid), choose(LEAVE), tap("はい", "はい");
       },
       nullptr},
      {"two pets",
       [&] {
         openPetMenu(kWoolly), choose(MERGE), pick(1), tap("はい", "受け継がない", "はい", "はい");
       },
       "ミックス"},
  };
  for (const auto& [what, begin, name] : kFlows) {
    const size_t before = petCare().pets.size();
    begin();
    // Fills the bag while the flow is still running. The window for what doesn't fit must wait, so
    // by the time it shows, the number of pets has to be different already.
    world.obey("overfill");
    if (name) this->name(name);
    ASSERT_TRUE(shows("残りを捨てて閉じる", 20)) << what;
    EXPECT_NE(petCare().pets.size(), before) << what;
    if (name) EXPECT_EQ(petCare().pets.back().status.status.name, name) << what;
    tap("残りを捨てて閉じる", "はい");
    ASSERT_TRUE(until([] { return !sees("残りを捨てて閉じる"); }, 20)) << what;
    frames(30);
  }
}

TEST_F(IslandPets, sendNobodyAwayWhoComesWhileThePlayerIsAskedAboutTheLastGuest) {
  constexpr int kExpel = 1;
  // Static, because EXPECT_EQ takes it by reference and the lambdas below capture nothing.
  static constexpr int16 kNext = 1;
  openPetMenu(PetCare::kGuest);
  choose(kExpel);
  ASSERT_TRUE(shows("はい"));
  // The next guest arrives between the question and the answer. It is kept aside, and the yes must
  // concern the old one: afterwards the new guest stands on the island, and the server still has
  // it too.
  world.obey("wildpet 1");
  ASSERT_TRUE(until([] { return petCare().nextGuest.has_value(); }));
  tap("はい");
  ASSERT_TRUE(until([] { return petCare().guest && petCare().guest->status.status.id == kNext; }));
  world.islands.tell("Mira", [](sample::Person& mira) {
    EXPECT_EQ(mira.part<sample::IslandPets>().wild.id, kNext);
  });
}

/// Nothing has changed, and the player stands on the island again.
TEST_F(IslandPets, giveTheIslandBackWithoutAnAnswer) {
  const auto menu = [this](PetDeed deed) {
    openPetMenu(kWoolly);
    choose(deed);
  };
  // Each flow is begun twice, so it must leave egg, meat and pets untouched when it fails.
  // Otherwise its second run, or a later flow, would lack what it needs.
  const struct {
    const char* what;
    uint16 message;
    std::function<void()> begin;
  } kFlows[] = {
      {"an egg", PI_PetHatchOut, [&] { PetFlows::hatch(item(kEgg)), tap("はい"); }},
      {"food", PI_PetFeed, [&] { menu(FEED), tap("OK", "骨つき肉", "select", "はい", "いいえ"); }},
      {"a training", PI_PetTraningChange, [&] { menu(TRAIN), pick(4), tap("はい"); }},
      {"two pets", PI_PetSynthesize,
       [&] { menu(MERGE), pick(1), tap("はい", "受け継がない", "はい", "はい"); }},
      {"a lesson", PI_PetEggSkill, [&] { menu(LEARN), tap("もこもこの卵", "select", "はい"); }},
      {"a name", PI_PetRename, [&] { menu(RENAME), tap("はい"), name("モモ"); }},
      {"a farewell", PI_PetRelease, [&] { menu(LEAVE), tap("はい", "はい"); }},
  };
  for (const auto& [what, message, begin] : kFlows) {
    const ExpectError cut("");
    // First the connection ends at the request and the client has to come back by itself. In the
    // second half the connection stays but no answer comes, and the player must be let go on.
    world.islands.mishap(message, Mishap::HangUp);
    begin();
    ASSERT_TRUE(reaches("Reconnect")) << what;
    world.islands.mishap(message, Mishap::None);
    ASSERT_TRUE(until(isThere)) << what;
    expectTheServersWord(what);

    slow = 0;  // the log has begun anew
    world.islands.mishap(message, Mishap::Silence);
    begin();
    ASSERT_TRUE(isLetGoOn()) << what;
    frames(30);
    // Some flows return to the pet's menu when they are given up, and it has to be closed before
    // the two sides are compared.
    if (IslandPetManager::Instance()->isBusy()) tap("back");
    expectTheServersWord(what);
  }
}

/// Answers that come late count, refusals change nothing.
TEST_F(IslandPets, areAsTheServerSaysWhateverBefallsItsAnswers) {
  const struct {
    const char* what;
    uint16 message;
    std::function<Deed<bool>()> ask;
  } kRequests[] = {
      {"name", PI_PetRename, [] { return RequestPetName(kWoolly, "モモ", {}); }},
      {"training", PI_PetTraningChange, [] { return RequestPetTraining(kWoolly, 2, {}); }},
      {"forgetting", PI_PetSkillForget, [] { return RequestPetForgetting(kWoolly, {}); }},
      {"farewell", PI_PetRelease, [] { return RequestPetFarewell(kMouse, {}); }},
  };
  // All four questions are open at the same time, so none may have to wait for another. They are
  // kept here, as their results are taken after the answers have been let through.
  std::vector<Deed<bool>> late;
  for (const auto& [what, message, ask] : kRequests) {
    world.islands.mishap(message, Mishap::Late);
    late.push_back(ask());
  }
  EXPECT_TRUE(until([&] { return std::ranges::all_of(late, &Deed<bool>::isSlow); }, 40));
  for (const auto& [what, message, ask] : kRequests) world.islands.mishap(message, Mishap::None);
  for (auto& question : late) EXPECT_TRUE(result(std::move(question)));
  frames(10);
  expectTheServersWord("answers came late");
  // All pets and the points as one text, so that a refusal which changes any of it is noticed.
  const auto known = [] {
    return Wire<IslandPetListPacketRes>::print({int8(petCare().pets.size()), petCare().pets}) +
           std::to_string(customer().part<IslandState>().islandPoints);
  };
  // Taken after the late answers have had their effect, which the refusals below must leave as it
  // is.
  const auto before = known();
  for (const auto& [what, message, ask] : kRequests) {
    world.islands.mishap(message, Mishap::Refused);
    EXPECT_FALSE(result(ask())) << what;
    EXPECT_EQ(known(), before) << what;
  }
}

/// The meal's answer has counted it already.
TEST_F(IslandPets, areTrainedOnceThoughFedMeanwhile) {
  ASSERT_TRUE(result(RequestPetTraining(kWoolly, 1, {})));
  openPetMenu(kWoolly);
  ASSERT_TRUE(shows("モコ"));
  // The training ends while the pet's menu is open, and its result comes on top of a meal. The
  // text may be read after the menu is closed, but its gain must not be added twice.
  world.obey("endtraining");
  world.islands.mishap(PI_IslandPoint, Mishap::Silence);  // the player goes on without them
  choose(FEED);
  tap("OK", "骨つき肉", "select", "はい", "いいえ", "OK");
  readOn();
  tap("back");
  ASSERT_TRUE(shows("体当たりの時間が終わった"));
  readOn();
  expectTheServersWord("a pet was fed after its training");
}

/// Each level above the tenth takes more.
TEST_F(IslandPets, learnAsTheServerReckons) {
  // Sets the same strength of 11 on both sides, as the client reckons the gain of the training
  // itself and would differ from the server if it began elsewhere.
  const auto make = [](IslandPetStatusPacket* pet) { pet->status.status.bStr = 11; };
  make(petCare().find(kWoolly));
  world.islands.tell(
      "Mira", [=](sample::Person& mira) { make(mira.part<sample::IslandPets>().find(kWoolly)); });
  ASSERT_TRUE(result(RequestPetTraining(kWoolly, 1, {})));
  world.obey("endtraining");
  ASSERT_TRUE(shows("体当たりの時間が終わった"));
  readOn();
  expectTheServersWord("a good pet was trained");
}

/// Whatever the player is at. It could be a fish.
TEST_F(IslandPets, tellOfTheirTrainingOnceNoMenuIsOpen) {
  ASSERT_TRUE(result(RequestPetTraining(kWoolly, 1, {})));
  MenuCreater::CreateMenuAsync("UI_Menu_IslandPetStorageMenu");
  ASSERT_TRUE(shows("ペット預かり所"));
  world.obey("endtraining");
  // The result must have arrived before its absence from the screen means anything: it is known,
  // but waits for the open menu to close.
  ASSERT_TRUE(until([] { return !petCare().results.empty(); }));
  frames(30);
  EXPECT_FALSE(sees("体当たりの時間が終わった"));
  tap("back");
  EXPECT_TRUE(shows("体当たりの時間が終わった"));
}

/// A yes would be to the loss of another one, or of none.
TEST_F(IslandPets, areLeftAloneUntilTheLastLessonIsAnswered) {
  const auto expectPatience = [this](const char* last) {
    for (const auto deed : {LEARN, FORGET, MERGE}) {
      // Each deed looks for the sentence after this place, since the one before has logged the
      // same.
      const size_t before = textLog().GetLogList().size();
      choose(deed);
      EXPECT_TRUE(until([=] { return isLogged("前の結果を待っています", before); }, 5))
          << last << deed;
      // The refusal must leave the player in the pet's menu, where the next deed is tapped.
      EXPECT_TRUE(isOpen()) << last << deed;
    }
  };
  openPetMenu(kWoolly);
  world.islands.mishap(PI_PetEggSkill, Mishap::Late);
  RequestPetSkill(kWoolly, item(70003)->uuid, {});
  expectPatience("a lesson");
  // The lesson has to be answered before the meal is asked for, so that the second round is held
  // up by the meal alone.
  world.islands.mishap(PI_PetEggSkill, Mishap::None), frames(10);
  world.islands.mishap(PI_PetFeed, Mishap::Late);
  RequestPetFood({.petuuid = kWoolly, .fooduuid = item(kMeat)->uuid}, {});
  expectPatience("a meal");
}

/// The first name was free, or has had its card.
TEST_F(IslandPets, costNoCardForANameThatIsAskedForBeforeTheLastIsKnown) {
  petCare().find(kWoolly)->status.type |= PetBaseIslandStatusPacket::RENAME;
  world.islands.mishap(PI_PetRename, Mishap::Late);
  RequestPetName(kWoolly, "モモ", {});
  // Begins the whole flow, which must stop at the open request before it asks the player anything.
  PetFlows::rename(kWoolly, IslandPetManager::Instance()->object());
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("はい"));
  world.islands.mishap(PI_PetRename, Mishap::None);
  ASSERT_TRUE(until([] { return petCare().find(kWoolly)->status.status.name == "モモ"; }));
}

TEST_F(IslandPets, hatchOneEggThoughItOpensWhileThePlayerIsAskedAgain) {
  // A second egg, so that there would be something left to hatch by mistake.
  world.islands.tell("Mira",
                     [](sample::Person& mira) { sample::give(mira, sample::newItem(kEgg)); });
  ASSERT_TRUE(until([] { return inBag(kEgg) == 2; }, 5));
  world.islands.mishap(PI_PetHatchOut, Mishap::Late);
  PetFlows::hatch(item(kEgg));
  tap("はい");
  ASSERT_TRUE(isLetGoOn());
  // From here on the server may hear of no further egg. The first one is still unanswered and is
  // taken from the bag later, which leaves one of two.
  world.islands.takeHeard();
  PetFlows::hatch(item(kEgg));
  frames(10);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("はい"));
  world.islands.mishap(PI_PetHatchOut, Mishap::None);
  ASSERT_TRUE(until([] { return inBag(kEgg) == 1; }, 5));
  EXPECT_EQ(std::ranges::count(world.islands.takeHeard(), PI_PetHatchOut), 0);
}

/// Another one may leave meanwhile, when the server agrees late.
TEST_F(IslandPets, tellOfTheirTrainingOnce) {
  ASSERT_TRUE(result(RequestPetTraining(kWoolly, 1, {})));
  ASSERT_TRUE(result(RequestPetTraining(kMouse, 2, {})));
  world.obey("endtraining");
  ASSERT_TRUE(shows("チュウ", 5));
  // Removes the pet from the client while its result may still wait to be read. A result without
  // its pet must be dropped and not block the list or be shown.
  petCare().remove(kWoolly);
  tap("OK");
  frames(30);
  EXPECT_TRUE(petCare().results.empty()) << "all has been read";
}

TEST_F(IslandPets, tellOfTheirTrainingWhereAJourneyWasNeverAnswered) {
  using namespace NativeConnection;
  ASSERT_TRUE(result(RequestPetTraining(kWoolly, 1, {})));
  // The journey is never answered, so the player stays. Having been on the way must not hold back
  // the results for good.
  world.islands.mishap(PI_IslandLogin, Mishap::Silence);
  EXPECT_EQ(result(islandLogin({.avatar = 2105, .mode = LOGIN_MODE_INVIT}, {})),
            Passage::Unanswered);
  world.obey("endtraining");
  EXPECT_TRUE(shows("体当たりの時間が終わった", 90));
}

/// The menu in which they waited may lead away.
TEST_F(IslandPets, tellOfTheirTrainingWhenThePlayerIsBackFromAVisit) {
  using namespace NativeConnection;
  constexpr int32 kNils = 2105;
  // Both are needed: the scene tells which island it is, and isThere that the player has arrived.
  const auto isAt = [](auto scene) { return islandScene() == scene && isThere(); };
  ASSERT_TRUE(result(RequestPetTraining(kWoolly, 1, {})));
  MenuCreater::CreateMenuAsync("UI_Menu_IslandPetStorageMenu");
  ASSERT_TRUE(shows("ペット預かり所"));
  world.obey("endtraining");
  // The results must be waiting before the journey begins, as they have to outlast the visit and
  // be told back on the own island.
  ASSERT_TRUE(until([] { return !petCare().results.empty(); }));
  ASSERT_EQ(result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT}, {})), Passage::Granted);
  ASSERT_TRUE(until([&] { return isAt(ISLAND_SCENE_INVIT); }));
  frames(60);
  ASSERT_EQ(result(ownIslandLogin(LOGIN_MODE_EDIT)), Passage::Granted);
  ASSERT_TRUE(until([&] { return isAt(ISLAND_SCENE_EDIT); }));
  EXPECT_TRUE(shows("体当たりの時間が終わった", 10));
  EXPECT_TRUE(until([] { return isLogged("遊びに来ました"); }, 5))
      << "who visits is known before the way is over";
}

/// Results and another wild pet come in the middle of a farewell, and wait for its end.
TEST_F(IslandPets, haveNewsThatWaits) {
  ASSERT_TRUE(result(RequestPetTraining(kWoolly, 1, {})));
  openPetMenu(kMouse);
  ASSERT_TRUE(shows("チュウ"));
  // Both pieces of news reach the client while the menu of another pet is open. Neither may show
  // until it is closed: the guest keeps the id 3 until the result has been read, and has 1 after
  // that.
  world.islands.tell("Mira", [](sample::Person& mira) {
    mira.send(ChangeWildPetPacket{1});
    mira.send(PetTraningResultsPacketRes{{{kWoolly, 20, 5, 60, 0}}});
  });
  frames(30);
  EXPECT_FALSE(sees("体当たりの時間が終わった"));
  EXPECT_EQ(petCare().guest->status.status.id, 3);
  tap("back");
  EXPECT_TRUE(shows("体当たりの時間が終わった"));
  tap("OK");
  EXPECT_EQ(petCare().guest->status.status.id, 1);
  EXPECT_EQ(petCare().find(kWoolly)->status.expStr, 10);
}

}  // namespace
}  // namespace morva
