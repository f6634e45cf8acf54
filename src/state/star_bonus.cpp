/*
 * Turns the star number of an item into the text of its bonus. The number is split into a kind and
 * a level; the kind picks a text key from kStarBonuses, and the translated name then goes into a
 * pattern together with the level. Numbers without a bonus give an empty string.
 */
#include "state/star_bonus.h"

#include "foundation/localized_text.h"

namespace morva {
namespace {

// The position is the kind, so an entry put in the middle would rename the bonuses of all later
// star numbers. With 5 levels each, the 51 entries cover 1 to 255, all that a uint8 holds besides
// 0.
constexpr const char* kStarBonuses[] = {
    "star_bonus_rubber_arm"_text,
    "star_bonus_heresy"_text,
    "star_bonus_stamina"_text,
    "star_bonus_god_speed"_text,
    "star_bonus_shrewd_fellow"_text,
    "star_bonus_certain_kill"_text,
    "star_bonus_vitality"_text,
    "star_bonus_mental_strength"_text,
    "star_bonus_power"_text,
    "star_bonus_magic_power"_text,
    "star_bonus_physical_defense"_text,
    "star_bonus_magical_defense"_text,
    "star_bonus_hit"_text,
    "star_bonus_avoid"_text,
    "star_bonus_skill"_text,
    "star_bonus_auto"_text,
    "star_bonus_saving"_text,
    "star_bonus_cure"_text,
    "star_bonus_mild"_text,
    "star_bonus_provoke"_text,
    "star_bonus_pharmacy"_text,
    "star_bonus_rebirth"_text,
    "star_bonus_blessings_fire"_text,
    "star_bonus_blessings_water"_text,
    "star_bonus_blessings_wind"_text,
    "star_bonus_blessings_earth"_text,
    "star_bonus_blessings_light"_text,
    "star_bonus_blessings_dark"_text,
    "star_bonus_reduce_proportion"_text,
    "star_bonus_wild_dance"_text,
    "star_bonus_active_tongue"_text,
    "star_bonus_use_high_speed"_text,
    "star_bonus_fast_cooling"_text,
    "star_bonus_heal"_text,
    "star_bonus_reduce_scope"_text,
    "star_bonus_buddy"_text,
    "star_bonus_reflection"_text,
    "star_bonus_through_physical"_text,
    "star_bonus_through_masic"_text,
    "star_bonus_hard_worker"_text,
    "star_bonus_collector"_text,
    "star_bonus_mad_magic"_text,
    "star_bonus_fixed_physical"_text,
    "star_bonus_fixed_masic"_text,
    "star_bonus_crt_dmg"_text,
    "star_bonus_poison"_text,
    "star_bonus_paralysis"_text,
    "star_bonus_dark"_text,
    "star_bonus_ignition"_text,
    "star_bonus_frozen"_text,
    "star_bonus_enervation"_text,
};

}  // namespace

std::string getEquipAddBonus(uint8 stars) {
  constexpr int32 kLevels = 5;
  // Five numbers in a row share a kind: 7 stars give kind 6 / 5 = 1, the second entry, and level 6
  // % 5 + 1 = 2.
  const int32 kind = (stars - 1) / kLevels, level = (stars - 1) % kLevels + 1;
  // 0 needs its own check: -1 / 5 is cut to 0, which would pass for the first kind, at level 0.
  if (stars == 0 || size_t(kind) >= std::size(kStarBonuses)) return "";
  return getRString("star_skill_name_and_level"_text, getRString(kStarBonuses[kind]), level);
}

}  // namespace morva
