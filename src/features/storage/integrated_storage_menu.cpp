/*
 * Shows the bag and the storage side by side and keeps what the player has chosen on the active
 * side. Changes of page, side, search or filter end in showAll, which looks the choice up again in
 * the fresh data, fills both lists and then calls showButtons. That method derives labels and
 * states from the choice, the side and the page. News about items comes through follow, which
 * brings the stored list up to date first unless a running task does so.
 */
#include "features/storage/integrated_storage_menu.h"

#include "features/item/window_item_and_avatar_preview.h"
#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/server_info.h"
#include "text/typed_text.h"
#include "ui/icons.h"
#include "ui/items/item_row.h"
#include "ui/items/window_item_detailed_information.h"

namespace morva {
namespace {

constexpr uint32 kBagFilter =
    ItemBag::MENU_FILTER_DRESSUP | ItemBag::MENU_FILTER_EQUIP;  // worn, or meant to be

}  // namespace

Task<bool> StorageMenuVersion2Menu::InitializeAsync() {
  _search->setPlaceholder(getRString("storage_search"_text));
  _search->endEdit.add([this](const std::string&) { showFound(); });
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &StorageMenuVersion2Menu::follow));
  onChange(RECIEVED::DATA_FROM_SERVER_SERVER_FLAG_LIST).add(_listening, [this] {
    if (!IsRelease(SERVER_FLAG_NEW_STRAGE)) Destory();
  });
  showFilter(false);
  ChangeActiveWindow(WINDOW_BAG);
  co_await UIHierarchyMenu::InitializeAsync();
  // Not awaited, so the menu opens while the storage is still being read; showButtons keeps the
  // buttons off until it is whole.
  load();
  co_return true;
}

// ---- The lists

bool StorageMenuVersion2Menu::isSame(const Item& one, const Item& other) const {
  // In the bag one uuid may stand in several rows, so the stack's id decides as well.
  return isBag() ? one.uuid == other.uuid && one.StackControllId == other.StackControllId
                 : isSameInStorage(one, other);
}

bool StorageMenuVersion2Menu::isChosen(const ItemRef& item) const {
  return std::ranges::any_of(_chosen, [&](const Chosen& one) { return isSame(*one.item, *item); });
}

void StorageMenuVersion2Menu::showAll() {
  const auto& bag = customer().part<ItemBag>();
  const auto inBag = bag.getItemMenuData(_pages[WINDOW_BAG], kBagFilter);
  for (auto& [item, count] : _chosen) {  // both sides may have been made anew
    if (isBag()) {
      item = bag.findItemByUUIDAndStackSlotId(item->uuid, item->StackControllId);
      count = item ? item->getHaveNum() : 0;
    } else {
      const auto now = std::ranges::find_if(
          _merged, [&](const StoredItem& one) { return isSame(*one.item, *item); });
      item = now == _merged.end() ? nullptr : now->item;
      count = item ? now->count : 0;
    }
  }
  // Null entries must go before the lists are filled, since their columns call isChosen, which
  // dereferences the choices.
  std::erase_if(_chosen, [](const Chosen& one) { return !one.item; });
  _lists[WINDOW_BAG]->show(
      inBag,
      itemRow([](const ItemRef& item) { return itemName(*item, StorageColor); },
              [](const ItemRef& item) { return std::to_string(item->getHaveNum()); },
              [this](const ItemRef& item) { return isBag() && isChosen(item); }),
      [this](const ItemRef& item) { tap(item, item->getHaveNum()); });

  const int32 stored = _pages[WINDOW_STORAGE];
  const auto text = [](auto of) {
    // Header rows have no item, so `of` is called only where it can read one.
    return column([of](const StorageRow& row) { return row.item ? of(row) : std::string(); });
  };
  // `_hidden` keeps what is left out and rowsOf gets the reverse; the cast is needed because ~
  // yields an int.
  _lists[WINDOW_STORAGE]->show(
      rowsOf(_merged, stored, uint8(~_hidden[stored]), searchWord(_search->text)),
      {column([](const StorageRow& row) { return bool(row.item); }),
       column([](const StorageRow& row) { return row.item ? itemIcon(*row.item->kind) : nullptr; }),
       text([](const StorageRow& row) { return itemName(*row.item, StorageColor); }),
       text([](const StorageRow& row) { return std::to_string(row.count); }),
       column([](const StorageRow& row) { return row.item && row.item->isLock(); }),
       column([this](const StorageRow& row) { return row.item && !isBag() && isChosen(row.item); }),
       column(&StorageRow::header)},
      [this](const StorageRow& row) {
        if (row.item) tap(row.item, row.count);
      });

  const auto& storage = customer().part<Storage>();
  int32 used = 0;
  for (const auto& one : _stored) used += one.item->places();
  _counts[WINDOW_STORAGE]->setText(fmt::format("{}/{}", used, storage.size()));
  _counts[WINDOW_BAG]->setText(fmt::format("{}/{}", bag.itemBag().size(), bag.size));
  _canClear(!_search->text.empty());
  showButtons();
}

