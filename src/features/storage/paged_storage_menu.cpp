/*
 * Runs the storage as separate boxes on three panels: the boxes, the work on one of them, and the
 * items to put in or take out. show switches the panel, drops the pick and calls refresh, which
 * redraws the panel from the shared state. A box is opened by a request before Work or Items,
 * because refresh reads box() there. Putting in and taking out cut the count to what fits and go
 * through settle, which waits for the answer and redraws.
 */
#include "features/storage/paged_storage_menu.h"

#include <set>

#include "features/item/item_manager.h"
#include "features/item/window_item_and_avatar_preview.h"
#include "features/storage/box_items.h"
#include "features/storage/stored_list.h"
#include "foundation/localized_text.h"
#include "net/requests/bag.h"
#include "net/requests/storage.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/news.h"
#include "ui/awaited.h"
#include "ui/items/item_row.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_input_number.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

constexpr int32 kBoxesOfPage = 10;
// MENU_CRYSTA is the last page that gets a count, so pages run from 0 up to it.
constexpr int32 kBagPages = ItemBag::MENU_CRYSTA + 1;

Storage& allBoxes() { return customer().part<Storage>(); }
const ItemBag& playersBag() { return customer().part<ItemBag>(); }

/// A to Z, then AA and so on.
std::string letterOf(int32 box) {
  constexpr int32 kLetters = 26;
  const std::string last(1, char('A' + box % kLetters));
  // Box 25 is Z, 26 is AA and 27 is AB. Two letters reach as far as 701, which is ZZ.
  return box < kLetters ? last : char('A' + box / kLetters - 1) + last;
}

/// All that is known of it; what doesn't concern its kind is left out.
std::string wordsOf(const Item& item) {
  using enum Item::ITEM_STRING_TYPE;
  auto lines = item.getItemString({ITEM_REFINE_NAME, TYPE_AND_SELL_PRICE, ATK_AND_DEF, TRADE,
                                   SLOT_NUM, SLOT_ONE, SLOT_TWO, STAR, COMMENT});
  std::erase(lines, "");
  return fmt::format("{}", fmt::join(lines, "\n"));
}

/// What has moved shows on both sides.
void tellIfRefused(const ResultPacket& answer, const char* line, const std::string& name,
                   int32 count) {
  if (answer.result != 0) textLog().say(MSG_ERROR, line, name, 0, count);
}

}  // namespace

Task<bool> StorageMenuVersion1Menu::InitializeAsync() {
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &StorageMenuVersion1Menu::refresh));
  show(Boxes);
  co_await UIHierarchyMenu::InitializeAsync();
  // Not awaited: the panel is drawn at once and again when the list has come.
  load();
  co_return true;
}

Task<> StorageMenuVersion1Menu::load() {
  // Without the list there is nothing to work on, so end tells the player and closes the menu.
  if (!co_await awaited(RequestStorageList(whileAlive()), nullptr)) co_return co_await end();
  refresh();
}

Task<> StorageMenuVersion1Menu::end() {
  co_await ask<WindowConfirm>(
      {.MessageText = "storage_integration_error"_text, .ButtonText = "ok"_text}, object());
  Destory();
}

// ---- What it shows

StorageBox& StorageMenuVersion1Menu::box() const { return *allBoxes().find(_box); }

std::string StorageMenuVersion1Menu::nameOf(int32 box) const {
  // A box without a name, or one not known yet, goes by its letter: box 2 is C.
  const auto* known = allBoxes().find(box);
  return known && !known->name.empty() ? known->name
                                       : getRString("storage_box"_text, letterOf(box));
}

void StorageMenuVersion1Menu::show(Panel panel) {
  _panel = panel;
  // The pick belongs to the list being left and must be gone before refresh sets the buttons.
  _pick = {};
  for (const Panel one : {Boxes, Work, Items}) _panels[one]->show(one == panel);
  refresh();
}

