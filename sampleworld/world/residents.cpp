/*
 * Peoples the world with characters who have no player and moves them by the world's clock. The
 * first call of moveResidents settles the fixed groups, and each call then puts everybody with
 * habits where the time wants them; addCrowd adds further guests who live by the same rules. What
 * ties this together is the Life part of a person: it points to a Resident without owning it, so
 * that Resident must stay where it is for as long as the person exists. Life also holds the time
 * until which isSeen denies somebody.
 */
#include "sampleworld/world/residents.h"

#include <deque>

#include "net/packets/friend.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/neighbours.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

constexpr double kSpeed = 2.5;  // units in a second
constexpr double kRest = 8;     // seconds at each end of a way
constexpr int16 kWave = 3;

enum class Does { Walk, Sit, Wave };
// Unscoped, because live uses it as an index: Man is 0 and Woman is 1.
enum Gender : int16 { Man, Woman };

struct Stand {
  double x, z;
};

struct Resident {
  const char* name;
  Gender gender;
  Does does;
  Stand from, to;
};
/// Nobody stands, or goes by, close to the people of the story: who taps on those would meet these.
constexpr Resident kVillagers[] = {
    {"Ada", Woman, Does::Walk, {80, 24}, {68, 26}},
    {"Bruno", Man, Does::Walk, {82, 20}, {82, 6}},
    {"Cleo", Woman, Does::Walk, {76, 24}, {64, 34}},
    {"ハル~Haru", Man, Does::Walk, {85, 3}, {91, 4}},
    {"Dina", Woman, Does::Sit, {70, 36}, {66, 36}},
    {"Emil", Man, Does::Sit, {83, 20}, {83, 14}},
    {"ナナ~Nana", Woman, Does::Sit, {59, 45}, {55, 52}},
    {"Fritz", Man, Does::Wave, {77, 23}, {77, 23}},
    {"Greta", Woman, Does::Wave, {81, 17}, {81, 17}},
    {"Hugo", Man, Does::Walk, {54, 54}, {54, 64}},
    {"Ines", Woman, Does::Walk, {63, 52}, {74, 57}},
    {"Juri", Woman, Does::Sit, {85, 31}, {88, 33}},
};
constexpr Resident kTravellers[] = {
    {"Kaya", Woman, Does::Walk, {50.5, 128}, {48, 118}},
    {"Levi", Man, Does::Walk, {46, 138}, {55, 150}},
    {"Mona", Woman, Does::Walk, {49, 120}, {51, 104}},
    {"ソラ~Sora", Woman, Does::Walk, {60, 114}, {74, 119}},
    {"Nils", Man, Does::Sit, {44, 140}, {47, 144}},
    {"Olga", Woman, Does::Sit, {57, 126}, {53, 125}},
    {"ユキ~Yuki", Woman, Does::Sit, {52, 146}, {52, 156}},
    {"Pavel", Man, Does::Wave, {43, 139}, {43, 139}},
    {"Rosa", Woman, Does::Wave, {58, 143}, {58, 143}},
    {"Sven", Man, Does::Walk, {76, 120}, {104, 128}},
    {"Tilda", Woman, Does::Walk, {56, 100}, {47, 82}},
    {"Uwe", Man, Does::Sit, {50, 127}, {57, 128}},
};

constexpr Resident kGuests[] = {
    {"Vera", Woman, Does::Walk, {29, 33}, {37, 36}},
    {"Wim", Man, Does::Sit, {35, 30}, {28, 37}},
    {"Yara", Woman, Does::Wave, {33, 36}, {33, 36}},
};

/// What a person of this world lives by.
struct Life {
  const Resident* habits = nullptr;  // none for players
  int number = 0;                    // among its neighbours
  // At 0 nobody is hidden, as the world's time has then already been reached.
  double hiddenUntil = 0;            // of the world's time
};

// Owns the name that habits.name points to. Moving it could leave that pointer dangling, hence the
// deque, where adding at the end doesn't move the others.
struct Extra {
  explicit Extra(std::string name) : name(std::move(name)) {}
  std::string name;
  Resident habits{};
};
using Crowd = std::deque<Extra>;  // they stay where they are

// Derives the looks from the number alone, so they are the same at each start. Number 7 gets
// weapon 5001, hat 3102, hair type 4, hair colour 4, face 1 and level 3 + 49 % 40 = 12.
PersonaFigure looksOf(const char* name, Gender gender, int number, int32 uuid) {
  constexpr int32 kWeapons[] = {4001, 5001, 6001}, kHats[] = {3001, 3101, 3102};
  return {.uuid = uuid,
          .name = spoken(name),
          .equip = {kWeapons[number % 3], 1001 + number / 2 % 3, kHats[number / 3 % 3], 0},
          .hairType = int16(1 + number % 4),
          .hairColor = int16(1 + number * 5 % 4),
          .gender = gender,
          .faceType = int16(number % 3),
          .level = int16(3 + number * 7 % 40)};
}

void settleAll(GameServer& world, std::span<const Resident> people, int32 area, int32 firstUuid) {
  // habits has to be a reference: its address is kept in Life, and that of a copy would be gone
  // after the loop.
  for (int number = 0; auto& habits : people) {
    auto& who =
        world.settle(looksOf(habits.name, habits.gender, number, firstUuid + number), {area});
    who.part<Life>() = {&habits, number};
    if (++number == int(people.size())) callWolf(who);
  }
}

