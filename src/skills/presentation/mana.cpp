// Skills that turn mana and blood into power.
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/one_by_one.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// Only the turn about the vertical axis is used, so a target higher or lower doesn't tilt the
// effect.
Vector3 towardsTarget(const Relation& hit) {
  return {0, yawOf(hit.target->m_position - hit.user->m_position), 0};
}

/// The ray carries its user along, to just before its end.
void rideRay(Use& use, const Relation& hit, const SkillTarget&) {
  // The dash ends this far before the ray does: a ray of length 20 carries its user 16.
  constexpr float kBefore = 4;
  // Both ends come from the use's own entries and not from where user and target stand now.
  const Vector3 start = use.placeOf(TK_PlayerPos), end = use.placeOf(TK_EnemyPos);
  playerSide().dash({.uuid = use.exercise.owneruuid,
                     .from = start,
                     .towards = end,
                     .length = length(end - start) - kBefore});
  // The dash above is for whoever fired the ray. This step is only for the player's own hit on a
  // monster, and only with the setting on.
  if (hit.type == PLAYER_TO_MONSTER && featureConfig().isUseSkillUpdate202202)
    playerSide().castGreatMagic(use.exercise.skillid);
}

/// What the next great magic can draw on, and how much of it there may be.
void stockMana(Use& use, const SkillTarget& entry) {
  // The entry's value is the stock and its uuid field carries the maximum: 3 and 10 are told as
  // "[3/10]". A stock of 0 is stored too, but without a line.
  if (use.plFlg) {
    customer().part<ScriptState>().mMannaStock = entry.value;
    if (entry.value >= 1)
      use.tellNews(fmt::format("{}[{}/{}]", std::string_view(LogExclamation(use.name())),
                               entry.value, entry.uuid));
  } else if (use.ptFlg) {
    // Party members are told of the use without the amounts, and their stock isn't kept.
    use.tellNews(LogSkillTargetUse(use.user->getName(), use.name()));
  }
  // Stands outside the branches, so strangers' uses show the effect as well.
  use.showEffect(use.user, use.user, use.exercise.owneruuid);
}

/// The mana of the element that the server chose.
void chooseMana(Use& use) {
  const int32 element = use.valueOf(TK_SkillExpansion, 0);
  // Elements 1 to 4 stand for effects 1000 to 4000, so 3 gives 3000. Any other value keeps the
  // effect that the skill already has.
  if (element >= 1 && element <= 4) use.skl.m_effectID = element * 1000;
}

std::string bleedsToo(const Use&) { return getRString("skill_bloodthrow_log_bleeding"); }

/// It stays with the player for a moment. Of others' nothing more is shown.
void ManaBurst(Use& use) {
  // Comes before the entries are looked at or cut, as in OverClock.
  use.AddSkillArray();
  auto& entries = use.exercise.targetarray;
  // Cuts from the first player entry to the end of the list, whatever kinds follow it. Without
  // such an entry nothing is removed.
  if (!use.plFlg)
    entries.erase(std::ranges::find(entries, TK_Player, &SkillTarget::kind), entries.end());
  // The remaining work is the common one for damage. Since others' player entries are gone by now,
  // stayWithPlayer can only meet those of the player's own use.
  damage{.words = Words::Spell,
         .fill = false,
         .effects = {{.waitsAlone = true}},
         .also = {{TK_Player, stayWithPlayer}}}(use);
}

// Hung on the end of SKILL_CADARUERECUCIO below. The entry's presence is the signal; its value
// isn't read.
void tellOverheat(Use& use) {
  if (use.hasForPlayer(TK_SkillExpansion)) use.tell(getRString("skill_limit_break_overheat"));
}

/// The gauge's report, besides its value: what else has happened.
enum OverClockReport : int32 { NOTHING = -2, HIT_BY_RECOIL = -1, BEGINS = 100 };

