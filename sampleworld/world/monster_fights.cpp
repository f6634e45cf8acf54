// Who strikes whom in the meadow, and what is left of it.
#include <algorithm>

#include "net/packets/abnormal.h"
#include "net/packets/script.h"
#include "sampleworld/models/noise.h"
#include "sampleworld/scripts/quests.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/buffs.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/guild_quests.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/missions.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/parties.h"
#include "sampleworld/world/pets.h"
#include "sampleworld/world/resurrection.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

using Spot = Monster::Spot;

constexpr int32 kBlast = 512;  // a hit's flag: a bomb went off
constexpr double kBlastRange = 5;

struct Style {
  double interval, reach;  // seconds between blows, units
};
// Indexed by kind less one, so the rows follow the numbers of Kind, and a new kind needs a row
// here.
constexpr Style kStyles[] = {{2.5, 2}, {2, 2}, {3.5, 3}, {5, 6}, {3, 2}};
const Style& styleOf(const Monster& monster) { return kStyles[int32(monster.kind) - 1]; }

/// Another one each time.
int32 rolled(const Monster& monster, double time, int32 least, int32 most) {
  // Drawn from the monster and the tenth of a second, so two rolls at the same time share one
  // fraction; callers who want another one shift the time. A fraction of .9 between 1 and 5 gives
  // 1 + int(4.5) = 5.
  return least + int32(random(monster.uuid, int(time * 10)) * float(most - least + 1));
}

double distance(Spot from, const Person& who) {
  return std::hypot(from.x - who.place.x, from.z - who.place.z);
}
bool isThere(const Person& who, const Monster& monster) {
  return who.place.area == monster.area && !(who.condition & PacketUuidPosition::Dead) &&
         !isWalledOff(who, monster);
}

// ---- Characters are hurt

/// Only players fall. Returns what is left, in points.
int32 hurt(Person& who, int32 damage) {
  const int32 most = who.part<Health>().most;
  if (!who.isPlayed()) return most;
  // hp is a share of 255, damage is in points. Rounding up on the way back keeps a survivor above
  // 0: 1 point of 1000 becomes (255 + 999) / 1000 = 1. And 999 of 1000 would come to 255, so it is
  // held at 254.
  const int32 left = std::max(who.hp * most / 255 - damage, 0);
  // Where a 255th is several points, who lacks one isn't whole either.
  who.hp = uint8(std::min((left * 255 + most - 1) / most, left < most ? 254 : 255));
  if (left == 0) fall(who);
  return left;
}

// Building the unit already does the harm, as pchp comes from hurt(); so build it just once for
// each blow.
MonsterAttackUnit hit(Person& who, int32 damage, int32 flag = MonsterAttackUnit::HIT) {
  return {.pcuuid = who.uuid(), .damage = damage, .pchp = hurt(who, damage), .flag = flag};
}

/// What clothes let through.
int32 softened(Person& who, int32 damage) {
  // The cut is rounded down, and at least 1 point comes through: 30 points against an armour of 25
  // lose 30 * 25 / 100 = 7 and leave 23.
  return std::max(damage - damage * armourOf(who) / 100, 1);
}

// While this is on, strike() passes the character by.
struct Reading {
  bool isOn = false;
};
void pause(Person& who, const EventPausePacket& state) {
  who.part<Reading>().isOn = state.pause == EventPausePacket::PAUSE_ON;
}
const auto pausing = answers<pause>();
void stopReading(Person& who) { who.part<Reading>() = {}; }
const auto stopping = whenLeaving<stopReading>(35);

