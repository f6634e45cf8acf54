// The pets at a player's side: who comes and goes, how they fight, and what they are told.
#include "sampleworld/world/pets.h"

#include "battle/monster_manager.h"
#include "features/pet/pet_manager.h"
#include "features/pet/pet_monster.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "sampleworld/world/parties.h"
#include "sampleworld/world/pet_care.h"
#include "state/customer.h"
#include "state/party.h"
#include "tests/in_game.h"
#include "tests/no_room.h"
#include "world/area/area_manager.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr int32 kMoko = 701, kChu = 702, kGoro = 703;

struct PetsOfMira : InGame {
  static PetManager& pets() { return *PetManager::Instance(); }
  // 0 stands for no pet at the player's side.
  static int32 out() { return pets().accompanying() ? pets().accompanying()->about.uuid : 0; }
  static bool reads(const std::string& line) {
    return until([&] { return isLogged(line); }, 2);
  }
  /// The nearest: one that is too far away from who fights it gives up.
  static Ref<Monster> freeMushroom() {
    // Only living mushrooms that nobody has claimed are looked at, by their distance on the
    // ground. The result is empty if there are none, so callers have to check it.
    Ref<Monster> nearest;
    const auto wayTo = [](const Monster& monster) {
      return MagnitudeXZ(monster.m_position, Player::Instance()->m_position);
    };
    for (const auto& [uuid, monster] : MonsterManager::Instance()->getMonstarList())
      if (monster->isAlive && monster->monopoly == 0 && monster->getMobID() == 1 &&
          (!nearest || wayTo(*monster) < wayTo(*nearest)))
        nearest = monster;
    return nearest;
  }
  static std::string order() {
    std::string names;
    // Each name is followed by a space, so the expected texts end with one too.
    for (const auto& pet : pets().pets()) names += pet->m_name + ' ';
    return names;
  }

  void begin() {
    enter("Mira");
    ASSERT_TRUE(until([] { return pets().pets().size() == 3; }));
  }
  void summon(int32 uuid) {
    pets().requestAccompany(uuid);
    // Waits for the request to be settled as well as for the pet, since a pet manager that is
    // still busy may not take the next one.
    ASSERT_TRUE(until([=] { return out() == uuid && !pets().isBusy(); }));
  }
  template <class Do>
  auto ask(Do act) {
    // The answer's type is whatever act returns. It is read as soon as tell is back, so this
    // relies on tell having run the function by then.
    decltype(act(std::declval<sample::Kennel&>())) answer{};
    world.willow.tell("Mira",
                      [&](sample::Person& mira) { answer = act(mira.part<sample::Kennel>()); });
    return answer;
  }
};

TEST_F(PetsOfMira, standWhereTheServersLastWordPutsThem) {
  begin();
  PetInstructStatusPacket all;
  // Gathers the status of every pet from the server's side, so that the lists sent below match
  // what it has.
  world.willow.tell("Mira", [&](sample::Person& mira) {
    for (const auto& pet : mira.part<sample::IslandPets>().pets)
      all.array.push_back(pet.status.status);
  });
  // In "ahb" Moko comes and goes and Chu comes after, so Chu is out. In "am" the list lacks Moko,
  // who therefore leaves; in "bm" it still has Chu, who stays.
  constexpr struct {
    const char* words;  // a and b come, h sends home, l lists all, m all but a, ? is nobody's
    int32 out;
  } kCases[] = {{"a", kMoko}, {"ab", kChu},  {"ah", 0},      {"ahb", kChu},
                {"ahh", 0},   {"ha", kMoko}, {"al", kMoko},  {"am", 0},
                {"bm", kChu}, {"ab?", 0},    {"aha", kMoko}, {"hlb", kChu}};
  // Each row runs twice: with all words sent before a frame passes, and with 7 frames between
  // them, when a pet may still be coming or going. The outcome has to be the same.
  for (const bool isAtOnce : {true, false})
    for (const auto& [words, expected] : kCases) {
      const auto say = [&](char word) {
        return [&all, word](sample::Person& mira) {
          auto some = all;
          // Relies on Moko being the first in the list.
          if (word == 'm') some.array.erase(some.array.begin());
          if (word == 'h') mira.send(PI_PetReturn, ResultPacket{0});
          if (word == 'l' || word == 'm') mira.send(some);
          if (word == 'a' || word == 'b' || word == '?')
            mira.send(PetMorvaStatusPacket{{.uuid = word == 'a' ? kMoko : word == 'b' ? kChu : 1}});
        };
      };
      for (const char* word = words; *word; ++word) {
        world.willow.tell("Mira", say(*word));
        if (!isAtOnce) frames(7);
      }
      frames(60);
      EXPECT_EQ(out(), expected) << words << isAtOnce;
      for (const auto& pet : pets().pets())
        EXPECT_EQ(pet->object().active(), pet->about.uuid == expected) << words << isAtOnce;
      // Makes ready for the next row: the full list brings back a pet that "m" left out, and the
      // word to go home leaves nobody out.
      for (const char last : {'l', 'h'}) world.willow.tell("Mira", say(last));
      frames(60);
    }
}

