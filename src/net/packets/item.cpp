/*
 * Decides whether one item's count may join another's and adds it, with one pair of templates
 * serving both item types through their own IsStackable and IsAlcrista.
 */
#include "net/packets/item.h"

#include "net/packets/codec.h"

namespace morva {
namespace {

// Only the receiving item is asked whether it stacks; an alcrista must also match in attack.
bool stacksWith(const auto& item, const ItemPacket& other) {
  return item.IsStackable() && item.id == other.id &&
         (!item.IsAlcrista() || item.attack == other.attack);
}

bool join(auto& item, const ItemPacket& other) {
  // Added as int32 because 32000 + 1000 = 33000 doesn't survive the cast to int16; join then
  // returns false with slotnum unchanged.
  int32 sum = item.slotnum + other.slotnum;
  if (!item.IsMargeable(other) || sum != int16(sum)) return false;
  item.slotnum = int16(sum);
  return true;
}

}  // namespace

bool ItemPacket::IsMargeable(const ItemPacket& other) const { return stacksWith(*this, other); }
bool ItemPacket::Marge(const ItemPacket& other) { return join(*this, other); }
bool REItemPacket::IsMargeable(const ItemPacket& other) const { return stacksWith(*this, other); }
bool REItemPacket::Marge(const ItemPacket& other) { return join(*this, other); }

template struct Wire<ItemPacket>;
template struct Wire<ItemArray>;
template struct Wire<REItemPacket>;
template struct Wire<REItemArray>;

}  // namespace morva
