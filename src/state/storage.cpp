/*
 * Keeps the client's picture of the storage in step with what the server reports. StorageBox holds
 * the items of a single box, while Storage::all lists those of all boxes, each with its box
 * number. deposited and withdrawn replay a wish entry by entry: taken cuts off the part that
 * moves, under its new uuid, and rest tells what stays behind. The available boxes are expected to
 * come first, as resize lays them out.
 */
#include "state/storage.h"

#include <algorithm>

namespace morva {
namespace {

/// What leaves a stack or is all there is of it; none when there is less.
std::optional<ItemPacket> taken(const ItemPacket* from, int32 count, int32 newUuid) {
  // A count below 1 or above what is there gives none, which makes the whole move fail.
  if (!from || count < 1 || from->GetNum() < count) return {};
  ItemPacket part = *from;
  part.uuid = newUuid;
  if (part.IsStackable()) part.slotnum = int16(count);
  return part;
}

/// A stack that has lost some; none when it has lost all.
std::optional<ItemPacket> rest(const ItemPacket& of, int32 count) {
  // What doesn't stack leaves as a whole, so nothing remains of it whatever the count.
  ItemPacket left = of;
  left.slotnum = int16(left.slotnum - count);
  return of.IsStackable() && left.slotnum > 0 ? std::optional(left) : std::nullopt;
}

auto isIn(int32 box, int32 uuid) {
  return [=](const NewStrageItemPacket& one) {
    return one.strageindex == box && one.itemPacket.uuid == uuid;
  };
}

}  // namespace

void StorageBox::put(const ItemPacket& item) {
  // The uuid decides: a known item is replaced in its place, so the order of the others stays.
  const auto known = std::ranges::find(items, item.uuid, &ItemPacket::uuid);
  if (known == items.end())
    items.push_back(item);
  else
    *known = item;
}

void StorageBox::remove(int32 uuid) {
  std::erase_if(items, [=](const ItemPacket& item) { return item.uuid == uuid; });
}

int32 Storage::size() const {
  int32 slots = 0;
  for (const auto& box : boxes) slots += box.slots;
  return slots;
}

void Storage::resize(int32 slots) {
  // Has to be settled before the loop, which uses slots up. 250 slots make boxes of 100, 100 and
  // 50, emptied for new contents; the later ones lose their slots but keep name and items. A total
  // below 1 empties all of them.
  const bool isGone = slots < 1;
  for (auto& box : boxes) {
    if (slots > 0 || isGone) box = {};
    box.slots = std::clamp(slots, 0, MAX_STORAGE_STACK);
    slots -= box.slots;
  }
}

int32 Storage::available() const {
  return int32(std::ranges::count_if(boxes, [](auto& box) { return box.slots > 0; }));
}

std::vector<Packing> Storage::packing() const {
  std::vector<std::vector<ItemPacket>> items{size_t(available())};
  // A negative box number becomes huge as size_t, so this one comparison drops it along with items
  // in boxes that have no slots.
  for (const auto& [box, item] : all)
    if (size_t(box) < items.size()) items[size_t(box)].push_back(item);
  std::vector<Packing> packed;
  // The size is read before the new element is added, so it is the number of the box being packed.
  for (auto& held : items) packed.emplace_back(boxes[packed.size()].slots, std::move(held));
  return packed;
}

StorageBox* Storage::find(int32 box) {
  // The cast turns negative numbers into huge ones, which also end in null.
  return size_t(box) < boxes.size() ? &boxes[size_t(box)] : nullptr;
}

bool Storage::deposited(const NewStrageDepositPacket& wish, const std::vector<int32>& uuids,
                        ItemBag& bag) {
  // The new uuids belong to the entries by position. A mismatch is found before anything moves,
  // whereas a false from within the loop leaves the earlier entries moved.
  if (wish.array.size() != uuids.size()) return false;
  for (size_t i = 0; i < uuids.size(); ++i) {
    const auto& [box, uuid, count] = wish.array[i];
    const auto* held = bag.told(uuid);
    const auto part = taken(held, count, uuids[i]);
    if (!part) return false;
    // The server may have given the uuid of a stack that is already in the box: 3 put on 5 make 8
    // there, and no second entry.
    const auto stack = std::ranges::find_if(all, isIn(box, part->uuid));
    if (stack != all.end() && part->IsStackable())
      stack->itemPacket.slotnum = int16(stack->itemPacket.slotnum + count);
    else
      all.push_back({box, *part});
    if (const auto left = rest(*held, count))
      bag.add(*left);
    else
      bag.remove(uuid);
  }
  return true;
}

bool Storage::withdrawn(const NewStrageWithdrawPacket& wish, const std::vector<int32>& uuids,
                        ItemBag& bag) {
  if (wish.array.size() != uuids.size()) return false;
  for (size_t i = 0; i < uuids.size(); ++i) {
    const auto& [box, uuid, count] = wish.array[i];
    const auto stored = std::ranges::find_if(all, isIn(box, uuid));
    auto part = taken(stored == all.end() ? nullptr : &stored->itemPacket, count, uuids[i]);
    if (!part) return false;
    // The bag may already hold a stack with the new uuid. Taking 4 of 10 when it holds 3 hands the
    // bag 7 and leaves 6 in the box.
    if (const auto* held = bag.told(part->uuid); held && part->IsStackable())
      part->slotnum = int16(part->slotnum + held->slotnum);
    bag.add(*part);
    // Reckoned from count and not from the part, whose number may include the bag's by now.
    if (const auto left = rest(stored->itemPacket, count))
      stored->itemPacket = *left;
    else
      all.erase(stored);
  }
  return true;
}

}  // namespace morva
