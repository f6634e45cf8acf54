/*
 * Works out what a buff shows: its name and what is left of it. A Buff comes from the constructor,
 * ofCourse() or ofGauge(), and what skillID, remainTime and endDate hold depends on which of them
 * made it. getCategoryName() tries the special kinds first and then looks the category up in two
 * tables of text keys. getRemainValue() gives a number, and getRemainString() puts it into words
 * or returns a text made earlier. One buff may pass several of the tests in these methods, so
 * their order matters.
 */
#include "battle/buff.h"

#include <algorithm>

#include "foundation/local_time.h"
#include "foundation/localized_text.h"
#include "skills/rules/buffs.h"
#include "state/master/item.h"
#include "state/master/skill.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

/// Keys by category: from 1 on, and from CATEGORY_ATTRIBUTELENGTH on.
constexpr const char* kNames[] = {
    "buff_hp"_text,
    "buff_mp"_text,
    "buff_exp"_text,
    "skill_power"_text,
    "skill_defense"_text,
    "skill_attack_space"_text,
    "buff_max_hp"_text,
    "buff_max_mp"_text,
    "skill_magic_speed"_text,
    "buff_protect_poizen"_text,
    "skill_str"_text,
    "skill_int"_text,
    "skill_dex"_text,
    "skill_vit"_text,
    "skill_agi"_text,
    "skill_luk"_text,
    "buff_magic_defense"_text,
    "buff_crytical"_text,
    "skill_attack_speed"_text,
    "skill_drain"_text,
    "skill_reflect"_text,
    "skill_guard"_text,
    "buff_protect_paralysis"_text,
    "buff_food"_text,
    "skill_dodge"_text,
    "skill_hit"_text,
    "buff_revival"_text,
    "buff_autoskill"_text,
    "skill_hate"_text,
    "buff_fire"_text,
    "buff_water"_text,
    "buff_wind"_text,
    "buff_earth"_text,
    "buff_shine"_text,
    "buff_dark"_text,
    "buff_cover"_text,
    "buff_sutemi"_text,
    "buff_protect_dark"_text,
    "buff_special"_text,
    "skill"_text,
    "buff_magicpower"_text,
    "skill_mp_cost"_text,
    "buff_stoneskin"_text,
    "skill_attribution_defense"_text,
    "skill_power_up"_text,
    "buff_tired"_text,
    "skill_care_up"_text,
    "skill_attribution_attack"_text,
    "skill_range_protect"_text,
    "skill_delay_name"_text,
    "skill_faint_protect"_text,
    "skill_limit_break"_text,
    "buff_sing"_text,
    "buff_special_condition"_text,
    "buff_mirage"_text,
    "buff_protect_tired"_text,
    "buff_range"_text,
    "buff_heart_head"_text,
    "buff_freeze_protect"_text,
    "buff_firing_protect"_text,
    "buff_chant_ignored"_text,
    "buff_makibishi"_text,
    "buff_drop"_text,
    "buff_sing"_text,
    "buff_sing"_text,
    "buff_sing"_text,
    "buff_sing"_text,
    "buff_sing"_text,
    "buff_sing"_text,
    "buff_sing"_text,
    "buff_sing"_text,
    "buff_sing"_text,
    "buff_category_sp_sapo"_text,
    "buff_category_chat_buff_event"_text,
    "buff_ignite"_text,
    "buff_enhance"_text,
    "buff_encourage"_text,
    "buff_soulconnect"_text,
    "buff_soulconnect"_text,
    "buff_toughness"_text,
    "buff_enervation_protect"_text,
    "buff_dizziness_protect"_text,
    "buff_bleed_protect"_text,
    "buff_terror_protect"_text,
    "buff_oath"_text,
    "buff_combative"_text,
    "buff_grigori"_text,
    "buff_limit_break"_text,
    "buff_zanshin"_text,
    "buff_shippu_jinrai"_text,
    "buff_shippu_jinrai"_text,
    "buff_outflow"_text,
    "buff_holy_cross"_text,
    "buff_assault"_text,
    "buff_blood_lust"_text,
    "buff_category_dash"_text,
    "buff_category_blood_paint"_text,
    "buff_category_phantom_flame"_text,
    "buff_category_aura_espada"_text,
    "buff_category_ministerium"_text,
    "buff_category_recast"_text,
    "skill_faint_protect"_text,
    "buff_category_take_over"_text,
    "buff_category_chivalric"_text,
    "buff_category_meal_time"_text,
    "buff_category_martial_arts"_text,
    "buff_category_counter_heal"_text,
    "buff_category_sustained_heal"_text,
    "buff_category_very_toxic_blade"_text,
    "buff_category_move_speed"_text,
    "buff_category_hidden_arrow"_text,
    "buff_category_command"_text,
    "buff_category_force"_text,
    "buff_category_multi_cast"_text,
    "buff_category_excessive_runaway"_text,
    "buff_category_mana_convert"_text,
    "buff_category_mana_convert_fire"_text,
    "buff_category_mana_convert_water"_text,
    "buff_category_mana_convert_wind"_text,
    "buff_category_mana_convert_earth"_text,
    "buff_category_over_flow"_text,
    "buff_category_dependence"_text,
    "buff_category_skeleton"_text,
    "buff_category_bone_knight"_text,
    "buff_category_phantom"_text,
    "buff_category_moon_light"_text,
    "buff_category_flames_of_war"_text,
    "buff_category_star_arts"_text,
    "buff_category_tempo_up"_text,
    "buff_category_workshop_correction"_text,
    "buff_category_youton"_text,
    "buff_category_inton"_text,
    "buff_category_not_revive"_text,
    "buff_category_enhancement_summons"_text,
    "buff_category_voices_of_the_dead"_text,
    "buff_category_command_extermination"_text,
    "buff_category_cheer"_text,
    "buff_category_natural_recovery"_text,
    "buff_category_invinvible"_text,
    "buff_category_chat_buff_event_Halloween"_text,
    "buff_category_chat_buff_event_Christmas"_text,
    "buff_category_chat_buff_event_NewYear"_text,
    "buff_category_chat_buff_event_Setsubun"_text,
    "buff_category_chat_buff_event_Valentine"_text,
    "buff_category_chat_buff_event_Cat"_text,
    "buff_category_chat_buff_event_WhiteDay"_text,
    "buff_category_rampage"_text,
    "buff_category_twilightraid"_text,
    "buff_category_elementalize"_text,
    "skill_buff_magic_overheat"_text,
    "skill_buff_swordtempest"_text,
    "skill_buff_cast_storage"_text,
    "skill_buff_ashuraaura_energy"_text,
    "buff_category_over_clock"_text,
    "buff_category_judgement"_text,
    "buff_category_asura_realm"_text,
    "buff_category_soul_power"_text,
    "buff_category_bestie_trieb"_text,
    "buff_category_knight_will"_text,
    "buff_category_combo"_text,
    "buff_category_rationale_of_element"_text,
    "",
    "",
    "buff_category_star_arts"_text,
    "buff_category_leadership"_text,
    "buff_category_tactics_command"_text,
};
// Indexed by the distance from CATEGORY_ATTRIBUTELENGTH, so a key put between others shifts the
// names behind it. getCategoryName() reads up to CATEGORY_BERSERK; a key added at the end is found
// only once that bound moves too.
constexpr const char* kLaterNames[] = {
    "buff_category_attributelength"_text, "buff_category_faith"_text,
    "buff_category_relinquish"_text,      "buff_category_suddenaccele"_text,
    "buff_category_jujutsu"_text,         "buff_category_goma"_text,
    "buff_category_friendship"_text,      "buff_category_circulation"_text,
    "buff_category_indomitable"_text,     "buff_category_resist_abnormal"_text,
    "buff_category_revive_fatigue"_text,  "buff_category_powerup_poison"_text,
    "buff_category_ouka_ranman"_text,     "buff_category_berserk"_text,
};

