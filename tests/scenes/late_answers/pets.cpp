// What players do with the pets on their islands.
#include "island/pet_care/pet_flows.h"
#include "island/pet_care/pet_house.h"
#include "island/pet_care/pet_menu.h"
#include "net/packets/pet_care.h"
#include "net/requests/pet_care.h"
#include "sampleworld/world/money_box.h"
#include "sampleworld/world/pet_care.h"
#include "state/island.h"
#include "state/pet_care.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

// Three kinds of ids: kWoolly goes to openPetMenu(), kHouse finds a thing placed on the island,
// and kEgg finds items in the bag. They have to agree with what Mira has in the sample world.
constexpr int32 kWoolly = 701, kHouse = 51, kEgg = 70003;
// As a deed's delay it is spent right after the taps, in frames of a quarter of a second, so 8
// seconds are 32 frames. Only then does act() wait for the restriction on input to end.
constexpr double kShow = 8;  // seconds before the server is asked

void openPet(OnIsland&) { openPetMenu(kWoolly); }
// Goes as far as the chosen mate; the taps of mergesPets begin with the question after that.
void chooseMate(OnIsland& game) {
  openPetMenu(kWoolly);
  game.tap("合成", "合成");
  // comeToWhoAsksTwice opens this again while the first answer is outstanding, and then no mate
  // may be offered. That is no failure here, so it returns quietly after 5 seconds instead of
  // asserting.
  if (!game.until([] { return OnIsland::sees("チュウ"); }, 5))
    return;  // not while the last is late
  for (int i = 0; i < 2; ++i) game.tapIn(1, "text");
}
// Without an egg nothing opens and nothing fails: when the menu is opened anew, the server may
// have hatched it already.
void holdEgg(OnIsland&) {
  const auto eggs = customer().part<ItemBag>().findItemsByID(kEgg);
  if (!eggs.empty()) PetFlows::hatch(eggs[0]);
}
void meetGuest(OnIsland& game) {
  // The server announces the guest first, and the frames after it let the client take the packet
  // in. The menu of kGuest is opened only then.
  game.world.islands.tell("Mira", [](auto& mira) { mira.send(PI_WildPetResidence, ZeroPacket{}); });
  game.frames(10);
  openPetMenu(PetCare::kGuest);
}
void openHouse(OnIsland& game) {
  // On a second opening the player may still be in the house. Visiting and confirming are skipped
  // then, but the wait below holds for both ways.
  if (!PetHouse::Instance()) {
    PetHouse::visit(game.things().getNowObj(kHouse));
    game.tap("はい");
  }
  ASSERT_TRUE(game.until([] { return PetHouse::Instance() && OnIsland::sees("ペットを入れる"); }));
}
// Runs before the storage menu is created, and pays 10,000 at each run. As stablesAPet has a menu,
// comeBack() opens that alone and doesn't pay again, which would change the money while an answer
// is held.
void bringMoney(OnIsland& game) {
  game.world.islands.tell("Mira", [](auto& mira) { sample::payFromPurse(mira, 10000); });
}

/// The open menu of a pet, too.
void expectToSeeHowItIs() {
  // Texts by id; where several things share an id, the last one shown wins.
  std::map<std::string, std::string> seen;
  for (const auto& thing : Driver::shown()) seen[thing.id] = thing.text;
  // With no pet's menu open there is nothing to compare, and the check passes.
  if (!seen.contains("petName") || !seen.contains("love")) return;
  // Name and love must belong to the same pet: a menu with モモ and 30 isn't satisfied by one pet
  // called モモ and another with a love of 30. Both keys are known to exist here, so the lookups
  // insert nothing.
  EXPECT_TRUE(std::ranges::any_of(petCare().atLarge(),
                                  [&](const auto* pet) {
                                    const auto& is = pet->status.status;
                                    return is.name == seen["petName"] &&
                                           std::to_string(is.love) == seen["love"];
                                  }))
      << seen["petName"] << ", " << seen["love"];
}

std::string herd() {
  // Checked at each call, so whenever a test compares what is shown, an open menu is held against
  // the state as well.
  expectToSeeHowItIs();
  std::vector<std::string> all{
      fmt::format("points {}", customer().part<IslandState>().islandPoints)};
  // Pets at large and stored ones are printed with their whole packets, so any printed field that
  // differs from the server's counts, not only a pet that came or went.
  for (const auto& pet : petCare().pets)
    all.push_back(Wire<PetBaseIslandStatusPacket>::print(pet.status));
  for (const auto& pet : petCare().stored) all.push_back(Wire<StragePetListStatus>::print(pet));
  // The order in which the server tells the pets doesn't matter.
  std::ranges::sort(all);
  return fmt::format("{}", fmt::join(all, "\n"));
}
// Asks for the points and the stored pets only. Nothing is waited for here; the frames at the end
// of LateAnswers::readAnew() leave time for the answers.
void readHerd() { send(PI_IslandPoint), RequestStoredPets({}); }
// The pets at large aren't asked for by readHerd, so the server is made to tell them. Mira is
// passed twice because she hears about her own.
void tellHerd(OnIsland& game) {
  game.world.islands.tell("Mira", [](sample::Person& mira) { sample::tellIslandPets(mira, mira); });
}