void strike(GameServer& world, Monster& monster, Person& foe) {
  // Comes before nextBlow is set, so the blow is only put off until the reading ends.
  if (foe.part<Reading>().isOn) return;  // who can neither see the blow nor strike back
  const auto& breed = breedOf(monster);
  monster.nextBlow = world.time() + styleOf(monster).interval;
  const int32 damage = rolled(monster, world.time(), breed.least, breed.most);
  // The pet is offered the damage before any armour. As nextBlow is set already, the blow is spent
  // either way.
  if (hitsPet(foe, damage)) return;
  // Rolled at the same time as the damage, so both share one fraction: a special blow comes with
  // the top fifth of the range.
  const bool isSpecial = monster.kind == Kind::Giant && rolled(monster, world.time(), 1, 5) == 5;
  tellOf(world, monster, PI_MonsterFromAttack,
         MonsterFromAttackPacket{monster.uuid, int8(isSpecial), {hit(foe, softened(foe, damage))}});
}

// ---- Monsters are hurt

void tellHp(GameServer& world, const Monster& monster, PacketIdToClient id = PI_MonsterHate) {
  // At least 1, so that a living monster doesn't look dead: 1 point of 600 would give 255 / 600 =
  // 0.
  const auto rate = uint8(std::max(monster.hp * 255 / breedOf(monster).maxHp, 1));
  for (auto* who : witnesses(world, monster)) {
    const bool isFoe = monster.foe == who->uuid();
    // The first 200 is for the foe itself, the second for everybody else while there is a foe;
    // without one, both are 0.
    const MonsterHatePacketRes hate{monster.uuid, rate, uint8(isFoe ? 200 : 0),
                                    uint8(monster.foe && !isFoe ? 200 : 0)};
    if (id == PI_MonsterHate)
      who->send(id, hate);
    else
      who->send(id, Compressed<MonsterHatePacketRes>{{hate}});
  }
}

struct Spoils {
  int32 due = 0;      // of the next treasure, in percent of what a defeat brings
  int32 species = 0;  // of whose treasure lies there; 0 is none
  double treasureEnd = 0;
  int32 taken = 0;
};

// die() calls this for each member of the claimer's party in the monster's area. Nothing is
// divided: each gets the whole experience and counts the defeat.
void reward(Person& who, const Monster& monster) {
  constexpr int32 kEach = 5;  // death leaves a treasure
  constexpr double kLies = 30;
  auto& spoils = who.part<Spoils>();
  constexpr int32 kLevel = 10;  // percent, by each level of what their guild has learned
  const auto skills = guildSkillsOf(who);
  const bool isAlone = monster.area < 0;  // in the party's own area
  const int32 more = (isAlone ? kMoreExperience : 0) + kLevel * skills.tactice;
  if (monster.kind == Kind::Mushroom && breedOf(monster).area == kMeadow)
    countForGuild(who, kFightingQuest);
  if (monster.kind == Kind::Ram) setFlag(who, kGuardBeaten, 1);
  gainExperience(who, raised(breedOf(monster).experience, more), Deed::Other, monster.uuid);
  countDefeat(who, breedOf(monster).name);
  trainStatus(who);
  deepenFaith(who);
  // What is left over counts towards the next treasure. With gathering at 2, and outside the
  // party's own area, a defeat brings 120: four make 480, the fifth makes 600, and 100 remain.
  spoils.due += 100 + (isAlone ? kMoreTreasures : 0) + kLevel * skills.gathering;
  if (spoils.due < 100 * kEach) return;
  spoils.due -= 100 * kEach;
  const auto at = monster.at(who.world().time());
  spoils.species = speciesOf(monster);
  spoils.treasureEnd = who.world().time() + kLies;
  who.send(MonsterTreasureDropPacketRes{PacketPosition::at(at.x, at.z)});
}

/// The meadow's own air comes back.
void calm(GameServer& world, Monster& monster) {
  if (!std::exchange(monster.isRaging, false)) return;
  tellOf(world, monster, PI_MonsterHyperMode,
         MonsterHyperModePacketRes{.uuid = monster.uuid,
                                   .objNo = -1,
                                   .modelNo = -1,
                                   .flash = -1,
                                   .sFog = {"176_212_238_40_170"}});
}

