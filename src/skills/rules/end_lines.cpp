/*
 * Tells the player what has worn off, and clears what the ended buff showed or held. writeEndLine
 * first undoes the visible side, such as a soul connection's aura, then picks a line and writes it
 * as an error message. The line comes from special cases by kind and skill, and failing those from
 * a table by category; a buff that matches nothing ends silently. deleteBuffChatLog stands apart
 * and reports removals in bulk from a set of bits.
 */
#include "skills/rules/end_lines.h"

#include <algorithm>
#include <tuple>

#include "foundation/localized_text.h"
#include "presentation/effects/effect_manager.h"
#include "skills/player_side.h"
#include "skills/rules/conditions.h"
#include "skills/stage.h"

namespace morva::SkillManager {
namespace {

/// How the name of what ends becomes a line.
enum Form : uint8 {
  SkillEnd,   // "format_skill_end" around it
  Filled,     // "format_skill_buff_end_effect" around it
  EffectEnd,  // "skill_end_effect" behind it
  Default,    // "skill_return_default" behind it
  Break,      // "skill_break" behind it
};

// One row of the table: which category ends, the text key of its name, and how that name becomes a
// sentence.
struct EndLine {
  int32 category;
  // A key for getRString, not the words the player reads.
  const char* name;
  Form form;
};

// Must stay sorted by category, since endLineOf searches it by halves; a row out of order could
// make itself or others unfindable. Gaps such as 61 or 64 to 73 are allowed and mean that the
// table has no line for them. Two categories may share a name, as 78 and 79 do.
constexpr EndLine kEndLines[] = {
    {1, "skill_in_up_hp"_text, EffectEnd},
    {2, "skill_in_up_mp"_text, EffectEnd},
    {3, "skill_get_exp"_text, Default},
    {4, "skill_power"_text, Default},
    {5, "skill_defense"_text, Default},
    {6, "skill_attack_space"_text, Default},
    {7, "skill_maxhp"_text, Default},
    {8, "skill_maxmp"_text, Default},
    {9, "skill_magic_speed"_text, Default},
    {10, "skill_tolerant_poizen"_text, EffectEnd},
    {11, "skill_str"_text, Default},
    {12, "skill_int"_text, Default},
    {13, "skill_dex"_text, Default},
    {14, "skill_vit"_text, Default},
    {15, "skill_agi"_text, Default},
    {16, "skill_luk"_text, Default},
    {17, "skill_magic_defense"_text, Default},
    {18, "skill_cryticaldamage"_text, Default},
    {19, "skill_attack_speed"_text, Default},
    {20, "skill_drain"_text, EffectEnd},
    {21, "skill_reflect"_text, EffectEnd},
    {22, "skill_guard"_text, EffectEnd},
    {23, "skill_tolerant_paralisys"_text, EffectEnd},
    {24, "skill_food"_text, EffectEnd},
    {25, "skill_dodge"_text, Default},
    {26, "skill_hit"_text, Default},
    {27, "skill_revival_effect"_text, Break},
    {28, "skill_auto_skill"_text, Default},
    {29, "skill_hate"_text, Default},
    {30, "skill_fire"_text, EffectEnd},
    {31, "skill_water"_text, EffectEnd},
    {32, "skill_wind"_text, EffectEnd},
    {33, "skill_earth"_text, EffectEnd},
    {34, "skill_shine"_text, EffectEnd},
    {35, "skill_dark"_text, EffectEnd},
    {36, "skill_cover"_text, EffectEnd},
    {37, "skill_sutemi"_text, EffectEnd},
    {38, "skill_tolerant_dark"_text, EffectEnd},
    {39, "skill_special"_text, EffectEnd},
    {40, "skill_skill"_text, EffectEnd},
    {41, "skill_magic_attack"_text, Default},
    {42, "skill_mp_cost"_text, Default},
    {43, "skill_stoneskin"_text, EffectEnd},
    {44, "skill_attribution_defense"_text, EffectEnd},
    {45, "skill_power_up"_text, EffectEnd},
    {46, "skill_tired"_text, Default},
    {47, "skill_care_up"_text, EffectEnd},
    {48, "skill_attribution_attack"_text, EffectEnd},
    {49, "skill_range_protect"_text, EffectEnd},
    {50, "skill_delay_name"_text, EffectEnd},
    {51, "skill_faint_protect"_text, Filled},
    {52, "skill_limit_break"_text, EffectEnd},
    {53, "skill_song"_text, EffectEnd},
    {54, "skill_special_state"_text, EffectEnd},
    {55, "skill_mirage"_text, EffectEnd},
    {56, "skill_no_tired"_text, EffectEnd},
    {57, "skill_range"_text, EffectEnd},
    {58, "skill_heart_head"_text, EffectEnd},
    {59, "skill_tolerant_frozen"_text, EffectEnd},
    {60, "skill_tolerant_ignition"_text, EffectEnd},
    {62, "buff_makibishi"_text, Filled},
    {63, "buff_drop"_text, EffectEnd},
    {74, "skill_chat_buff_event"_text, Filled},
    {76, "skill_enhance"_text, EffectEnd},
    {77, "buff_encourage"_text, EffectEnd},
    {78, "buff_soulconnect"_text, EffectEnd},
    {79, "buff_soulconnect"_text, EffectEnd},
    {80, "buff_toughness"_text, EffectEnd},
    {81, "skill_tolerant_enervation"_text, EffectEnd},
    {82, "skill_tolerant_dizziness"_text, EffectEnd},
    {83, "skill_tolerant_bleed"_text, EffectEnd},
    {84, "skill_tolerant_terror"_text, EffectEnd},
    {85, "buff_oath"_text, Filled},
    {86, "buff_combative"_text, Filled},
    {87, "buff_grigori"_text, Filled},
    {88, "buff_limit_break"_text, Filled},
    {89, "buff_zanshin"_text, Filled},
    {90, "buff_shippu_jinrai"_text, Filled},
    {92, "buff_outflow"_text, Filled},
    {93, "buff_holy_cross"_text, Filled},
    {94, "buff_assault"_text, Filled},
    {95, "buff_blood_lust"_text, Filled},
    {96, "buff_dash"_text, Filled},
    {97, "buff_category_blood_paint"_text, Filled},
    {98, "buff_category_phantom_flame"_text, Filled},
    {103, "buff_category_take_over"_text, Filled},
    {104, "buff_category_chivalric"_text, Filled},
    {140, "skill_chat_buff_event_Halloween"_text, Filled},
    {141, "skill_chat_buff_event_Christmas"_text, Filled},
    {142, "skill_chat_buff_event_NewYear"_text, Filled},
    {143, "skill_chat_buff_event_Setsubun"_text, Filled},
    {144, "skill_chat_buff_event_Valentine"_text, Filled},
    {145, "skill_chat_buff_event_Cat"_text, Filled},
    {146, "skill_chat_buff_event_WhiteDay"_text, Filled},
    {147, "buff_category_rampage"_text, Filled},
    {148, "buff_category_twilightraid"_text, Filled},
    {1000, "buff_event"_text, Filled},
    {1001, "skill_power_up"_text, EffectEnd},
    {1003, "buff_log_spot_up"_text, Filled},
    {1004, "buff_party_bonus"_text, Filled},
    {3001, "buff_category_faith"_text, Filled},
    {3002, "buff_category_relinquish"_text, Filled},
    {3003, "buff_category_suddenaccele"_text, Filled},
    {3004, "buff_category_jujutsu"_text, Filled},
    {3005, "buff_category_goma"_text, Filled},
    {3006, "buff_category_friendship"_text, Filled},
    {3007, "buff_category_circulation"_text, Filled},
    {3008, "buff_category_indomitable"_text, Filled},
    {3009, "buff_category_resist_abnormal"_text, Filled},
    {3010, "buff_category_revive_fatigue"_text, Filled},
    {3011, "buff_category_powerup_poison"_text, Filled},
    {3012, "buff_category_ouka_ranman"_text, Filled},
    {3013, "buff_category_berserk"_text, Filled},
};

// Looks up the name first, then either hands it to a format text or puts a fixed ending behind it.
// Category 5, for example, reads as the text of "skill_defense" followed by that of
// "skill_return_default". The two are joined without a separator, so any space between them has to
// come from the texts themselves.
std::string lineOf(const char* name, Form form) {
  const auto text = getRString(name);
  switch (form) {
    case SkillEnd:
      return getRString("format_skill_end", text);
    case Filled:
      return getRString("format_skill_buff_end_effect", text);
    case EffectEnd:
      return text + getRString("skill_end_effect");
    case Default:
      return text + getRString("skill_return_default");
    case Break:
      return text + getRString("skill_break");
  }
  // Reached only by a value outside the enumerators; the bare name is then the line.
  return text;
}

// Shorthand for names that the skill cases give directly, without a row in the table.
std::string ended(const char* name) { return lineOf(name, SkillEnd); }

/// Empty where nothing is said.
std::string endLineOf(const Buff& buff) {
  // The order of these checks decides the wording: charges and songs come first, then treasure,
  // then the skill, and the category last. A buff from SKILL_SHINE_SHIELD therefore gets its own
  // line even if its category has a row in the table.
  if (buff.isCharge() || buff.isSong())
    return getRString("format_skill_end", buff.getCategoryName());
  if (buff.category == Buff::CATEGORY_TREASURE) return getRString("buff_treasure_end");
  switch (buff.getSkillID()) {
    case 9999:
      return getRString("zuridodur_ignite_end");
    case SKILL_SHINE_SHIELD:
      return ended("shine_shield_buff"_text);
    case SKILL_MINISTERIUM:
      // Asks the player's current buff list, not the buff that was passed in, so the line depends
      // on what the list holds at the time of the call. Ministerium wins over fatigue if both are
      // there, and with neither nothing is said.
      if (CheckBuffMinisterium()) return ended("buff_category_ministerium"_text);
      return CheckBuffTired() ? ended("buff_tired"_text) : "";
    case SKILL_AURA_ESPADA:
      return ended("buff_category_aura_espada"_text);
    case SKILL_VALENTIA:
      return ended("buff_category_recast"_text);
    default:
      break;
  }
  // Relies on the numeric order of the categories: whatever lies between these two, both included,
  // is named by the buff itself. A category numbered into this range never reaches the table, so a
  // row for it would have no effect.
  const bool isByName =
      buff.category >= Buff::CATEGORY_MEAL_TIME && buff.category <= Buff::CATEGORY_INVINCIBLE;
  if (isByName || buff.category == Buff::CATEGORY_ELEMENTALIZE ||
      buff.category == Buff::CATEGORY_ATTRIBUTELENGTH)
    return getRString("format_skill_end", buff.getCategoryName());
  // Finds the first row whose category isn't smaller, which needn't be a match: 61 lands on the
  // row for 62, and anything above 3013 on the end. Both checks below are needed, the one for the
  // end first, as there is no row to read there.
  const auto* found = std::ranges::lower_bound(kEndLines, buff.category, {}, &EndLine::category);
  if (found == std::end(kEndLines) || found->category != buff.category) return "";
  return lineOf(found->name, found->form);
}

// Does nothing while there is no effect manager. The aura is found through the player's present
// soul connection target, so this has to run while that target is still known.
void fadeSoulConnection() {
  if (auto effects = EffectManager::Instance())
    effects->DeleteAuraEffect(playerSide().soulConnectTarget());
}

}  // namespace

// Also used for lines that aren't failures, such as a buff's end, so those appear under the same
// message kind.
void tellError(const std::string& text) { stage().line(MSG_ERROR, text); }

// The side effects don't depend on the text: they happen even if no line is found for the buff.
void writeEndLine(const Buff& buff) {
  switch (buff.category) {
    case Buff::CATEGORY_SOULCONNECT_RECV:
    case Buff::CATEGORY_SOULCONNECT_SEND:
      // Fades the aura before the connection ends, because fading asks the player's side for the
      // target.
      fadeSoulConnection();
      playerSide().endSoulConnection();
      break;
    case Buff::CATEGORY_FRATERNITY:
      // Takes the aura away too, but leaves the connection itself as it is.
      fadeSoulConnection();
      break;
    case Buff::CATEGORY_MULTI_CAST:
      playerSide().showExceed(false);
      break;
    default:
      break;
  }
  if (const auto line = endLineOf(buff); !line.empty()) tellError(line);
}

// Each of the lowest eight bits stands for one line, and several may be set: 5 has bits 0 and 2,
// so it writes the "alldelete" and "put_delete" lines. With 0 nothing is written, and bits from 8
// upwards are ignored.
void deleteBuffChatLog(int32 removed) {
  // The position in this list is the bit's number, so reordering or inserting entries changes what
  // a given value says. A further line belongs at the end, where it takes the next bit.
  constexpr const char* kLines[] = {
      "skill_buff_alldelete"_text,     "skill_buff_stock_delete"_text,
      "skill_buff_put_delete"_text,    "skill_buff_summons_delete"_text,
      "skill_buff_avatar_delete"_text, "skill_buff_resurrection_delete"_text,
      "skill_buff_debuf_delete"_text,  "skill_buff_buf_delete"_text};
  for (size_t bit = 0; bit < std::size(kLines); ++bit)
    if (removed >> bit & 1) tellError(getRString(kLines[bit]));
}

}  // namespace morva::SkillManager