TEST_F(PetsOfMira, fightAndGoHomeAsFastAtAnyFrameRate) {
  begin();
  world.obey("warp 260 84 96");
  ASSERT_TRUE(until([] { return AreaManager::Instance()->getAreaID() == 260 && plays(); }));
  ASSERT_TRUE(until([] { return bool(freeMushroom()); }));
  std::vector<double> times[2];
  for (const int rate : {30, 300}) {
    // The slow run goes into times[0] and the fast one into times[1].
    auto& moments = times[rate == 300];
    double last = clock().frameTime();
    const auto note = [&] {
      const double now = clock().frameTime();
      // exchange hands back the old moment while storing the new one, so what is kept is the time
      // since the last note.
      moments.push_back(now - std::exchange(last, now));
    };
    const auto passUntil = [&](auto condition) {
      bool holds = false;
      // Every frame lasts exactly 1/rate seconds, so both runs get up to 40 seconds of game time:
      // 1200 frames at 30, and 12000 at 300. The step comes before the check.
      for (int i = 0; i < 40 * rate && !holds; ++i) stepFrame(1. / rate), holds = condition();
      EXPECT_TRUE(holds) << rate;
      note();
    };
    pets().requestAccompany(kMoko);
    passUntil([] { return out() == kMoko && pets().accompanying()->getAlpha() == 255; });
    // Lets the delay before an attack run out, so that it doesn't add to the time of the first
    // blow.
    until([] { return pets().accompanying()->attackDelay.left == 0; });
    world.willow.takeHeard();
    const auto prey = freeMushroom();
    ASSERT_TRUE(prey);
    target().choose(Target::MONSTER, prey->uuid);
    // Starts the measure anew, as the waiting above is no part of what is compared.
    last = clock().frameTime();
    pets().accompanying()->m_position = prey->m_position + Vector3{12, 0, 0};
    // The pet starts 12 away from its prey. The first time thus includes the way there, and the
    // second is the pause between two blows.
    for (int blow = 0; blow < 2; ++blow)
      passUntil([&] {
        target().choose(Target::MONSTER, prey->uuid);  // though it gives up who is so far away
        return std::ranges::count(world.willow.takeHeard(), uint16(PI_PetAttack)) > 0;
      });
    target().unset();
    pets().requestPetReturn();
    passUntil([] { return !out() && !pets().isBusy(); });
  }
  // Each run notes four times: coming, two blows and going home. Each pair may differ by .3
  // seconds.
  for (size_t i = 0; i < times[0].size(); ++i) EXPECT_NEAR(times[0][i], times[1][i], .3) << i;
}

TEST_F(PetsOfMira, fallAndRiseAndHandOver) {
  begin();
  summon(kMoko);
  world.obey("hurtpet 100000");
  ASSERT_TRUE(until([] { return pets().accompanying()->isDead(); }));
  EXPECT_TRUE(reads("モコは倒れた。"));
  pets().requestNextSummon();
  ASSERT_TRUE(until([] { return out() == kChu; }));
  EXPECT_EQ(pets().accompanying()->attackDelay.left, 0) << "it has done nothing yet";
  // Moko gets up again while Chu is out, without being called.
  EXPECT_TRUE(until([] { return !pets().find(kMoko)->isDead(); }, 40));
  EXPECT_TRUE(reads("モコは起き上がった。"));
}

TEST_F(PetsOfMira, obeyTheLastOrderThatTheServerAgreedTo) {
  begin();
  const auto tell = [](int16 action) {
    auto orders = pets().orders();
    // Only the action changes; the other orders are sent as they stand.
    orders.action = action;
    pets().instruct(orders);
  };
  // Asks the server what it has, since the client's own copy may run ahead of it.
  const auto known = [&] { return ask([](auto& kennel) { return kennel.orders.action; }); };
  tell(PetInstructData::PROTECT);
  tell(PetInstructData::CHILLIN);  // while the first one is on its way
  EXPECT_TRUE(until([&] { return known() == PetInstructData::CHILLIN; }));

  world.willow.mishap(PI_UpdatePetInstruct, sample::Mishap::Refused);
  tell(PetInstructData::ATTACK);
  EXPECT_TRUE(until([] { return pets().orders().action == PetInstructData::CHILLIN; }));

  // When the answer is late, the pets go back to the last order agreed to. The late one isn't
  // lost: once the server gets to it, PROTECT holds after all.
  world.willow.mishap(PI_UpdatePetInstruct, sample::Mishap::Late);
  tell(PetInstructData::PROTECT);
  EXPECT_TRUE(until([] { return pets().orders().action == PetInstructData::CHILLIN; }));
  EXPECT_TRUE(reads(getRString("deed_slow")));
  world.willow.mishap(PI_UpdatePetInstruct, sample::Mishap::None);
  EXPECT_TRUE(until([] { return pets().orders().action == PetInstructData::PROTECT; }));
}

