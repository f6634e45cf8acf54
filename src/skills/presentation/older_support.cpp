// The older skills that help somebody, and of which one only reads that they were used.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"

namespace morva {
namespace {

// As Says has them: by me, by the party, by others, and on foes.
constexpr Says kPartyNamesIt = "UUU Utt Ut- Ut-";
// The first group is filled in full and the other three only in their first place, so it has most
// to say when the player is the user.
constexpr Says kOwn = "UUU U-- U-- U--";
// The same places as kOwn, with E in them instead of U.
constexpr Says kExclaimed = "EEE E-- E-- E--";
// Nothing at all in the last group, the one for foes, and only the first place in the others.
constexpr Says kOnMe = "E-- E-- E-- ---";
// E in the first place of the first three groups, as in kOnMe, and C where the skill goes to
// somebody else.
constexpr Says kCastOn = "ECC E-- E-- C--";
// Keep its places in step with kCastOn: the two differ only in O for C.
constexpr Says kUseOn = "EOO E-- E-- O--";

// Differs from a plain spoken in its use, which is Named::Each. Only the pointer `then` is kept,
// so the text must live as long as the table.
spoken onSomebody(Says says, const char* then = nullptr) {
  return {.says = says, .then = then, .use = Named::Each};
}

// Rows with an empty spoken{} take every default, so a change to those defaults reaches all of
// them. SAMURAIPARRY has the same pattern as its neighbours but goes through onSomebody to be
// named each time. A pattern that serves a single skill may stand in its row, as with DEVOTION.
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
});

}  // namespace
}  // namespace morva