void live(Person& who, const Life& life, double time) {
  const auto& [name, gender, does, from, to] = *life.habits;
  const double way = std::hypot(to.x - from.x, to.z - from.z) / kSpeed, round = 2 * (way + kRest);
  const double now = std::fmod(time + life.number * 3.7, round);  // not all at once
  // The lower bound avoids a division by zero for those whose way begins and ends at one point.
  const double there = std::clamp(now / std::max(way, 1e-3), 0.0, 1.0),
               back = std::clamp((now - way - kRest) / std::max(way, 1e-3), 0.0, 1.0);
  who.place.x = std::lerp(from.x, to.x, there - back);
  who.place.z = std::lerp(from.z, to.z, there - back);
  // At the far end back is still 0, at the near end it has reached 1; between the two they are
  // walking.
  const bool rests = there == 1 && (back == 0 || back == 1);
  // exchange returns the former condition, so the gesture is shown only at the moment of sitting
  // down or getting up and not at each call.
  const int32 before =
      std::exchange(who.condition, does == Does::Sit && rests ? int32(PacketUuidPosition::Sit) : 0);
  if (before == who.condition) return;
  constexpr int16 kSitDown[] = {14, 17}, kStandUp[] = {16, 19};
  showEmotion(who, (who.condition ? kSitDown : kStandUp)[gender]);
}

void wave(GameServer& world) {
  // Players have no habits and are passed over.
  for (auto& who : world.people())
    if (auto* habits = who->part<Life>().habits; habits && habits->does == Does::Wave)
      showEmotion(*who, kWave);
}
const auto waving = every<wave>(6);

void invite(Person& who, std::istream& words) {
  int count = 20;
  // With no number given, 20 stays. A word that is no number makes it 0, and nobody comes.
  words >> count;
  addCrowd(who.world(), count);
}
const auto inviting = order<invite>("crowd NUMBER");

/// As if its player had lost the link.
void hide(GameServer& world, std::istream& words) {
  std::string name;
  double seconds = 0;
  words >> name >> seconds;
  // An unknown name does nothing. The end is kept as a point in time, so 0 seconds brings somebody
  // back at once.
  if (const auto who = world.find(name)) who->part<Life>().hiddenUntil = world.time() + seconds;
}
const auto hiding = order<hide>("hide NAME SECONDS");

}  // namespace

void moveResidents(GameServer& world) {
  // A part of the world and not a static variable, so each world settles its own people once.
  struct Settled {
    bool done = false;
  };
  if (!std::exchange(world.part<Settled>().done, true)) {
    settleAll(world, kVillagers, kVillage, 2001);
    settleAll(world, kTravellers, kMeadow, 2101);
    if (world.isIsland()) settleAll(world, kGuests, kOpenIslands, 2201);
  }
  for (auto& who : world.people()) {
    const auto& life = who->part<Life>();
    if (life.habits) live(*who, life, world.time());
  }
}

bool plays(const Person& who) { return who.isPlayed() || who.isResident; }

// Whether somebody plays at all is asked first; only then does it matter which world they are in.
int8 presenceOf(const Person& who, const Person& reader) {
  using enum OnlineStatusPacketRes::eOnline;
  return !plays(who) ? ST_LOGOUT : who.sharesWorldWith(reader) ? ST_LOGIN : ST_LOGIN_OTHERSERVER;
}

void addCrowd(GameServer& world, int count) {
  constexpr int32 kFirst = 3001, kMost = 2000;
  auto& crowd = world.part<Crowd>();
  // The limit holds for the whole crowd, not for one call. Numbers go on from the last guest, so
  // the uuids run from 3001 to 5000 and none is given twice.
  for (int i = 0; i < count && int(crowd.size()) < kMost; ++i) {
    const int number = int(crowd.size());
    const auto& way = kVillagers[number % std::size(kVillagers)];
    // Spreads the guests over the villagers' ways: guest number 1 starts at 0.37 of the way (37 %
    // 101) and turns at 0.94 (seed 8: 296 % 101 = 94).
    const auto onWay = [&](int seed) {  // nobody stands in the water
      const double part = seed * 37 % 101 / 100.;
      return Stand{std::lerp(way.from.x, way.to.x, part), std::lerp(way.from.z, way.to.z, part)};
    };
    auto& guest = crowd.emplace_back(fmt::format("Guest {}", number + 1));
    // The name is taken from the guest already in the deque, so the pointer stays good. Every
    // fifth guest sits, the others walk.
    guest.habits = {guest.name.c_str(), Gender(number % 2), number % 5 ? Does::Walk : Does::Sit,
                    onWay(number), onWay(number + 7)};
    auto& who = world.settle(
        looksOf(guest.name.c_str(), guest.habits.gender, number, kFirst + number), {kVillage});
    who.part<Life>() = {&guest.habits, number};
  }
}

bool isSeen(Person& who) { return who.world().time() >= who.part<Life>().hiddenUntil; }

}  // namespace morva::sample
