// The guild's storage, while the player has it open.
#include "state/guild_storage.h"

#include "net/on.h"
#include "net/packets/bag.h"
#include "net/packets/guild_storage.h"
#include "state/customer.h"
#include "state/guild.h"

namespace morva {
namespace {

StorageBox& guildBox() { return customer().part<GuildStorage>().box; }

void ReceiveGuildStorage(const StorageListPacket& list) {
  // Any other type leaves the box as it was.
  if (list.type != StorageListPacket::SUCCESS) return;
  // The size comes from the guild's skill as known at this moment, so the guild's state has to
  // arrive before the list. Level 3 gives three times kSlotsOfLevel, level 0 no slots at all. A
  // skill packet that comes later doesn't resize the box by itself.
  const int32 level = customer().part<Guild>().state.skill.strage;
  guildBox() = {.slots = level * GuildStorage::kSlotsOfLevel, .items = list.itemArray.array};
}
const auto guildStorage = on<ReceiveGuildStorage>();

void ReceiveGuildStorageItem(const ItemPacket& item) {
  guildBox().put(item);
  customer().raise(CHANGE_FLAG::GUILD);
}
const auto guildStorageItem = on<ReceiveGuildStorageItem>(PI_GuildStorageItemReplace);

void ReceiveGuildStorageLoss(const ItemUuidPacket& gone) {
  guildBox().remove(gone.itemuuid);
  customer().raise(CHANGE_FLAG::GUILD);
}
const auto guildStorageLoss = on<ReceiveGuildStorageLoss>(PI_GuildStorageItemDepletion);

}  // namespace
}  // namespace morva
