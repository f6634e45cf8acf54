// Skills of those who command the dead.
#include "foundation/localized_text.h"
#include "skills/others_side.h"
#include "skills/presentation/families.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "world/area/fog.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

/// The familiar cries, too.
void cryWithFamiliar(Use& use, const Relation&, const SkillTarget& entry) {
  // The number is passed with this one call and not written into use.skl, so the skill's own
  // effect stays as it is for the hits that follow.
  constexpr int32 kCry = 7017;
  // An owner without a familiar in place 0 simply gets no cry.
  const auto familiar = people().familiar(use.exercise.owneruuid, 0);
  if (familiar) use.showEffect(familiar, familiar, entry.uuid, {.effect = kCry});
}

/// What was left of the corpse decides how it bursts.
void chooseBlast(Use& use, const SkillTarget& entry) {
  // Pairs of effect and sound, picked by the entry's value counted from 1: value 1 takes 7375 with
  // 36, value 3 takes 3002 with 36.
  constexpr std::pair<int32, int32> kBlasts[] = {{7375, 36}, {7021, 86}, {3002, 36}};
  // Any other value leaves the skill's own effect and sound in place.
  if (entry.value < 1 || entry.value > int32(std::size(kBlasts))) return;
  // Both numbers are written into use.skl itself, so they hold for what is shown or played from it
  // afterwards.
  std::tie(use.skl.m_effectID, use.skl.m_SEID) = kBlasts[entry.value - 1];
}

// The value counts from 1 and the shape from 0, so value 1 asks for shape 0. It runs for the
// TK_OverSoul entries of SKILL_OVER_SOUL.
void takeShape(Use&, const SkillTarget& entry) {
  othersSide().takeFamiliarShape(entry.uuid, entry.value - 1);
}

// Without an entry of the kind there is no text at all. A kind outside 1 to 3 still gives the
// sentence, only with an empty name in it, and kind 1 reads the first key.
std::string nameDependence(const Use& use) {
  constexpr const char* kKinds[] = {"buff_category_skeleton"_text, "buff_category_bone_knight"_text,
                                    "buff_category_phantom"_text};
  if (!use.exercise.has(TK_SkillExpansion)) return {};
  const int32 kind = use.valueOf(TK_SkillExpansion, 0);
  const bool isKnown = kind >= 1 && kind <= int32(std::size(kKinds));
  return getRString("skill_dependence", isKnown ? getRString(kKinds[kind - 1]) : "");
}

// Only a positive value about the player himself is shown, at his own place and in the colour of
// recovered MP. It goes into the recovery count and not into the damage count.
void Sacrifice(Use& use) {
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_SkillExpansion || entry.value < 1 || !Use::isPlayers(entry)) continue;
    stage().number({.at = people().player->m_position,
                    .number = entry.value,
                    .color = COLOR_MPRECOVER,
                    .delay = use.effectDelay,
                    .range = DRAWRANGE_Player});
    use.countRecovery(entry.value);
  }
}

// Hooked in as whenNamed of SKILL_RISE_OF_SOUL. The whole fog state is replaced, so fields not
// named here fall back to their defaults instead of keeping what an earlier fog left.
void darken(Use&) {
  playerFog() = {.isUsed = true,
                 .speed = 100,
                 .startValue = 1000,
                 .leastRate = .05f,
                 .acceleration = 100,
                 .accelerationPeriod = 500};
}

// The three relations in which neither the player nor his party is on both ends, or the player on
// one, stay silent. isNews is asked only once a target has passed that test.
void tellVoices(Use& use, const Relation& target, const SkillTarget&) {
  const bool isRead = !target.is({PTMEMBER_TO_OTHER, OTHER_TO_PTMEMBER, OTHER_TO_OTHER});
  if (isRead && use.isNews()) stage().line(MSG_ERROR, getRString("voices_of_the_dead"));
}

// damage_skills.cpp has a constant of the same name and value. Each is local to its file, so a
// change here does not reach the other.
constexpr uint32 kVenom = 0xFFF06482;