TEST_F(PetsOfMira, comeAndGoAndChangePlacesByTheirMenu) {
  open("UI_Menu_PetInstructions", "Mira");
  ASSERT_TRUE(shows("チュウ"));
  EXPECT_EQ(order(), "モコ チュウ ゴロ ");
  tapIn(1, "call");
  ASSERT_TRUE(until([] { return out() == kChu; }));
  EXPECT_TRUE(shows("帰す"));
  // This tap comes right after the button has changed to sending home, and has to be ignored.
  tapIn(1, "call");
  EXPECT_TRUE(out() == kChu && !pets().isBusy()) << "a hasty second tap doesn't send it home";
  frames(10);
  // Makes sure that the pet is still fading in. The next tap counts because the button has stood
  // long enough, not because the pet has arrived.
  ASSERT_TRUE(pets().accompanying()->isAppearing());
  tapIn(1, "call");
  ASSERT_TRUE(until([] { return !out() && !pets().isBusy(); })) << "what the button says holds";

  tap("arrange");
  // While arranging, the same buttons choose two rows to swap: rows 2 and 0 change Moko and Goro
  // and leave Chu between them.
  tapIn(2, "call");
  tapIn(0, "call");
  EXPECT_EQ(order(), "ゴロ チュウ モコ ");
  {
    // As long as this stands, the swap can't be stored. The player is told, and the order has to
    // remain the one from before.
    const NoRoom full("PetListSwapData");
    tapIn(1, "call");
    tapIn(0, "call");
    ASSERT_TRUE(shows(NoRoom::kSaid));
    tap("OK");
    EXPECT_EQ(order(), "ゴロ チュウ モコ ");
  }
  tap("sort", "レベル順");
  EXPECT_EQ(order(), "ゴロ モコ チュウ ");
  EXPECT_TRUE(sees("呼ぶ")) << "they are no longer arranged by hand";

  tapIn(0, "more");
  EXPECT_TRUE(until([&] {
    return ask([](auto& kennel) { return kennel.orders.action; }) == PetInstructData::PROTECT;
  }));
  EXPECT_TRUE(shows("主を守る"));
  world.willow.mishap(PI_UpdatePetInstruct, sample::Mishap::Refused);
  tapIn(0, "more");
  EXPECT_TRUE(shows("主を守る")) << "it still does";
}

TEST_F(PetsOfMira, goHomeOnceHoweverOftenTheShortcutIsTapped) {
  begin();
  summon(kMoko);
  // Moko is still fading in, so a second call of the shortcut does nothing and no request is under
  // way.
  pets().requestSummon();
  EXPECT_FALSE(pets().isBusy()) << "who taps twice to call it doesn't want it to go";
  until([] { return !pets().accompanying()->isAppearing(); });
  pets().requestSummon();
  ASSERT_TRUE(until([] { return !out(); }));
  // Taken as a new call, this would bring a pet back just as it leaves.
  pets().requestSummon();  // while it fades
  ASSERT_TRUE(until([] { return !pets().isBusy(); }));
  EXPECT_EQ(out(), 0);
}

TEST_F(PetsOfMira, canBeCalledAgainWhenNoneCame) {
  begin();
  // With no answer the request has to run out by itself; otherwise the manager would stay busy and
  // no pet could be called any more.
  world.willow.mishap(PI_PetAccompany, sample::Mishap::Silence);
  pets().requestSummon();
  EXPECT_TRUE(until([] { return !pets().isBusy(); }, 20));
  EXPECT_TRUE(reads(getRString("deed_slow")));
  world.willow.mishap(PI_PetAccompany, sample::Mishap::None);
  summon(kGoro);
}

/// Parties fight without pets, also when one forms while the server is slow to send the pet.
TEST_F(PetsOfMira, goHomeWhenTheyComeToAParty) {
  begin();
  world.willow.mishap(PI_PetAccompany, sample::Mishap::Late);
  pets().requestAccompany(kMoko);
  world.willow.tell("Mira", [](sample::Person& mira) { sample::gather(mira, {"Ada"}); });
  ASSERT_TRUE(until([] { return !customer().part<Party>().members.empty(); }));
  // The server now lets the pet out although the party has already formed. That is checked on its
  // side first, so that the pet really has to be sent home.
  world.willow.mishap(PI_PetAccompany, sample::Mishap::None);
  const auto isOut = [&] { return ask([](auto& kennel) { return kennel.out != 0; }); };
  ASSERT_TRUE(isOut());
  // Both sides have to agree: the server has no pet out, and the client has nothing left to do.
  EXPECT_TRUE(until([&] { return !isOut() && !pets().isBusy(); }, 10));
}

}  // namespace
}  // namespace morva
