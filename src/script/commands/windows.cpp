// Commands that open a window and wait until the player is done with it.
#include "engine/base/log.h"
#include "presentation/script/script_log.h"
#include "script/engine/interpreter.h"
#include "script/engine/messages.h"

namespace morva {
namespace {

void open(Run& run, int32 type, PHASE_SC wait, ScriptWish wish = {}) {
  run.script.window.open(type, std::move(wish));
  run.waitFor(wait);
}

/// What the player does there is the server's to have.
void openForServer(Run& run, int32 type, PHASE_SC wait, ScriptWish wish = {}) {
  run.script.history.findServerCommand();
  run.script.history.sendServerProcess();
  open(run, type, wait, std::move(wish));
}

/// In place of what was said.
void openAlone(Run& run, int32 type, ScriptWish wish = {}) {
  if (pageOf(run.script)) closeSpeech();
  open(run, type, PHASE_SC_SHOP, std::move(wish));
}

void openShop(Run& run, int32 shop) {
  // readShops takes no more than 10 shops from a file, so these numbers can't collide with an
  // index into the field's list. They are tried first, since the range check below would turn them
  // away.
  constexpr std::pair<int32, ScriptWindowType> kElsewhere[] = {
      {100, TYPE_STORAGE}, {120, TYPE_STALL_SEARCH}, {140, TYPE_GUILD_SHOP}};
  for (const auto& [number, type] : kElsewhere)
    if (shop == number) return openAlone(run, type);
  // A negative number becomes a huge size_t, so one comparison catches both ends: -1 fails just as
  // 10 does in a field of 10 shops. The command then ends without a window or a wait.
  if (size_t(shop) >= run.script.field.shops.size()) return;
  openAlone(run, TYPE_SHOP, {shop});
}
const auto shops = commands<openShop>(113, 114, Numbered{111});

/// Who may not choose has chosen 0.
void askNumber(Run& run, int32 most) {
  constexpr int32 kMost = 127;
  run.script.window.close();
  // A most of 500 is cut to 127. With 0 or less no window opens, and as the one before was closed
  // above, none is left; the wait below begins all the same.
  if (most > 0) run.script.window.open(TYPE_SELECTCT, {std::min(most, kMost)});
  if (auto page = pageOf(run.script)) page->setNoButtonMode();
  run.waitFor(PHASE_SC_GETCT);
}
const auto numberWindows = command<askNumber>(176, masked);

void foundGuild(Run& run, int32, int32, int32) {
  openForServer(run, TYPE_GUILD_CREATION, PHASE_SC_SHOP);
}
const auto guilds = command<foundGuild>(174);

void tellFortune(Run& run, uint8, int32) { openForServer(run, TYPE_FORTUNE, PHASE_SC_FORTUNE); }
const auto fortunes = command<tellFortune>(199);

void chooseJourney(Run& run, int32 type) {
  open(run, type, PHASE_SC_SELECT_WARP, {run.value(Variables::SCRIPT_FLOOR_CLEAR_COUNT)});
}
const auto journeys = command<chooseJourney>(327);

void showRaid(Run& run, int32) { open(run, TYPE_DAILYRAID, PHASE_SC_DAILYRAID); }
const auto raidWindows = command<showRaid>(343, masked);

/// Without all of its texts there is nothing to show, nor anybody to wait for.
void showResult(Run& run, int32 first, int32 second, int32 third, int32 rank) {
  run.waitFor(PHASE_SC_DEF_MENU);
  ScriptWish wish{run.value(rank)};
  // The rank is looked up as a number, but these three must name text variables, whose contents go
  // into the wish in this order.
  for (int32 text : {first, second, third}) {
    if (!Variables::isStr(text)) return logWarning("a result shows texts, and {} is none", text);
    wish.texts.push_back(run.variables().getStr(text));
  }
  run.script.window.open(TYPE_RESULT_UI, std::move(wish));
}
const auto resultWindows = command<showResult>(384);

void openSmith(Run& run, std::string title, int32 recipes) {
  open(run, TYPE_STRENGTH_AND_PRODUCTION, PHASE_SC_DEF_MENU, {recipes, {std::move(title)}});
}
const auto smiths = command<openSmith>(388);

// The window type is fixed at compile time, and the parameters after it become the wish. With
// int32 one number is passed on; without it, as for the jukebox, the braces are empty and so is
// the wish.
template <ScriptWindowType type, class... Number>
void openFor(Run& run, Number... number) {
  open(run, type, PHASE_SC_DEF_MENU, {number...});
}
const auto games = command<openFor<TYPE_GUILD_MINIGAME, int32>>(390);
const auto jukeboxes = command<openFor<TYPE_GUILD_JUKEBOX>>(393);
const auto crystas = command<openFor<TYPE_GENERATE_RELIC_CRYSTA, int32>>(396);

}  // namespace
}  // namespace morva