// Each monster entry gets a number, but a line is written only for the player and party members,
// and only the player's own damage is counted.
void PainRitus(Use& use) {
  use.AddSkillArray();
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    if (hit.type == PLAYER_TO_MONSTER) {
      use.tell(getRString("format_skill_give_additional_poison_damage", hit.target->getName(),
                          entry.value));
      use.count(entry.uuid, entry.value);
    } else if (hit.type == PTMEMBER_TO_MONSTER) {
      use.tell(getRString("format_skill_give_additional_poison_damage_to_from", hit.user->getName(),
                          hit.target->getName(), entry.value));
    }
    stage().number(
        {.at = hit.target->m_position, .number = entry.value, .color = kVenom, .range = hit.range});
  }
}

/// Takes from monsters and gives to the user's side.
void DarkJavelin(Use& use) {
  use.AddSkillArray();
  // May be missing; the test before the exchange below then leaves the drain effect out.
  const auto drain = SkillManager::getDBSkill(SKILL_DRAIN);
  Marks marks;
  const bool isMine = use.exercise.owneruuid == customer().loginAvatarUuid;
  // Captures isMine, so a use by the player gives his range for each target. For other users it
  // depends on the healed one: owned by the player, in his party, or neither.
  auto rangeOf = [&](int32 target) {
    if (isMine || people().owner(target) == customer().loginAvatarUuid) return DRAWRANGE_Player;
    return people().isPartyMember(target) ? DRAWRANGE_Party : DRAWRANGE_NON;
  };
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    addMark(marks, entry);
    // Entries behind TK_Monster in the order of kinds have done their part once collected and
    // marked, so they stop here.
    if (entry.kind > TK_Monster) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    // The lines are told of a clean hit only, while showDamage gets the critical mark, too.
    const Marks inLine{.isCleanHit = marks.isCleanHit};
    if (target.is(
            {PLAYER_TO_PLAYER, PLAYER_TO_PTMEMBER, PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER})) {
      use.showHeal(target, entry.value, rangeOf(entry.uuid));
      use.tell(LogHeal(target.target->getName(), entry.value));
    } else if (target.type == OTHER_TO_OTHER) {
      use.showHeal(target, entry.value, DRAWRANGE_Other);
    } else if (target.type == PLAYER_TO_MONSTER) {
      use.tellCollected(false);
      if (use.isNews()) use.tellUse();
      use.tell(LogDamageTo(target.target->getName(), entry.value, inLine));
      use.count(entry.uuid, entry.value);
    } else if (target.type == PTMEMBER_TO_MONSTER) {
      if (use.isNews()) use.tellPartyUse(target);
      use.tell(
          LogDamageFrom(target.user->getName(), target.target->getName(), entry.value, inLine));
    }
    if (entry.kind == TK_Monster) {
      use.showDamage(target, entry.value, marks);
      use.showEffect(target.target, target.target, entry.uuid);
    } else if (drain && target.is({PLAYER_TO_PTMEMBER, PTMEMBER_TO_PLAYER, OTHER_TO_OTHER})) {
      // For this one effect, which runs from the target to the user, the skill is exchanged for
      // the drain. Without the way back two lines on, later effects and the closing sound would go
      // by the wrong skill.
      const auto own = std::exchange(use.skl, *drain);
      use.showEffect(target.target, target.user, entry.uuid);
      use.skl = own;
    }
  }
  use.play(use.effectDelay);
}

/// Souls return to the familiar that they were lent to.
void showSoulReturn(Use& use, const Relation&, const SkillTarget& entry) {
  // The row of SKILL_SOUL_RETURN has an empty list of effects, so this is where its effect comes
  // from. It starts at the familiar and is given the user to follow.
  const auto familiar = people().familiar(use.exercise.owneruuid, 0);
  if (familiar) use.showEffect(familiar, familiar, entry.uuid, {.follow = use.user});
}

