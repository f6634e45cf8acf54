// Bolts, blows and shots: one hit for each target.
#include "battle/monster_manager.h"
#include "foundation/localized_text.h"
#include "skills/presentation/one_by_one.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

// kBolt leaves the use unnamed for everybody it is set for, while kSpell names a party member's
// use once and keeps the default for the player's.
const strike kBolt{.use = Named::Never, .words = Words::Spell};
const strike kSpell{.partysUse = Named::Once, .words = Words::Spell};
// No skill has this as its handler. thrustHolily and rob call its hit for a single aim, so a
// change here changes the words of both.
const strike kThrust{.use = Named::Never,
                     .words = Words::Spell,
                     .partysWords = Words::Plain,
                     .line = LogPlainDamageTo};
// SKILL_ASTUTE repeats this delay of 200 in its own entry, because it needs further options.
const strike kFastBlow{.aim = {.delay = 200}, .countsCritical = true};

/// A spell that follows a blow by itself, and may take an element first.
void takeElement(Use& use, const SkillTarget&) {
  // Each automatic spell is paired with the skill number that serves as the effect of its element.
  constexpr std::pair<int32, int32> kElements[] = {{SKILL_A_FIRELANCE, SKILL_ELEMENTALIZE_FIRE},
                                                   {SKILL_A_ICESPIRE, SKILL_ELEMENTALIZE_WATER},
                                                   {SKILL_A_THUNDERBOLT, SKILL_ELEMENTALIZE_WIND},
                                                   {SKILL_A_EARTHPIKE, SKILL_ELEMENTALIZE_EARTH}};
  // A skill that is not in the list shows nothing here, which is the case for the two other
  // automatic ones in the table. The effect is on the user and not on the target, so
  // SKILL_A_FIRELANCE shows SKILL_ELEMENTALIZE_FIRE at whoever struck.
  for (const auto& [skill, effect] : kElements)
    if (skill == use.exercise.skillid)
      use.showEffect(use.user, use.user, use.exercise.owneruuid, {.effect = effect});
}
// takeElement hangs on the expansion entry, so an automatic spell that comes without one is shown
// with no element.
const strike kAutomatic{.aim = {.also = {{TK_SkillExpansion, takeElement}}},
                        .use = Named::Never,
                        .partysWords = Words::Plain,
                        .text = "skill_A_skill_weapon"_text};

void nameGuardian(Use& use, const Aim& aim) {
  // The player's own use is only exclaimed. Anybody else's is told with the user's name, since the
  // player could not tell whose it was.
  use.tellNews(aim.isMine()
                   ? LogExclamation(use.name())
                   : Line("skill_guardian", aim.user->getName(), getRString("skill_bikkuri")));
}

/// The monster falls when the boom has reached it.
void boom(Use& use, const SkillTarget& entry) {
  // The same 66 is the delay of SKILL_SONICBOOM in the table. Change both together, or the
  // monster's fall and the strike drift apart.
  constexpr int32 kHits = 66;
  // The monster may be gone already, and then there is nothing to set.
  if (const auto monster = monsterOf(entry.uuid))
    monster->setAttackedSkill(use.exercise.skillid, kHits);
}

void thrustHolily(Use& use, const Aim& aim) {
  // An aim at the player is passed over in silence; every other one is told as a thrust.
  if (aim.uuid != customer().loginAvatarUuid) kThrust.hit(use, aim);
}

/// It takes the stocked mana, and gives the player some of the life that it takes from others.
void rob(Use& use, const Aim& aim) {
  // This stands before the test of the target, so the stock is emptied by any aim of the player's,
  // also the one that heals. With several aims it is set to 0 again, which changes nothing.
  if (aim.isMine()) customer().part<ScriptState>().mMannaStock = 0;
  // Whoever is not the player is a victim and is told as a thrust. Only the player's own entry
  // goes on to the healing below.
  if (aim.uuid != customer().loginAvatarUuid) return kThrust.hit(use, aim);
  use.tell(LogHeal(aim.user->getName(), aim.value));
  use.countRecovery(aim.value);
}

