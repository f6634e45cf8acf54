/*
 * Brings the ways to islands together in one window: the player's own, those of others and the
 * market's. _from is set before InitializeAsync() and decides which panel comes first, whether
 * back() has a panel to return to and what close() does. The player's own island is entered
 * through enter(), while islands of others are left to the windows that list() and searchGoods()
 * open.
 */
#include "island/visit/window_island_move.h"

#include "bridge/connection.h"
#include "foundation/localized_text.h"
#include "island/market/window_island_vendor_search.h"
#include "island/settings/window_island_setting.h"
#include "island/visit/window_island_other_list.h"
#include "net/requests/island.h"
#include "script/ui/script_window.h"
#include "state/customer.h"
#include "state/island.h"
#include "ui/menu_rows.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// The script goes on once the window is closed, and gets 0 whatever the player did there.
Task<int32> openMarket(ScriptWish, Ref<SceneObject> owner) {
  co_await showUntilClosed<WindowIslandMove>({WindowIslandMove::Game_Stall}, owner);
  co_return 0;
}
const auto marketKind = scriptQuestion<openMarket>(TYPE_STALL_SEARCH, {.isForScript = false});

using Settings = IslandCustomerStatusPacket;

// May be null until the settings have come, so users check it or wait for a successful request
// first.
const std::shared_ptr<Settings>& ownSettings() { return customer().part<IslandState>().settings; }

/// An island for one guest is for nobody but its owner.
bool isClosed(const Settings& island) {
  return island.inviteType == Settings::NUMBER && island.number == 1;
}

std::string guestsOf(const Settings& island) {
  constexpr const char* kRules[] = {"", "invit_limi_is_num"_text, "invit_is_party"_text,
                                    "invit_is_friend"_text, "invit_is_guild"_text};
  const bool isEdited =
      NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT || isClosed(island);
  // Has to come before kRules is read, because inviteType is the index there. A type out of range
  // gets the same text as an island that is closed or being built on.
  if (isEdited || island.inviteType < Settings::NUMBER || island.inviteType > Settings::GUILD)
    return getRString("now_creat_mode"_text) + "\n" +
           getRString("change_invit_mode_to_open_island"_text);
  return getRString("now_invit_mode"_text) + "\n" +
         getRString(kRules[island.inviteType], island.number);
}

bool chooseIsland() {
  CreateWindow<WindowIslandMove>({.From = WindowIslandMove::Island});
  return true;
}
const auto inMenus = menuRows({{.id = 38,
                                .list = ISLAND_MOVE_LIST,
                                .label = "island_sub_others"_text,
                                .places = MenuRow::ISLAND,
                                .act = chooseIsland}});

}  // namespace

Task<bool> WindowIslandMove::InitializeAsync() {
  // Waits for the settings so that open() can tell of them at once. The market doesn't show them
  // and skips the wait. If no answer comes, the window opens all the same and showOwnIsland() uses
  // what is there, if anything.
  if (_from != Game_Stall) co_await RequestIslandSettings(whileAlive());
  open(_from == Island ? OTHERS : _from == Game_Stall ? STALLS : OWNER);
  co_return co_await UIHierarchyWindow::InitializeAsync();
}

void WindowIslandMove::open(int32 panel) {
  _panel = panel;
  _title(panel == STALLS ? "islandmovemenu_stall"_text : "island"_text);
  // Shows the one panel whose index is the number asked for, so _panels has to keep the order of
  // the enum.
  for (size_t i = 0; i < _panels.size(); ++i) _panels[i]->show(int32(i) == panel);
  showOwnIsland();
}

void WindowIslandMove::back() {
  // Only who comes from the field began at OWNER and can return to it. From an island or the
  // market the first panel was another, so going back closes the window.
  if (_panel == OWNER || _from != Game)
    close();
  else
    open(OWNER);
}

/// Who comes from the field stands nowhere yet, and goes back there.
void WindowIslandMove::close() {
  if (_from == Game)
    NativeConnection::goToField();
  else
    Destory();
}

// ---- The player's own

void WindowIslandMove::showOwnIsland() {
  if (ownSettings()) _ownIsland(guestsOf(*ownSettings()));
}

Task<> WindowIslandMove::enter(NativeConnection::IslandMode mode) {
  const UntilAnswered block;
  NativeConnection::tellWhyNot(co_await NativeConnection::ownIslandLogin(mode, whileAlive()),
                               object());
}

Task<> WindowIslandMove::invite() {
  UntilAnswered block;
  // Asks anew, since what is known of the settings may be old or not there at all.
  const bool isKnown = co_await RequestIslandSettings(whileAlive());
  // Let go before the message or the login, as enter() blocks again by itself.
  block.release();
  // isKnown is tested first: without an answer there may be no settings to look into.
  const auto message = !isKnown                   ? getRString("timeouted_signal"_text)
                       : isClosed(*ownSettings()) ? getRString("islandmovemenu_only_one") + "\n" +
                                                        getRString("islandmovemenu_cant_invit")
                                                  : "";
  if (message.empty()) co_return co_await enter(NativeConnection::LOGIN_MODE_INVIT);
  tell(message, object());
}

void WindowIslandMove::changeSettings() {
  // Saved runs showOwnIsland(), so the text on the panel follows the new settings.
  CreateWindow<WindowIslandSetting>({.Saved = bind(this, &WindowIslandMove::showOwnIsland)},
                                    object());
}

// ---- Others'

void WindowIslandMove::list(int32 type) {
  // Two panels share this list; only from the market's do its rows lead to stalls as well.
  CreateWindow<WindowIslandOtherList>({.Type = int8(type), .WithStall = _panel == STALLS},
                                      object());
}

void WindowIslandMove::searchGoods() { CreateWindow<WindowIslandVendorSearch>({}, object()); }

}  // namespace morva
