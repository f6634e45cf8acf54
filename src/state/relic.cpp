/*
 * Keeps the bag and the glass in step as crystals move between them. Crystals that are alike by
 * kindOf() share a stack in the bag, while on the glass each has an entry of its own. put() takes
 * one from the bag for the one it lays down, and take() and takeAll() give them back through
 * add().
 */
#include "state/relic.h"

#include <algorithm>

#include "state/jobs.h"

namespace morva {
namespace {

auto likeThis(const RelicCrystalPacket& kind) {
  return [=](const auto& crystal) { return kindOf(crystal) == kind; };
}

}  // namespace

void RelicGlass::set(const RelicInfoPacketRes& all) {
  const auto& [owned, glass, onGlass] = all;
  bag.clear();
  // The bag has to be filled before put() runs below, as that takes one out for each crystal on
  // the glass: 3 owned and 1 placed leave 2.
  for (const auto& crystal : owned) add(kindOf(crystal), crystal.num);
  placed.clear();
  for (const auto& crystal : onGlass) put(crystal);
  size = glass.size;
  points = glass.point;
}

void RelicGlass::add(const RelicCrystalPacket& crystal, int32 count) {
  if (count <= 0) return;
  const auto stack = std::ranges::find_if(bag, likeThis(crystal));
  if (stack == bag.end())
    bag.push_back({crystal.crystId, crystal.type, crystal.color, int16(count)});
  else
    stack->num = int16(std::min(stack->num + count, STACK_MAX));
}

bool RelicGlass::remove(const RelicCrystalPacket& crystal) {
  const auto stack = std::ranges::find_if(bag, likeThis(crystal));
  if (stack == bag.end()) return false;
  if (--stack->num < 1) bag.erase(stack);
  return true;
}

void RelicGlass::put(const RelicCrystalSettingItemPacket& crystal) {
  remove(kindOf(crystal));
  placed.push_back(crystal);
}

void RelicGlass::take(const RelicCrystalSettingItemPacket& crystal) {
  const auto found = std::ranges::find(placed, crystal);
  if (found == placed.end()) return;
  placed.erase(found);
  add(kindOf(crystal));
}

void RelicGlass::takeAll() {
  for (const auto& crystal : std::exchange(placed, {})) add(kindOf(crystal));
}

int32 glassTypeFor(int32 job, int32 chosen) {
  // Comes before the choice is looked at, so what the player chose has no effect for these jobs.
  if (isInGroup(job, JobGroup::Adventurers)) return 0;
  if (chosen) return chosen;
  if (isInGroup(job, JobGroup::Warrior)) return 1;
  return isInGroup(job, JobGroup::Witch) ? 2 : 0;
}

void RelicGlass::gain(int32 more) {
  // Adds in 64 bits, as an int32 sum could overflow before the cap applies: 2147483000 + 1000 ends
  // at 2147483647.
  points = int32(std::min<int64>(int64(points) + more, std::numeric_limits<int32>::max()));
}

}  // namespace morva