/// What became of it is told by the caller when a bomb did it.
void die(GameServer& world, Monster& monster, bool isTold = false) {
  const double away = monster.kind == Kind::Ram ? 20 : monster.kind == Kind::Mouse ? 15 : 5;
  monster.hp = 0;
  monster.foe = 0;
  monster.backAt = world.time() + away;
  calm(world, monster);
  if (!isTold) tellOf(world, monster, PI_MonsterDie, MonsterDiePacket{monster.uuid});
  // claimedBy stays until comeBack(), so the claimer can still be found here. If they have left
  // the world, nobody is rewarded.
  if (auto owner = world.find(monster.claimedBy))
    for (auto* who : partyOf(*owner))
      if (who->place.area == monster.area) reward(*who, monster);
}

void lightFuse(GameServer& world, Monster& monster) {
  constexpr int32 kSeconds = 8;
  // fight() compares this time on each call, and as long as it is set, wound() won't light the
  // fuse again.
  monster.blastAt = world.time() + kSeconds;
  tellOf(world, monster, PI_BombMobTimeNotice,
         BombMonsterTimePacket{monster.uuid, 2, kSeconds, 0, int32(kBlastRange)});
}

void rage(GameServer& world, Monster& monster, const std::string& commands = "") {
  monster.isRaging = true;
  tellOf(world, monster, PI_BigMonster, BigMonsterPacket{monster.uuid});
  tellOf(world, monster, PI_MonsterHyperMode,
         MonsterHyperModePacketRes{.uuid = monster.uuid,
                                   .objNo = -1,
                                   .modelNo = -1,
                                   .flash = 1,
                                   .element = 1,
                                   .sFog = {"90_40_60_5_60"},
                                   .sOther = {commands}});
}

void rageByHand(Person& who, std::istream& words) {
  std::string commands;
  words >> commands;
  for (auto& monster : monstersOf(who.world()))
    if (monster.kind == Kind::Giant && !monster.isDead()) rage(who.world(), monster, commands);
}
const auto raging = order<rageByHand>("rage COMMANDS");

void blast(GameServer& world, Monster& monster) {
  // More than twice its hardest blow, and clothes don't soften it: 40 becomes 40 * 9 / 4 = 90.
  const int32 damage = breedOf(monster).most * 9 / 4;
  const Spot at = monster.at(world.time());
  MonsterFromAttackPacket attack{.monsteruuid = monster.uuid};
  for (auto& who : world.people())
    if (who->isPlayed() && isThere(*who, monster) && distance(at, *who) < kBlastRange)
      attack.targetarray.push_back(hit(*who, damage, MonsterAttackUnit::HIT | kBlast));
  tellOf(world, monster, PI_MonsterFromAttack, attack);
  // The others lose hp directly and not through wound(): a blast makes no claim, adds no striker
  // and lights no fuse on another bomb. Whoever dies of it still rewards the party that had
  // claimed it.
  for (auto& other : monstersOf(world)) {
    const Spot there = other.at(world.time());
    if (&other == &monster || other.area != monster.area || other.isDead() ||
        std::hypot(there.x - at.x, there.z - at.z) >= kBlastRange)
      continue;
    using Result = MonsterToMonsterAttackResult;
    tellOf(world, other, PI_BombDmgToMonster,
           Compressed<Result>{{{monster.uuid, other.uuid, damage, Result::SKILLNO_BOMMOBDMG,
                                Result::HIT | Result::BOMBMOBDMG}}});
    other.hp -= damage;
    if (other.hp > 0) {
      tellHp(world, other, PI_NoticeBombDmgMonsterHpRate);
      continue;
    }
    tellOf(world, other, PI_NoticeBombDmgMonsterDie,
           Compressed<MonsterDiePacket>{std::vector{MonsterDiePacket{other.uuid}}});
    die(world, other, /*isTold=*/true);
  }
  die(world, monster);
}

