/*
 * Keeps the playing character's slots in memory, tells listeners when they change, and exchanges
 * them with the server in two parts: the layout as bytes, and the automatic item with its limits
 * from the options. Changing a slot touches memory alone. `keep` then copies both parts into
 * `untaken`, which outlives the scene's manager, and `tellLayout` and `tellAutoItem` send from
 * there and clear what was taken. A later load puts anything left in `untaken` over the server's
 * answer, so an unsent change survives a lost link or a change of scene.
 */
#include "hud/shortcuts/shortcut_manager.h"

#include "bridge/options.h"
#include "engine/object/scene.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "net/packets/bag.h"
#include "net/requests/account_client_data.h"
#include "net/requests/bag.h"
#include "state/account_client_data.h"
#include "state/per_character.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

const auto placedShortCutManager = inScenes<ShortCutManager>("Game", "Island");

// Stores the value before it calls `action`, so listeners that ask the manager read the new one.
// With 1 to 5 allowed, 6 comes round to 1. Setting the value that is already there calls nobody.
void change(int32& kept, int32 value, int32 first, int32 last, CallbackList<>& action) {
  value = around(value, first, last);
  if (std::exchange(kept, value) != value) action();
}

/// What the player has arranged, until the server has it: else it hears of it after the character's
/// next log-in.
struct Untaken {
  std::optional<Bytes> layout;
  std::optional<AutoUseItemPacket> automatic;  // which the server takes without a word
};
PerCharacter<Untaken> untaken;

// Needs `kept.layout` to be set. The answer has three outcomes: none at all leaves the layout in
// `untaken` for the next load to send, a refusal drops it with a message, and consent drops it
// silently.
Task<> tellLayout() {
  auto& kept = *untaken;
  // A copy, because the player may save again during the wait below and replace `kept.layout`.
  const Bytes told = *kept.layout;
  // Done before the wait, so that a load in the meantime, which finds the data already there and
  // asks for nothing, reads the new layout.
  customer().part<ClientDataBinary>().data->value = told;
  const auto isTaken = co_await SendClientDataBinAsync();
  // If the layout was replaced or dropped during the wait, this answer is about an older one and
  // must not clear the newer.
  if (!isTaken || kept.layout != told) co_return;
  kept.layout.reset();
  if (!*isTaken) textLog().say(MSG_ERROR, "deed_refused"_text, getRString("short_cut"_text));
}

void tellAutoItem() {
  if (SendChangeAutoItemData(*untaken->automatic)) untaken->automatic.reset();
}

}  // namespace

void ShortCutManager::onDestroy() {
  // Only stores the changes; the next load of the layout and of the item sends them.
  if (isBeingArranged) keep();
}

void ShortCutManager::SetUsuallyShortCutPage(int32 page) {
  change(_page, page, 1, ShortCutSaveData::USUALLY_PAGE_MAX, OnChangedUsuallyShortCutPageAction);
}

void ShortCutManager::SetUsuallyShortCutLine(int32 columns) {
  change(_layout.UsuallyLine, columns, 1, USUALLY_COLUMN_MAX, OnChangedUsuallyShortCutLineAction);
}

void ShortCutManager::SetExpansionShortCutLine(int32 pairs) {
  change(_layout.ExpansionLine, pairs, 0, EXPANSION_COLUMN_MAX,
         OnChangedExpansionShortCutLineAction);
}

const ShortCutSaveDataUnit& ShortCutManager::GetShortCutUsuallyData(int32 page, int32 index) const {
  // Pages count from 1 and slots from 0: page 2, index 7 is `UsuallyPages[1][7]`.
  return _layout.UsuallyPages.at(size_t(page - 1)).at(size_t(index));
}

const ShortCutSaveDataUnit& ShortCutManager::GetShortCutExpansionData(int32 index) const {
  return _layout.ExpansionPage.at(size_t(index));
}

const ShortCutSaveDataUnit& ShortCutManager::at(int32 place) const {
  // Tested first, since 19 would otherwise count as one of the pairs. Places 0 to 14 lie on the
  // shown page, so their content depends on `_page`; place 17 is index 2 of the pairs.
  if (place == AUTOMATIC) return _autoItem;
  return place < FIRST_OF_PAIRS ? GetShortCutUsuallyData(_page, place)
                                : GetShortCutExpansionData(place - FIRST_OF_PAIRS);
}

void ShortCutManager::put(int32 place, const ShortCutSaveDataUnit& unit) {
  if (place == AUTOMATIC)
    SaveShortCutAutoItem(unit);
  else if (place < FIRST_OF_PAIRS)
    SaveShortCutUsually(_page, place, unit);
  else
    SaveShortCutExpansion(place - FIRST_OF_PAIRS, unit);
}

void ShortCutManager::SaveShortCutUsually(int32 page, int32 index,
                                          const ShortCutSaveDataUnit& unit) {
  _layout.UsuallyPages.at(size_t(page - 1)).at(size_t(index)) = unit;
  OnUpdateShortCutAction();
}

void ShortCutManager::SaveShortCutExpansion(int32 index, const ShortCutSaveDataUnit& unit) {
  _layout.ExpansionPage.at(size_t(index)) = unit;
  OnUpdateShortCutAction();
}

