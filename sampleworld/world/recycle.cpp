// Finery is given back for something else.
#include "net/packets/bag.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

void recycle(Person& who, const RecycleAvatarPacket& wish) {
  constexpr int32 kCoins = 300, kPoints = 5000;
  const auto* item = who.part<Bag>().find(wish.itemuuid);
  const ItemPacket other{.id = wish.value, .slotnum = 1, .flag = ItemPacket::STACKABLE};
  const bool may = item && !item->IsStackable() && !item->IsLock() &&
                   (wish.type != RecycleAvatarPacket::ITEM || give(who, other));
  if (may) {
    if (wish.type == RecycleAvatarPacket::REZUV) who.part<Purse>().coins += kCoins;
    if (wish.type == RecycleAvatarPacket::EXPERIENCE) who.part<Experience>().points += kPoints;
    take(who, wish.itemuuid, 1);
    tellStatus(who);
  }
  tellResult(who, PI_RecycleAvatar, may ? 0 : 1);
}
const auto recycling = answers<recycle>();

}  // namespace
}  // namespace morva::sample