/// One of four patterns, which the player's own client lays out.
void mark(GameServer& world, Monster& monster, const Person& foe) {
  constexpr double kEach = 9;
  const double now = world.time();
  monster.nextMark = now + kEach;
  // Holds back its ordinary blows for 5 seconds. For the first 4 it doesn't walk after its foe
  // either, as fight() lets it set out only a second before a blow is due.
  monster.nextBlow = now + 5;
  tellOf(world, monster, PI_MonsterExtendRangeAttack,
         MonsterExtendRangeAttackStartNoticeExtendParamPacket{
             .exntedAttackID = 1,
             .monsterUuid = monster.uuid,
             .randSeed = rolled(monster, now, 0, 9999),
             .atkNo = int8(rolled(monster, now + 1, 1, 4)),
             .targetUuid = foe.uuid()});
}

/// It has lost its foe: nobody has claimed it any more, and it is well again.
void giveUp(GameServer& world, Monster& monster) {
  // The fuse isn't touched here: one that burns already still goes off. rename() comes before
  // tellHp() and walk(), so that their packets carry the new uuid.
  monster.foe = 0;
  monster.strikers.clear();
  monster.hp = breedOf(monster).maxHp;
  calm(world, monster);
  if (monster.claimedBy) rename(world, monster, 0);
  tellHp(world, monster);
  walk(world, monster, monster.home, 2);
}

/// The last one has fallen, or gone, or may not fight it. So it may be with whose it was.
void turnTo(GameServer& world, Monster& monster, int32 striker) {
  // The striker must be in the world, which fight() has checked before it calls. Where somebody
  // else holds the claim, it passes to the striker, and rename() does so first, so that tellHp()
  // sends the new uuid.
  monster.foe = striker;
  if (!mayFight(*world.find(striker), monster)) rename(world, monster, striker);
  tellHp(world, monster);
}

/// Mice and rams go for whoever comes near, but no ram for who has beaten it.
void lookForFoe(GameServer& world, Monster& monster) {
  constexpr double kNear = 6;
  if (monster.kind != Kind::Mouse && monster.kind != Kind::Ram) return;
  // Whoever it goes for becomes its foe but has no claim yet; that comes with the first strike at
  // it.
  for (auto& who : world.people())
    if (who->isPlayed() && isThere(*who, monster) &&
        distance(monster.at(world.time()), *who) < kNear &&
        !(monster.kind == Kind::Ram && flagOf(*who, kGuardBeaten))) {
      monster.foe = who->uuid();
      return tellHp(world, monster);
    }
}

void answerBlow(Person& who, const MonsterToAttackPacket& blow) {
  if (auto* monster = findMonster(who.world(), blow.uuid)) attack(who, *monster, who);
}
const auto blows = answers<answerBlow>();

void tellAilments(Person& who, const GetAbnormalTimePacket& wish) {
  constexpr int32 kPoison = 1, kSeconds = 20;
  who.send(MesMonsterAbnormalTimeVector{{{wish.uuid, kPoison, kSeconds}}});
}
const auto ailments = answers<tellAilments>(PI_GetMonsterAbnormalTime);

void standInCircle(Person& who, const MonsterExtendRangeAttackHitPlayerNoticePacket& notice) {
  constexpr int32 kDamage = 25;
  const auto* monster = findMonster(who.world(), notice.monsterUuid);
  // A negative hitNum would give hp back instead of taking it.
  if (!monster || notice.hitNum < 1 || !isThere(who, *monster)) return;
  tellOf(who.world(), *monster, PI_MonsterContinuousAttackHit,
         MonsterFromAttackPacket{monster->uuid, notice.atkNo, {hit(who, kDamage * notice.hitNum)}});
}
const auto circles = answers<standInCircle>();