/// The skills whose gauges they are.
constexpr std::pair<int32, int32> kGauges[] = {
    {Buff::CATEGORY_ASHURAAURA, 7223},
    {Buff::CATEGORY_OVER_CLOCK, 7231},
    {Buff::CATEGORY_JUDGEMENT, 7232},
    {Buff::CATEGORY_ASURA_REALM, 7362},
    {Buff::CATEGORY_SOUL_POWER, 7321},
    {Buff::CATEGORY_BESTIE_TRIEB, 7378},
    {Buff::CATEGORY_KNIGHT_WILL, 7382},
    {Buff::CATEGORY_COMBO, 7387},
    {Buff::CATEGORY_RATIONALE_OF_ELEMENT, 20010},
    {Buff::CATEGORY_STAR_ARTS_GAUGE, 7434},
    {Buff::CATEGORY_LEADERSHIP_GAUGE, 20012},
    {Buff::CATEGORY_TACTICS_COMMAND, 7487},
};
// Gives the end of kGauges for a category that isn't listed, which the caller must test before
// reading the skill.
auto gaugeOf(int32 category) {
  return std::ranges::find(kGauges, category, &std::pair<int32, int32>::first);
}

/// When a paid item's time is up. Today needs no date.
std::string endDateAfter(int64 milliseconds) {
  constexpr int64 kDay = 86400000;
  // The time that is left counts from this call, so the text must be made while that number is
  // fresh.
  const int64 now = SystemClock::currentTimeMillis(), end = now + milliseconds;
  const bool isToday = now / kDay == end / kDay;
  return formatTime(fromYear1(end),
                    getRString(isToday ? "format_buff_time_hh_mm" : "format_buff_time_full"));
}

