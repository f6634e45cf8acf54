/*
 * Runs the smith's window, from the choice of a recipe to the order for it. Selecting a mode goes
 * through open, which loads that mode's works once, and filter, which copies the matching ones to
 * _shown and ends in showRecipe. The chosen recipe is only a row number in _shown, so whatever
 * rebuilds that list must also keep _chosen in range. The tasks for choosing, previewing and
 * working wait for other windows, during which the list may change.
 */
#include "features/strengthen/strength_and_production_menu.h"

#include <algorithm>

#include "characters/player.h"
#include "engine/base/at_end.h"
#include "engine/base/clock.h"
#include "features/item/window_item_and_avatar_preview.h"
#include "features/strengthen/forge.h"
#include "features/strengthen/item_sound.h"
#include "features/strengthen/window_equip_strength_confirm_material.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/deed.h"
#include "net/packets/strengthen.h"
#include "net/requests/chat.h"
#include "script/ui/script_window.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/news.h"
#include "state/status.h"
#include "text/typed_text.h"
#include "ui/in_app/ask.h"
#include "ui/items/window_item_comparison.h"
#include "ui/items/window_item_list_select.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_text_list_index_select.h"

namespace morva {
namespace {

// The mode's number is the row, so the order must stay that of SmithMode.
struct ModeWords {
  const char *use, *nothing, *question;
} constexpr kModes[] = {
    {"strength_and_production_strengthen"_text, "strength_and_production_strengthen_not_found"_text,
     "strength_and_production_confirm_strength"_text},
    {"strength_and_production_create"_text, "strength_and_production_create_not_found"_text,
     "strength_and_production_confirm_create"_text},
    {"strength_and_production_smelting"_text, "strength_and_production_smelting_not_found"_text,
     "strength_and_production_confirm_smelting"_text},
};

// The row number is what _type holds. The first row must stay the one for all, since filter falls
// back on it for REFINE.
struct Category {
  const char* name;
  int32 type;  // -1 is all
} constexpr kCategories[] = {
    {"strength_and_production_category_all"_text, -1},
    {"item_category_sword"_text, ItemDB::TYPE_SWORD},
    {"item_category_bow"_text, ItemDB::TYPE_BOW},
    {"item_category_nail"_text, ItemDB::TYPE_CLAW},
    {"item_category_rod"_text, ItemDB::TYPE_WAND},
    {"item_category_throw"_text, ItemDB::TYPE_MISSILE},
    {"item_category_body"_text, ItemDB::TYPE_BODY},
    {"item_category_head"_text, ItemDB::TYPE_APPEND},
    {"item_category_special"_text, ItemDB::TYPE_SPECIAL},
};

StrengthAndProductionMenu::WindowTransmitData describe(const ScriptWish& wish) {
  return {.registerID = wish.number, .smithTitle = wish.texts.at(0)};
}
const auto smiths =
    scriptWindow<StrengthAndProductionMenu, describe>(TYPE_STRENGTH_AND_PRODUCTION, {.closed = -1});

}  // namespace

void StrengthAndProductionMenu::SetTransmitData(const WindowTransmitData& data) {
  // Kept before a mode is selected, because open needs the registerID from it.
  _data = data;
  _title(data.smithTitle);
  _forMasters(isGameMaster());
  _search->setPlaceholder(getRString("storage_search"_text));
  _search->endEdit.add([this](const std::string&) { filter(); });
  // A change of items or status redraws only the details of the chosen recipe; the list and the
  // loaded works stay as they are.
  for (const auto change : {CHANGE_FLAG::ITEM, CHANGE_FLAG::STATUS})
    onChange(change).add(_listening, bind(this, &StrengthAndProductionMenu::showRecipe));
  _modes->OnButton_Select(int32(SmithMode::STRENGTH));
}

// ---- Which recipes there are

void StrengthAndProductionMenu::OnSelectMode(ButtonExpansionGroup::ButtonData mode) {
  open(SmithMode(mode.index));
}

void StrengthAndProductionMenu::open(SmithMode mode) {
  _mode = mode;
  _chosen = 0;
  auto& works = _works[size_t(mode)];
  // Loaded on the first visit to the mode and kept while the window lives. What the player holds
  // is not part of it: showRecipe works that out anew.
  if (!works) works = smithWorks(_data.registerID, mode);
  _use->SetText(kModes[size_t(mode)].use);
  filter();
}

void StrengthAndProductionMenu::filter() {
  const bool hasCategories = _mode != SmithMode::REFINE;
  // Ores have no categories, so REFINE uses the row for all. _type itself is left alone and
  // applies again when the player returns to another mode.
  const auto& [name, type] = kCategories[hasCategories ? _type : 0];
  _category->SetText(hasCategories ? name : "strength_and_production_category_ore"_text);
  _category->SetInteractable(hasCategories);
  const std::string word = searchWord(_search->text);
  _shown.clear();
  // Both the category and the search word must fit. The optional is read without a check, so open
  // has to have filled this mode's works first.
  std::ranges::copy_if(*_works[size_t(_mode)], std::back_inserter(_shown), [&](auto& work) {
    return (type == -1 || work.product->type() == type) && soundsLike(*work.product, word);
  });
  // Keeps the row number, not the recipe: with row 7 chosen and 3 works left, row 2 is chosen. An
  // empty list gives 0, as its size less one would wrap around to a huge number.
  _chosen = std::min(_chosen, _shown.empty() ? 0 : _shown.size() - 1);
  _list->show(_shown,
              {column([this](const SmithWork& work) { return nameOf(work); }),
               column([this](const SmithWork&, int32 row) { return size_t(row) == _chosen; })},
              [this](const SmithWork&, ListChoice choice) {
                // The second column compares each row with _chosen when it is asked, so setting
                // the number here is enough to move the mark.
                _chosen = size_t(choice.row);
                showRecipe();
              });
  _list->toStart();
  _nothing(_shown.empty() ? getRString(kModes[size_t(_mode)].nothing) : "");
  showRecipe();
}

void StrengthAndProductionMenu::OnPushSearchCancelButton() {
  _search->setTextSilently("");
  filter();
}

Task<> StrengthAndProductionMenu::chooseCategory() {
  std::vector<std::string> names;
  for (const auto& category : kCategories) names.push_back(getRString(category.name));
  const auto type = size_t(
      co_await ask<WindowTextListIndexSelect>({.HeaderText = "strength_and_production_category",
                                               .InitSelectIndex = int32(_type),
                                               .TextList = std::move(names)},
                                              object()));
  // Picking the same category again keeps the chosen row and the list as they are; a new one
  // starts at the first row.
  if (std::exchange(_type, type) == type) co_return;
  _chosen = 0;
  filter();
}

/// What is new blinks.
std::string StrengthAndProductionMenu::nameOf(const SmithWork& work) const {
  const std::string name = work.product->getDrawName();
  if (_mode != SmithMode::STRENGTH || !work.isNew) return name;
  // The sine's absolute value runs between 0 and 1 and is used for green and blue, so the word
  // fades between red at 0 and white at 1.
  const auto light = float(std::abs(std::sin(clock().frameTime())));
  return AddTextColorTag("NEW ", Color{1, light, light, 1}) + name;
}

void StrengthAndProductionMenu::onStep() {
  // Only names in this mode change with time, so the other lists need no redrawing at each step.
  if (_mode == SmithMode::STRENGTH) _list->refresh();
}

// ---- The chosen one

const SmithWork* StrengthAndProductionMenu::chosen() const {
  // Points into _shown and holds only until the next filter; copy the work before waiting for
  // anything.
  return _chosen < _shown.size() ? &_shown[_chosen] : nullptr;
}

void StrengthAndProductionMenu::showRecipe() {
  const auto* work = chosen();
  showRequirements(*_needs, work ? needsOf(*work) : std::vector<Requirement>());
  _price(work ? priceText(work->recipe.price) : "");
  _money(getRString("draw_rezuv", customer().part<PlayerStatus>().status.bMoney));
  // The button depends on there being a recipe at all, not on the player having enough: lacking
  // materials or money are shown above, and forge has words for a refusal.
  _use->SetInteractable(work);
  _look->SetInteractable(work);
}

Task<> StrengthAndProductionMenu::preview() {
  const auto* work = chosen();
  if (!work) co_return;
  const auto block = InputBlock::raise();  // who taps twice sees one window
  // Equipment is compared as it is before and after. Anything else is shown by itself, with the
  // avatar only for CREATE, not for refined ores.
  if (work->equipment)
    co_await CreateWindowAsync<WindowItemComparison>({work->equipment, work->preview()}, object());
  else
    co_await CreateWindowAsync<WindowItemAndAvatarPreview>(
        {.Item = work->preview(), .IsShowAvatar = _mode == SmithMode::CREATE}, object());
}

/// The player says which when there are several.
Task<ItemRef> StrengthAndProductionMenu::choosePiece(int32 itemID) {
  const auto pieces = piecesOf(itemID);
  // A single piece is taken without asking; the confirmation that follows still names it.
  if (pieces.size() == 1) co_return pieces[0];
  if (pieces.empty()) {
    co_await tellInApp("strength_and_production_strengthen_not"_text, whileAlive());
    co_return nullptr;
  }
  // The list gets the uuids of what is worn, as piecesOf leaves most worn equipment in.
  const auto& worn = Player::Instance()->m_equipUUID;
  co_return co_await ask<WindowItemListSelect>({.TitleText = "group_menu_trade_select_equip",
                                                .CloseButtonText = "back",
                                                .BeginningSelectItem = pieces[0],
                                                .ItemList = pieces,
                                                .EquippedItemUUIDList = {worn.begin(), worn.end()},
                                                .UseDispEquipStarText = true},
                                               object());
}

Task<> StrengthAndProductionMenu::work() {
  // Nothing starts while an earlier run is still in its windows, or while a request to create or
  // strengthen is unanswered.
  if (_isBusy || !chosen() || isStillAsked(PI_ItemCreate, PI_ItemStrength)) co_return;
  _isBusy = true;
  // Frees the window again on every way out, be it an early return, a refusal or a cancellation.
  const AtEnd free([this] { _isBusy = false; });
  // Work and mode are copied before the first wait: while the windows are open, filter may rebuild
  // _shown and the mode may change.
  const SmithWork work = *chosen();
  const SmithMode mode = _mode;
  const ItemRef piece = work.equipment ? co_await choosePiece(work.recipe.itemID) : nullptr;
  // With equipment but no piece there is nothing to strengthen. Going on would make forge take the
  // null piece for an order to create something.
  if (work.equipment && !piece) co_return;
  if (co_await ask<WindowEquipStrengthConfirmMaterial>(
          {.Work = work, .EquipItem = piece, .Question = kModes[size_t(mode)].question}, object()))
    co_await forge(_data.registerID, mode, work, piece, whileAlive());
}

void StrengthAndProductionMenu::OnPushDebugButton() {
  const auto* work = chosen();
  if (!work) return;
  // One of the equipment and the full count of each material, so that a single go at the recipe is
  // covered.
  if (work->equipment) SendGetItem(work->recipe.itemID, 1);
  for (const auto& [item, count] : work->recipe.needed) SendGetItem(item, count);
}

void StrengthAndProductionMenu::OnPushCloseButton() {
  // Copied out first, since the window and its _data may be gone after Destory.
  const auto answer = _data.CallBack;
  Destory();
  if (answer) answer(0);
}

}  // namespace morva
