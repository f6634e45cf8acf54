// What the members of a guild keep together. One at a time has it open.
#include "net/packets/guild_storage.h"

#include <fmt/chrono.h>

#include "sampleworld/world/guilds.h"
#include "sampleworld/world/residents.h"
#include "sampleworld/world/storage.h"

namespace morva::sample {
namespace {

constexpr int32 kSlotsOfLevel = 10;

void openStorage(Person& who) {
  // This type stays as it is for somebody without a guild, who gets an empty list.
  StorageListPacket list{.type = 1};
  if (auto* guild = guildOf(who)) {
    const auto opener = who.world().findAnywhere(guild->storageOpener);
    // The mark alone doesn't lock the storage. If the opener can't be found or no longer plays,
    // the next member takes it over; whoever has it open may also open it again.
    const bool isFree = !opener || opener.get() == &who || !plays(*opener);
    list.type = isFree ? StorageListPacket::SUCCESS : StorageListPacket::OPEN_ALREADY;
    if (isFree) guild->storageOpener = who.uuid(), list.itemArray.array = guild->storage.items;
  }
  who.send(list);
}
const auto storageOpening = answers<openStorage>(PI_GuildStrageList);

std::string now() { return fmt::format("{:%Y%m%d %H%M%S}", fmt::gmtime(std::time(nullptr))); }

// Closing and moving both go through this check, so a member whose place was taken over can no
// longer do either.
Guild* openedBy(Person& who) {
  auto* guild = guildOf(who);
  return guild && guild->storageOpener == who.uuid() ? guild : nullptr;
}

void closeStorage(Person& who) {
  if (auto* guild = openedBy(who)) guild->storageOpener = 0;
}
// Also runs when somebody leaves, so that they don't keep the storage to themselves.
const auto storageParting = whenLeaving<closeStorage>(20);
void closeStorageAsked(Person& who) {
  closeStorage(who);
  tellResult(who, PI_GuildStrageClose);
}
const auto storageClosing = answers<closeStorageAsked>(PI_GuildStrageClose);

template <Way way, PacketIdToClient question>
void moveForGuild(Person& who, const GuildStrageDepositPacket& wish) {
  auto* guild = openedBy(who);
  std::optional<ItemPacket> moved;
  if (guild) {
    // The size is worked out anew before each move, because the skill may have been raised or
    // forgotten since: level 3 gives 30 slots.
    guild->storage.size = guild->state.skill.strage * kSlotsOfLevel;
    moved = moveThing(who, &guild->storage, wish.itemuuid, wish.num, way,
                      PI_GuildStorageItemReplace, PI_GuildStorageItemDepletion);
  }
  if (moved) {
    constexpr size_t kRemembered = 200;
    auto& history = guild->history;
    // At 200 entries the oldest go until 199 are left, and the new one makes it 200 again. Only
    // moves that succeeded are written down.
    if (history.size() >= kRemembered)
      history.erase(history.begin(), history.end() - (kRemembered - 1));
    history.push_back({now(), *moved, who.uuid(),
                       way == Way::IntoBox ? GuildStrageItemLogPacket::ACTION_SEND
                                           : GuildStrageItemLogPacket::ACTION_GET});
  }
  // A storage that isn't open and a move that failed get the same answer, 1.
  tellResult(who, question, moved ? 0 : 1);
}
const auto depositingForGuild =
    answers<moveForGuild<Way::IntoBox, PI_GuildStrageDeposit>>(PI_GuildStrageDeposit);
const auto withdrawingFromGuild =
    answers<moveForGuild<Way::OutOfBox, PI_GuildStrageWithdraw>>(PI_GuildStrageWithdraw);

void tellStorageHistory(Person& who) {
  Compressed<GuildStrageItemLogPacket> told;
  // The history can be read without opening the storage; without a guild the list is empty.
  if (const auto* guild = guildOf(who)) told.assign(guild->history.begin(), guild->history.end());
  who.send(PI_GetGuildStrageItemLog, told);
}
const auto historyTelling = answers<tellStorageHistory>(PI_GetGuildStrageItemLog);

}  // namespace
}  // namespace morva::sample