void openTreasure(Person& who) {
  constexpr int32 kHerb = 1, kStronger = 9901, kAllHealed = 9907, kMinute = 60;
  constexpr int32 kGifts[] = {kStronger, 0, kAllHealed};
  auto& spoils = who.part<Spoils>();
  if (!spoils.species) return;
  // The gifts go round by the number taken: 9901, then a herb, written as 0, then 9907, then 9901
  // again. Without a place for the herb, the healing takes its turn.
  int32 gift = kGifts[size_t(spoils.taken++) % std::size(kGifts)];
  const bool isHerb = gift == 0 && give(who, newItem(kHerb));
  if (gift == 0 && !isHerb) gift = kAllHealed;
  // Setting species to 0 as it is sent lets a treasure be opened only once.
  who.send(MonsterTreasureGetPacketRes{std::exchange(spoils.species, 0), gift});
  if (isHerb) return tellGain(who, kHerb, 1);
  if (gift == kStronger)
    return addBuff(who, {.category = kTreasuresAid, .buff = gift * 100, .remainTime = kMinute});
  who.hp = who.mp = 255;
  tellHpMp(who);
}
const auto opening = answers<openTreasure>(PI_MonsterTreasureGet);

void clearTreasures(GameServer& world) {
  for (auto& who : world.people()) {
    auto& spoils = who->part<Spoils>();
    if (!spoils.species || world.time() < spoils.treasureEnd) continue;
    spoils.species = 0;
    who->send(PI_MonsterTreasureErase, ZeroPacket());
  }
}
const auto clearing = every<clearTreasures>(1);

bool isGame(const Monster& monster) {
  return monster.area == kMeadow && monster.kind == Kind::Mushroom && !monster.isDead();
}

/// Players find somebody to fight, however many people hunt.
bool isSpare(GameServer& world, const Monster& monster) {
  constexpr double kHerd = 12;
  constexpr int kForPlayers = 3;
  const double now = world.time();
  // An unclaimed monster counts itself. So it is spare when four are there, and three stay
  // unclaimed after the blow.
  return std::ranges::count_if(monstersOf(world), [&](const Monster& other) {
           return isGame(other) && !other.claimedBy &&
                  std::hypot(other.at(now).x - monster.at(now).x,
                             other.at(now).z - monster.at(now).z) < kHerd;
         }) > kForPlayers;
}

/// The people of the meadow hunt, too: each strikes at what is next to them.
void hunt(GameServer& world) {
  constexpr double kNear = 4;
  for (auto& who : world.people()) {
    if (who->isPlayed() || who->place.area != kMeadow || isFamiliar(*who)) continue;
    for (auto& monster : monstersOf(world)) {
      if (!isGame(monster) || distance(monster.at(world.time()), *who) >= kNear) continue;
      // A claimed one is struck only by the party that has it.
      if (monster.claimedBy ? !mayFight(*who, monster) : !isSpare(world, monster)) continue;
      answerBlow(*who, {monster.uuid, 1});
      break;
    }
  }
}
const auto hunting = every<hunt>(3);

}  // namespace

void claim(Person& who, Monster& monster) {
  if (monster.isDead() || !mayFight(who, monster)) return;
  // This gives the monster a new uuid, so a packet about it has to read monster.uuid afterwards.
  if (!monster.claimedBy) rename(who.world(), monster, who.uuid());
  if (!monster.foe) monster.foe = who.uuid();
}

void attack(Person& who, Monster& monster, Person& owner) {
  if (monster.isDead() || !mayFight(owner, monster)) return;
  // First the claim, as it may change the uuid, then the news of the blow, then wound(), so that
  // the strike is told before the hp or the death.
  claim(owner, monster);
  constexpr int32 kOneIn = 12;
  // Who lives here strikes as it is used to, and a familiar half as hard as its master
  const int32 strength = who.isPlayed()     ? attackOf(who)
                         : owner.isPlayed() ? attackOf(owner) / 2
                                            : 10 + who.figure.level;
  const double now = who.world().time();
  // Rolled for a second later, so that a critical strike isn't tied to the force.
  const bool isCritical = rolled(monster, now + 1, 1, kOneIn) == kOneIn;
  const int32 force = rolled(monster, now, strength * 4 / 5, strength * 6 / 5);
  // A critical strike has half as much again before the defence: a force of 20 against a defence
  // of 5 does 15, or 30 - 5 = 25.
  const int32 damage = std::max(force * (isCritical ? 3 : 2) / 2 - breedOf(monster).defence, 1);
  tellOf(who.world(), monster, PI_MonsterToAttack,
         MonsterToAttackResult{
             who.uuid(), monster.uuid, damage, 0,
             int8(isCritical ? MonsterToAttackResult::CRITICAL : MonsterToAttackResult::HIT)});
  wound(owner, monster, damage);
  if (isCritical && !monster.isDead())
    tellOf(who.world(), monster, PI_MonsterAbnormal, MonsterAbnormalPacket{monster.uuid, 1});
}

