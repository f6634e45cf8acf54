// Pets move between the island, their houses and the storage.
#include "island/pet_care/pet_house.h"

#include "engine/base/clock.h"
#include "island/pet_care/pet_storage.h"
#include "net/packets/packet_ids.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/pet_care.h"
#include "sampleworld/world/status.h"
#include "state/customer.h"
#include "state/pet_care.h"
#include "state/settings/configuration.h"
#include "state/status.h"
#include "tests/expect_error.h"
#include "tests/scenes/on_island.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

using sample::Mishap;

constexpr int32 kHome = 51, kGym = 52;                        // houses
constexpr int32 kFirst = 701, kTrained = 703, kStored = 704;  // pets

// Each test sets something going through the menus and then looks at it from two sides: told()
// gathers what the client believes, kept() what the server holds. Both maps have the same keys, so
// one comparison covers the money, the two houses and all pets.
struct PetHouses : OnIsland {
  void SetUp() override { travel(); }
  static Ref<IslandObject> house(int32 uuid) { return things().getNowObj(uuid); }
  void visit(int32 uuid) {
    PetHouse::visit(house(uuid));
    tap("はい");
    ASSERT_TRUE(until([&] { return bool(PetHouse::Instance()) && isThere(); }));
  }
  // An empty house gives 0, which the moves below use as their expected tenant.
  static int32 tenant(int32 uuid) {
    const auto* pet = PetHouse::tenantOf(*house(uuid));
    return pet ? pet->status.status.uuid : 0;
  }

  /// Where each pet lives, and what storing them has cost.
  using Homes = std::map<std::string, int32>;
  // The name is the key and the status type the value. Stored pets get 0 instead, on both sides.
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
  Homes kept() {
    Homes homes;
    // Runs on the server's own data for the player. The map is a local, so tell() has to be done
    // with the lambda when it returns.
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
  ASSERT_TRUE(result(PetStorage::load({})));
  visit(kGym);
  EXPECT_EQ(tenant(kGym), kTrained);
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
    // Waits beyond the change of tenant, so that the comparison sees the settled state.
    frames(300);
    EXPECT_EQ(told(), kept()) << taps[0];
  }
  tap("back", "はい");
  EXPECT_TRUE(until([] { return !PetHouse::Instance() && isThere(); }));
  EXPECT_NEAR(length(fieldCamera().getEye() - Player::Instance()->m_position), 0, 30);
}

TEST_F(PetHouses, keepTheirPetWhenTheServerRefusesOrIsSilent) {
  const ExpectError any("");
  visit(kGym);
  const auto before = told();
  // Both rounds compare with the snapshot from before the first, so a refusal that changed
  // anything would show in the second as well.
  for (const Mishap mishap : {Mishap::Refused, Mishap::Silence}) {
    world.islands.mishap(PI_ShiftPetHouse, mishap);
    ASSERT_TRUE(shows("外に出す"));
    tap("外に出す", "はい");
    // Refusal and silence end in the same message. The long limit is for the silent server, where
    // it comes only after the client has given up waiting.
    ASSERT_TRUE(shows("通信に失敗しました。", 60));
    tap("OK");
    EXPECT_EQ(told(), before);
  }
}

}  // namespace
}  // namespace morva