/// A concentration that hurts whoever holds it.
void OverClock(Use& use) {
  // Works in two passes: the first sets the gauge from the player's own entries, the second tells
  // and shows what happened to each target.
  use.AddSkillArray();
  // The same value serves as gauge and as report. The negative reports would make no sense as a
  // gauge, so they are stored as 0.
  for (const auto& entry : use.targets())
    if (entry.kind == TK_SkillExpansion && Use::isPlayers(entry))
      SkillManager::setGauge(Gauge::OverClock, std::max(0, entry.value));
  const int32 report = use.valueOf(TK_SkillExpansion, 0);
  // Kept across the entries, so that the animation plays once however many targets there are.
  bool isShown = false;
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    if (target.type == PLAYER_TO_PLAYER && use.isNews()) {
      // Only a beginning is animated. Any other report counts as shown already, which stops the
      // code at the end of the loop.
      isShown |= report != BEGINS;
      if (report == BEGINS) {
        use.tellUse();
        stage().shake();
      } else if (report == HIT_BY_RECOIL) {
        // Recoil from being attacked is told 100 later than the other lines.
        stage().lineAfter(MSG_BLOG,
                          getRString("over_clock_receive_recoil_damage_when_attacked", entry.value),
                          100);
      } else if (report != NOTHING) {
        // What is left is recoil from the player's own attack. A report of 40 gives just this
        // line; 0 also tells that the concentration has ended.
        use.tell(getRString("over_clock_receive_recoil_damage_on_attack", entry.value));
        if (report < 1) use.tellError(getRString("over_clock_end_of_concentration"));
      }
    } else if (target.type == PTMEMBER_TO_PTMEMBER && use.isNews()) {
      // The party hears only of the beginning, never of recoil.
      isShown |= report != BEGINS;
      if (report == BEGINS) use.tellPartyUse(target);
    } else if (target.type == OTHER_TO_OTHER && report != BEGINS) {
      isShown = true;
    }
    // Reads the old value and sets the flag in one step. Later entries still get their lines
    // above, but no second animation.
    if (std::exchange(isShown, true)) continue;
    use.play(0);
    use.showEffect(target.target, target.target, entry.uuid);
  }
}

// SKILL_CURSE_RAIN has two effects: one at its user, shown once, and this one at the target.
constexpr int32 kCurse = 17356;
// Shared so that skills which speak alike stay alike: three use kBoosts, and both mana conversions
// use kConverts. A change here reaches all of them.
constexpr Says kBoosts = "U-- -s- --s", kConverts = "UU- Ts- --s";

// Ties each skill to what presents it. Most rows only set options of a common form and hook in a
// function from above where the form isn't enough; SKILL_MANABURST and SKILL_OVER_CLOCK name a
// function of their own. Both mana conversions have equal rows, so a change to one belongs in the
// other too.
const auto magic = presents({
    {SKILL_MANNASTOCK, aimed{.also = {{TK_SkillExpansion, stockMana}}}},
    {SKILL_DRAIN_AWAY, announce{.effects = {{}}, .sound = Heard::FirstAtOnce}},
    {SKILL_ZERO_RAY, damage{.words = Words::Spell,
                            .flash = {1, 180, 125},
                            .effects = {{.waitsAlone = true}},
                            .also = {{TK_SkillExpansion, countExceeds}},
                            .perHit = rideRay}},
    {SKILL_MANA_BULLET,
     damage{.words = Words::Spell, .effects = {{.at = Spot::User, .turn = towardsTarget}}}},
    {SKILL_MANABURST, ManaBurst},
    {SKILL_CURSE_RAIN, damage{.words = Words::Spell,
                              .isAlwaysCritical = true,
                              .effects = {{.at = Spot::User, .once = true},
                                          {.becomes = kCurse, .at = Spot::Target}}}},
    {SKILL_BLOOD_THROW, buff{.says = "U-- --- ---",
                             .then = "skill_bloodthrow_log_critical"_text,
                             .tells = bleedsToo,
                             .sound = Heard::LastAtOnce}},
    {SKILL_ACCELERATE, support{.says = "UOO U-- U--",
                               .then = "skill_accelerate_log"_text,
                               .use = Named::Each,
                               .fill = false,
                               .effects = {{.at = Spot::Target}},
                               .sound = Heard::IfAnyAtOnce}},
    {SKILL_DASH, buff{.says = "U-- --- ---",
                      .then = "skill_dash_log"_text,
                      .effects = {{.at = Spot::Target, .follows = true}},
                      .sound = Heard::LastAtOnce}},
    {SKILL_MULTI_CAST, buff{.says = kBoosts, .then = "skill_multi_cast"_text, .effects = {{}}}},
    {SKILL_FORCE_BOOST, buff{.says = kBoosts, .then = "skill_force_boost"_text, .effects = {{}}}},
    {SKILL_EXCESS_MAGIC, support{.says = kBoosts, .then = "skill_excess_magic"_text}},
    {SKILL_MANA_CONVERT,
     support{.says = kConverts, .then = "skill_mana_convert"_text, .first = chooseMana}},
    {SKILL_MANA_CONVERT_2,
     support{.says = kConverts, .then = "skill_mana_convert"_text, .first = chooseMana}},

    {SKILL_CADARUERECUCIO, damage{.words = Words::Spell,
                                  .marks = About::All,
                                  .use = Named::Each,
                                  .collected = Collected::Each,
                                  .hidesOthers = true,
                                  .effects = {{.at = Spot::Target}},
                                  .atEnd = tellOverheat}},
    {SKILL_OVER_CLOCK, OverClock},
});

}  // namespace
}  // namespace morva