void BloodWine(Use& use) {
  use.AddSkillArray();
  // The list holds one effect with default settings. Which entry is the last is known only after
  // the loop, so end() has to be called there.
  Showing showing(use, {{}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto healed = use.relate(entry);
    if (!healed) continue;
    // The player healing himself falls into neither group: he gets no line and no number here, but
    // showing.at below is still called for him.
    const bool isPlayers = healed.is({PLAYER_TO_PTMEMBER, PLAYER_TO_OTHER});
    const bool isPartys = healed.is({PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER});
    if (isPlayers && use.isNews()) use.tellUse();
    if (isPartys && use.isNews()) use.tellPartyUse(healed);
    if (isPlayers || isPartys) use.tell(LogHeal(healed.target->getName(), entry.value));
    // A heal that a party member gives to the player is drawn in the player's range, though its
    // line is told as the party's.
    if (isPlayers || healed.type == PTMEMBER_TO_PLAYER)
      use.showHeal(healed, entry.value, DRAWRANGE_Player);
    else if (isPartys)
      use.showHeal(healed, entry.value, DRAWRANGE_Party);
    else if (healed.is({OTHER_TO_PTMEMBER, OTHER_TO_OTHER}))
      use.showHeal(healed, entry.value, DRAWRANGE_Other);
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

// Numbers that the second effect of SKILL_GREATER_DARK and of SKILL_RISE_OF_SOUL changes into,
// while the first effect keeps its defaults.
constexpr int32 kRisen = 6005, kSouls = 17265;

// Rows of damage, support and announce describe a skill by its fields and hook in the small
// functions above, which are then called for a hit, a target or a kind of entry. A bare function
// takes over the whole use and must do its own telling, counting and showing.
const auto dead = presents({
    {SKILL_DEATH_CRY, damage{.words = Words::Spell,
                             .collected = Collected::Each,
                             .effects = {{.at = Spot::Target}},
                             .sound = Heard::Last,
                             .perHit = cryWithFamiliar}},
    {SKILL_CORPSE_BURST, damage{.words = Words::Spell,
                                .collected = Collected::Each,
                                .effects = {{.at = Spot::Target}},
                                .sound = Heard::Last,
                                .also = {{TK_OverSoul, chooseBlast}}}},
    {SKILL_GREATER_DARK,
     damage{.words = Words::Spell, .effects = {{}, {.becomes = kRisen}}, .sound = Heard::Last}},
    {SKILL_RISE_OF_SOUL, damage{.words = Words::Spell,
                                .effects = {{}, {.becomes = kSouls}},
                                .sound = Heard::Last,
                                .whenNamed = darken}},
    {SKILL_OVER_SOUL, support{.says = "U-- --- ---",
                              .tells = nameDependence,
                              .shakes = true,
                              .effects = {{.at = Spot::Target}},
                              .also = {{TK_OverSoul, takeShape}}}},
    {SKILL_IMMORTAL_DEAD, support{.says = "U-- -s- --s"}},
    {SKILL_VOICES_OF_THE_DEAD, support{.says = "sss ss- s-s", .perTarget = tellVoices}},
    {SKILL_SACRIFICE, Sacrifice},

    {SKILL_SOUL_CRUSH, damage{.words = Words::Spell,
                              .collected = Collected::Each,
                              .effects = {{.at = Spot::Target}},
                              .sound = Heard::Last}},
    {SKILL_DARK_JAVELIN, DarkJavelin},
    {SKILL_PAIN_RITUS, PainRitus},
    {SKILL_BLOOD_LUST,
     announce{.says = "U-- -t- --- ---", .then = "skill_blood_lust_add_buff"_text, .fill = false}},
    {SKILL_CEMETERIO, announce{}},
    {SKILL_SOUL_RETURN,
     announce{.effects = {}, .sound = Heard::FirstAtOnce, .perTarget = showSoulReturn}},
    {SKILL_BLOOD_WINE, BloodWine},
});

}  // namespace
}  // namespace morva
