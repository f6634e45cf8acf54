/*
 * Puts together one wish and hands it to a callback. lines() builds the rows that suit the chosen
 * thing, and a tap on a row starts the task that asks for a new value. That task changes _wish and
 * calls show(), which builds the rows anew, since one value can decide which others there are.
 * Giving up in a name search throws Cancelled and leaves _wish as it was.
 */
#include "features/group/window_wish.h"

#include <set>

#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/master/item_search.h"
#include "state/master/star_bonus.h"
#include "state/settings/feature_config.h"
#include "text/typed_text.h"
#include "ui/items/window_item_list_select.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_input_number.h"
#include "ui/windows/window_text_list_index_select.h"

namespace morva {
namespace {

constexpr int32 kBest = 999;  // attack or defence

bool canBeWished(const Item& item, bool isCrysta) {
  if (item.isSeal() || item.isChargeItem() || !item.isTradeableItem()) return false;
  return !isCrysta || (item.isCrysta() && !item.IsCrystaChangeIslandWeapon());
}

/// Those with the first word in their names. What is called just so is found in any case.
std::vector<ItemRef> searchItems(const std::string& typed, bool isCrysta) {
  std::vector<ItemRef> found;
  // A thing can turn up both by its exact name and by its words. The set of ids lets it into the
  // list once, at its first place.
  std::set<int32> known;
  const auto add = [&](int32 id, bool isExact = false) {
    const auto item = std::make_shared<Item>(GetItemData(id), 1);
    if (!item->isStackable()) item->slotnum = 0;  // how many are wanted is said later
    const bool fits =
        isExact ? !isCrysta || !item->IsCrystaChangeIslandWeapon() : canBeWished(*item, isCrysta);
    if (fits && known.insert(item->id).second) found.push_back(item);
  };
  if (featureConfig().isUseVendorSearchPerfectMatching == 1)
    for (const auto& kind : SearchItemName(typed))
      if (kind.name == typed) add(kind.id, /*isExact=*/true);  // it takes patterns, too
  for (const auto& [id, match] : SearchItemWords(typed)) add(id);
  return found;
}

/// Asks for a name, and which one is meant.
Task<ItemRef> chooseByName(bool isCrysta, Ref<SceneObject> window) {
  const auto name = co_await ask<WindowInputField>(
      {.Title = "group_trade_search",
       .EnterButtonText = "determine",
       .CancelButtonText = "cancel",
       .CancelCallBackPattern = WindowInputField::eCancelCallBackStringPattern::StringNull},
      window);
  // chooseThing() and chooseCrysta() don't catch this, so they end before they change _wish.
  if (!name) throw Cancelled();
  const std::string word = searchWord(*name);
  auto found = word.empty() ? std::vector<ItemRef>() : searchItems(word, isCrysta);
  if (found.empty()) {
    co_await tell("group_trade_unknown", window);
    throw Cancelled();
  }
  co_return co_await ask<WindowItemListSelect>(
      {.TitleText = "group_trade_search", .ItemList = std::move(found)}, window);
}

std::string starText(const WindowWish::Wish& wish) {
  if (wish.item.star) return getEquipAddBonus(wish.item.star);
  return getRString(wish.takesAnyStar ? "group_wish_any_star"_text : "group_wish_no_star"_text);
}

}  // namespace

void WindowWish::SetTransmitData(const WindowTransmitData& data) {
  _wish = data.Item;
  _callBack = data.CallBack;
  // Set here and not in show(), for it tells whether there was a wish before: a new one can't be
  // removed even after a thing is chosen.
  _canRemove(_wish.item.id != 0);
  show();
  if (!_wish.item.id) chooseThing();
}

// The exchange empties _callBack before the call, so a second tap on enter or remove tells nothing
// more.
void WindowWish::answer(Wish wish) {
  if (auto told = std::exchange(_callBack, nullptr)) told(wish);
  Destory();
}

/// What it is, and what the player may ask of such a thing.
std::vector<WindowWish::Line> WindowWish::lines() {
  auto& item = _wish.item;
  const auto nameOf = [](int32 id) { return id ? GetItemData(id)->name : "---"; };
  std::vector<Line> lines{
      {"group_wish_thing"_text, nameOf(item.id), [this] { return chooseThing(); }}};
  // The pointer to the member lets one helper serve all the number fields. The inner lambda copies
  // its arguments, since it runs after lines() has returned.
  const auto number = [&](const char* label, auto which, int32 least, int32 most) {
    lines.push_back({label, std::to_string(item.*which),
                     [=, this] { return setNumber(label, which, least, most); }});
  };
  if (!item.id) return lines;
  // slotnum has two meanings: how many are wanted of what stacks, and the number of slots for the
  // rest.
  if (item.IsStackable()) {
    number("group_wish_count"_text, &REItemPacket::slotnum, 1, ItemBag::MAX_ITEM_NUM);
    return lines;
  }
  number("group_wish_attack"_text, &REItemPacket::attack, 0, kBest);
  number("group_wish_defence"_text, &REItemPacket::defence, 0, kBest);
  number("group_wish_refine"_text, &REItemPacket::refine, 0, Item::REFINE_LIMIT);
  number("group_wish_slots"_text, &REItemPacket::slotnum, 0, int32(item.slot.size()));
  // With slotnum 2, slot[0] and slot[1] get a line each. The limit on the number above keeps the
  // index for chooseCrysta() in range.
  for (size_t slot = 0; slot < size_t(item.slotnum); ++slot)
    lines.push_back({"group_wish_crysta"_text, nameOf(item.slot[slot]),
                     [=, this] { return chooseCrysta(slot); }});
  lines.push_back({"group_wish_star"_text, starText(_wish), [this] { return chooseStar(); }});
  return lines;
}

void WindowWish::show() {
  _list->show(lines(), {column(&Line::label), column(&Line::value)},
              [](const Line& line) { line.change(); });
  _isThing(_wish.item.id != 0);
}

Task<> WindowWish::chooseThing() {
  const auto item = co_await chooseByName(/*isCrysta=*/false, object());
  // Replaces the whole wish, so that stars and slots chosen for the former thing don't carry over
  // and takesAnyStar is 1 again.
  _wish = {
      {.id = item->id, .attack = item->attack, .defence = item->defence, .type = item->type()}};
  if (item->isStackable()) {
    _wish.item.flag = ItemPacket::STACKABLE, _wish.item.slotnum = 1;
    _wish.takesAnyStar = 0;  // it has none
  }
  show();
}

Task<> WindowWish::chooseCrysta(size_t slot) {
  _wish.item.slot[slot] = (co_await chooseByName(/*isCrysta=*/true, object()))->id;
  show();
}

// Two entries stand before the stars, any and none, so index and star are one apart: star 3 is
// preselected at index 4, and index 4 gives 4 - 1 = 3. Indices 0 and 1 both give star 0 and differ
// in the flag. The first star without a bonus text ends the list.
Task<> WindowWish::chooseStar() {
  std::vector<std::string> stars{"group_wish_any_star"_text, "group_wish_no_star"_text};
  for (int32 star = 1; !getEquipAddBonus(star).empty(); ++star)
    stars.push_back(getEquipAddBonus(star));
  const int32 chosen = co_await ask<WindowTextListIndexSelect>(
      {.HeaderText = "group_wish_star",
       .InitSelectIndex = _wish.takesAnyStar ? 0 : _wish.item.star + 1,
       .TextList = std::move(stars)},
      object());
  _wish.takesAnyStar = chosen == 0;
  _wish.item.star = uint8(std::max(chosen - 1, 0));
  show();
}

template <class Number>
Task<> WindowWish::setNumber(const char* label, Number REItemPacket::* number, int32 least,
                             int32 most) {
  auto& item = _wish.item;
  item.*number = Number(co_await ask<WindowInputNumber>(
      {.WindowTitle = label, .Current = item.*number, .Min = least, .Max = most}, object()));
  // Going from 3 slots to 1 clears slot[1] and slot[2], which have no line any more. For what
  // stacks, slotnum is a count and says nothing about slots.
  if (!item.IsStackable())  // what is in a slot goes with it
    for (size_t slot = size_t(item.slotnum); slot < item.slot.size(); ++slot) item.slot[slot] = 0;
  show();
}

}  // namespace morva
