// What a character carries and wears.
#pragma once
#include "net/packets/equipment.h"
#include "net/packets/item.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

struct Bag {
  std::vector<ItemPacket> items;
  EquipChangePacket worn;  // by the items' uuids
  int32 lastUuid = 999;
  int32 size = 50;

  /// Gives its uuid.
  int32 put(ItemPacket item) {
    item.uuid = ++lastUuid;
    items.push_back(item);
    return item.uuid;
  }
  ItemPacket* find(int32 uuid);  // null when it isn't there
  /// The stack that more of these join; null when they need one of their own.
  ItemPacket* stackOf(const ItemPacket& item);
  /// Joins its stack, room or none.
  ItemPacket& add(const ItemPacket& item);
  /// So many of them, or all that there are. Gives what is left of the stack; null is nothing.
  const ItemPacket* remove(int32 uuid, int32 count);
  int32 placesLeft() const;
  bool fits(const ItemPacket& item) const;
  bool wears(int32 uuid) const {
    return std::ranges::find(worn.itemuuid, uuid) != worn.itemuuid.end();
  }
};

/// Whether it is what somebody was shown, or offered. A lock changes nothing, nor does the count.
bool isStill(ItemPacket held, const ItemPacket& shown);
/// As it comes from a shop. Only what stacks can be several.
ItemPacket newItem(int32 id, int32 count = 1);
/// False when there is no room for it.
bool give(Person& who, const ItemPacket& item);
/// Who comes to a place for the first time finds all of this there. False when the bag has no room:
/// then it waits, and the player reads so. `what` is in both languages.
[[nodiscard]] bool findsAtFirst(Person& who, const std::vector<ItemPacket>& things,
                                const char* what);
/// Writes into the player's log what has been given.
void tellGain(Person& who, int32 id, int32 count);
/// So many of them, or all that there are.
void take(Person& who, int32 uuid, int32 count);
/// Tells the player and all who are near what they see of it.
void showWorn(Person& who);
void resizeBag(Person& who, int32 size);
/// A line in the player's log.
void tellNote(Person& who, const std::string& note);

/// Has a thing do this when it is used. It is used up then.
[[nodiscard]] bool whenUsed(int32 item, void (*act)(Person& who));

}  // namespace morva::sample