void StorageMenuVersion2Menu::follow() {
  if (_tasks == 0) {
    // An incomplete storage is read anew instead of being shown. While `_tasks` is above 0, those
    // tasks read it and only the drawing is left here.
    if (!customer().part<Storage>().isWhole) return void(load());
    readStored();
  }
  showAll();
}

void StorageMenuVersion2Menu::tap(const ItemRef& item, int32 count) {
  const bool isAgain = isChosen(item);
  // With one choice at a time, a second tap opens the details and keeps the choice. Among many, it
  // takes the thing out again.
  if (!_isMany && isAgain) {
    CreateWindow<WindowItemDetailedInformation>({.Item = item}, object());
    return;
  }
  if (!_isMany) _chosen.clear();
  if (isAgain)
    std::erase_if(_chosen, [&](const Chosen& one) { return isSame(*one.item, *item); });
  else
    _chosen.push_back({item, count});
  showButtons();
}

void StorageMenuVersion2Menu::clearChoice() {
  _chosen.clear();
  showAll();
}

/// Who gathers many things keeps those that don't show now.
void StorageMenuVersion2Menu::showFound() { _isMany ? showAll() : clearChoice(); }

void StorageMenuVersion2Menu::ChangeActiveWindow(int32 side) {
  // The choice belongs to one side, so the side is fixed while many are gathered.
  if (_isMany) return;
  _side = Side(side);
  for (const Side one : {WINDOW_STORAGE, WINDOW_BAG}) {
    _masks[one]->show(one != _side);
    _tabs[one]->SelectButton(_pages[one]);
  }
  // isSame compares by the active side's rule, so a choice from the other side can't stay.
  clearChoice();
}

void StorageMenuVersion2Menu::choosePage(ButtonExpansionGroup::ButtonData tab) {
  _pages[_side] = tab.index;
  if (_isMany) return showAll();
  clearChoice();
  _lists[_side]->toStart();
}

void StorageMenuVersion2Menu::clearSearch() {
  _search->setText("");
  showFound();
}

void StorageMenuVersion2Menu::chooseMany() {
  _isMany = !_isMany;
  // Both ways start empty, so that leaving the mode doesn't keep several where one is expected.
  clearChoice();
}

// ---- The filter

void StorageMenuVersion2Menu::showFilter(bool shown) {
  _filter->show(shown);
  if (!shown) return showButtons();
  _kindList->show(kindsOf(page()),
                  {column(&StorageKind::name), column([this](const StorageKind& kind) {
                     return !(_hidden[page()] & kind.bit);
                   })},
                  bind(this, &StorageMenuVersion2Menu::checkKind));
}

void StorageMenuVersion2Menu::back() {
  if (_filter->touchable)
    showFilter(false);
  else
    Destory();
}

void StorageMenuVersion2Menu::checkKind(const StorageKind& kind) {
  uint8& hidden = _hidden[page()];
  // With some kinds hidden, the entry for all shows everything; with none hidden, it hides them
  // all. Any other entry flips its own bit.
  if (kind.bit == kAllKinds)
    hidden = hidden ? 0 : kAllKinds;
  else
    hidden ^= kind.bit;
  // A chosen thing could be of a kind now hidden, so the choice goes too.
  clearChoice();
}

// ---- The buttons

void StorageMenuVersion2Menu::showButtons() {
  // Null while many are gathered, which turns off what works on a single thing.
  const auto one = !_isMany && !_chosen.empty() ? _chosen[0].item : nullptr;
  const bool isFiltered = !isBag() && _hidden[page()];
  const struct {
    Ref<ButtonExpansion>& button;
    const char* label;
    bool isPossible;
  } buttons[] = {
      {_move,
       isBag() ? "storage_integration_deposit_button"_text
               : "storage_integration_withdraw_button"_text,
       !_chosen.empty()},
      {_many,
       _isMany ? "storage_integration_multiple_cancel"_text : "storage_integration_multiple"_text,
       true},
      {_depositAll, "storage_integration_alldeposit_button"_text,
       isBag() && !_isMany && !depositable().empty()},
      {_lock,
       one && one->isLock() ? "storage_integration_explanation_unlock"_text
                            : "storage_integration_explanation_lock"_text,
       isBag() && one},
      {_throwAway, "discard"_text,
       isBag() && one && customer().part<ItemBag>().isDisposableItem(one->uuid)},
      {_preview, "appearance_preview"_text, one && page() == ItemBag::MENU_EQUIP},
      {_filterButton,
       isFiltered ? "storage_integration_filter_enabel_on"_text
                  : "storage_integration_filter_enabel_off"_text,
       !isBag() && !_isMany && !kindsOf(page()).empty()},
  };
  for (const auto& [button, label, isPossible] : buttons) {
    button->SetText(label);
    // Until the storage is whole no button here works, not even those that concern the bag alone.
    button->SetInteractable(isPossible && customer().part<Storage>().isWhole);
  }
}

void StorageMenuVersion2Menu::preview() {
  // at(0) relies on showButtons, which enables the preview only with a single choice on the page
  // MENU_EQUIP.
  CreateWindow<WindowItemAndAvatarPreview>(
      {.Item = _chosen.at(0).item, .IsShowDetailWindow = false}, object());
}

}  // namespace morva
