/*
 * Plans how chosen items move between the bag and the boxes; nothing is sent from here. Both plans
 * book each chosen thing under a wish, then cut it into moves that point back to that wish by
 * index. Room is tried out on Packing copies, so what one move fills is no longer free for the
 * next. The moves are sorted by box at the end, while the wishes must keep their order because the
 * moves hold their indexes.
 */
#include "features/storage/transfer.h"

#include <algorithm>
#include <map>
#include <ranges>

#include "state/bag.h"

namespace morva {
namespace {

constexpr int32 kFullStack = ItemPacket::PLACE;

// Gives an index and not a pointer, as later inserts may move the wishes in memory. Choosing 3 and
// then 2 of things that show as one makes a single wish with 5 wanted.
size_t wishFor(StorageTransfer& transfer, const Chosen& chosen) {
  auto& wishes = transfer.wishes;
  auto known = std::ranges::find_if(
      wishes, [&](const auto& wish) { return isSameInStorage(*wish.item, *chosen.item); });
  if (known == wishes.end()) known = wishes.insert(known, {.item = chosen.item});
  known->wanted += chosen.count;
  return size_t(known - wishes.begin());
}

/// In parts of a place each.
void plan(StorageTransfer& transfer, size_t wish, int32 box, int32 uuid, int32 count) {
  transfer.wishes[wish].planned += count;
  // If a place held 100, a count of 250 would become moves of 100, 100 and 50; a count of 0 adds
  // none.
  for (; count > 0; count -= kFullStack)
    transfer.moves.push_back({box, uuid, std::min(count, kFullStack), wish});
}

std::vector<const StoredItem*> sameAs(const Item& item, const std::vector<StoredItem>& stored) {
  std::vector<const StoredItem*> same;
  for (const auto& one : stored)
    if (isSameInStorage(*one.item, item)) same.push_back(&one);
  std::ranges::stable_sort(same, {}, &StoredItem::box);
  return same;
}

StorageTransfer inOrder(StorageTransfer transfer) {
  std::ranges::stable_sort(transfer.moves, {}, &StorageTransfer::Move::box);
  return transfer;
}

}  // namespace

bool StorageTransfer::hasMoved() const {
  return std::ranges::any_of(wishes, [](const Wish& wish) { return wish.done > 0; });
}

int32 StorageTransfer::missingPlaces() const {
  int32 places = 0;
  // What is gone needs no place; of things that don't stack, each piece left behind needs its own.
  for (const auto& [item, wanted, planned, done, isGone] : wishes)
    if (!isGone) places += item->isStackable() ? ItemBag::places(wanted - done) : wanted - done;
  return places;
}

StorageTransfer planDeposit(const std::vector<Chosen>& chosen, std::vector<Packing> boxes) {
  StorageTransfer transfer;
  std::vector<Chosen> whole;  // the parts of a stack are one again
  for (const auto& one : chosen) {
    const auto known = std::ranges::find_if(whole, [&](const Chosen& other) {
      return one.item->isStackable() && other.item->uuid == one.item->uuid;
    });
    known == whole.end() ? whole.push_back(one) : void(known->count += one.count);
  }
  for (const auto& [item, count] : whole) {
    const size_t wish = wishFor(transfer, {item, count});
    int32 left = count;
    const auto fill = [&](auto&& roomIn) {  // stack by stack, or place by place
      // The same box is asked again after each put, until it has no room or nothing is left: a
      // part of 0 ends the loop.
      for (size_t box = 0; box < boxes.size(); ++box)
        while (const int32 part = std::min(left, roomIn(boxes[box]))) {
          plan(transfer, wish, int32(box), item->uuid, part);
          ItemPacket placed = *item;
          // The copy must carry the part alone, or the box would count the whole stack as put in.
          if (placed.IsStackable()) placed.slotnum = int16(part);
          boxes[box].put(placed);
          left -= part;
        }
    };
    if (item->isStackable()) fill([&](const Packing& box) { return box.roomInStacks(*item); });
    const int32 place = item->isStackable() ? kFullStack : 1;
    // Starts with what the stacks could not take, and fills at most one place at a time.
    fill([&](const Packing& box) { return std::min(box.room(*item), place); });
  }
  return inOrder(std::move(transfer));
}

StorageTransfer planWithdrawal(const std::vector<Chosen>& chosen,
                               const std::vector<StoredItem>& stored, Packing bag) {
  StorageTransfer transfer;
  for (const auto& [item, count] : chosen) {
    const size_t wish = wishFor(transfer, {item, count});
    const auto same = sameAs(*item, stored);
    int32 there = 0;
    for (const auto* stack : same) there += stack->count;
    // Too few are left, so nothing of this choice is planned, not even the part that is there.
    if (there < count) {
      transfer.wishes[wish].isGone = true;
      continue;
    }
    // What the bag has no room for stays unplanned, so planned can end below wanted. Adding the
    // rest to the copy of the bag leaves less room for the next choice.
    int32 left = std::min(count, bag.room(*item));
    bag.add(*item, left);
    const auto take = [&](const StoredItem* stack) {
      const int32 part = std::min(stack->count, left);
      plan(transfer, wish, stack->box, stack->item->uuid, part);
      left -= part;
    };
    // Stacks are emptied from the last box back, other things taken from the first box on. With 5
    // in box 0 and 3 in box 2, taking 4 of a stack plans 3 from box 2 and 1 from box 0.
    if (item->isStackable())
      std::ranges::for_each(same | std::views::reverse, take);
    else
      std::ranges::for_each(same, take);
  }
  return inOrder(std::move(transfer));
}

}  // namespace morva
