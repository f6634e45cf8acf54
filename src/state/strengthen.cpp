/*
 * Reckons the chance of combining two pieces of equipment and lists the items that raise it or
 * soften a failure. Combination::rate starts from one of two formulas, chosen by adds, and puts
 * the rate of the chosen aid on top.
 */
#include "state/strengthen.h"

#include <algorithm>

#include "foundation/localized_text.h"

namespace morva {
namespace {

// The same item can help differently in the two tables: 8201 gives 5 here and 10 for an addition.
// A rate of 0 leaves the chance as it is.
constexpr CombinationAid kForStrength[] = {
    {8201, 5, "equip_combined_success_up"_text},
    {8202, 10, "equip_combined_success_up"_text},
    {8203, 20, "equip_combined_success_up"_text},
    {8204, 40, "equip_combined_success_up"_text},
    {8205, 0, "equip_combined_lv_down_rate_mitigation"_text},
    {8206, 0, "equip_combined_lv_down_rate_mitigation"_text},
    {8207, 0, "equip_combined_lv_down_rate_mitigation"_text},
    {8208, 0, "equip_combined_lv_down_rate_prevention"_text},
    {8010, 0, "equip_combined_quality_down_mitigation"_text},
    {8013, 0, "equip_combined_quality_down_prevention"_text},
    {8209, 20, "equip_combined_success_up"_text},
};
constexpr CombinationAid kForAddition[] = {
    {8201, 10, "equip_combined_success_up"_text},    {8202, 20, "equip_combined_success_up"_text},
    {8203, 30, "equip_combined_success_up"_text},    {8204, 40, "equip_combined_success_up"_text},
    {8010, 0, "equip_combined_missrate_ignit"_text}, {8013, 0, "equip_combined_miss_ignit"_text},
    {8209, 50, "equip_combined_success_up"_text},
};

}  // namespace

std::span<const CombinationAid> Combination::aids(bool adds) {
  // The tables differ in length, so one side must be made a span for both to have a common type.
  return adds ? std::span<const CombinationAid>(kForAddition) : kForStrength;
}

int32 Combination::rate() const {
  const auto known = std::ranges::find(aids(adds), aid, &CombinationAid::item);
  // Both calls view the same static table, so the iterator and the end belong together. An aid
  // that isn't listed, such as 0, adds nothing.
  const int32 help = known == aids(adds).end() ? 0 : known->rate;
  const int32 finer = std::min(better, mostImprovement(isWeapon));
  // Adding star 3 to a weapon that is 4 better gives 105 - 15 - 8 = 82. Brightening star 3 on
  // other equipment gives 55 - 30 + 10 = 35: being better helps there.
  const int32 rate = adds ? 105 - 5 * star - (isWeapon ? 2 : 5) * finer
                          : 55 - 10 * star + (isWeapon ? finer : finer * 250 / 100);
  return std::min(rate + help, 100);
}

}  // namespace morva