void StorageMenuVersion1Menu::refresh() {
  const int32 offered = offeredBoxes(), available = availableBoxes(allBoxes());
  _title(_panel == Boxes  ? "select_open_storage"_text
         : _panel == Work ? "what_to_do"_text
         : _isDeposit     ? "deposit_"_text
                          : "pull_out_"_text);
  if (_panel == Boxes) {
    _available(std::to_string(available));
    _unavailable(std::to_string(offered - available));
    std::vector<int32> boxes;
    // Ten to a page, cut at the number offered: with 25, the page of index 2 holds 20 to 24.
    for (int32 i = _boxPage * kBoxesOfPage; i < std::min((_boxPage + 1) * kBoxesOfPage, offered);
         ++i)
      boxes.push_back(i);
    _boxes->show(boxes,
                 {column([this](int32 box) { return nameOf(box); }),
                  column([this](int32 box) { return box == _box; }), column([=](int32 box) {
                    return box < available ? "" : "format_storage_unavailable"_text;
                  })},
                 bind(this, &StorageMenuVersion1Menu::tapBox));
    // `_box` may be -1 on this panel, so box() below must not be reached.
    return;
  }
  const int32 used = box().slots - box().packing().placesLeft();
  _boxName(nameOf(_box));
  _boxUse(fmt::format("{}/{}/{}", used, box().slots, Storage::MAX_STORAGE_STACK));
  for (int32 page = 0; page < kBagPages; ++page) {
    std::set<int32> stacks;  // large ones are shown in parts
    // Parts of a stack share its uuid, so 250 of a thing, listed as 99, 99 and 52, count once.
    for (const auto& item : itemsOf(box(), page)) stacks.insert(item->uuid);
    const auto count = stacks.size();
    _kinds[size_t(page)]->setText(std::to_string(count) +
                                  getRString(count == 1 ? "type"_text : "types"_text));
  }
  if (_panel == Work) return;

  using enum ItemBag::Filter;
  const auto items =
      _isDeposit ? playersBag().getItemMenuData(_page, MENU_FILTER_EQUIP | MENU_FILTER_DRESSUP)
                 : itemsOf(box(), _page);
  // Done before the rows and buttons ask for the pick, which must match the new list.
  _pick.follow(items);
  _tabs->SelectButton(_page);
  _boxPlaces(fmt::format("{}  {} / {}", nameOf(_box), used, box().slots));
  _places(fmt::format("{} / {}", playersBag().itemBag().size(), playersBag().size));
  _items->show(items,
               itemRow([](const ItemRef& item) { return itemName(*item, StorageColor); },
                       [](const ItemRef& item) { return std::to_string(item->getHaveNum()); },
                       [this](const ItemRef& item) { return _pick.isChosen(item); }),
               bind(this, &StorageMenuVersion1Menu::tapItem));
  const auto& item = _pick.chosen();
  _words(item ? wordsOf(*item) : "");
  const struct {
    Ref<ButtonExpansion>& button;
    bool isOffered, isPossible;
  } buttons[] = {
      {_deposit, _isDeposit, bool(item)},
      {_pickUp, !_isDeposit, bool(item)},
      {_throwAway, _isDeposit, item && playersBag().isDisposableItem(item->uuid)},
      {_lock, _isDeposit, bool(item)},
      {_preview, true, item && _page == ItemBag::MENU_EQUIP},
  };
  for (const auto& [button, isOffered, isPossible] : buttons) {
    // Buttons for the other direction vanish, while those that only lack a fitting item stay in
    // sight but off.
    button->object().setActive(isOffered);
    button->SetInteractable(isPossible);
  }
  _lock->SetText(item && item->isLock() ? "unlock"_text : "lock"_text);
}

// ---- Boxes

void StorageMenuVersion1Menu::PushChangePageButton(int32 step) {
  // Rounded up, 25 available boxes make 3 pages; at least 1 keeps the remainder below from
  // dividing by 0.
  const int32 pages = std::max((availableBoxes(allBoxes()) + kBoxesOfPage - 1) / kBoxesOfPage, 1);
  // Adding `pages` lets a step of -1 from page 0 land on the last: (0 - 1 + 3) % 3 is 2.
  _boxPage = (_boxPage + step + pages) % pages;
  refresh();
}

void StorageMenuVersion1Menu::showBoxes() {
  // Forgetting the box means that the next tap marks one and doesn't open it.
  _box = -1;
  show(Boxes);
}

void StorageMenuVersion1Menu::tapBox(int32 box) {
  // The first tap marks a box and a second on the same one opens it; the exchange stores the new
  // box and yields the old for the comparison.
  if (std::exchange(_box, box) == box) open(box);
}

Task<> StorageMenuVersion1Menu::open(int32 box) {
  // The box must have come before Work is shown, since refresh dereferences it there.
  if (!co_await awaited(RequestStorageBox(box, whileAlive()), nullptr)) co_return co_await end();
  showWork();
}

void StorageMenuVersion1Menu::back() {
  if (_panel == Boxes) return Destory();
  _panel == Items ? showWork() : showBoxes();
}

void StorageMenuVersion1Menu::showWork() { show(Work); }

/// Until the server has agreed to it, the old name stays.
Task<> StorageMenuVersion1Menu::PushChangeNameButton() {
  constexpr int32 kLongest = 8;
  const auto name = co_await ask<WindowInputField>({.Title = "ch_storage_name"_text,
                                                    .Placeholder = box().name,
                                                    .EnterButtonText = "ok"_text,
                                                    .CancelButtonText = "cancel"_text,
                                                    .CharacterLimit = kLongest},
                                                   object());
  if (!name || name->empty()) co_return;
  co_await awaited(RequestStorageName(_box, *name, whileAlive()), object(), "ch_storage_name"_text);
  refresh();
}

