// Arts that help whomever they reach.
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/families.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "text/elements.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

/// The stars take and give clones.
void countStarClones(Use& use, const SkillTarget& entry) {
  // Read before countClones handles the entry, so that a reported 0 is compared with the count
  // held until now. With 3 clones held and an entry of 0 the error line appears; with none held
  // before, the same entry says nothing.
  const int32 before = customer().part<ScriptState>().mOnesDouble;
  if (use.plFlg && entry.value == 0 && before > 0)
    stage().line(MSG_ERROR, getRString("format_skill_bunshin_none"));
  countClones(use, entry);
}

// Covers two separate cases. When the player heals their own character and there is news, the use
// is told here and healPlayer does the rest. Between party members no line is written: a positive
// amount is drawn and counted, and zero or less is dropped.
void healSlowly(Use& use, const Relation& healed, const SkillTarget& entry) {
  if (healed.type == PLAYER_TO_PLAYER && use.isNews()) {
    use.tellUse();
    healPlayer(use, entry);
  }
  if (healed.type != PTMEMBER_TO_PTMEMBER || entry.value <= 0) return;
  showRecovery(healed.user, entry.value);
  use.countRecovery(entry.value);
}

// Takes part when the player is the user and the target is the player or a party member. The range
// is given outright instead of taken from the relation, so a number over a party member is still
// drawn in the player's range.
void tellHealed(Use& use, const Relation& healed, const SkillTarget& entry) {
  if (!healed.is({PLAYER_TO_PLAYER, PLAYER_TO_PTMEMBER})) return;
  use.tellHeal(healed, entry);
  use.showHeal(healed, entry.value, DRAWRANGE_Player);
  use.countRecovery(entry.value);
}

/// Whose pain it is to be. From then on all of the use looks like the mark.
void markPain(Use& use, const SkillTarget& entry) {
  // Use::showEffect reads the effect id, place and turn from use.skl at every call, so they are
  // overwritten before the effect below is shown. The new look stays in force even when the
  // character isn't found and nothing is drawn here.
  constexpr int32 kMark = 7317;
  const auto who = people().character(entry.uuid);
  use.skl.m_Type3 = EFFECT_AT_USER;
  use.skl.m_effectID = kMark;
  use.skl.m_effectType = EFFECT_UNTURNED;
  use.skl.m_SEID = 0;
  if (who) use.showEffect(who, who, entry.uuid);
}

std::string addsBuff(const Use&) { return getRString("skill_add_buff"); }

/// A barrier, which a report besides the targets measures.
void raiseBarrier(Use& use, const Relation& target, const SkillTarget&) {
  // Runs for each target, but the barrier's size is in entries of another kind, hence the second
  // walk over the packet. In those entries uuid is no character: it is the second number for
  // setStoneSkin, which readBarrier fills with the maximum. An entry with value 300 and uuid 500
  // sets 300 of 500; a zero in either field is passed over.
  if (!target.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PLAYER})) return;
  for (const auto& entry : use.targets())
    if (entry.kind == TK_SkillExpansion && entry.value && entry.uuid)
      playerSide().setStoneSkin(entry.value, entry.uuid);
}

void Draw(Use& use) {
  // The two texts differ in their first group alone, the one for uses by the player.
  constexpr Says kPlain = "ECC E.. ...", kStrengthens = "E-- E.. ...";
  const bool strengthens = use.exercise.has(TK_SkillExpansion2);
  // Built and called on the spot, because says and tells depend on what this packet holds. An
  // entry in the table below is fixed before any packet arrives.
  announce{.says = strengthens ? kStrengthens : kPlain,
           .then = "skill_draw_log"_text,
           .tells = strengthens ? addsBuff : nullptr,
           .fill = false,
           .effects = {{.life = kStay}},
           .sound = Heard::Late,
           .perTarget = raiseBarrier}(use);
}

