/*
 * Keeps the herds of a world: where each monster stands, when it wanders or comes back, and which
 * players know of it. The meadow gets its herds at first use, other areas when somebody arrives
 * through meetMonsters(). From then on live() goes over them twice a second, for the fight first
 * and the wandering after it. Where a monster stands is worked out from its current walk. A new
 * claim or a return changes its uuid, and rename() keeps the players' lists of known uuids in
 * step.
 */
#include "sampleworld/world/monsters.h"

#include "sampleworld/contents/contents.h"
#include "sampleworld/models/noise.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/parties.h"
#include "sampleworld/world/party_area.h"

namespace morva::sample {
namespace {

using Spot = Monster::Spot;

/// How far it wanders, in units, and how fast, in units a second; by kind.
struct Nature {
  double roams, speed;
};
constexpr Nature kNatures[] = {{4, 1.2}, {7, 2}, {3, .8}, {5, 1}, {1, 2}};

struct Herd {
  int32 area;
  Kind kind;
  Spot middle;
  int count;
  double room;  // around the middle
};
// Each pair of area and kind needs a breed, as breedOf() doesn't expect to find none. Copies of an
// area use the rows of the original.
constexpr Herd kHerds[] = {
    {kMeadow, Kind::Mushroom, {59, 133}, 5, 4},
    {kMeadow, Kind::Mushroom, {62, 113}, 4, 4},
    {kMeadow, Kind::Mouse, {82, 122}, 4, 6},
    {kMeadow, Kind::Mouse, {52, 92}, 3, 5},
    {kMeadow, Kind::Pebble, {94, 126}, 3, 4},
    {kMeadow, Kind::Giant, {112, 132}, 1, 0},
    // Beside the path, and around the pond
    {kWood, Kind::Mushroom, {66, 128}, 4, 5},
    {kWood, Kind::Mouse, {48, 106}, 2, 5},
    {kWood, Kind::Mouse, {72, 84}, 2, 6},
    {kWood, Kind::Mouse, {52, 58}, 2, 5},
    {kWood, Kind::Pebble, {90, 114}, 3, 5},
    {kWood, Kind::Pebble, {66, 30}, 3, 5},
    // In the middle of its ways
    {kMaze, Kind::Mouse, {7.5, 43.5}, 1, 2},
    {kMaze, Kind::Mouse, {34.5, 70.5}, 1, 2},
    {kMaze, Kind::Mouse, {52.5, 34.5}, 1, 2},
    {kMaze, Kind::Pebble, {61.5, 61.5}, 2, 2},
    {kMaze, Kind::Pebble, {88.5, 43.5}, 2, 2},
    {kMaze, Kind::Ram, {88.5, 86}, 1, 0},
    {kMazeDepth, Kind::Pebble, {79.5, 34.5}, 2, 2},
    {kMazeDepth, Kind::Pebble, {52.5, 16.5}, 2, 2},
    {kMazeDepth, Kind::Pebble, {34.5, 61.5}, 3, 2},
    {kMazeDepth, Kind::Mouse, {61.5, 52.5}, 3, 2},
    {kMazeDepth, Kind::Mouse, {16.5, 52.5}, 3, 2},
};

/// Of one world. Their uuids begin anew with each claim and each return.
struct Wild {
  // settle() adds to this and live() erases from it, so don't keep a reference or pointer to a
  // monster beyond these.
  std::vector<Monster> monsters;
  int32 lastUuid = 50'000;
};

/// Whom a player has been told of.
struct Witness {
  int32 area = 0;  // where they are
  std::set<int32> uuids;
};

constexpr double kSight = 50;

double distance(Spot a, Spot b) { return std::hypot(a.x - b.x, a.z - b.z); }
PacketPosition packed(Spot at) { return PacketPosition::at(at.x, at.z); }
double chance(const Monster& monster, double time, int which) {
  // Draws within the same half second differ only by which.
  return double(random(monster.uuid, int(time * 2), which));
}

/// Parties fight under their leader's uuid.
int32 monopolyOf(GameServer& world, const Monster& monster) {
  const auto owner = world.find(monster.claimedBy);
  return owner ? leaderOf(*owner).uuid() : monster.claimedBy;
}

MonsterPacket describe(GameServer& world, const Monster& monster) {
  return {monster.uuid, speciesOf(monster), monopolyOf(world, monster),
          packed(monster.at(world.time()))};
}

/// Every copy of a place has herds of its own.
void settle(Wild& wild, int32 area, int32 original) {
  for (const auto& [home, kind, middle, count, room] : kHerds)
    for (int i = 0; home == original && i < count; ++i) {
      // Each turns 2.4 radians further, and the root spreads them evenly over the circle: five in
      // a room of 4 stand from 4 * sqrt(.1) = 1.26 to 4 * sqrt(.9) = 3.79 from the middle.
      const double angle = i * 2.4, out = room * std::sqrt((i + .5) / count);
      const Spot own{middle.x + std::sin(angle) * out, middle.z + std::cos(angle) * out};
      Monster monster{.uuid = ++wild.lastUuid,
                      .kind = kind,
                      .area = area,
                      .original = original,
                      .home = own,
                      .way = {own, own}};
      monster.hp = breedOf(monster).maxHp;
      wild.monsters.push_back(monster);
    }
}

void wander(GameServer& world, Monster& monster) {
  const double now = world.time();
  if (monster.foe || now < monster.nextStep || now < monster.way.end) return;
  const auto& [roams, speed] = kNatures[int32(monster.kind) - 1];
  const double angle = chance(monster, now, 1) * 6.28, out = chance(monster, now, 2) * roams;
  // The first time, nextStep is still 0 and only a time is drawn, so that a new herd doesn't set
  // off all at once.
  if (monster.nextStep > 0)
    walk(world, monster,
         {monster.home.x + std::sin(angle) * out, monster.home.z + std::cos(angle) * out}, speed);
  monster.nextStep = std::max(monster.way.end, now) + 2 + chance(monster, now, 3) * 5;
}

void comeBack(GameServer& world, Monster& monster) {
  monster.way = {monster.home, monster.home};
  monster.hp = breedOf(monster).maxHp;
  monster.foe = 0;
  monster.strikers.clear();
  monster.backAt = monster.blastAt = 0;
  // Before the packet below, which has to bear the new uuid.
  rename(world, monster, 0);
  tellOf(world, monster, PI_MonsterMove,
         MonsterMovePacketRes{monster.uuid, 0, packed(monster.home), packed(monster.home)});
}

/// Who comes near is told.
void show(Person& who) {
  auto& [area, known] = who.part<Witness>();
  const double now = who.world().time();
  // insert() comes last, so that only who passes the other checks is noted, and is told of once.
  // Any earlier, it would note distant monsters that the player never hears of.
  for (const auto& monster : monstersOf(who.world()))
    if (monster.area == area && !monster.isDead() && !isWalledOff(who, monster) &&
        distance(monster.at(now), {who.place.x, who.place.z}) < kSight &&
        known.insert(monster.uuid).second)
      who.send(PI_MonsterAppear, describe(who.world(), monster));
}

void live(GameServer& world) {
  if (world.isIsland()) return;  // who chooses an island still has a place in the field
  for (auto& monster : monstersOf(world)) {
    if (monster.isDead()) {
      if (world.time() >= monster.backAt) comeBack(world, monster);
      continue;
    }
    fight(world, monster);
    // Its own blast may just have killed it.
    if (!monster.isDead()) wander(world, monster);
  }
  for (auto& who : world.people())
    if (who->isPlayed() && who->part<Witness>().area) show(*who);
  // Waits until the loop is over, which holds references into the list.
  std::erase_if(monstersOf(world), [&](const Monster& monster) {  // whose party has gone
    return monster.area < 0 &&
           std::ranges::none_of(
               world.people(), [&](const auto& who) { return who->place.area == monster.area; });
  });
}
const auto living = every<live>(.5);

void describeOne(Person& who, const MonsterPosPacket& wish) {
  const auto* monster = findMonster(who.world(), wish.uuid);
  if (!monster || monster->isDead() || monster->area != who.place.area) return;
  // From now on this player is one of its witnesses, however far away.
  who.part<Witness>().uuids.insert(monster->uuid);
  who.send(PI_MonsterPos, describe(who.world(), *monster));
}
const auto description = answers<describeOne>();

void forget(Person& who) { who.part<Witness>() = {}; }
const auto forgetting = whenLeaving<forget>(45);

}  // namespace

Spot Monster::at(double time) const {
  const auto& [from, to, begin, end] = way;
  // Held at both ends of the walk; without a duration it stands at its goal. Going from 10 to 20
  // between seconds 5 and 10, it is at 14 in second 7.
  const double part = end > begin ? std::clamp((time - begin) / (end - begin), 0., 1.) : 1;
  return {std::lerp(from.x, to.x, part), std::lerp(from.z, to.z, part)};
}

const Breed& breedOf(const Monster& monster) {
  return *std::ranges::find_if(allBreeds(), [&](const Breed& one) {
    return one.area == monster.original && one.kind == monster.kind;
  });
}
int32 speciesOf(const Monster& monster) {
  return monster.original * 100 + breedOf(monster).number();
}

std::vector<Monster>& monstersOf(GameServer& world) {
  auto& wild = world.part<Wild>();
  // Happens only while the list is empty, so ask for the list before settling another area, or the
  // meadow stays bare.
  if (wild.monsters.empty()) settle(wild, kMeadow, kMeadow);
  return wild.monsters;
}

Monster* findMonster(GameServer& world, int32 uuid) {
  // A client may still name the uuid from before the last rename(). 0 matches nobody, even where
  // before is 0.
  for (auto& monster : monstersOf(world))
    if (uuid && (monster.uuid == uuid || monster.before == uuid)) return &monster;
  return nullptr;
}

void meetMonsters(Person& who) {
  auto& [area, known] = who.part<Witness>();
  known.clear();
  const int32 original = who.place.area < 0 ? originalOf(who) : who.place.area;
  // 0 where no herd lives, which keeps live() from calling show() for this player.
  area = std::ranges::count(kHerds, original, &Herd::area) ? who.place.area : 0;
  if (!area) return;
  auto& monsters = monstersOf(who.world());
  // The first to arrive in a copy brings its herds there; who follows finds them.
  if (!std::ranges::count(monsters, area, &Monster::area))
    settle(who.world().part<Wild>(), area, original);
  const double now = who.world().time();
  MonsterArrayPacket around;
  for (const auto& monster : monsters) {
    if (monster.area != area || monster.isDead() || isWalledOff(who, monster) ||
        distance(monster.at(now), {who.place.x, who.place.z}) >= kSight)
      continue;
    known.insert(monster.uuid);
    around.array.push_back(describe(who.world(), monster));
  }
  who.send(around);
}

bool isWalledOff(const Person& who, const Monster& monster) {
  constexpr double kHalfWay = 4.5;  // from its middle to the walls beside it
  return monster.kind == Kind::Ram && std::abs(who.place.x - monster.home.x) > kHalfWay;
}

bool mayFight(Person& who, const Monster& monster) {
  if (isWalledOff(who, monster)) return false;
  // With the claimer gone from the world nobody may, until fight() passes the claim on or gives
  // up.
  const auto owner = who.world().find(monster.claimedBy);
  return !monster.claimedBy || (owner && &leaderOf(*owner) == &leaderOf(who));
}

std::vector<Person*> witnesses(GameServer& world, const Monster& monster) {
  std::vector<Person*> all;
  for (auto& who : world.people())
    if (who->isPlayed() && who->part<Witness>().uuids.contains(monster.uuid))
      all.push_back(who.get());
  return all;
}

void rename(GameServer& world, Monster& monster, int32 claimedBy) {
  // Collected under the old uuid, which the players' lists still hold; after the exchange nobody
  // would be found.
  const auto all = witnesses(world, monster);
  monster.before = std::exchange(monster.uuid, ++world.part<Wild>().lastUuid);
  monster.claimedBy = claimedBy;
  const int32 monopoly = monopolyOf(world, monster);
  for (auto* who : all) {
    who->part<Witness>().uuids.erase(monster.before);
    who->part<Witness>().uuids.insert(monster.uuid);
    who->send(MonsterRegrowthPacketRes{monster.before, monster.uuid, monopoly});
  }
}

void walk(GameServer& world, Monster& monster, Spot to, double speed) {
  const double now = world.time();
  // Starts from where it is now, so one walk may break off another without a jump.
  const Spot from = monster.at(now);
  // Rounded up to tenths for the packet, and the walk kept here takes just as long: 5 units at
  // speed 3 take 17 tenths, not 1.67 seconds.
  const auto tenths = int16(std::ceil(distance(from, to) / speed * 10));
  monster.way = {from, to, now, now + tenths / 10.};
  tellOf(world, monster, PI_MonsterMove,
         MonsterMovePacketRes{monster.uuid, tenths, packed(from), packed(to)});
}

}  // namespace morva::sample