// Overwrites shows, readAnew and retell, and leaves menu and prepare as given. A deed needs one of
// these two or a comeBack of its own, since LateAnswers::comeBack() falls back to calling prepare.
PlayedDeed withPets(PlayedDeed deed) {
  deed.isOnIsland = true;
  deed.shows = herd, deed.readAnew = readHerd, deed.retell = tellHerd;
  return deed;
}

}  // namespace

// A text given twice is tapped twice, one tap after the other, as the same words stand on
// successive steps. The stored フワ is fetched under two ids, one from the storage menu and one from
// within the house, and openHouse decides which way is taken.
PlayedDeeds deedsWithPets() {
  return {.played = {
              withPets({.name = "hatchesAPet",
                        .id = PI_PetHatchOut,
                        .taps = {"はい"},
                        .toldLate = "卵の孵化：完了しました",
                        .delay = kShow,
                        .prepare = holdEgg}),
              withPets({.name = "keepsAWildPet",
                        .id = PI_WildPetKeep,
                        .taps = {"はい", "field", "=イシ", "enter", "yes"},
                        .toldLate = "野生のペットのお迎え：完了しました",
                        .prepare = meetGuest}),
              withPets({.name = "renamesAPet",
                        .id = PI_PetRename,
                        .taps = {"名前を変える", "名前を変える", "はい", "field", "=モモ", "enter",
                                 "yes"},
                        .toldLate = "名前を変える：完了しました",
                        .prepare = openPet}),
              withPets({.name = "feedsAPet",
                        .id = PI_PetFeed,
                        .taps = {"ごはん", "ごはん", "OK", "骨つき肉", "select", "はい", "いいえ"},
                        .toldLate = "ごはん：完了しました",
                        .delay = kShow,
                        .prepare = openPet}),
              withPets({.name = "letsAPetForget",
                        .id = PI_PetSkillForget,
                        .taps = {"忘れさせる", "忘れさせる", "はい"},
                        .toldLate = "忘れさせる：完了しました",
                        .prepare = openPet}),
              withPets({.name = "teachesAPet",
                        .id = PI_PetEggSkill,
                        .taps = {"覚えさせる", "覚えさせる", "もこもこの卵", "select", "はい"},
                        .toldLate = "覚えさせる：完了しました",
                        .prepare = openPet}),
              withPets({.name = "mergesPets",
                        .id = PI_PetSynthesize,
                        .taps = {"はい", "受け継がない", "はい", "はい"},
                        .toldLate = "合成：完了しました",
                        .delay = kShow,
                        .prepare = chooseMate}),
              withPets({.name = "partsFromAPet",
                        .id = PI_PetRelease,
                        .taps = {"お別れ", "お別れ", "はい", "はい"},
                        .toldLate = "お別れ：完了しました",
                        .delay = kShow,
                        .prepare = openPet}),
              withPets({.name = "stablesAPet",
                        .id = PI_DepositStragePet,
                        .menu = "UI_Menu_IslandPetStorageMenu",
                        .taps = {"預ける", "deposit", "はい"},
                        .toldLate = "ペットの預け入れ：完了しました",
                        .prepare = bringMoney}),
              withPets({.name = "fetchesAPet",
                        .id = PI_PickUpStragePet,
                        .menu = "UI_Menu_IslandPetStorageMenu",
                        .taps = {"引き取る", "フワ", "pickUp", "はい"},
                        .toldLate = "ペットの引き取り：完了しました"}),
              withPets({.name = "letsAPetMoveIn",
                        .id = PI_ShiftPetHouse,
                        .taps = {"ペットを入れる", "モコ", "モコ", "はい"},
                        .toldLate = "ペットの引っ越し：完了しました",
                        .prepare = openHouse}),
              withPets({.name = "fetchesAPetIntoAHouse",
                        .id = PI_PickUpStragePetToHut,
                        .taps = {"預けたペットを入れる", "フワ", "pickUp", "はい"},
                        .toldLate = "ペットの引っ越し：完了しました",
                        .prepare = openHouse}),
          }};
}

}  // namespace morva
