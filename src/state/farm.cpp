/*
 * Keeps the planters of one island and the box of reaped stacks in step with what the server
 * tells. Lists, single reports and sowings write the planters; the first list or arrival after
 * setting out drops those of the island before. The box is always worked out in full and then
 * assigned once, with its contents cut into stacks of at most kFullStack.
 */
#include "state/farm.h"

#include <algorithm>

namespace morva {
namespace {

/// Whether that stack is of this item, and has room.
auto hasRoomFor(int32 item) {
  return [=](const CultivationHarvestDataPacket& stack) {
    return stack.itemID == item && stack.num < Farm::kFullStack;
  };
}

}  // namespace

Plant::Plant(const CultivationDataPacket& told)
    : stage(Stage(told.modelIndex)),
      crop(told.harvestID),
      days(told.elapsedDay),
      yield(told.harvestNum),
      flags(told.flag) {}

Planter* Farm::find(int32 index) {
  const auto found = planters.find(index);
  return found == planters.end() ? nullptr : &found->second;
}

void Farm::arrive() {
  // Only the first call after setOut() clears. A list that comes before the player is let in thus
  // survives the arrival that follows it.
  if (!std::exchange(_isLeft, false)) return;
  planters.clear();
  isListed = false;
}

void Farm::list(const std::vector<PlanterIndexData>& told) {
  constexpr int8 kPickedUp = 1;
  arrive();
  auto before = std::exchange(planters, {});
  for (const auto& [place, seed] : told) {
    auto& planter = planters[place.index];
    planter = {seed, (place.flag & kPickedUp) != 0, {}};
    // A list names seeds only, so what is known of a plant is carried over while its seed is the
    // same. Planters that the list leaves out are gone.
    if (auto& old = before[place.index]; old.seed == seed) planter.plant = old.plant;
  }
  isListed = true;
}

/// An older word about the same plant counts no more, and none takes back that it may be watered.
void Farm::see(const CultivationDataPacket& told) {
  auto& planter = planters[told.index];
  Plant plant(told);
  if (const auto& old = planter.plant; old && planter.seed == told.seedID) {
    if (plant.days < old->days) return;
    // With day 3 and THIRSTY known, a report of day 3 without flags leaves it THIRSTY, while one
    // of day 2 has already been dropped above.
    if (plant.flags == 0 && old->flags == Plant::THIRSTY) plant.flags = Plant::THIRSTY;
  }
  planter.seed = told.seedID, planter.plant = plant;
}

void Farm::sow(const CultivationDataPacket& told) {
  auto& planter = planters[told.index];
  // Nothing is compared here, unlike in see(): the same seed sown again starts with fewer days,
  // which see() would take for old news.
  planter.seed = told.seedID, planter.plant = Plant(told);
}

// ---- The box

Farm::Stacks Farm::stacked(const Stacks& told) {
  Stacks stacks;
  // 250 of an item become 99, 99 and 52; a count of 0 or less leaves no stack.
  for (const auto& [item, all] : told)
    for (int32 count = all; count > 0; count -= kFullStack)
      stacks.push_back({item, int16(std::min(count, kFullStack))});
  return stacks;
}

Farm::Stacks Farm::reaped(const Stacks& harvest) {
  const auto end = std::ranges::find_if(
      harvest, [](const auto& stack) { return stack.itemID == 0 && stack.num == 0; });
  return stacked({harvest.begin(), end});
}

void Farm::fill(const Stacks& told) { box = stacked(told); }

void Farm::reap(const Stacks& harvest) {
  Stacks now = box;
  for (const auto& [item, count] : reaped(harvest)) {
    auto all = count;
    if (const auto open = std::ranges::find_if(now, hasRoomFor(item)); open != now.end()) {
      // The open stack is taken out and cut anew with the harvest: 60 in the box and 50 reaped
      // make 110, so 99 and 11 go to the end.
      all = int16(all + open->num);
      now.erase(open);
    }
    std::ranges::copy(stacked({{item, all}}), std::back_inserter(now));
  }
  box = std::move(now);
}

void Farm::take(const CultivationHarvestDataPacket& stack) {
  Stacks now = box;
  // Only the first equal stack goes, as several full ones of an item may lie there.
  if (const auto found = std::ranges::find(now, stack); found != now.end()) now.erase(found);
  box = std::move(now);
}

}  // namespace morva
