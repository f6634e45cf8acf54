/*
 * Answers the client's skill packets, from the list of learnt skills to their use, and lets
 * testers try reports, poison and messages by typed orders. A use is first checked and paid for;
 * then reportOf describes it, strike puts the real damage into that report, and the player's area
 * is told. Only after that do healTargets and wound change anybody's hp. Preparing a skill only
 * answers whether it would work, so use tests everything again. The suspended skills are kept as a
 * part of the player and sent whole after each change.
 */
#include "sampleworld/world/skills.h"

#include "net/packets/abnormal.h"
#include "net/packets/buff.h"
#include "net/packets/message.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/skills.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/ground_effects.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/residents.h"
#include "sampleworld/world/resurrection.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

// A skill in kHeals is refused on the fallen and really gives hp; any other only shows its report.
constexpr int16 kCallWolf = 7398, kSendHome = 7416, kHeals[] = {5001, 5002, 9016};

/// Learnt by all: heals, a bolt, two blows, a rain of arrows, what works by itself, and how to call
/// a wolf and send it home.
constexpr int16 kLearnt[] = {1001, 5001, 5002, 7006, 7012, 7366, 9013, 9016, kCallWolf, kSendHome};
/// They leave something on the ground.
constexpr int16 kOnGround[] = {7383, 7384, 7390, 7391, 7392, 7393, 7403, 7506};
/// Held for a while.
constexpr int16 kHeld[] = {7310};

template <size_t count>
SkillListPacket listOf(const int16 (&skills)[count]) {
  // The array comes by reference, so its length is deduced, and each skill is listed at level 1.
  SkillListPacket list;
  for (auto id : skills) list.array.push_back({.skillID = id, .skillLv = 1});
  return list;
}

void tellSkills(Person& who) { who.send(PI_SkillList, listOf(kLearnt)); }
const auto skillsGreeting = whenEntering<tellSkills>(40);

void tellAllSkills(Person& who) {
  tellSkills(who);
  who.send(PI_ImpermanentSkillList, listOf(kHeld));
}
const auto skillList = answers<tellAllSkills>(PI_SkillList);

/// A heal doesn't raise the fallen.
bool isTooLate(Person& who, const SkillUsePacket& wish) {
  // A uuid that belongs to no player is never too late.
  const auto target = who.world().find(wish.uuid);
  return target && target->hp == 0 && std::ranges::count(kHeals, wish.skillid);
}

int32 costOf(Person& who, const SkillUsePacket& wish) { return mpCost(wish.skillid, maxMp(who)); }

/// Skill 0 only says that somebody is coming for a monster.
void prepare(Person& who, const SkillUsePacket& wish) {
  auto* monster = wish.skillid == 0 ? findMonster(who.world(), wish.uuid) : nullptr;
  // The claim is made even if the answer below is a refusal.
  if (monster) claim(who, *monster);
  const bool suffices = mpOf(who) >= costOf(who, wish);
  tellResult(who, PI_SkillPreparation, suffices && !isTooLate(who, wish) ? 0 : 1);
}
const auto preparing = answers<prepare>(PI_SkillPreparation);

Actor actorOf(const Person& who) {
  return {SkillUsePacket::TK_Player, who.uuid(), who.place.x, who.place.z};
}

/// Whom the report names gets what it says.
void healTargets(GameServer& world, const SkillExercisePacketRes& report) {
  for (const auto& [kind, uuid, points] : report.targetarray) {
    const auto who = world.find(uuid);
    if (!who || who->hp == 0) continue;
    // hp is a share of 255, so points are converted and rounded up: with a maximum of 200, 15
    // points are 19.125 shares and give 20. Thus even a single point heals something.
    const int32 part = (points * 255 + maxHp(*who) - 1) / maxHp(*who);
    setHp(*who, uint8(std::min(who->hp + part, 255)));
  }
}

/// One and a half times what a blow does, or a spell. Where the report names several hits they
/// share it.
int32 strike(Person& who, int16 skill, const Monster& monster, SkillExercisePacketRes& report) {
  constexpr int32 kPhysical = 1;
  const bool isBlow = masterNumber("SkillMaster", skill, "Invoke") == kPhysical;
  const int32 strength = isBlow ? attackOf(who) : magicOf(who);
  // A strength of 40 against a defence of 10 does 60 - 10 = 50; a strong defence still lets 1
  // through.
  const int32 damage = std::max(strength * 3 / 2 - breedOf(monster).defence, 1);
  const auto isHit = [&](const SkillTargetUnit& unit) {
    return unit.kind == SkillUsePacket::TK_Monster && unit.uuid == monster.uuid && unit.value > 0;
  };
  int64 sum = 0;
  for (const auto& unit : report.targetarray) sum += isHit(unit) ? unit.value : 0;
  for (auto& unit : report.targetarray)
    if (isHit(unit)) unit.value = int32(unit.value * int64(damage) / sum);
  return damage;
}

