// The guild's storage beside the player's bag: what is chosen in one goes to the other. The server
// keeps it from all other members while this page is there.
#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "features/guild/answers.h"
#include "features/guild/rights.h"
#include "features/item/item_inventory_display.h"
#include "features/storage/box_items.h"
#include "foundation/localized_text.h"
#include "net/requests/guild_storage.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/guild_storage.h"
#include "state/news.h"
#include "ui/awaited.h"
#include "ui/paged_menu.h"
#include "ui/window_creater.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

constexpr const char* kStorageTitle = "guild_skill_storage"_text;
// Ten minutes without a touch.
constexpr double kIdleSeconds = 600;

/// The numbers mean the same in all answers.
const char* refusal(int32 result) {
  // Read both for the answer to opening and for the result of a move; whatever isn't OPEN_ALREADY
  // gets the general text.
  return result == StorageListPacket::OPEN_ALREADY ? "guild_storage_in_use"_text
                                                   : "guild_error"_text;
}

const StorageBox& guildStorage() { return customer().part<GuildStorage>().box; }

// Opening and the watch for idleness run side by side from the start, and each can end the page
// through leave(). Moves go through the inventory's callback, and the listeners redraw the page
// when the guild or the items change.
class GuildStoragePage : public Component {
 public:
  void onStart() override {
    for (auto change : {CHANGE_FLAG::GUILD, CHANGE_FLAG::ITEM})
      onChange(change).add(_listening, bind(this, &GuildStoragePage::show));
    open();
    closeWhenIdle();
  }
  void onDestroy() override {
    // Also reached while the opening is still unanswered, as _isOpen is true by then.
    if (_isOpen) CloseGuildStorage();
  }

  void choose(ButtonExpansionGroup::ButtonData way) {
    using enum ItemBag::Filter;
    using enum ItemBag::Menu;
    // The first button is the way into the storage, any other the way out. The callback below
    // keeps this value, so a move goes the way that was chosen when its list was set up.
    const bool isDeposit = way.index == 0;
    ItemInventorySettingGroup settings{
        .ActiveCategoryList = {MENU_HEAL, MENU_USE, MENU_COLLECT, MENU_EQUIP, MENU_CRYSTA},
        .ActiveFunctionList = {ItemInventoryDisplay::Preview, ItemInventoryDisplay::SelectItem},
        .ItemListFilter = MENU_FILTER_TRADEABLE | MENU_FILTER_EQUIP | MENU_FILTER_DISPOSEABLE |
                          MENU_FILTER_SEAL | MENU_FILTER_DRESSUP | MENU_FILTER_WEAPON_ISCRYSTA,
        .SelectItemCallBack = [this, isDeposit](ItemRef item,
                                                int32 count) { move(item, count, isDeposit); },
        .UseItemNameColorType = StorageColor};
    // The bag's own items can also be disposed of and locked here. For the way out the list is
    // replaced by what lies in the storage, read anew at each call.
    if (isDeposit)
      for (auto more : {ItemInventoryDisplay::Dispose, ItemInventoryDisplay::Lock})
        settings.ActiveFunctionList.push_back(more);
    else
      settings.ItemList = [](int32 category) { return itemsOf(guildStorage(), category); };
    _inventory->SettingItemInventory(std::move(settings));
  }
  void openHistory() {
    WindowCreater::LoadWindowTemplateAsync("UI_Window_GuildStorageUsageHistory", object(), {});
  }

  MEMBERS(GuildStoragePage, Component, _ways, _inventory, _fill, choose, openHistory)

 private:
  void show() {
    // Places taken, then all places: with 100 slots and 30 left it reads "70 / 100".
    _fill(fmt::format("{} / {}", guildStorage().slots - guildStorage().packing().placesLeft(),
                      guildStorage().slots));
    _inventory->refresh();
  }

  /// Until the server has refused it, it may be open.
  Task<> open() {
    // Set before the request goes out, so that a page destroyed in the meantime still closes the
    // storage.
    _isOpen = true;
    const auto answer = co_await awaited(OpenGuildStorage(whileAlive()));
    if (answer && answer->type == StorageListPacket::SUCCESS) {
      _ways->OnButton_Select(0);
      co_return show();
    }
    // No answer leaves it true, and onDestroy() closes the storage to be sure; a refusal makes it
    // false, as there is nothing to close. Only a refusal is explained to the player.
    _isOpen = !answer;
    leave(answer ? refusal(answer->type) : nullptr);
  }
  Task<> closeWhenIdle() {
    // 0 stands for not yet begun: the first check puts the present time here, so the wait counts
    // from then and not from the clock's start.
    double touched = 0;
    co_await until(
        [&] {
          if (!input().touches().empty() || touched == 0) touched = clock().frameTime();
          return clock().frameTime() - touched >= kIdleSeconds;
        },
        whileAlive());
    leave("guild_storage_idle"_text);
  }
  void leave(const char* why) {
    auto& menu = *object().findAbove<PagedMenu>();
    // Shown on the menu's object instead of this page's, because the next line turns to another
    // page. Without a reason the page changes silently.
    if (why) tell(why, menu.object(), kStorageTitle);
    menu.openPage("UI_Guild_Notice");
  }

  Task<> move(ItemRef item, int32 count, bool isDeposit) {
    const char* full = isDeposit ? "guild_storage_full"_text : "item_cram_title"_text;
    const Packing to = isDeposit ? guildStorage().packing() : customer().part<ItemBag>().packing();
    // What is put in may spread over all stacks, but what is taken out has to fit by the rule for
    // one stack.
    const auto joins = isDeposit ? Packing::AllStacks : Packing::OneStack;
    // If 50 are chosen and 20 fit, the player is asked about the 20 and the packet carries 20.
    // With no room at all there is only the notice.
    const int32 room = std::min(count, to.room(*item, joins));
    if (room == 0) co_return co_await tell(full, object(), kStorageTitle);
    if (room < count &&
        !co_await agrees(getRString(full) + "\n" + getRString("guild_storage_part"_text, room),
                         object(), kStorageTitle))
      co_return;
    const GuildStrageDepositPacket what{item->uuid, int16(room)};
    const auto answer = co_await awaited(
        isDeposit ? DepositForGuild(what, whileAlive()).named("guild_storage_put"_text)
                  : WithdrawFromGuild(what, whileAlive()).named("guild_storage_take"_text));
    // A late refusal isn't shown here.
    if (answer->result != 0 && !answer.isLate)
      co_await tell(refusal(answer->result), object(), kStorageTitle);
  }

  Ref<ButtonExpansionGroup> _ways;  // into the storage, and out of it
  Ref<ItemInventoryDisplay> _inventory;
  UIEvent<std::string> _fill;
  // True from the request until a refusal, which is longer than the storage is known to be open.
  bool _isOpen = false;
};

}  // namespace
}  // namespace morva