void ShortCutManager::SaveShortCutAutoItem(const ShortCutSaveDataUnit& unit) {
  _autoItem = unit;
  // A choice made here counts as known even if the server's item never came, so `keep` takes it
  // and `loadWhatIsMissing` doesn't load over it.
  _hasAutoItem = true;
  OnUpdateShortCutAction();
}

Task<void> ShortCutManager::LoadShortCutAsync(CancelToken token) {
  // Empties the slots but leaves both counts, so the bar keeps its size and the load can tell
  // whether they differ from the server's.
  _layout = {.UsuallyLine = _layout.UsuallyLine, .ExpansionLine = _layout.ExpansionLine};
  _hasLayout = false;
  if (co_await LoadServerShortCutDataAsync(token)) co_return;
  // The first column of the three rows, on every page. A failed request ends here too, but then
  // `_hasLayout` is false and `keep` won't store these over what the server has.
  for (auto& page : _layout.UsuallyPages) {
    page[0] = {TYPE_ATTACK, 1, 1};
    page[5] = {TYPE_ITEM_HEAL, 9001, 0};
    page[10] = {TYPE_EMOTION, 0, 1};
  }
}

Task<bool> ShortCutManager::LoadServerShortCutDataAsync(CancelToken token) {
  const auto& kept = customer().part<ClientDataBinary>();
  if (kept.state != ClientDataBinary::DONE && !co_await RequestClientDataBinAsync(token))
    co_return false;
  // Set even if the answer turns out to be empty: it is now known that nothing would be lost by
  // saving.
  _hasLayout = true;
  // Has to come before the value is read: `tellLayout` writes the unsent layout into it before its
  // first wait, so the lines below show the player's version.
  if (untaken->layout) tellLayout();
  if (kept.data->value.empty()) co_return false;  // a new character's
  const auto shown = std::pair(_layout.UsuallyLine, _layout.ExpansionLine);
  if (!_layout.read(kept.data->value)) co_return false;
  OnUpdateShortCutAction();
  if (_layout.UsuallyLine != shown.first) OnChangedUsuallyShortCutLineAction();
  if (_layout.ExpansionLine != shown.second) OnChangedExpansionShortCutLineAction();
  co_return true;
}

Task<bool> ShortCutManager::readServersAnew(CancelToken token) {
  // Dropped first, or the load would send the unsent layout again and show that. Emptying the
  // customer's part then makes the load ask the server. An unsent automatic item is left as it is.
  untaken->layout.reset();
  customer().part<ClientDataBinary>() = {};
  return LoadServerShortCutDataAsync(std::move(token));
}

Task<void> ShortCutManager::LoadServerAutoItemDataAsync(CancelToken token) {
  _autoItem = {};
  const auto kept = co_await RequestAutoUseItem(token);
  _hasAutoItem = bool(kept);
  // Copied before it is sent, because `tellAutoItem` clears `untaken->automatic` on success.
  if (kept && untaken->automatic) *kept = *untaken->automatic, tellAutoItem();
  // Without an answer the options get these values and the use is off; `_hasAutoItem` is false, so
  // they don't go back to the server.
  const auto item =
      kept ? *kept
           : AutoUseItemPacket{
                 .hp_max_value = 100, .mp_max_value = 100, .active = Options::SETTING_OFF};
  if (kept) _autoItem = {uint8(item.type), item.itemid, item.have_num};
  auto& chosen = options();
  chosen.AutoItemHPLeftValue = item.hp_min_value;
  chosen.AutoItemHPRightValue = item.hp_max_value;
  chosen.AutoItemMPLeftValue = item.mp_min_value;
  chosen.AutoItemMPRightValue = item.mp_max_value;
  chosen.AutoItemUseActiveType = item.active;
  chosen.AutoItemUseUnit = item.unit;
  OnUpdateShortCutAction();
}

Task<void> ShortCutManager::loadWhatIsMissing(CancelToken token) {
  if (!_hasLayout) co_await LoadServerShortCutDataAsync(token);
  if (!_hasAutoItem) co_await LoadServerAutoItemDataAsync(token);
}

void ShortCutManager::keep() {
  // What was stored earlier stays if this scene has no layout of its own.
  if (_hasLayout) untaken->layout = _layout.written();
  if (!_hasAutoItem) return;
  // The limits are read from the options at this moment, so a menu has to write them there before
  // it saves.
  const auto& chosen = options();
  untaken->automatic = {.type = int8(_autoItem.Type),
                        .itemid = _autoItem.Id,
                        .have_num = _autoItem.Value,
                        .hp_min_value = chosen.AutoItemHPLeftValue,
                        .hp_max_value = chosen.AutoItemHPRightValue,
                        .mp_min_value = chosen.AutoItemMPLeftValue,
                        .mp_max_value = chosen.AutoItemMPRightValue,
                        .active = int8(chosen.AutoItemUseActiveType),
                        .unit = int8(chosen.AutoItemUseUnit)};
}

void ShortCutManager::SaveShortCut() {
  isBeingArranged = false;
  keep();
  // Asks `untaken`, not `_hasLayout`, so a layout left over from an earlier scene is sent as well.
  if (untaken->layout) tellLayout();
  if (untaken->automatic) tellAutoItem();
}

void ShortCutManager::saveArranged() {
  if (!isBeingArranged) return;
  SaveShortCut();
  // `SaveShortCut` has cleared it. Without this, changes made after this save would be lost if the
  // scene ended with the menu open.
  isBeingArranged = true;
}

}  // namespace morva
