/*
 * Lets the owner change the island's title, password, visitor limit and rule of entry.
 * InitializeAsync() fetches the settings and fills the fields; save() checks the title, fetches
 * the settings once more and sends everything together. Lists work with positions from 0, so the
 * lowest setting value is taken off on the way in and added again on the way out. _accepted holds
 * the last title that passed the check, and _isRefusing lets save() see that a refusal is still on
 * screen.
 */
#include "island/settings/window_island_setting.h"

#include "bridge/connection.h"
#include "foundation/localized_text.h"
#include "net/requests/island.h"
#include "state/customer.h"
#include "state/island.h"
#include "text/typed_text.h"
#include "text/word_check.h"
#include "ui/awaited.h"
#include "ui/menu_rows.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

using Settings = IslandCustomerStatusPacket;

bool isOwner() {
  using namespace NativeConnection;
  return islandScene() == ISLAND_SCENE_EDIT || islandScene() == ISLAND_SCENE_MYINVIT;
}
constexpr MenuRow::Condition kOwner{isOwner, "only_as_owner"_text};
bool changeIsland() {
  CreateWindow<WindowIslandSetting>({});
  return true;
}
const auto inMenus = menuRows({{.id = 32,
                                .list = ISLAND_SETTING_LIST,
                                .label = "island_sub_name"_text,
                                .places = MenuRow::ISLAND,
                                .act = changeIsland,
                                .only = &kOwner}});

}  // namespace

Task<bool> WindowIslandSetting::InitializeAsync() {
  UntilAnswered block;
  const bool isKnown = co_await RequestIslandSettings(whileAlive());
  // Released as soon as the answer is in, so that the block doesn't last through the rest of the
  // setup.
  block.release();
  if (!isKnown) {
    leaveNote("timeouted_signal"_text);
    Destory();
    co_return false;
  }
  const Settings& now = *customer().part<IslandState>().settings;
  _accepted = now.title;
  _title->setTextSilently(now.title);
  _password->setTextSilently(now.password);
  std::vector<std::string> limits;
  for (int32 limit = Settings::NUM_MIN; limit <= Settings::NUM_MAX; ++limit)
    limits.push_back(std::to_string(limit));
  _limit->offer(std::move(limits), now.number - Settings::NUM_MIN);
  // The order has to follow the values of inviteType from NUMBER on, as only the position is
  // turned back into a value.
  _rule->offer({"island_setting_num_limit"_text, "island_setting_party_only"_text,
                "island_setting_friend_only"_text, "island_setting_guild_only"_text},
               now.inviteType - Settings::NUMBER, bind(this, &WindowIslandSetting::showRule));
  // Sets the number field to fit the stored rule before the player has chosen anything.
  showRule(_rule->chosen());
  co_return co_await UIHierarchyWindow::InitializeAsync();
}

void WindowIslandSetting::showRule(int32 rule) {
  // True only for the first rule, position 0, the one that goes by number.
  _numbered(rule + Settings::NUMBER == Settings::NUMBER);
}

Task<> WindowIslandSetting::checkTitle(std::string typed) {
  if (mayBeNamed(typed)) {
    _accepted = typed;
    co_return;
  }
  // The field goes back to the last good title before the message opens, so a refused one doesn't
  // stay in it.
  _title->setTextSilently(_accepted);
  _isRefusing = true;
  co_await tell("island_cant_use_title"_text, object());
  _isRefusing = false;
}

Task<> WindowIslandSetting::typeLimit() {
  // The number window works with real limits, the list with positions: position 2 goes in as
  // NUM_MIN + 2, and NUM_MIN + 4 comes back as position 4.
  const int32 typed =
      co_await ask<WindowInputNumber>({.WindowTitle = "island_setting_num"_text,
                                       .Current = _limit->chosen() + Settings::NUM_MIN,
                                       .Min = Settings::NUM_MIN,
                                       .Max = Settings::NUM_MAX},
                                      object());
  _limit->choose(typed - Settings::NUM_MIN);
}

/// The tap that saves may have ended the typing, too.
Task<> WindowIslandSetting::save() {
  // Not awaited: it runs up to its message and leaves _isRefusing set. If the end of typing has
  // already raised that message, the title is back to the good one and passes here, but the flag
  // is still set and stops the saving.
  checkTitle(_title->text);
  if (_isRefusing) co_return;
  // startIsland isn't offered in this window but is sent along with the rest, so the latest value
  // is fetched first. Without an answer nothing is sent and the window stays open.
  if (!co_await answered(RequestIslandSettings(whileAlive())))
    co_return co_await IslandWords::tellSilence(object());
  const auto isDone = co_await answeredInTime(
      SendIslandSettings({.title = Trim2(_title->text, TRIM_CHAT),
                          .inviteType = int16(_rule->chosen() + Settings::NUMBER),
                          .number = int16(_limit->chosen() + Settings::NUM_MIN),
                          .password = Trim2(_password->text, TRIM_CHAT),
                          .startIsland = customer().part<IslandState>().settings->startIsland},
                         {}),
      [saved = _saved](bool isSaved) {
        if (isSaved && saved) saved();
      });
  // After a refusal the window stays open with what was typed.
  if (isDone && !*isDone) co_return co_await IslandWords::tellRefusal(object());
  if (const auto saved = _saved) saved();
  Destory();
}

}  // namespace morva
