/*
 * Works out what the player carries from the server's last word in _told and from the counts of
 * what was placed on an island. Whatever changes the sum of these ends in recount(), which
 * rebuilds _items and trims _held to match. Placed counts move from _open through _made and
 * _onTheWay to _stored as a layout is made, sent and answered, and set() then drops the stored
 * ones. Pointers from find() and told() hold only until the bag changes again.
 */
#include "state/bag.h"

#include <algorithm>

namespace morva {
namespace {

constexpr int32 kPlace = ItemPacket::PLACE;

const ItemPacket* in(const std::vector<ItemPacket>& items, int32 uuid) {
  const auto found = std::ranges::find(items, uuid, &ItemPacket::uuid);
  // A uuid of 0 finds nothing, even if an entry bears it.
  return uuid && found != items.end() ? &*found : nullptr;
}

void join(auto& counts, const auto& more) {
  for (const auto& [item, count] : more) counts[item] += count;
}

}  // namespace

// ---- What lies there

const ItemPacket* ItemBag::find(int32 uuid) const { return in(_items, uuid); }

int32 ItemBag::getItemAllSlotNum(int32 itemID) const {
  int32 all = 0;
  for (const auto& item : _items)
    if (item.id == itemID) all += item.GetNum();
  return all;
}

/// An alcrysta's attack is its colour.
int32 ItemBag::getArucristaAllSlotNum(int32 itemID, int32 color) const {
  int32 all = 0;
  for (const auto& item : _items)
    if (item.id == itemID && item.attack == color) all += item.GetNum();
  return all;
}

bool ItemBag::isAddItem(int32 itemID, int32 count) const {
  const auto kind = GetItemData(itemID);
  return kind->isKnown && packing().room(Item(kind)) >= count;
}

void ItemBag::recount() {
  Counts placed = _open;
  // Summed before packing, so that 3 placed in one stage and 3 taken back in another cancel out
  // and touch no stack.
  join(placed, _made), join(placed, _onTheWay), join(placed, _stored);
  Packing now(size, _told);
  for (const auto& [id, count] : placed) {
    const ItemPacket some{
        .id = id, .slotnum = int16(std::abs(count)), .flag = ItemPacket::STACKABLE};
    if (count > 0) now.take(some);
    if (count < 0) now.put(some);
  }
  _items = now.items();
  // Entries without an item have to go first, as the next line reads the item of each one left.
  std::erase_if(_held, [this](const Held& held) { return !find(held.uuid); });
  for (auto& held : _held) held.count = std::min(held.count, find(held.uuid)->GetNum());
}

// ---- The server's word

const ItemPacket* ItemBag::told(int32 uuid) const { return in(_told, uuid); }

ItemPacket* ItemBag::known(int32 uuid) { return const_cast<ItemPacket*>(told(uuid)); }

// Leaves recount() to the caller, so that set() can put many and count once.
void ItemBag::put(const ItemPacket& item) {
  auto* before = known(item.uuid);
  if (!before) return void(_told.push_back(item));
  const int32 lost = before->GetNum() - item.GetNum();
  *before = item;
  if (lost <= 0) return;
  const auto waiting = std::ranges::find(_held, item.uuid, &Held::uuid);
  // What a stack loses comes off its waiting part first: with 21 of 120 waiting, a new total of
  // 110 leaves 11 waiting.
  if (waiting != _held.end() && (waiting->count -= lost) <= 0) _held.erase(waiting);
}

void ItemBag::add(const ItemPacket& item) {
  put(item);
  recount();
}

bool ItemBag::remove(int32 uuid) {
  const auto gone = std::erase_if(_told, [=](const ItemPacket& item) { return item.uuid == uuid; });
  recount();
  return gone > 0;
}

void ItemBag::set(const std::vector<ItemPacket>& all) {
  std::erase_if(_told, [&](const ItemPacket& item) { return !in(all, item.uuid); });
  for (const auto& item : all) put(item);
  // The new listing counts these already; kept, they would be taken off twice. The other three
  // stages still count.
  _stored.clear();
  recount();
}

void ItemBag::SetInOrder() {
  std::ranges::stable_sort(_told, {}, &ItemPacket::id);
  recount();
}

// ---- What didn't fit

/// Of a stack that waits already, all that is new does, too.
void ItemBag::hold(const ItemPacket& item) {
  const auto* before = told(item.uuid);
  if (before && !item.IsStackable()) return;
  const bool waits = before && isHeld(item.uuid);
  // Has to be worked out before put() overwrites what `before` points to. For a stack that is new
  // to the wait, only its last part waits: 250 is 99 + 99 + 52, so 52, and 198 gives 99, not 0.
  int32 more = waits ? item.GetNum() - before->GetNum() : (item.GetNum() - 1) % kPlace + 1;
  put(item);
  for (auto& one : _held) {
    if (one.uuid != item.uuid || one.isGivenUp) continue;
    // With 80 waiting and 30 more, 19 fill this entry up to 99 and the other 11 get an entry of
    // their own below.
    const int32 joins = std::clamp(more, 0, kPlace - one.count);
    one.count += joins, more -= joins;
  }
  for (; more > 0; more -= kPlace) _held.push_back({item.uuid, std::min(more, kPlace)});
  recount();
}

bool ItemBag::isHeld(int32 uuid) const {
  return std::ranges::find(_held, uuid, &Held::uuid) != _held.end();
}

bool ItemBag::isAnyWaiting() const { return !std::ranges::all_of(_held, &Held::isGivenUp); }

void ItemBag::ChangeCramItem(int32 uuid, int32 count, int32 nowUuid, int32 nowCount) {
  const auto held = std::ranges::find_if(
      _held, [=](const Held& one) { return one.uuid == uuid && one.count == count; });
  // The new entry starts as not given up, whatever the old one was.
  if (held != _held.end()) *held = {nowUuid, nowCount};
}

void ItemBag::giveUp(int32 uuid, int32 count) {
  for (auto& held : _held) held.isGivenUp |= held.uuid == uuid && held.count == count;
}

void ItemBag::waitAgain(int32 uuid) {
  for (auto& held : _held) held.isGivenUp &= held.uuid != uuid;
}

void ItemBag::release(int32 uuid) {
  std::erase_if(_held, [=](const Held& held) { return held.uuid == uuid; });
}

bool ItemBag::releaseGivenUp(int32 itemID) {
  return std::erase_if(_held, [=, this](const Held& held) {
    return held.isGivenUp && find(held.uuid)->id == itemID;
  });
}

// ---- What is placed on an island

void ItemBag::place(int32 itemID, int32 count) {
  _open[itemID] += count;
  recount();
}

// These three only move counts on, so the sum stays the same and no recount() is needed. They join
// rather than overwrite, since an earlier layout's counts may still be in the next stage.
void ItemBag::layoutMade() { join(_made, std::exchange(_open, {})); }
void ItemBag::layoutSent() { join(_onTheWay, std::exchange(_made, {})); }
void ItemBag::layoutAnswered() { join(_stored, std::exchange(_onTheWay, {})); }

// _stored stays, because those counts belong to an answered layout and hold until set() brings the
// whole bag.
void ItemBag::forgetLayout() {
  _open.clear(), _made.clear(), _onTheWay.clear();
  recount();
}

}  // namespace morva