/// A hit that also tells the monster's element.
void Search(Use& use) {
  // With several monsters in the packet the last one wins, as the loop doesn't stop at a match.
  // The preset kind makes relate look for a monster even when the packet names none; if that finds
  // nothing, the function leaves before any line, number or sound.
  SkillTarget struck{.kind = TK_Monster};
  for (const auto& entry : use.targets())
    if (entry.kind == TK_Monster) struck = entry;
  const auto element = elementName(use.valueOf(TK_Element, 0));
  const Marks marks{.isCleanHit = use.exercise.has(TK_CleanHit)};
  const auto hit = use.relate(struck);
  if (!hit) return;
  if (hit.type == PLAYER_TO_MONSTER) {
    use.tellUse();
    use.tell(LogDamageTo(hit.target->getName(), struck.value, marks));
    // The player's own hits alone are counted; a party member's hit is told but not added.
    use.count(struck.uuid, struck.value);
  } else if (hit.type == PTMEMBER_TO_MONSTER) {
    use.tellPartyUse(hit);
    use.tell(LogDamageFrom(hit.user->getName(), hit.target->getName(), struck.value, marks));
  }
  // A stranger's hit gets neither lines nor a number, just the effect and the sound below.
  if (hit.type != OTHER_TO_MONSTER) {
    use.tell(getRString("enemy_element_is", hit.target->getName(), element));
    use.showDamage(hit, struck.value, marks);
  }
  use.showEffect(hit.user, hit.target, struck.uuid);
  use.play(use.effectDelay);
}

/// An aura that links two characters for a moment.
void SoulConnect(Use& use) {
  constexpr int32 kTime = 3000, kAura = 7042;
  for (const auto& entry : use.targets()) {
    // The user's own entry is passed over, since a link needs two different ends.
    if (entry.kind != TK_Player || entry.uuid == use.exercise.owneruuid) continue;
    const auto target = use.relate(entry);
    if (!target || target.type == PLAYER_TO_PLAYER) continue;
    const bool isPlayers = target.is({PLAYER_TO_PTMEMBER, PLAYER_TO_OTHER});
    const bool isForPlayer = target.is({PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER});
    if (isPlayers) use.tell(LogSkillCastOn(use.skl.m_skillName(), target.target->getName()));
    if (isForPlayer) use.tellPartyUse(target);
    // A link that has the player at one end goes to playerSide. Any other gets a plain aura at the
    // target, and isDisplay is tested here because stage().effect is called directly, while
    // Use::showEffect makes that test itself.
    if (isPlayers || isForPlayer)
      playerSide().connectSoul(use.exercise.owneruuid, entry.uuid, kTime);
    else if (use.isDisplay)
      stage().effect({.id = kAura,
                      .from = target.target,
                      .to = target.target,
                      .place = EFFECT_AT_TARGET,
                      .delay = kTime});
    use.showEffect(target.user, target.target, entry.uuid,
                   {.life = kTime,
                    .owner = isPlayers || isForPlayer ? entry.uuid : customer().loginAvatarUuid});
  }
  // Stands outside the loop, so one use sounds once however many links it makes.
  use.play(kTime);
}

void EmotionSpin(Use& use) {
  constexpr int32 kSpin = 24;
  for (const auto& entry : use.targets())
    if (entry.kind == TK_Player && use.relate(entry).type == PLAYER_TO_PLAYER)
      playerSide().playEmotion(kSpin);
}

void EmotionValentineKiss(Use& use) {
  // Must come before the numbers are drawn, since showHeal delays them by effectDelay.
  use.effectDelay = 0;
  Showing showing(use, {}, Heard::First);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto kissed = use.relate(entry);
    if (!kissed) continue;
    showing.at(kissed, entry.uuid);
    if (kissed.type == PLAYER_TO_PLAYER) continue;
    const auto kiss = getRString("skill_valentine_blow_a_kiss");
    // These comparisons rely on the order of the relation types, which run by user first and
    // target second: three for the player, three for the party, three for others. A party member
    // kissing a stranger is the sixth, PTMEMBER_TO_OTHER, so isPlayers is false and isPartys true.
    // Reordering the enum would break both.
    const bool isPlayers = kissed.type <= PLAYER_TO_OTHER;
    const bool isPartys = !isPlayers && kissed.type <= PTMEMBER_TO_OTHER;
    if (isPlayers) use.tell(kiss);
    if (isPartys) use.tell(LogTargetUsing(kissed.user->getName(), kiss));
    if (isPlayers || isPartys) use.tell(LogHeal(kissed.target->getName(), entry.value));
    const bool isNear = isPlayers || kissed.is({PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER});
    use.showHeal(kissed, entry.value, rangeOf(isNear, isPartys));
    if (!isPlayers)
      playerSide().playOthersEmotion(use.exercise.owneruuid, getRString("emotion_valentine_kiss"),
                                     kissed.target->m_position);
  }
}

