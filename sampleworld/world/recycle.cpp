// Finery is given back for something else.
#include "net/packets/bag.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/status.h"
#include "state/exp_table.h"
#include "state/master/item.h"

namespace morva::sample {
namespace {

/// As the menu promises it.
int32 experienceFor(const Person& who, const ItemPacket& item) {
  // Takes a hundredth of what the next level needs, but at least 100 for each level, and then the
  // share. With 50000 to go at level 10 that is max(500, 1000) = 1000, which makes 1300 for a body
  // and 950 for other things.
  const int32 type = masterNumber("ItemMaster", item.id, "Type");
  const bool isBody = type == ItemDB::TYPE_BODY || type == ItemDB::TYPE_ISLAND_BODY;
  const int64 share = isBody ? 130 : 95, level = who.figure.level;  // percent
  return int32(share * std::max<int64>(getNextExp(int32(level)) / 100, level * 100) / 100);
}

void recycle(Person& who, const RecycleAvatarPacket& wish) {
  constexpr int32 kCoins = 300;
  const auto* item = who.part<Bag>().find(wish.itemuuid);
  const ItemPacket other{.id = wish.value, .slotnum = 1, .flag = ItemPacket::STACKABLE};
  // The order matters: give already hands over the new item, so it must come after all tests of
  // the old one. If it fails, the old item stays.
  const bool may = item && !item->IsStackable() && !item->IsLock() &&
                   (wish.type != RecycleAvatarPacket::ITEM || give(who, other));
  if (may) {
    if (wish.type == RecycleAvatarPacket::REZUV) who.part<Purse>().coins += kCoins;
    // Reads the item, so it has to come before take removes it.
    if (wish.type == RecycleAvatarPacket::EXPERIENCE)
      gainExperience(who, experienceFor(who, *item), Deed::Recycling);
    take(who, wish.itemuuid, 1);
    tellStatus(who);
  }
  tellResult(who, PI_RecycleAvatar, may ? 0 : 1);
}
const auto recycling = answers<recycle>();

}  // namespace
}  // namespace morva::sample