// Makes no claim, but notes a striker, to whom fight() may turn when the foe is lost. For a
// familiar's blow, attack() passes its master here.
void wound(Person& who, Monster& monster, int32 damage) {
  auto& world = who.world();
  if (monster.isDead() || !mayFight(who, monster)) return;
  monster.hp -= damage;
  monster.strikers.insert(who.uuid());
  // Returns before the checks below, so a killing blow lights no fuse. One that burns goes out,
  // too, as live() doesn't call fight() for the dead.
  if (monster.hp <= 0) return die(world, monster);
  tellHp(world, monster);
  if (monster.kind == Kind::Pebble && !monster.blastAt && monster.hp < breedOf(monster).maxHp / 3)
    lightFuse(world, monster);
  if (monster.kind == Kind::Giant && !monster.isRaging && monster.hp < breedOf(monster).maxHp / 2)
    rage(world, monster);
}

void fight(GameServer& world, Monster& monster) {
  constexpr double kFarthest = 30;
  const double now = world.time();
  // Comes before the search for a foe, so a burning fuse needs none.
  if (monster.blastAt && now >= monster.blastAt) return blast(world, monster);
  if (!monster.foe) return lookForFoe(world, monster);
  const Spot at = monster.at(now);
  if (std::hypot(at.x - monster.home.x, at.z - monster.home.z) > kFarthest)
    return giveUp(world, monster);
  const auto isInReach = [&](int32 uuid) {
    const auto who = world.find(uuid);
    return who && isThere(*who, monster) && distance(at, *who) <= kFarthest;
  };
  const auto fightsBack = [&](int32 uuid) {
    return isInReach(uuid) && mayFight(*world.find(uuid), monster);
  };
  // First a striker who may fight it as the claim stands, then any striker in reach, to whom
  // turnTo() passes the claim; with neither, it gives up. This also turns a mouse away from whom
  // it went for, towards the striker who has claimed it.
  if (!fightsBack(monster.foe)) {
    auto next = std::ranges::find_if(monster.strikers, fightsBack);
    if (next == monster.strikers.end()) next = std::ranges::find_if(monster.strikers, isInReach);
    return next == monster.strikers.end() ? giveUp(world, monster) : turnTo(world, monster, *next);
  }
  const auto foe = world.find(monster.foe);
  const double away = distance(at, *foe), reach = styleOf(monster).reach;
  if (monster.kind == Kind::Giant && now >= monster.nextMark) return mark(world, monster, *foe);
  constexpr double kTooNear = 1;  // they may have gone towards each other
  if (away <= reach && now >= monster.nextBlow) return strike(world, monster, *foe);
  // After a blow it stands still until a second before the next: with an interval of 2.5, that is
  // for 1.5 seconds.
  if ((away > reach || away < kTooNear) && now >= monster.nextBlow - 1) {
    // Ends half a unit inside its reach: 10 away with a reach of 2 gives 8.5 / 10 = .85, and 1.5
    // remain. When too near, part is negative and it steps back: .5 away gives -1 / .5 = -2, one
    // unit backwards, to 1.5 again. The .01 prevents a division by zero.
    const double part = (away - reach + .5) / std::max(away, .01);
    walk(world, monster, {std::lerp(at.x, foe->place.x, part), std::lerp(at.z, foe->place.z, part)},
         3);
  }
}

}  // namespace morva::sample