/// The element that some skills give is told by their number: fire, water, wind, earth.
std::string nameWithElement(const char* name, int32 element) {
  constexpr const char* kElements[] = {"_fire", "_water", "_wind", "_earth"};
  // Callers subtract the first number of a series unchecked, so negative ones can come here too;
  // they get the plain key. A 2 turns buff_category_elementalize into
  // buff_category_elementalize_wind.
  const bool isKnown = element >= 0 && element < int32(std::size(kElements));
  return getRString(isKnown ? std::string(name) + kElements[element] : name);
}

}  // namespace

// For a paid item, name and end date are made here once, and the getters only return them.
Buff::Buff(int32 category, int32 skillID, int32 skillLv, int64 remainTime)
    : category(int16(category)), skillID(skillID), skillLv(skillLv), remainTime(remainTime) {
  if (isScriptBuff())
    if (auto area = AreaManager::Instance()) m_scriptArea = area->getAreaID();
  if (isCharge()) {
    const auto item = GetItemData(getSkillID());
    itemname = item->isKnown ? item->name : "";
    endDate = endDateAfter(remainTime);
  }
}

// A course borrows the fields of a buff: skillID is the item's number as given, and endDate holds
// the item's comment, which getRemainString() returns as it is.
Buff Buff::ofCourse(int32 item) {
  Buff course;
  const auto known = GetItemData(item);
  course.skillID = item;
  course.m_isDrawCourseBuff = true;
  course.itemname = known->isKnown ? known->name : getRString("no_course");
  course.endDate = known->isKnown ? known->comment : "---";
  return course;
}

// remainTime carries the gauge's value here and no time; getRemainValue() hands it back when
// isGauge() holds. A category that kGauges doesn't list keeps the default skillID.
Buff Buff::ofGauge(int32 category, int32 value) {
  Buff gauge;
  gauge.category = int16(category);
  if (auto found = gaugeOf(category); found != std::end(kGauges)) gauge.skillID = found->second;
  gauge.remainTime = value;
  return gauge;
}

// Two categories lie within the range without being gauges. A new one numbered in between is taken
// for a gauge unless it is excluded here, and needs a row in kGauges to get its skill.
bool Buff::isGauge() const {
  return is(CATEGORY_ASHURAAURA, CATEGORY_TACTICS_COMMAND) && category != CATEGORY_NECROMANCE &&
         category != CATEGORY_SACRIFICE;
}

// Takes off an offset that depends on the number's range: 7223 stays, while 17223 and 37223 both
// become 7223. From 100000 on it is 10000 again, so 107223 gives 97223.
int32 Buff::getSkillID() const {
  if (skillID < 10000) return skillID;
  return skillID - (skillID >= 30000 && skillID < 100000 ? 30000 : 10000);
}

