/*
 * Reckons on a list of its own what fits into a number of places. What fits is the free places
 * plus the room left in stacks that the item can join. add asks room before it changes anything
 * and then hands over one piece after another to put, which checks no limit.
 */
#include "state/packing.h"

#include <algorithm>

namespace morva {
namespace {

constexpr int32 kPlace = ItemPacket::PLACE;

int32 roomFor(const ItemPacket& item, const ItemPacket& stack) {
  return stack.IsMargeable(item) ? stack.places() * kPlace - stack.GetNum() : 0;
}

}  // namespace

int32 Packing::placesLeft() const {
  int32 left = _places;
  for (const auto& item : _items) left -= item.places();
  return left;
}

int32 Packing::roomInStacks(const ItemPacket& item, Joins joins) const {
  int32 most = 0, all = 0;
  for (const auto& stack : _items) {
    const int32 room = roomFor(item, stack);
    most = std::max(most, room);
    all += room;
  }
  return joins == AllStacks ? all : most;
}

int32 Packing::room(const ItemPacket& item, Joins joins) const {
  const int32 left = placesLeft();
  // An overfull bag takes nothing, not even what a stack still has room for.
  if (left < 0) return 0;
  return item.IsStackable() ? left * kPlace + roomInStacks(item, joins) : left;
}

bool Packing::add(const ItemPacket& item, int32 count) {
  if (count > room(item)) return false;
  ItemPacket part = item;
  // Each piece is one place's worth at most, and the last one carries the rest.
  for (const int32 most = item.IsStackable() ? kPlace : 1; count > 0; count -= most) {
    if (item.IsStackable()) part.slotnum = int16(std::min(count, most));
    put(part);
  }
  return true;
}

void Packing::put(const ItemPacket& item) {
  const auto stack = std::ranges::max_element(
      _items, {}, [&](const ItemPacket& one) { return roomFor(item, one); });
  // What Marge refuses becomes an entry of its own.
  if (stack == _items.end() || !stack->Marge(item)) _items.push_back(item);
}

void Packing::take(const ItemPacket& item) {
  const auto isOfIt = [&](const ItemPacket& one) {
    return item.IsStackable() ? one.IsMargeable(item) : one.uuid == item.uuid;
  };
  for (int32 left = item.GetNum(); left > 0 && std::ranges::any_of(_items, isOfIt);) {
    const auto least = std::ranges::min_element(
        _items, {}, [&](const ItemPacket& one) { return isOfIt(one) ? one.GetNum() : INT32_MAX; });
    const int32 held = least->GetNum();
    if (held > left)
      least->slotnum = int16(held - left);
    else
      _items.erase(least);
    left -= held;
  }
}

}  // namespace morva
