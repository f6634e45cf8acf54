// Who has put what into the guild's storage, and who has taken it.
#include "bridge/chara_id.h"
#include "features/mail/mail.h"
#include "foundation/calendar.h"
#include "foundation/localized_text.h"
#include "net/requests/guild_storage.h"
#include "state/customer.h"
#include "state/guild.h"
#include "ui/awaited.h"
#include "ui/items/item_row.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {
namespace {

using StorageDeed = GuildStrageItemLogPacket;

/// By the same clock as the mails.
std::string whenDone(const StorageDeed& entry) {
  // A date that can't be read is shown as it came.
  if (!Calendar::read(entry.date)) return entry.date;
  return mailTime(entry.date).GetDateTimeText("yyyy/M/d H:mm:ss");
}

// Someone who isn't among the guild's members has no name to look up here, so the character's ID
// made from the UUID stands in for it.
std::string whoDid(const StorageDeed& entry) {
  const auto* member = customer().part<Guild>().find(entry.avatarUuid);
  return member ? ConvertCharaID::getDistinctName(member->name, member->avataruuid)
                : getRString("chara_id_format"_text, ConvertCharaID::getID(entry.avatarUuid));
}

// An action that is neither putting nor taking leaves out the deed and its two spaces; the item is
// named all the same. A stack of 5 ends in " ×5", while what can't be stacked has no number.
std::string whatWasDone(const StorageDeed& entry) {
  const Item item(entry.itemData);
  const std::string count = item.isStackable() ? fmt::format(" ×{}", item.slotnum) : "";
  const char* deed = entry.actionCode == StorageDeed::ACTION_SEND  ? "guild_storage_put"_text
                     : entry.actionCode == StorageDeed::ACTION_GET ? "guild_storage_take"_text
                                                                   : nullptr;
  return (deed ? getRString(deed) + "  " : "") + itemName(item, StallColor) + count;
}

class WindowGuildStorageUsageHistory : public UIHierarchyWindow {
 public:
  void onStart() override { ask(); }
  // Starts the request and doesn't wait for it; the list is filled when the answer comes.
  void ask() { askAsync(); }

  MEMBERS(WindowGuildStorageUsageHistory, UIHierarchyWindow, _list, ask)

 private:
  Task<> askAsync() {
    const auto history = co_await awaited(RequestGuildStorageHistory(whileAlive()));
    // Without an answer the list isn't touched. The columns are what was done, by whom and when.
    if (history) _list->show(*history, {column(whatWasDone), column(whoDid), column(whenDone)});
  }

  Ref<ListScroll> _list;
};

}  // namespace
}  // namespace morva