bool Buff::isHiSpeed() const {
  // Compared with the raw skillID; getSkillID() would turn 57007 into 27007 and miss.
  constexpr int32 kQuickening[] = {57007, 57047, 57049, 57101, 57106};
  return std::ranges::count(kQuickening, skillID) > 0;
}

// The first match wins, so a paid item shows its own name whatever its category. Elements are told
// before the tables are read, since CATEGORY_ELEMENTALIZE and CATEGORY_ATTRIBUTELENGTH have a key
// there too, but a plain one.
std::string Buff::getCategoryName() const {
  if (isCharge()) return itemname;
  switch (category) {
    case ITEM_BUFF:
    case SCRIPT_STARTRUN_EVENT_BUFF:
      return getRString("buff_event");
    case EVENT_ITEM_BUFF:
      return getRString("skill_power_up");
    case CATEGORY_SPOT_UP:
      return getRString("buff_spot_up");
    case CATEGORY_PARTY_BONUS:
      return getRString("buff_party_bonus");
    default:
      break;
  }
  if (isAbnormal()) return "";
  if (m_isDrawCourseBuff) return itemname;
  if (isSong()) {
    // Two songs go by the number of another skill: 57918 is looked up as 7193 and 57920 as 7262.
    // When no skill is found, the text of buff_sing serves.
    const auto song = FindSkillData(skillID == 57918 ? 7193 : skillID == 57920 ? 7262 : skillID);
    return song ? song->name : getRString("buff_sing");
  }
  // Here the level tells the element: 1 is fire, 4 is earth, and others get the plain name. A
  // script's buff goes on to the tables instead.
  if (category == CATEGORY_ORIGIN && !isScriptBuff())
    return nameWithElement("skill_attribution_attack", skillLv - 1);
  // 57931 is fire and 57934 is earth.
  if (category == CATEGORY_ELEMENTALIZE)
    return nameWithElement("buff_category_elementalize", skillID - 57931);
  // Follows right behind those: 57935 is fire and 57938 is earth.
  if (category == CATEGORY_ATTRIBUTELENGTH)
    return nameWithElement("buff_category_attributelength", skillID - 57935);
  if (is(1, int32(std::size(kNames)))) return getRString(kNames[category - 1]);
  if (is(CATEGORY_ATTRIBUTELENGTH, CATEGORY_BERSERK))
    return getRString(kLaterNames[category - CATEGORY_ATTRIBUTELENGTH]);
  return "";
}

int32 Buff::getRemainValue() const {
  // A paid item shows its end date, so it needs no number.
  if (isCharge()) return 0;
  if (isGauge()) return int32(remainTime);
  const int32 seconds = getRemainTime();
  // One more than the seconds, held between 1 and 150: 0 gives 1, while 149 and 400 both give 150.
  if (category == CATEGORY_SWORDTEMPEST) return std::clamp(seconds + 1, 1, 150);
  // A step for every 12 seconds begun, up to the skill's limit: 0 gives 1, and 30 gives 30 / 12 +
  // 1 = 3.
  if (category == CATEGORY_CADARUECRECIO)
    return std::min(seconds / 12 + 1, SkillManager::GetCadaruecrecioLimit());
  // An oath shows 2 seconds less than it has, down to 0: 10 gives 8, and 1 gives 0.
  return isOath() ? std::max(seconds - 2, 0) : seconds;
}

// Takes a value such as getRemainValue() gives. Of plain seconds, 0 reads as 1 and 59 as 60 with
// buff_sec, and 60 as 2 with buff_min.
std::string Buff::getRemainString(int32 value) const {
  if (isCharge() || m_isDrawCourseBuff) return endDate;
  // These two are gauges as well, so they must come before the next test, which would add a
  // percent sign.
  if (category == CATEGORY_RATIONALE_OF_ELEMENT || category == CATEGORY_STAR_ARTS_GAUGE)
    return std::to_string(value);
  if (isGauge() || category == CATEGORY_CADARUECRECIO || category == CATEGORY_SWORDTEMPEST)
    return std::to_string(value) + "%";
  // What has begun counts whole.
  return value >= 60 ? std::to_string(value / 60 + 1) + getRString("buff_min")
                     : std::to_string(value + 1) + getRString("buff_sec");
}

}  // namespace morva
