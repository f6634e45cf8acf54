/*
 * Gives an owner a wolf that walks along, fights and goes home. The wolf is a Person of the world,
 * found by the owner's uuid with kFamiliar set, and its Service part says for whom it works and
 * what it was told. callWolf() begins a service; the client's orders only write a goal, a rest or
 * a prey into it, and follow() acts on them at each step of the world. leave() clears the service
 * but not the Person, which the next call uses again.
 */
#include "sampleworld/world/familiars.h"

#include "net/packets/familiar.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/neighbours.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

constexpr double kPace = .5;  // seconds

/// What a familiar lives by.
struct Service {
  // Not owned. leave() clears it, and is also run through whenLeaving when the owner goes.
  Person* owner = nullptr;  // none while nobody has called it
  std::optional<Place> goal;
  int32 prey = 0;  // the monster that it shall attack; 0 is none
  double restsUntil = 0, nextBlow = 0;
};

Person* wolfOf(Person& owner) {
  // A wolf sent home is still found in the world, so having an owner is what counts as being
  // called.
  const auto wolf = owner.world().find(kFamiliar | owner.uuid());
  return wolf && wolf->part<Service>().owner ? wolf.get() : nullptr;
}
/// Sitting right beside the owner it would hide them.
Place besideOf(const Person& owner) {
  return {owner.place.area, owner.place.x + 1.5, owner.place.z};
}

/// It lives by its owner's MP.
void payBlow(Person& owner) {
  constexpr int kCost = 5;  // of 255
  if (!owner.isPlayed()) return;
  // The subtraction is done in int and so can pass below 0 without wrapping: 3 becomes -2, then 0.
  owner.mp = uint8(std::max(owner.mp - kCost, 0));
  tellHpMp(owner);
}

void leave(Person& owner, int32 reason) {
  auto* wolf = wolfOf(owner);
  if (!wolf) return;
  owner.send(FamiliarUnsummonPacket{.type = 4, .info = reason});
  // Before the place is cleared, while the wolf still stands among those neighbours; follow()
  // keeps the same order.
  leaveNeighbours(*wolf);
  wolf->part<Service>() = {};
  wolf->place = {};
}

/// Where its prey is now, which it strikes once it is there.
std::optional<Place> chase(Person& wolf, Service& service) {
  constexpr double kReach = 2, kBetweenBlows = 2;
  auto& world = wolf.world();
  auto* monster = service.prey ? findMonster(world, service.prey) : nullptr;
  // A prey that is gone, dead or not to be fought is forgotten, and the wolf turns back to its
  // goal or its owner.
  if (!monster || monster->isDead() || !mayFight(*service.owner, *monster))
    return service.prey = 0, std::nullopt;
  const auto at = monster->at(world.time());
  const double away = std::hypot(at.x - wolf.place.x, at.z - wolf.place.z);
  if (away > kReach) return Place{wolf.place.area, at.x, at.z};
  if (world.time() >= service.nextBlow) {
    attack(wolf, *monster, *service.owner);
    payBlow(*service.owner);
    service.nextBlow = world.time() + kBetweenBlows;
  }
  // Its own place, so that follow() finds no way to go and the wolf stands still while it fights.
  return wolf.place;
}

void follow(Person& wolf, Service& service) {
  constexpr double kSpeed = 7, kNear = 3;
  constexpr uint8 kLeast = 10;  // MP, of 255: its owner can hardly do anything with less
  auto& owner = *service.owner;
  if (owner.isPlayed() && owner.hp == 0) return leave(owner, FamiliarUnsummonPacket::PLAYER_DIE);
  // At 5 a blow, an owner with 12 is left with 7, and the wolf goes at the next step.
  if (owner.isPlayed() && owner.mp < kLeast) return leave(owner, FamiliarUnsummonPacket::MP_COST);
  const Place side = besideOf(owner);
  // Into another area it jumps, without walking, and does nothing else in that step.
  if (wolf.place.area != side.area) {
    leaveNeighbours(wolf);
    wolf.place = side;
    return;
  }
  // Rest holds back walking and fighting only; the tests above still send it home or bring it
  // along.
  if (wolf.world().time() < service.restsUntil) return;
  const auto prey = chase(wolf, service);
  // A prey comes before a goal, and a goal before the owner's side.
  const Place to = prey.value_or(service.goal.value_or(side));
  const double x = to.x - wolf.place.x, z = to.z - wolf.place.z, way = std::hypot(x, z);
  // The first test also keeps the division below from a way of 0. Only beside its owner is near
  // enough good enough; a goal is walked to exactly.
  if (way == 0 || (!prey && !service.goal && way < kNear)) return;
  // A step is at most 7 * .5 = 3.5: from 10 away it covers .35 of the way, and from 2 away all of
  // it, without overshooting. move() must run at the same kPace for the speed to hold.
  const double part = std::min(kSpeed * kPace / way, 1.);
  wolf.place.x += x * part, wolf.place.z += z * part;
}

