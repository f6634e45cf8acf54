// Skills that help somebody, and of which one only reads that they were used.
#include "foundation/localized_text.h"
#include "skills/presentation/one_by_one.h"
#include "state/customer.h"

namespace morva {
namespace {

// As Says has them: by me, by the party, by others, and on foes.
constexpr Says kPartyNamesIt = "UUU Utt Ut- Ut-";
// Behind the first group only the first place of each group is filled. The '-' in the others
// stands for silence, as speakOf reads it.
constexpr Says kOwn = "UUU U-- U-- U--";
constexpr Says kExclaimed = "EEE E-- E-- E--";
// The last group is all '-', so nothing is said of a use on foes.
constexpr Says kOnMe = "E-- E-- E-- ---";
// kUseOn and kCure fill the same places as this one and differ only in their letters. A change to
// who is told something usually concerns all three.
constexpr Says kCastOn = "ECC E-- E-- C--";
constexpr Says kUseOn = "EOO E-- E-- O--";
constexpr Says kCure = "UCC U-- U-- C--";

// Builds a fresh value for each call, so bless and cureAll can use it for a single aim as well as
// the table for a whole skill. Without then, no text follows the line.
spoken onSomebody(Says says, const char* then = nullptr) {
  return {.says = says, .then = then, .use = Named::Each};
}

void flashForMine(Use&, const Relation& target, const SkillTarget&) {
  // It depends on who used the skill and not on whom it reached.
  if (target.isMine()) stage().flash(0, 128, 50);
}
void shakeOnPlayer(Use&, const Relation&, const SkillTarget& entry) {
  // It looks at the entry alone, so the stage shakes when the player is the target, whoever used
  // the skill.
  if (Use::isPlayers(entry)) stage().shake();
}
void tellPenetration(Use& use, const SkillTarget& entry) {
  if (use.isAboutPlayer()) use.tellNews(getRString("skill_penetrait", entry.value));
}

/// The text belongs to the skill's stronger form, and to the line that names the skill.
void tellIfStrong(Use& use, const Relation&, const SkillTarget& entry) {
  // All three must hold: the first target is the player, this entry is the player, and its value
  // is 1. With a party member first and the player second nothing is told, even at value 1.
  if (!Use::isPlayers(use.targets()[0]) || !Use::isPlayers(entry) || entry.value != 1) return;
  // Any skill other than SKILL_SMOKEDROP gets the text of blame, so a third skill given this step
  // would need its own case.
  use.tell(getRString(use.skl.m_skillID == SKILL_SMOKEDROP ? "skill_log_smoke_drop"_text
                                                           : "skill_log_blame"_text));
}

/// Its level is the first target's value.
void Origin(Use& use) {
  // The level is set before spoken runs, so that it is in place when the line is made. Without
  // targets it stays as it was.
  if (!use.targets().empty()) use.skl.m_skillLv = use.targets()[0].value;
  spoken{.says = kExclaimed}(use);
}

/// Without a target it is only seen.
void Miraju(Use& use) {
  if (use.targets().empty()) return aimed{}(use);
  onSomebody(kCastOn, "skill_miraju_log"_text)(use);
}

// ---- Blessings that the player neither sees nor hears on oneself

void speakOf(const spoken& how, Use& use, const Aim& aim) {
  // Looks up the letter for this aim. With '-' speak is not called at all, so its text behind the
  // line is left out too.
  const char letter = how.says.of(aim);
  if (letter != '-') how.speak(use, aim, letter);
}
void bless(Use& use, const Aim& aim) {
  // Two skills share this function and differ only in the text. Any skill but SKILL_GLORIA gets
  // the one for sense.
  speakOf(onSomebody(kCastOn, use.exercise.skillid == SKILL_GLORIA ? "skill_gloria_log"_text
                                                                   : "skill_sence_log"_text),
          use, aim);
}
void cureAll(Use& use, const Aim& aim) {
  speakOf(onSomebody(kCure, "skill_banakea"_text), use, aim);
}
void tellCured(Use& use, const SkillTarget& entry) {
  // In this kind of entry uuid is passed to the text as its first value, and is not used to look
  // anybody up.
  if (use.isAboutPlayer())
    use.tellNews(getRString("skill_panakea_heal_value", entry.uuid, entry.value), 0);
}

// ---- Two lines in place of the skill's name

struct Cry {
  int32 skill;
  // Told in this order, each as a line of its own.
  const char *first, *second;
  const char* onOther = nullptr;  // whom the player used it on
};
// Only the last two rows have a text for a use on others. For the rest onOther stays null, and cry
// then says nothing of such a use.
constexpr Cry kCries[] = {
    {SKILL_WARCRY, "skill_warcry"_text, "skill_up_str_hp"_text},
    {SKILL_SERUM, "skill_sielam"_text, "skill_poizen_shield"_text},
    {SKILL_EGES, "skill_Egis"_text, "skill_reduce_magic"_text},
    {SKILL_ENESHISU, "skill_eneshisu"_text, "skill_paralyze_resist"_text},
    {SKILL_BREATH, "skill_breath"_text, "skill_up_hp_mp"_text, "format_skill_ni_breath"_text},
    {SKILL_IBATION, "skill_ivation"_text, "skill_up_agi"_text, "format_skill_ni_ivasion"_text},
};
void cry(Use& use, const Aim& aim) {
  // The result is used without a test for the end of the list, so every skill that the table gives
  // to cry must have a row in kCries.
  const auto& lines = *std::ranges::find(kCries, use.exercise.skillid, &Cry::skill);
  const bool isForAll = lines.skill == SKILL_WARCRY;
  // A war cry tells its two lines for any aim of the player's own. The other skills tell them only
  // when the player is the target, also if somebody else used them.
  if (aim.uuid == customer().loginAvatarUuid || (isForAll && aim.isMine())) {
    // Returning here keeps the lines from being repeated for a further aim that is no news.
    if (!use.isNews()) return;
    use.tell(getRString(lines.first));
    use.tell(getRString(lines.second));
  } else if (lines.onOther && aim.isMine()) {
    // Reached when the player used the skill on somebody else and the row has a text for it; the
    // target's name fills it in.
    use.tell(Line(lines.onOther, aim.target->getName()));
  }
}

// Plain spoken{} takes all defaults. SKILL_REVATION writes out the fields of onSomebody because it
// also needs perTarget, and a few skills write their letters in place as no constant fits them.
// Where a function decides the text by the aim, as bless, cureAll and cry do, the entry is aimed
// with that function under tells.
const auto speak = presents({
    {SKILL_SPELLBOOST, spoken{}},
    {SKILL_EXECUTE, spoken{}},
    {SKILL_RUSH, spoken{}},
    {SKILL_FOLTIS, spoken{}},
    {SKILL_ESPERANZA, spoken{}},
    {SKILL_REGENERATE, spoken{}},
    {SKILL_FASTSHOT, spoken{}},
    {SKILL_SHADOWWALK, spoken{}},
    {SKILL_MEIGYOUSHISUI, spoken{}},
    {SKILL_IFUDOUDOU, spoken{}},
    {SKILL_ESCAPE, spoken{}},
    {SKILL_LARGESHIELD, spoken{}},
    {SKILL_SELFHEALING, spoken{}},
    {SKILL_LIFECHARGE, spoken{}},
    {SKILL_EXTEND, spoken{}},
    {SKILL_PROVOCATION, spoken{}},
    {SKILL_A_PROVOCATION, spoken{}},
    {SKILL_BAR_SARK, spoken{}},
    {SKILL_PENETRATE, spoken{.also = {{TargetKind::TK_SkillExpansion, tellPenetration}}}},
    {SKILL_KAIRIKIRANSHIN, spoken{.perTarget = flashForMine}},
    {SKILL_ORIGIN, Origin},
    {SKILL_PARARASIS, spoken{.says = kPartyNamesIt, .then = "skill_paralysis"_text}},
    {SKILL_DEVOTION, spoken{.says = "EEE ETT ET- ET-"}},
    {SKILL_DIVINAURA, spoken{.says = "EEE EEE EE- EE-"}},
    {SKILL_MAGICBRADE, onSomebody("UUU UUU UUU UUU", "magic_blade_up"_text)},

    {SKILL_RISPARMIO, spoken{.says = kOwn}},
    {SKILL_SANCTUARY, spoken{.says = kOwn}},
    {SKILL_SAMURAIPARRY, onSomebody(kOwn)},
    {SKILL_NACHTEYE, spoken{.says = kOwn, .then = "skill_nacht_eye_invalid"_text}},
    {SKILL_QUICK, spoken{.says = kOwn, .then = "skill_quick"_text}},
    {SKILL_PRIERE, spoken{.says = kOwn, .then = "skill_priere"_text}},
    {SKILL_PROTECTION, spoken{.says = kOwn, .then = "format_skill_reduce_atk"_text}},
    {SKILL_HAWKEYE, spoken{.says = kOwn, .then = "format_skill_crytical_up"_text}},
    {SKILL_CHRONOS_SHIFT, spoken{.says = kExclaimed}},
    {SKILL_DIVINEBREATH, spoken{.says = kExclaimed, .then = "skill_divinebreath_log"_text}},
    {SKILL_GUARD, spoken{.says = kOnMe, .then = "skill_guard_log"_text}},
    {SKILL_POWER_ENHANCE, spoken{.says = kOnMe, .then = "skill_log_power_enhance"_text}},
    {SKILL_HAMING, spoken{.says = kOnMe, .then = "skill_heal_pt"_text}},

    {SKILL_REFLECTION, onSomebody(kUseOn, "skill_reflection_log"_text)},
    {SKILL_ORDERPANE, onSomebody(kUseOn, "skill_ORDERPANE"_text)},
    {SKILL_SKILLWEAPON, onSomebody(kUseOn)},
    {SKILL_INVISIBLE, onSomebody(kCastOn, "skill_invisible_log"_text)},
    {SKILL_DARKNESS, onSomebody(kCastOn, "skill_darkness_log"_text)},
    {SKILL_CHAKRA, onSomebody(kCastOn, "skill_chakra_log"_text)},
    {SKILL_MAGICBARRIER, onSomebody(kCastOn, "skill_magicbarrier_log"_text)},
    {SKILL_HORMING, onSomebody(kCastOn)},
    {SKILL_ALLROUND, onSomebody(kCastOn)},
    {SKILL_QUICKTURN, onSomebody(kCastOn)},
    {SKILL_HIGHCYCLE, onSomebody(kCastOn)},
    {SKILL_MIRAJU, Miraju},
    {SKILL_MIRAJU_2, Miraju},
    {SKILL_SMOKEDROP, spoken{.says = kUseOn, .perTarget = tellIfStrong}},
    {SKILL_BLAME, spoken{.says = kUseOn, .perTarget = tellIfStrong}},
    {SKILL_REVATION, spoken{.says = kCure,
                            .then = "skill_revation"_text,
                            .use = Named::Each,
                            .perTarget = shakeOnPlayer}},
    {SKILL_GLORIA, aimed{.tells = bless, .isQuietOnSelf = true}},
    {SKILL_SENSE, aimed{.tells = bless, .isQuietOnSelf = true}},
    {SKILL_PANAKEA, aimed{.tells = cureAll,
                          .isQuietOnSelf = true,
                          .also = {{TargetKind::TK_SkillExpansion, tellCured}}}},

    {SKILL_WARCRY, aimed{.tells = cry}},
    {SKILL_SERUM, aimed{.tells = cry}},
    {SKILL_EGES, aimed{.tells = cry}},
    {SKILL_ENESHISU, aimed{.tells = cry}},
    {SKILL_BREATH, aimed{.tells = cry}},
    {SKILL_IBATION, aimed{.tells = cry, .isQuietOnSelf = true}},
});

}  // namespace
}  // namespace morva