// ---- Things

void StorageMenuVersion1Menu::showItems(bool isDeposit) {
  // Set before show, which draws at once from this and the page.
  _isDeposit = isDeposit;
  _page = ItemBag::MENU_HEAL;
  show(Items);
}

void StorageMenuVersion1Menu::choosePage(ButtonExpansionGroup::ButtonData tab) {
  _page = tab.index;
  show(Items);
  _items->toStart();
}

void StorageMenuVersion1Menu::tapItem(const ItemRef& item) {
  _pick.set(item);
  refresh();
}

Task<> StorageMenuVersion1Menu::settle(Deed<Verdict<ResultPacket>> question) {
  co_await awaited(std::move(question));
  // Redraws after a refusal too, so the page shows the state as it is.
  refresh();
}

Task<int32> StorageMenuVersion1Menu::askCount(const char* title) const {
  // Needs a pick, and offers from 1 up to what the picked row holds.
  return ask<WindowInputNumber>({.WindowTitle = title,
                                 .Message = _pick.chosen()->getName(),
                                 .Current = 1,
                                 .Min = 1,
                                 .Max = _pick.chosen()->getHaveNum(),
                                 .EnterButtonText = "determined"_text,
                                 .CancelButtonText = "cancel"_text},
                                object());
}

Task<> StorageMenuVersion1Menu::deposit() {
  // Kept here because the pick may change while the question is open.
  const ItemRef item = _pick.chosen();
  const int32 wanted = co_await askCount("some_deposit"_text);
  // The room is read after the answer, as it may have shrunk meanwhile. Of 50 wanted with room for
  // 30, the player is told of 30 and 30 are sent.
  const int32 count = std::min(wanted, box().packing().room(*item));
  if (count < wanted)
    co_await ask<WindowConfirm>(
        {.MessageText = getRString("max_storage"_text) +
                        (count ? "\n" + getRString("format_deposit"_text, count) : ""),
         .ButtonText = "ok"_text},
        object());
  // Zero comes from a full box or an answer of 0; no request is made then.
  if (count == 0) co_return;
  const StrageDepositPacket what{int16(_box), item->uuid, int16(count)};
  co_await settle(
      RequestStorageDeposit(what, whileAlive())
          .tells(tellIfRefused, "storage_integration_deposit_error"_text, item->getName(), count));
}

Task<> StorageMenuVersion1Menu::pickUp() {
  const ItemRef item = _pick.chosen();
  const int32 wanted = co_await askCount("some_pull_out"_text);
  // The same cut as in deposit, but against the room in the bag.
  const int32 count = std::min(wanted, customer().part<ItemBag>().packing().room(*item));
  if (count < wanted)
    co_await ask<WindowConfirm>(
        {.MessageText = getRString("item_max"_text) +
                        (count ? "\n" + std::to_string(count) + getRString("pull_out"_text) : ""),
         .ButtonText = "ok"_text},
        object());
  if (count == 0) co_return;
  const StrageWithdrawPacket what{int16(_box), item->uuid, int16(count)};
  co_await settle(
      RequestStorageWithdraw(what, whileAlive())
          .tells(tellIfRefused, "storage_integration_withdraw_error"_text, item->getName(), count));
}

Task<> StorageMenuVersion1Menu::throwAway() {
  const ItemRef item = _pick.chosen();
  // The check comes first, so no question appears while an earlier disposal is unanswered.
  if (!isStillAsked(PI_ItemDispose) &&
      co_await ask<WindowYesNoSelect>(
          {.Message = item->getNameAddAngleBrackets() + "\n" + getRString("realy_throw_away"_text),
           .YesButtonText = "determined"_text,
           .NoButtonText = "cancel"_text},
          object()))
    co_await settle(ItemManager::Instance()->itemDispose(item, whileAlive()));
}

Task<> StorageMenuVersion1Menu::lock() {
  const ItemRef item = _pick.chosen();
  // One button serves both ways: it asks for the opposite of the present state.
  co_await settle(ItemManager::Instance()->lock(*item, !item->isLock(), whileAlive()));
}

void StorageMenuVersion1Menu::preview() {
  // Relies on refresh, which enables the button only with a pick on the page MENU_EQUIP.
  CreateWindow<WindowItemAndAvatarPreview>({.Item = _pick.chosen(), .IsShowDetailWindow = false},
                                           object());
}

}  // namespace morva