void move(GameServer& world) {
  for (auto& who : world.people())
    if (who->uuid() & kFamiliar)
      if (auto& service = who->part<Service>(); service.owner) follow(*who, service);
}
const auto following = every<move>(kPace);

void report(GameServer& world) {
  // Health is kept out of 255 and told out of 200: 255 gives 200, and 128 gives 100. Multiplying
  // first keeps the whole-number division from losing it all.
  constexpr int32 kMost = 200;
  for (auto& who : world.people())
    if (who->isPlayed())
      if (auto* wolf = wolfOf(*who))
        who->send(FamiliarInfoPacket{0, kMost, kMost * wolf->hp / 255});
}
const auto reporting = every<report>(2);

// ---- Its orders

void go(Person& who, const FamiliarMovePacket& wish) {
  auto* wolf = wolfOf(who);
  if (!wolf) return;
  auto& goal = wolf->part<Service>().goal;
  goal.reset();
  // Coordinates come in 256ths, so 640 is 2.5. A negative x only clears the goal, which calls the
  // wolf back to its owner's side. A prey is left alone and still goes first.
  if (wish.x >= 0) goal = Place{who.place.area, wish.x / 256., wish.z / 256.};
}
const auto going = answers<go>();

void rest(Person& who, const FamiliarWaitPacket& wish) {
  // However long the wish, a minute is the most.
  if (auto* wolf = wolfOf(who))
    wolf->part<Service>().restsUntil = who.world().time() + std::min(wish.time, 60);
}
const auto resting = answers<rest>();

void aim(Person& who, const FamiliarChangeTargetPacket& wish) {
  auto* wolf = wolfOf(who);
  if (!wolf) return;
  // Otherwise the wolf would return to an old goal, not to its owner, once the prey is dead.
  // Whether the target exists is left to chase().
  wolf->part<Service>().goal.reset();
  wolf->part<Service>().prey = wish.target;
}
const auto aiming = answers<aim>();

void perform(Person& who, const FamiliarUseSkillPacket&) {
  if (auto* wolf = wolfOf(who)) showEmotion(*wolf, 3);
}
const auto performing = answers<perform>();

void support(Person&, const FamiliarChangeSupportSkillTargetPacket&) {}
const auto supporting = answers<support>();

const auto leaving = whenLeaving<sendWolfHome>(30);
const auto dismissing = order<[](Person& who, std::istream&) { sendWolfHome(who); }>("dismiss");
const auto calling = order<[](Person& who, std::istream&) { callWolf(who); }>("wolf");

}  // namespace

bool hasWolf(Person& owner) { return wolfOf(owner); }

void sendWolfHome(Person& owner) { leave(owner, FamiliarUnsummonPacket::END_TIME); }

void callWolf(Person& owner) {
  if (wolfOf(owner)) return;
  const int32 uuid = kFamiliar | owner.uuid();
  // Settled once and then reused, so no second Person gets the same uuid.
  const auto known = owner.world().find(uuid);
  Person& wolf = known ? *known
                       : owner.world().settle({.uuid = uuid,
                                               .name = spoken("子オオカミ~Wolf cub"),
                                               .equip = {owner.uuid(), 0, 0, 0},
                                               .hairType = 1,
                                               .hairColor = 4,
                                               .level = 1},
                                              {});
  wolf.place = besideOf(owner);
  // A whole new Service, so no goal, prey or rest is left from the last time.
  wolf.part<Service>() = {.owner = &owner};
}

}  // namespace morva::sample
