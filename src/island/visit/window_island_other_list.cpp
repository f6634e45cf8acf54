/*
 * Lists the islands of one kind, a page at a time as the server sends them. Every way to a page,
 * be it turning, reloading or a typed number, ends in show(), which asks for it, drops what the
 * player can't visit and fills the rows and the texts below. A tap on a row goes to choose(),
 * which opens the stall or hands the island to visitIsland().
 */
#include "island/visit/window_island_other_list.h"

#include <algorithm>

#include "foundation/localized_text.h"
#include "island/market/window_island_stall.h"
#include "island/visit/visit_island.h"
#include "net/requests/island.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

using Settings = IslandCustomerStatusPacket;

// Indexed by the window's Type, so the order has to follow the numbers of OtherIslandTypePacket.
// The same words head the list and go to the stall's window as Search.
constexpr const char* kOrders[] = {"",
                                   "island_setting_update_order"_text,
                                   "island_setting_party_only"_text,
                                   "island_setting_guild_only"_text,
                                   "island_setting_friend_only"_text,
                                   "islandmovemenu_favorite"_text,
                                   "islandmovemenu_event"_text};

/// Their owners' own, and those that nobody may come to.
bool isLeftOut(const OtherIslandStatusPacket& island) {
  // Looks through all characters of the account, not just the one being played.
  const auto& own = customer().part<AccountAvatars>().uuids;
  return std::ranges::count(own, island.avataruuid) ||
         (island.inviteType == Settings::NUMBER && island.inviteMax == 1);
}

std::string titleOf(const OtherIslandStatusPacket& island) {
  return islandTitle(island.title, island.avatarname);
}

std::string guestRuleOf(const OtherIslandStatusPacket& island) {
  constexpr const char* kRules[] = {
      "", "island_setting_num_limit"_text, "island_setting_party_only"_text,
      "island_setting_friend_only"_text, "island_setting_guild_only"_text};
  // Guards the index into kRules: a type that isn't known leaves the rule empty instead of reading
  // outside the table.
  const bool isKnown =
      island.inviteType >= Settings::NUMBER && island.inviteType <= Settings::GUILD;
  std::string text = getRString("format_oter_island_others"_text,
                                getRString(isKnown ? kRules[island.inviteType] : ""));
  // Only islands with a limit in numbers go on to tell of a password and how many of the places
  // are taken.
  if (island.inviteType != Settings::NUMBER) return text;
  if (island.asksPassword()) text += "    " + getRString("island_setting_key"_text);
  return text + "    " +
         getRString("string_format_value_separator_value_2_digits"_text, island.inviteNum,
                    island.inviteMax);
}

}  // namespace

Task<bool> WindowIslandOtherList::InitializeAsync() {
  _title(kOrders[_data.Type]);
  // Off until the first answer tells how many pages there are.
  _turners(false);
  const bool isReady = co_await UIHierarchyWindow::InitializeAsync();
  // Isn't awaited, so the window is ready before its first page has come.
  show(1);
  co_return isReady;
}

// ---- Pages

Task<> WindowIslandOtherList::show(int32 page) {
  constexpr int32 kMostPages = 150;
  UntilAnswered block;
  const auto told = co_await RequestOtherIslands(_data.Type, _data.WithStall, page, whileAlive());
  block.release();
  if (!told) {
    leaveNote("timeouted_signal"_text);
    co_return Destory();
  }
  // _page changes only now that the answer is here. A reload asks for the same page, so isOther is
  // false and the list stays where the player had scrolled to.
  const bool isOther = std::exchange(_page, page) != page;
  // At least 1, even if the server tells of 0 pages, because turn() divides by it.
  _pages = std::clamp<int32>(told->pageMax, 1, kMostPages);
  auto islands = told->list;
  // Happens after the server has cut the pages, so a page may come out shorter than others or
  // empty, and the text for nothing found then speaks of this page alone.
  std::erase_if(islands, isLeftOut);
  _list->show(
      islands,
      {column(titleOf), column([](const OtherIslandStatusPacket& island) {
         return getRString("format_ouner_island"_text, island.avatarname);
       }),
       column(guestRuleOf), column([this](const OtherIslandStatusPacket& island) {
         return island.avataruuid == _chosen;
       }),
       column([this](const OtherIslandStatusPacket&) { return _data.WithStall; })},
      [this](const OtherIslandStatusPacket& island, ListChoice choice) { choose(island, choice); });
  if (isOther) _list->toStart();
  _emptyText(islands.empty() ? getRString("island_not_found"_text) : "");
  _pageText(fmt::format("{} {}/{}", getRString("island_setting_page"_text), _page, _pages));
  _turners(_pages > 1);
}

// Pages count from 1. Of 5 pages, a step of 1 from the last gives (4 + 5 + 1) % 5 + 1 = 1, and -1
// from the first gives (0 + 5 - 1) % 5 + 1 = 5.
void WindowIslandOtherList::turn(int32 step) { show((_page - 1 + _pages + step) % _pages + 1); }

Task<> WindowIslandOtherList::choosePage() {
  const int32 page = co_await ask<WindowInputNumber>(
      {.WindowTitle = "island_setting_page_select"_text, .Current = _page, .Min = 1, .Max = _pages},
      object());
  co_await show(page);
}

// ---- Going there

void WindowIslandOtherList::choose(const OtherIslandStatusPacket& island, ListChoice choice) {
  // Keeps the owner's uuid rather than the row, so that the mark finds the same island after a
  // reload, wherever it stands then.
  _chosen = island.avataruuid;
  if (choice.action == STALL)
    CreateWindow<WindowIslandStall>({.Island = island, .Search = kOrders[_data.Type]}, object());
  else
    visitIsland(island, object(), whileAlive());
}

}  // namespace morva
