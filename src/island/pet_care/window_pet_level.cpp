/*
 * Compares a pet before and after a change of level and lists the level and each natural status
 * with its old value, difference and new value. Going from level 9 to 10 gives 9, +1, 10.
 */
#include "island/pet_care/window_pet_level.h"

#include "foundation/localized_text.h"
#include "state/pet.h"

namespace morva {

void WindowPetLevel::SetTransmitData(const WindowTransmitData& data) {
  struct Change {
    const char* name;
    int32 before, now;
  };
  const auto& [before, now] = data;
  // Both sides are worked out from id, level and base, so trained statuses don't show up in the
  // differences.
  const auto was = naturalStatuses(before.id, before.lv, before._base),
             is = naturalStatuses(now.id, now.lv, now._base);
  std::vector<Change> changes{{"island_pet_Lv"_text, before.lv, now.lv}};
  for (size_t i = 0; i < is.size(); ++i) changes.push_back({kPetStatusNames[i], was[i], is[i]});
  _title(now.lv > before.lv ? "island_pet_up_status"_text : "island_pet_down_status"_text);
  _changes->show(
      changes, {column(&Change::name), column(&Change::before),
                column([](const Change& one) { return fmt::format("{:+}", one.now - one.before); }),
                column(&Change::now)});
}

}  // namespace morva