//                         on me, the party, others: by me  the party  others
constexpr Says kForAll = "UUU                              UT-        U-s";
// Has letters on the diagonal alone: me on me, the party on the party, others on others.
constexpr Says kForSelf = "U--                              -s-        --s";
constexpr Says kForUser = "UU-                              TT-        T--";

const support kStars{.says = kForSelf, .also = {{TK_SkillExpansion, countStarClones}}};
// The effect is placed at the user and marked once, so that it isn't repeated for each target.
const support kSpirits{.says = kForUser,
                       .fill = false,
                       .effects = {{.at = Spot::User, .once = true}},
                       .sound = Heard::LastAtOnce};
// The pattern is all dashes because healSlowly chooses its own words.
const support kSlowHeal{.says = "--- --- ---", .sound = Heard::Never, .perTarget = healSlowly};

// The initialiser calls presents before main begins, which is how the skills get registered; the
// variable itself is never read. Families such as support and buff stand beside plain functions
// and a lambda, because each can be called with a Use.
const auto helps = presents({
    {SKILL_ANTI_VIRUS, support{.says = kForAll, .then = "resistance_abnormal"_text}},
    {SKILL_CURE_DISEASE, support{.says = kForAll, .then = "resistance_abnormal"_text}},
    {SKILL_FLAMES_OF_WAR, support{.says = kForAll}},
    {SKILL_STAR_ARTS, support{.says = "UUU Ut- U-s", .then = "skill_star_arts"_text}},
    {SKILL_PRESTO, support{.says = "UUU UU- U-s", .then = "skill_presto"_text}},
    {SKILL_SUMMON_WORKSHOP, buff{}},
    {SKILL_ASTROLOGY_SUN, kStars},
    {SKILL_ASTROLOGY_YIN,
     support{.says = kForSelf, .also = {{TK_SkillExpansion, countStarClones}, {TK_Hp, healUser}}}},

    {SKILL_LENTUS, kSlowHeal},
    {SKILL_LENTUS_2, kSlowHeal},
    {SKILL_RAMPAGE_NEW, announce{}},
    {SKILL_ORDER_PAIN,
     buff{.says = kForSelf, .effects = {{}}, .also = {{TK_SkillExpansion, markPain}}}},
    {SKILL_FORCE_ASSAULT, kSpirits},
    {SKILL_REVENANT_PIERCE, kSpirits},
    {SKILL_ELDER_BRAIN, support{.says = kForUser,
                                .fill = false,
                                .effects = {{.at = Spot::User, .once = true}},
                                .sound = Heard::LastAtOnce,
                                .perTarget = tellHealed}},
    {SKILL_GOMA_SHADOW_PLAY, support{.says = "U-- TT- T--",
                                     .fill = false,
                                     .effects = {{.at = Spot::User, .once = true}},
                                     .sound = Heard::LastAtOnce}},
    {SKILL_TACTICS_COMMAND, support{.says = "... ... ... UT-",
                                    .fill = false,
                                    .effects = {{.at = Spot::Target, .once = true}},
                                    .sound = Heard::LastAtOnce}},

    {SKILL_DRAW, Draw},
    {SKILL_PIU_MOSSO,
     announce{
         .says = "E.. T.. ...", .fill = false, .effects = {{.life = kStay}}, .sound = Heard::Late}},
    {SKILL_FRATERNITY,
     announce{
         .says = ".CC T.. T..", .fill = false, .effects = {{.life = kStay}}, .sound = Heard::Late}},
    {SKILL_TEST_SKILL, [](Use& use) { use.tellUse(); }},

    {SKILL_SEARCH, Search},
    {SKILL_SOULCONNECT, SoulConnect},
    {SKILL_EMOTION_SPIN, EmotionSpin},
    {SKILL_EMOTION_VALENTINE_KISS, EmotionValentineKiss},
});

}  // namespace
}  // namespace morva