/// What it takes from a monster is told at once, and what it gives to the player as a heal.
void drawBlood(Use& use, const Aim& aim) {
  // The order of the tests sorts the aims: first the player, who is healed, then party members, of
  // whom nothing is told, and what remains is struck.
  if (aim.uuid == customer().loginAvatarUuid) {
    use.showHeal(aim, aim.value, aim.range);
    use.tell(Line("format_skill_cast_drain_hp", aim.value));
    return use.countRecovery(aim.value);
  }
  // Without this a party member's entry would be shown as damage.
  if (people().isPartyMember(aim.uuid)) return;
  // Text is written only for strikes of the player and the party. A stranger's shows just its
  // number, in the range for others.
  const bool isKnown = aim.isMine() || aim.isPartys();
  if (aim.isMine()) {
    use.tellNews(LogSkillUse(use.name()));
    // Only the player's own damage is counted.
    use.count(aim.uuid, aim.value);
  } else if (isKnown) {
    use.tellNews(LogSkillTargetUse(aim.user->getName(), use.name()));
  }
  if (isKnown) use.tellNow(LogDisplayDamageTo(aim.target->getName(), aim.value, aim.marks));
  // A relation made for this call, with no user and no type. It carries just what the number
  // needs: where it appears and in which range.
  use.showDamage({.target = aim.target, .range = isKnown ? DRAWRANGE_Player : DRAWRANGE_Other},
                 aim.value, aim.marks);
}

/// From the front, the side or the back.
void stabBack(Use& use, const Aim& aim) {
  const auto& from = use.extension[0];
  // A copy, because the name may be replaced below and is then used in the line for the player or
  // the party.
  std::string name(use.name());
  if (from.isUse && aim.isMine()) {
    // If that skill is not found, the blow keeps its own name.
    if (from.uuid == 1)
      if (const auto assassin = Skill::byID(SKILL_SHICARIUS)) name = assassin->m_skillName();
    // The value is also the first argument of the flash, so only 0 and 1 are let through, and only
    // while the player holds a missile weapon.
    if ((from.value == 0 || from.value == 1) && people().playerWeaponType() == ItemDB::TYPE_MISSILE)
      stage().flash(from.value, 64, 10);
  }
  // A stranger's stab is neither told nor given a number here.
  if (!aim.isMine() && !aim.isPartys()) return;
  const auto target = aim.target->getName();
  // A party member's stab is told without its side, with the marks it came with, and is not
  // counted.
  if (!aim.isMine()) {
    use.tellNews(LogSkillTargetUse(aim.user->getName(), name));
    use.showDamage(aim, aim.value, aim.marks);
    return use.tell(LogDamageFrom(aim.user->getName(), target, aim.value));
  }
  // The player's own stab is shown as critical whatever its marks say; only the clean hit is taken
  // over from the aim.
  const Marks marks{true, aim.marks.isCleanHit};
  // Anything that is neither side nor back counts as the front, so an unknown value still gets a
  // text.
  const char* side = from.differentSkill == SKILL_BACKSTAB_SIDE ? "skill_backstab_side_attack"_text
                     : from.differentSkill == SKILL_BACKSTAB_BACK
                         ? "skill_backstab_back_attack"_text
                         : "skill_backstab_front_attack"_text;
  // Name and side make up one line, which comes before the one with the damage.
  use.tellNews(LogExclamation(name) + " " + getRString(side));
  use.count(aim.uuid, aim.value, true);
  use.showDamage(aim, aim.value, marks);
  use.tell(LogDisplayDamageTo(target, aim.value, marks));
}

/// Nothing at all without a target, and silence with one.
void DualBlow(Use& use) {
  if (!use.targets().empty()) aimed{.sound = Heard::Never}(use);
}

