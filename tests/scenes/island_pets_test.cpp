// Mira looks after the pets on her island; whatever befalls the answers, the client knows in the
// end what the server does.
#include "island/pet_care/pet_flows.h"
#include "island/pet_care/pet_menu.h"
#include "net/packets/packet_ids.h"
#include "net/requests/pet_care.h"
#include "sampleworld/world/pet_care.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/pet_care.h"
#include "tests/scenes/on_island.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

using sample::Mishap;

constexpr int32 kWoolly = 701, kMouse = 702, kEgg = 70003;

struct IslandPets : OnIsland {
  void SetUp() override { travel(); }
  /// All that both sides keep of the pets; and nobody is busy with them any more.
  void expectTheServersWord(const std::string& when) {
    EXPECT_TRUE(until([] { return !IslandPetManager::Instance()->isBusy(); }, 30)) << when;
    EXPECT_FALSE(fieldCamera().GetScriptCameraFlg()) << when;
    std::vector<IslandPetStatusPacket> pets;
    int32 points = 0;
    world.islands.tell("Mira", [&](sample::Person& mira) {
      pets = mira.part<sample::IslandPets>().pets;
      points = mira.part<sample::IslandPets>().points;
    });
    EXPECT_EQ(customer().part<IslandState>().islandPoints, points) << when;
    ASSERT_EQ(petCare().pets.size(), pets.size()) << when;
    const auto all = [](const auto& pet) { return Wire<PetBaseIslandStatusPacket>::print(pet); };
    for (const auto& told : pets) {
      const auto* pet = petCare().find(told.status.status.uuid);
      ASSERT_TRUE(pet) << when;
      EXPECT_EQ(all(pet->status), all(told.status)) << when;
    }
  }
  void name(const char* name) {
    tap("field");
    driver.type(name);
    tap("enter", "yes");
  }
  static ItemRef item(int32 id) {
    for (const auto& one : ItemManager::Instance()->itemBag)
      if (one->id == id) return one;
    return nullptr;
  }
};

TEST_F(IslandPets, hatchGetANameMergeAndLeave) {
  result(RequestPetFarewell(kMouse, {}));
  PetFlows::hatch(item(kEgg));
  tap("はい");
  name("ポチ");
  expectTheServersWord("a pet has hatched");
  EXPECT_EQ(petCare().pets.back().status.status.name, "ポチ");
  EXPECT_FALSE(item(kEgg));

  openPetMenu(kWoolly);
  ASSERT_TRUE(shows("モコ"));
  tap("お別れ", "お別れ", "はい", "はい");
  expectTheServersWord("a pet has left");
  EXPECT_FALSE(petCare().find(kWoolly));
}

TEST_F(IslandPets, becomeOne) {
  PetFlows::synthesize(kWoolly, kMouse);
  tap("はい", "受け継がない", "はい", "はい");
  name("ミックス");
  expectTheServersWord("two have become one");
  EXPECT_FALSE(petCare().find(kWoolly) || petCare().find(kMouse));
}

TEST_F(IslandPets, areFedAndTheGuestStays) {
  result(RequestPetFarewell(kMouse, {}));
  openPetMenu(PetCare::kGuest);
  tap("ごはん", "ごはん", "骨つき肉", "select", "はい", "OK", "OK", "はい");
  name("イシ");
  tap("back");  // its menu goes on with the pet that it has become
  expectTheServersWord("the guest stays");
  EXPECT_FALSE(petCare().guest);
  EXPECT_EQ(petCare().pets.back().status.status.name, "イシ");
}

/// Answers that come late count, refusals change nothing.
TEST_F(IslandPets, areAsTheServerSaysWhateverBefallsItsAnswers) {
  const struct {
    const char* what;
    uint16 message;
    std::function<Task<bool>()> ask;
  } kRequests[] = {
      {"name", PI_PetRename, [] { return RequestPetName(kWoolly, "モモ", {}); }},
      {"training", PI_PetTraningChange, [] { return RequestPetTraining(kWoolly, 2, {}); }},
      {"forgetting", PI_PetSkillForget, [] { return RequestPetForgetting(kWoolly, {}); }},
      {"farewell", PI_PetRelease, [] { return RequestPetFarewell(kMouse, {}); }},
  };
  for (const auto& [what, message, ask] : kRequests) {
    world.islands.mishap(message, Mishap::Late);
    EXPECT_FALSE(result(ask())) << what;
    world.islands.mishap(message, Mishap::None);
    frames(10);
    expectTheServersWord(what);
  }
  const auto known = [] {
    return Wire<IslandPetListPacketRes>::print({int8(petCare().pets.size()), petCare().pets}) +
           std::to_string(customer().part<IslandState>().islandPoints);
  };
  const auto before = known();
  for (const auto& [what, message, ask] : kRequests) {
    world.islands.mishap(message, Mishap::Refused);
    EXPECT_FALSE(result(ask())) << what;
    EXPECT_EQ(known(), before) << what;
  }
}

/// Results and another wild pet come in the middle of a farewell, and wait for its end.
TEST_F(IslandPets, haveNewsThatWaits) {
  ASSERT_TRUE(result(RequestPetTraining(kWoolly, 1, {})));
  openPetMenu(kMouse);
  ASSERT_TRUE(shows("チュウ"));
  world.islands.tell("Mira", [](sample::Person& mira) {
    mira.send(ChangeWildPetPacket{1});
    mira.send(PetTraningResultsPacketRes{{{kWoolly, 20, 5, 60, 0}}});
  });
  frames(30);
  EXPECT_FALSE(sees("体当たりをした"));
  EXPECT_EQ(petCare().guest->status.status.id, 3);
  tap("back");
  EXPECT_TRUE(shows("体当たりをした"));
  tap("OK");
  EXPECT_EQ(petCare().guest->status.status.id, 1);
  EXPECT_EQ(petCare().find(kWoolly)->status.expStr, 10);
}

}  // namespace
}  // namespace morva
