// Who has put what into the guild's storage, and who has taken it.
#include "bridge/chara_id.h"
#include "features/items/item_row.h"
#include "foundation/calendar.h"
#include "foundation/localized_text.h"
#include "net/requests/guild_storage.h"
#include "state/customer.h"
#include "state/guild.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {
namespace {

using StorageDeed = GuildStrageItemLogPacket;

/// It comes as "20261203 081500", in universal time.
std::string whenDone(const StorageDeed& entry) {
  constexpr std::pair<int32, std::pair<size_t, size_t>> kFields[] = {
      {Calendar::YEAR, {0, 4}},
      {Calendar::MONTH, {4, 2}},
      {Calendar::DAY_OF_MONTH, {6, 2}},
      {Calendar::HOUR_OF_DAY, {9, 2}},
      {Calendar::MINUTE, {11, 2}}};
  auto time = Calendar::getInstance();
  time.Clear();
  for (const auto& [field, part] : kFields) {
    int32 value = 0;
    const auto [start, length] = part;
    const char* text = entry.date.data() + start;
    if (entry.date.size() < start + length ||
        std::from_chars(text, text + length, value).ptr != text + length)
      return entry.date;
    time.set(field, value);
  }
  time.ToLocalTime();
  return time.GetDateTimeText("yyyy/MM/dd HH:mm");
}

std::string whoDid(const StorageDeed& entry) {
  const auto* member = customer().part<Guild>().find(entry.avatarUuid);
  return member ? ConvertCharaID::getName(member->name, member->avataruuid) : "";
}

std::string whatWasDone(const StorageDeed& entry) {
  const Item item(entry.itemData);
  const std::string count = item.isStackable() ? fmt::format(" ×{}", item.slotnum) : "";
  return getRString(entry.actionCode == StorageDeed::ACTION_SEND ? "guild_storage_put"_text
                                                                 : "guild_storage_take"_text) +
         "  " + itemName(item, StallColor) + count;
}

class WindowGuildStorageUsageHistory : public UIHierarchyWindow {
 public:
  void onStart() override { ask(); }
  void ask() { askAsync(); }

  MEMBERS(WindowGuildStorageUsageHistory, UIHierarchyWindow, _list, ask)

 private:
  Task<> askAsync() {
    const auto history = co_await awaited(RequestGuildStorageHistory(whileAlive()));
    if (history) _list->show(*history, {column(whatWasDone), column(whoDid), column(whenDone)});
  }

  Ref<ListScroll> _list;
};

}  // namespace
}  // namespace morva