void use(Person& who, const SkillUsePacket& wish) {
  const bool isAtMonster = wish.targetkind == SkillUsePacket::TK_Monster;
  auto* monster = isAtMonster ? findMonster(who.world(), wish.uuid) : nullptr;
  // Paying comes last, so that a use refused for another reason costs no mp.
  if ((monster && !mayFight(who, *monster)) || isTooLate(who, wish) ||
      !payMp(who, costOf(who, wish)))
    return who.send(SkillUsePacketRes{SkillUsePacketRes::SKILL_NOUSE});
  who.send(SkillUsePacketRes{});
  tellHpMp(who);
  if (monster) claim(who, *monster);
  constexpr int32 kSecondsOnGround = 15;
  if (std::ranges::find(kOnGround, wish.skillid) != std::end(kOnGround))
    layGroundEffect(who, wish.skillid, kSecondsOnGround);
  const auto target = who.world().find(wish.uuid);
  const bool isOnSelf = wish.targetkind == SkillUsePacket::TK_None;
  const auto place =
      monster ? monster->at(who.world().time()) : Monster::Spot{who.place.x, who.place.z};
  // If the uuid is neither a player's nor a monster's, the wish's own kind and uuid go into the
  // report, at the user's place.
  const Actor other{wish.targetkind, monster ? monster->uuid : wish.uuid, place.x, place.z};
  auto report = reportOf(wish.skillid, actorOf(who),
                         isOnSelf ? actorOf(who)
                         : target ? actorOf(*target)
                                  : other);
  const int32 damage = monster ? strike(who, wish.skillid, *monster, report) : 0;
  // Sent after strike, so that everybody sees the real damage rather than the table's amounts.
  who.world().tellArea(who.place.area, report);
  if (std::ranges::count(kHeals, wish.skillid)) healTargets(who.world(), report);
  // The monster takes the full damage, not the sum of the rounded shares.
  if (monster) wound(who, *monster, damage);
  if (wish.skillid == kCallWolf) callWolf(who);
  if (wish.skillid == kSendHome) sendWolfHome(who);
}
const auto using_ = answers<use>(PI_SkillUse);

const auto rememberedSuspension = remembers<SuspensionPassiveSkillVector>("suspended skills");

void tellSuspended(Person& who) { who.send(who.part<SuspensionPassiveSkillVector>()); }
const auto suspendedGreeting = whenEntering<tellSuspended>(41);

void suspendSkill(Person& who, const SuspensionPassiveSkillUnit& wish) {
  auto& skills = who.part<SuspensionPassiveSkillVector>().array;
  // The same wish switches both ways: a suspended skill is taken off the list, any other is added.
  if (std::erase(skills, wish.skillID) == 0) skills.push_back(wish.skillID);
  tellSuspended(who);
}
const auto suspending = answers<suspendSkill>();
const auto suspendsNone = refuses(PI_SuspensionPassiveSkill, SuspensionPassiveSkillVector{});

// ---- By hand

/// Whom a skill strikes: whoever stands nearest. In a place without monsters it is the player.
Actor nearestFoe(Person& who) {
  Actor nearest = actorOf(who);
  double least = 1e9;
  for (const auto& monster : monstersOf(who.world())) {
    const auto place = monster.at(who.world().time());
    const double away = std::hypot(place.x - who.place.x, place.z - who.place.z);
    // The dead and those in other areas are passed over; of two equally near, the first stays.
    if (who.place.area != monster.area || monster.isDead() || away >= least) continue;
    least = away;
    nearest = {SkillUsePacket::TK_Monster, monster.uuid, place.x, place.z};
  }
  return nearest;
}

/// Without a name the player uses it on itself, or on a monster; else the other on the player.
void reportByHand(Person& who, std::istream& words) {
  int32 skill = 0;
  std::string name;
  words >> skill >> name;
  // A name that isn't found counts as none, and the player itself is the user.
  const auto other = name.empty() ? nullptr : who.world().find(name);
  const bool strikes = isForMonsters(int16(skill));
  who.send(reportOf(int16(skill), actorOf(other ? *other : who),
                    strikes ? nearestFoe(who) : actorOf(who)));
}
const auto reportingByHand = order<reportByHand>("skill NUMBER NAME");

void poison(Person& who, std::istream& words) {
  int32 damage = 5;
  // Without a word the 5 stays; a word that isn't a number makes it 0.
  words >> damage;
  who.send(PI_MesAddAbnormal, MesAbnormalPacket{Abnormal::Poison});
  who.send(PI_MesPeriodicAbnormal, MesPeriodicAbnormalPacket{Abnormal::Poison, damage});
  who.send(PI_MesEndAbnormal, MesEndAbnormalPacket{Abnormal::Poison, 0});
}
const auto poisoning = order<poison>("poison DAMAGE");

/// A message by its number, with one value.
void sayMessage(Person& who, std::istream& words) {
  int32 number = 100, value = 7;
  // "message 12" shows message 12 with the value 7, since what isn't typed keeps its default.
  words >> number >> value;
  who.send(DisplayMessagePacketRes{.mesid = int16(number), .parameter = {value}});
}
const auto sayingMessages = order<sayMessage>("message NUMBER VALUE");

}  // namespace
}  // namespace morva::sample
