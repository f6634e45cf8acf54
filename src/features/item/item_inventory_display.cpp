/*
 * Shows the bag or the premium box as a tabbed list, with buttons that act on the selected rows.
 * _isCharge and _tab decide, through listed(), where the rows come from, and refresh() redraws
 * rows, counts, tabs and buttons from them and from the selection. Taps and tab changes therefore
 * alter that state first and redraw afterwards. Each entry of kFunctions pairs a button's face,
 * its label and availability, with the action it starts.
 */
#include "features/item/item_inventory_display.h"

#include <algorithm>

#include "characters/player.h"
#include "characters/preview_head.h"
#include "features/item/item_manager.h"
#include "features/recycle/recycle.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/billing.h"
#include "script/quest/quest_manager.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/items/favorite_items.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// Serves both as a category and as an index into _tabs->m_buttonDatas, so the premium tab has to
// stand at the position that its category number names.
constexpr int32 kLastTab = ItemBag::MENU_CHARGE;

/// The box has categories of its own.
bool isSeparate() { return featureConfig().isChargeItemInventoryCategorySeparation == 1; }

bool mayUseFromBox(const Item& item) {
  const auto& useless = featureConfig().noUseChargeItemList;
  return std::ranges::find(useless, item.id) == useless.end();
}

void showOnly(const std::vector<int32>& wanted, int32 number, ButtonExpansion& button) {
  button.object().setActive(std::ranges::find(wanted, number) != wanted.end());
}

}  // namespace

void ItemInventoryDisplay::onCreate() {
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &ItemInventoryDisplay::refresh));
}

// Opens the lowest active category, whatever the order of the list: {3, 1, 2} opens 1. An empty
// list hides the tabs and keeps the current category, since std::ranges::min needs at least one
// element.
void ItemInventoryDisplay::SettingItemInventory(ItemInventorySettingGroup settings) {
  _settings = std::move(settings);
  for (const auto& tab : _tabs->m_buttonDatas)
    showOnly(_settings.ActiveCategoryList, tab.index, *tab.button);
  for (size_t i = 0; i < _functions.size(); ++i)
    showOnly(_settings.ActiveFunctionList, int32(i), *_functions[i]);
  const auto& categories = _settings.ActiveCategoryList;
  openCategory(categories.empty() ? _tab : std::ranges::min(categories));
}

// ---- What is listed

bool ItemInventoryDisplay::isChargeView() const { return _isCharge || _tab == kLastTab; }

ItemBag::Items ItemInventoryDisplay::listed() const {
  if (!isChargeView())
    return _settings.ItemList
               ? _settings.ItemList(_tab)
               : customer().part<ItemBag>().getItemMenuData(_tab, _settings.ItemListFilter);
  if (servers().isTest()) return {};
  auto& items = *ItemManager::Instance();
  items.getChargeItemListFromNative();
  // A copy, so that the filter below leaves the manager's chargeItem whole.
  auto box = items.chargeItem;
  // Here _tab is a ChargeCategory, compared with kind->attack: with _tab at 2, only items whose
  // attack is 2 stay.
  if (_isCharge)
    std::erase_if(box, [this](const ItemRef& item) { return item->kind->attack != _tab; });
  const bool isSorted = !_isCharge || featureConfig().isItemMenuChargeItemFavorite == 1;
  return isSorted ? SortFavoriteItem(box) : box;
}

bool ItemInventoryDisplay::isSelected(const ItemRef& item) const {
  return std::ranges::any_of(_selection, [&](auto& pick) { return pick.isChosen(item); });
}

std::string ItemInventoryDisplay::nameOf(const ItemRef& item) const {
  const bool isOfBag = !isChargeView() && !_settings.ItemList;  // other places number their own
  const bool isWorn =
      isOfBag && _tab == ItemBag::MENU_EQUIP && Player::Instance()->isEquipItem(item->uuid);
  return (isWorn ? GetEquipItemTag() : "") + itemName(*item, _settings.UseItemNameColorType);
}

std::string ItemInventoryDisplay::countOf(const ItemRef& item) const {
  const std::string held = std::to_string(item->getHaveNum());
  return _settings.Choice ? fmt::format("{} / {}", _settings.Choice->of(*item), held) : held;
}

void ItemInventoryDisplay::refresh() {
  const auto items = listed();
  // The picks are matched with the new list before the rows are drawn, because isSelected() and
  // the button faces read them. Those that come out empty are dropped.
  for (auto& pick : _selection) pick.follow(items);
  std::erase_if(_selection, [](const ItemPick& pick) { return !pick; });
  _pick.follow(items);
  _list->show(items,
              itemRow([this](const ItemRef& item) { return nameOf(item); },
                      [this](const ItemRef& item) { return countOf(item); },
                      [this](const ItemRef& item) { return isSelected(item); }),
              bind(this, &ItemInventoryDisplay::tap));

  const auto& tabs = _isCharge ? _chargeTabs : _tabs;
  const std::string category = getRString(tabs->m_buttonDatas[size_t(_tab)].button->Text());
  _emptyText(items.empty() ? getRString("do_not_have"_text, category) : "");
  const auto& bag = customer().part<ItemBag>();
  // The box counts its rows; otherwise the bag's own fill is shown, such as "12 / 40", even where
  // ItemList supplies the rows.
  _count(isChargeView() ? std::to_string(items.size())
                        : fmt::format("{} / {}", bag.itemBag().size(), bag.size));
  _explanation(_pick.comment());
  _hasChoice(bool(_pick));
  showTabs();
  for (size_t i = 0; i < _functions.size(); ++i) {
    const Face face = (this->*kFunctions[i].face)();
    _functions[i]->SetText(face.label);
    _functions[i]->SetInteractable(face.isPossible);
  }
}

