/*
 * Reckons a character's values from its level, its points and whatever adds to them, and tells
 * them to its player. strengthsOf gives the bare points, bonusFor sums up the extras, and
 * raisedStrengthsOf joins the two for HP, MP, blows and spells. What is left of HP and MP is kept
 * as a share of 255, which hpOf and mpOf turn into points, so it follows when the maximum changes.
 * The values are reckoned anew on each call; after a change to points or job, tellStatus has to
 * send them again.
 */
#include "sampleworld/world/status.h"

#include "net/packets/growth.h"
#include "net/packets/status.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/scripts/texts.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/buffs.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/relic.h"
#include "skills/types.h"

namespace morva::sample {
namespace {

const auto rememberedPurse = remembers<Purse>("purse");
const auto rememberedExperience = remembers<Experience>("experience");
const auto rememberedCrafts = remembers<Crafts>("crafts");

const auto rememberedStrengths = remembers<StatusAllocationPacket>("strengths");

/// Minds come before muscles; some points are left to spend.
const StatusAllocationPacket& strengthsOf(Person& who) {
  auto& own = who.part<StatusAllocationPacket>();
  // At least 1, because a bStr of 0 marks points that were not dealt out yet. Level 20 gives 10 of
  // each and 18 for bInt.
  const auto each = int16(std::max(who.figure.level / 2, 1));
  if (own.bStr == 0) own = {each, each, each, int16(each + 8), each, each};
  return own;
}

/// What counts in a fight, the weapon first: there may be none.
std::vector<const ItemPacket*> gearOf(Person& who) {
  auto& bag = who.part<Bag>();
  std::vector<const ItemPacket*> gear;
  // Slot 0 is kept even when it is empty, so gear[0] can be read without asking for the size.
  // Empty slots after it are left out, and only the first entry can be null.
  for (int slot = 0; slot <= EquipChangePacket::EQ_SPECIAL; ++slot)
    if (const auto* item = bag.find(bag.worn.itemuuid[size_t(slot)]); item || slot == 0)
      gear.push_back(item);
  return gear;
}

/// What faith, the guild, a treasure, the relic glass, lines between arucristas, all that the
/// character wears, and the crystas in it, add to a value.
int32 bonusFor(Person& who, Bonus value) {
  constexpr int32 kTreasures = 30;
  const bool isStrength = value == Bonus::bAtkRate || value == Bonus::bMatkRate;
  int32 sum = bonusOfFaith(who, value) + bonusOfGuild(who, value) + bonusOfGlass(who, value) +
              bonusOfLines(who, value);
  // The treasure's aid counts for the two rates alone, which are percents: 30 makes 130 of 100.
  if (isStrength && hasBuff(who, kTreasuresAid)) sum += kTreasures;
  for (const auto* item : gearOf(who)) {
    if (!item) continue;
    sum += bonusOf(item->id, int32(value));
    for (const int32 crysta : item->slot)
      if (crysta) sum += bonusOf(crysta, int32(value));
  }
  return sum;
}

/// With what adds to those that count for its blows and spells, and its HP and MP.
StatusAllocationPacket raisedStrengthsOf(Person& who) {
  // A copy: the stored points stay bare, and wholeStatusOf shows those.
  auto strengths = strengthsOf(who);
  strengths.bStr = int16(strengths.bStr + bonusFor(who, Bonus::bStr));
  strengths.bDex = int16(strengths.bDex + bonusFor(who, Bonus::bDex));
  strengths.bInt = int16(strengths.bInt + bonusFor(who, Bonus::bBasicInt));
  strengths.bVit = int16(strengths.bVit + bonusFor(who, Bonus::bBasicVit));
  return strengths;
}

constexpr int32 kSword = 19, kStaff = 83, kBow = 99;  // kinds of weapons; 0 is none
int32 kindOf(const ItemPacket* weapon) {
  return weapon ? masterNumber("ItemMaster", weapon->id, "Type") : 0;
}
int32 refinementOf(const ItemPacket& weapon) {
  // Grows with the square of the refinement, and whole numbers cut off the rest: attack 40 refined
  // to 10 gives 50, attack 7 refined to 3 gives 0.
  return weapon.refine * weapon.refine * (weapon.attack + weapon.refine) / 100;
}

/// What the strengths give to a blow, by the kind of weapon.
int32 forceOf(const StatusAllocationPacket& own, int32 weaponType) {
  // With 10 of each, a sword or a staff gives 40 and a bow 40 as well; bare hands and other kinds
  // give 1, whatever the strengths.
  return weaponType == kSword   ? own.bDex + 3 * own.bStr
         : weaponType == kStaff ? own.bInt + 3 * own.bStr
         : weaponType == kBow   ? 2 * (own.bDex + own.bStr)
                                : 1;
}

/// That the whole strength follows.
int32 levelOf(Person& who) { return who.figure.level + faithLevel(who); }

int32 hpOf(Person& who) { return maxHp(who) * who.hp / 255; }

const auto bonuses = answers<tellBonuses>(PI_PowerUp);

const auto statusGreeting = whenEntering<tellStatus>(10);

const auto statusList = answers<tellStatus>(PI_StatusList);

/// Strength comes back by and by, sooner to who sits. Who has few MP gets as many points as they
/// would of 255: a newcomer's first skills can be used all through a fight.
void recover(GameServer& world) {
  for (const auto& who : world.people()) {
    // Who has no HP left doesn't recover by waiting. The smaller of the two is 255 only when both
    // are full.
    if (!who->isPlayed() || who->hp == 0 || std::min(who->hp, who->mp) == 255) continue;
    const int part = who->condition & PacketUuidPosition::Sit ? 20 : 5;  // of 255
    who->hp = uint8(std::min(who->hp + part, 255));
    // At level 1, without extras, there are 52 MP, so who stands gets 5 * 255 / 52 = 24 of 255,
    // nearly 5 points. From 255 MP on it is the plain part.
    const int32 most = maxMp(*who), mpPart = part * std::max(most, 255) / most;
    // With a wolf the MP don't come back, though the HP do.
    if (!hasWolf(*who)) who->mp = uint8(std::min(who->mp + mpPart, 255));
    tellHpMp(*who);
  }
}
const auto recovering = every<recover>(3);

void spendPoints(Person& who, const StatusAllocationPacket& totals) {
  // The packet holds the new totals, not what is added to them.
  who.part<StatusAllocationPacket>() = totals;
  tellStatus(who);
  tellResult(who, PI_StatusAllocation);
}
const auto spendingPoints = answers<spendPoints>();

void employ(Person& who, std::istream& words) {
  words >> who.part<Occupation>().job;
  tellStatus(who);
  tellBonuses(who);  // the relic glass has other panels
}
const auto employing = order<employ>("job NUMBER");

}  // namespace

AvatarStatus wholeStatusOf(Person& who) {
  const auto& looks = who.figure;
  const int16 level = looks.level;
  const auto [strength, agility, vitality, intellect, dexterity, luck] = strengthsOf(who);
  auto& crafts = who.part<Crafts>().values;
  // Only crafts that still stand at their starting values are raised, and the new ones are stored,
  // so progress made since then isn't overwritten.
  if (isVeteran(who) && crafts == Crafts().values) crafts = {105, 230, 410, 520, 1250, 640};
  return {.bStr = strength,
          .bAgi = agility,
          .bVit = vitality,
          .bInt = intellect,
          .bDex = dexterity,
          .bLuk = luck,
          .bLevel = level,
          .bJobs = who.part<Occupation>().job,
          .bExperience = who.part<Experience>().points,
          .bMoney = who.part<Purse>().coins,
          .bHP = hpOf(who),
          .bMP = mpOf(who),
          .name = looks.name,
          .gender = looks.gender,
          .faceType = looks.faceType,
          .hairColor = looks.hairColor,
          .hairType = looks.hairType,
          .bForge = crafts[0],
          .bWoodwork = crafts[1],
          .bNeedlework = crafts[2],
          .bChasing = crafts[3],
          .bAlchemy = crafts[4],
          .bCooking = crafts[5],
          .maxHP = maxHp(who),
          .maxMP = maxMp(who),
          .atk = attackOf(who),
          .matk = magicOf(who),
          .def = int16(armourOf(who) + 3 * vitality / 2),
          .mdef = int16(3 * intellect + vitality / 4),
          .hit = dexterity,
          .avd = agility,
          .aspd = 100,
          .sspd = 100};
}

void tellStatus(Person& who) {
  who.send(wholeStatusOf(who));
  who.part<Health>().most = maxHp(who);
}

void tellBonuses(Person& who) {
  PowerUpPacketRes bonuses;
  // Values without a bonus are left out of the list.
  for (int32 value = 0; value < int32(Bonus::MAX); ++value)
    if (const int32 sum = bonusFor(who, Bonus(value))) bonuses.array.push_back({value, sum});
  who.send(PI_PowerUp, bonuses);
}

int32 maxHp(Person& who) {
  const int32 level = levelOf(who), vitality = raisedStrengthsOf(who).bVit;
  // Level 20 with a vitality of 10 gives 28 + 80 + 60 + 40 = 208.
  return 28 + 4 * level + 6 * vitality + 2 * level * vitality / 10;
}
int32 maxMp(Person& who) {
  // Never below 1, since payMp and recover divide by it.
  return std::max(16 + 8 * levelOf(who) / 10 + 4 * raisedStrengthsOf(who).bInt, 1);
}
int32 mpOf(Person& who) { return maxMp(who) * who.mp / 255; }

bool payMp(Person& who, int32 points) {
  const int32 most = maxMp(who), left = mpOf(who) - points;
  // Rounded up, so that mpOf gives back what should be left: 1 of 100 leaves 99, stored as 253,
  // which reads as 99 again. Of 1000 it would round to 255 and cost nothing, so the other bound
  // makes it 254. The share can't fall below 0 here, as who can pay a point has at least 1 of 255.
  if (left < 0) return false;
  // Where a 255th is several points, the cheapest skill still costs one.
  if (points > 0) who.mp = uint8(std::min((left * 255 + most - 1) / most, who.mp - 1));
  return true;
}

int32 attackOf(Person& who) {
  constexpr int32 kBareHands = 1;
  const auto gear = gearOf(who);
  // The rate works on the whole sum, weapon and refinement included: 120 with a rate of 30 becomes
  // 156.
  int32 sum = forceOf(raisedStrengthsOf(who), kindOf(gear[0])) + bonusFor(who, Bonus::bAtk) +
              (gear[0] ? refinementOf(*gear[0]) : 0);
  for (const auto* item : gear) sum += item ? item->attack : kBareHands;
  return std::max(sum + sum * bonusFor(who, Bonus::bAtkRate) / 100, 1);
}

int32 magicOf(Person& who) {
  const auto own = raisedStrengthsOf(who);
  // The list is gone after this line, but the item lies in the bag, so the pointer still holds.
  const auto* weapon = gearOf(who)[0];
  int32 sum = bonusFor(who, Bonus::bMatk) + own.bDex / 2 + 4 * own.bInt - 3;
  // Other weapons add nothing to a spell. The kind of no weapon is 0, so a null one doesn't get
  // past this test.
  if (kindOf(weapon) == kStaff) sum += weapon->attack + refinementOf(*weapon);
  return std::max(sum + sum * bonusFor(who, Bonus::bMatkRate) / 100, 1);
}

int32 armourOf(Person& who) {
  constexpr int32 kMost = 95;
  int32 sum = bonusFor(who, Bonus::bDef);
  for (const auto* item : gearOf(who))
    if (item) sum += item->defence + item->refine;
  // However good the gear is, 5 percent of a blow still come through.
  return std::min(sum, kMost);
}

void tellHpMp(Person& who) {
  who.send(HpMpChangePacketRes{.uuid = who.uuid(), .bHP = hpOf(who), .bMP = mpOf(who)});
}

}  // namespace morva::sample