// Where options are enough the entry is a strike. Where the words depend on who is aimed at, it is
// aimed with a function under tells: thrustHolily, rob, drawBlood and stabBack. Options for the
// walk through the targets, such as delay, effects and sparesUser, sit in the aim inside strike,
// and those for the words beside it.
const auto strikes = presents({
    {SKILL_FIRELANCE, kBolt},
    {SKILL_ICESPIRE, kBolt},
    {SKILL_THUNDERBOLT, kBolt},
    {SKILL_EARTHPIKE, kBolt},
    {SKILL_DARKBLAST, kBolt},
    {SKILL_DRAIN, kBolt},
    {SKILL_A_MANNAWAVE, kBolt},
    {SKILL_MANNAWAVE,
     strike{.aim = {.sparesUser = true}, .use = Named::Never, .words = Words::Spell}},
    {SKILL_MANNABARN, kSpell},
    {SKILL_KYOUTENDOUCHI, kSpell},
    {SKILL_A_FIRELANCE, kAutomatic},
    {SKILL_A_ICESPIRE, kAutomatic},
    {SKILL_A_THUNDERBOLT, kAutomatic},
    {SKILL_A_EARTHPIKE, kAutomatic},
    {SKILL_A_STAR_DUST_CANON, kAutomatic},
    {SKILL_A_CADARUERECUCIO, kAutomatic},
    {SKILL_A_BITEATTACK, aimed{.also = {{TK_SkillExpansion, healUser}}}},

    {SKILL_STAN_BASH, kFastBlow},
    {SKILL_HARD_HIT, kFastBlow},
    {SKILL_VENOMATTACK, kFastBlow},
    {SKILL_ASTUTE, strike{.aim = {.delay = 200},
                          .partysLine = LogDisplayDamageOther,
                          .isAlwaysCritical = true,
                          .countsCritical = true}},
    {SKILL_SONICBOOM, strike{.aim = {.delay = 66, .also = {{TK_Monster, boom}}}}},
    {SKILL_DUALBLOW, DualBlow},
    {SKILL_ILLNESSHIT, strike{.partysUse = Named::Once}},
    {SKILL_LION_ROARING, strike{.aim = {.effects = {{.once = true}}}, .partysUse = Named::Once}},
    {SKILL_GUARDIAN,
     strike{.partysUse = Named::Once, .names = nameGuardian, .partysLine = LogDisplayDamageOther}},
    {SKILL_SWORDTEMPEST, strike{.aim = {.effects = {{.once = true}}},
                                .partysUse = Named::Once,
                                .partysLine = LogDisplayDamageOther,
                                .isAlwaysCritical = true}},
    {SKILL_BRYUNAKU, strike{.aim = {.burstsCount = false},
                            .partysUse = Named::Once,
                            .partysWords = Words::Plain,
                            .flash = {1, 128, 50}}},
    {SKILL_HOLY_THRUST, aimed{.tells = thrustHolily}},
    {SKILL_BANDIT, aimed{.tells = rob}},
    {SKILL_BLOODHIT, aimed{.tells = drawBlood, .marksCount = false}},
    {SKILL_BACKSTAB, aimed{.tells = stabBack}},

    {SKILL_FREEZEARROW, strike{.aim = {.burstsCount = false}, .partysUse = Named::Once}},
    {SKILL_FUNEVINDE,
     strike{.partysUse = Named::Once, .partysWords = Words::Plain, .isAlwaysCritical = true}},
    {SKILL_SNIPING,
     strike{.partysWords = Words::Plain, .isAlwaysCritical = true, .countsCritical = true}},
    {SKILL_CROSSFIRE, strike{.aim = {.sparesUser = true},
                             .partysUse = Named::Once,
                             .text = "format_skill_give_crossfiredamage"_text,
                             .isAlwaysCritical = true,
                             .countsCritical = true}},
    {SKILL_COMET_TAIL, strike{.aim = {.sparesUser = true},
                              .partysUse = Named::Once,
                              .isAlwaysCritical = true,
                              .countsCritical = true}},
});

}  // namespace
}  // namespace morva