void ItemInventoryDisplay::tap(const ItemRef& item) {
  if (_settings.SkipFunctionSelectItemFlag && isSelected(item)) {
    takeCounted(item);
    return;
  }
  const auto isIt = [&](const ItemPick& pick) { return pick.isChosen(item); };
  // In single selection the list is emptied first, so the erase below finds nothing and a row
  // tapped again stays selected. In multiple selection a second tap removes the row, though _pick
  // still holds it for the explanation.
  if (!_isMultiple) _selection.clear();
  _pick.set(item);
  if (!std::erase_if(_selection, isIt)) _selection.push_back(_pick);
  refresh();
}

void ItemInventoryDisplay::clearSelection() {
  _selection.clear();
  _pick = {};
  refresh();
}

// ---- Categories

void ItemInventoryDisplay::showTabs() {
  _tabsPlace->show(!_isCharge);
  _chargeTabsPlace->show(_isCharge);
  (_isCharge ? _chargeTabs : _tabs)->SelectButton(_tab);
  for (const auto& tab : _tabs->m_buttonDatas)
    tab.button->object().below("count")->find<Label>()->text =
        _settings.ItemList ? std::to_string(_settings.ItemList(tab.index).size()) : "";
  _tabs->m_buttonDatas[kLastTab].button->SetInteractable(!servers().isTest() && !_isMultiple);
}

// clearSelection() redraws, so _tab has to be set before it. That redraw keeps the scroll
// position, hence the return to the start.
void ItemInventoryDisplay::openCategory(int32 tab) {
  _tab = tab;
  clearSelection();
  _list->toStart();
}

// Tapping the open category again does nothing, so the selection survives. The last tab opens the
// box from the bag, or leads from a box with its own categories back to category 0 of the bag. On
// test servers it is handled like the others.
void ItemInventoryDisplay::OnSelectItemCategoryTab(ButtonExpansionGroup::ButtonData tab) {
  if (tab.index != kLastTab || servers().isTest()) {
    if (tab.index != _tab) openCategory(tab.index);
    return;
  }
  if (_tab == kLastTab) return;
  if (isTutorialMenuMode()) {
    tell("button_error_tutorial_split"_text, object());
    return showTabs();
  }
  // _isCharge is cleared before openCategory(), whose redraw would otherwise list the box again.
  if (std::exchange(_isCharge, false)) return openCategory(0);
  openBox();
}

Task<> ItemInventoryDisplay::openBox() {
  constexpr double kPatience = 30;
  co_await awaited(RequestPremiumBox(kPatience, whileAlive()));
  // Only an unset items stops here, leaving tab and selection as they were; a box that arrived
  // empty still opens.
  if (!customer().part<PremiumBox>().items) co_return showTabs();
  _isCharge = isSeparate();
  openCategory(isSeparate() ? 0 : kLastTab);
}

// ---- Buttons, by eFunctionType

const ItemInventoryDisplay::Function ItemInventoryDisplay::kFunctions[] = {
    {&ItemInventoryDisplay::useFace, &ItemInventoryDisplay::use},
    {&ItemInventoryDisplay::previewFace, &ItemInventoryDisplay::preview},
    {&ItemInventoryDisplay::disposeFace, &ItemInventoryDisplay::dispose},
    {&ItemInventoryDisplay::lockFace, &ItemInventoryDisplay::lock},
    {&ItemInventoryDisplay::multipleFace, &ItemInventoryDisplay::toggleMultiple},
    {&ItemInventoryDisplay::attachFace, &ItemInventoryDisplay::attach},
    {&ItemInventoryDisplay::selectFace, &ItemInventoryDisplay::select},
};

void ItemInventoryDisplay::OnSelectFunctionButton(int32 function) {
  (this->*kFunctions[function].act)();
}

// hasOne() comes first because it makes sure that _pick holds an item before chosen() is
// dereferenced. It is also false in multiple selection, which disables the button there.
ItemInventoryDisplay::Face ItemInventoryDisplay::useFace() const {
  return {"use"_text, hasOne() && (!isChargeView() || mayUseFromBox(*_pick.chosen()))};
}

ItemInventoryDisplay::Face ItemInventoryDisplay::previewFace() const {
  return {"appearance_preview"_text, hasOne() && IsPreviewHeadData(*_pick.chosen())};
}

// A single recyclable item of the bag turns the button into recycling, and the label stays so even
// while canBeRecycled() refuses. Otherwise one disposable item in the selection is enough to
// enable discarding.
ItemInventoryDisplay::Face ItemInventoryDisplay::disposeFace() const {
  if (hasOne() && !isChargeView() && _pick.chosen()->isRecycle())
    return {"recycle_change"_text, canBeRecycled(*_pick.chosen())};
  return {"discard"_text, !isChargeView() && !disposable().empty()};
}

// Unlocking is offered only when isAllLocked() holds, so a mixed selection gets locked as a whole
// first.
ItemInventoryDisplay::Face ItemInventoryDisplay::lockFace() const {
  return {isAllLocked() ? "unlock"_text : "lock"_text, !_selection.empty()};
}

ItemInventoryDisplay::Face ItemInventoryDisplay::multipleFace() const {
  return {_isMultiple ? "multiple_select_release"_text : "multiple_select"_text, !isChargeView()};
}

ItemInventoryDisplay::Face ItemInventoryDisplay::attachFace() const {
  return {"itemselect_append"_text, hasOne() && !_pick.chosen()->isLock()};
}

ItemInventoryDisplay::Face ItemInventoryDisplay::selectFace() const {
  return {"receive_message_delete_btn_select"_text, hasOne() && !_pick.chosen()->isLock()};
}

}  // namespace morva
