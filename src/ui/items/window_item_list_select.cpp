/*
 * Lists items and hands the one that is taken to a callback. A row is taken when it is tapped
 * while already chosen; otherwise the tap only moves the choice, and the explanation follows it.
 * The action button runs its own callback and closes the window without taking an item.
 */
#include "ui/items/window_item_list_select.h"

#include <algorithm>

#include "foundation/game_colors.h"
#include "state/master/star_bonus.h"
#include "ui/items/item_row.h"

namespace morva {

void WindowItemListSelect::SetTransmitData(const WindowTransmitData& data) {
  // Must be set before the list is shown, like the choice: the columns read both.
  _windowData = data;
  _pick.set(data.BeginningSelectItem);
  _title(data.TitleText);
  _emptyText(data.ListElementEmptyText);
  _isEmpty(data.ItemList.empty());
  _closeText(data.CloseButtonText);
  _take->object().setActive(bool(data.CallBack));
  _action->SetText(data.ActionEventButtonText);
  _action->object().setActive(bool(data.ActionEvent));
  _list->show(data.ItemList,
              itemRow([this](auto& item) { return name(item); },
                      [this](auto& item) { return secondColumn(item); },
                      [this](auto& item) { return _pick.isChosen(item); }),
              bind(this, &WindowItemListSelect::OnSelectListItem));
  showExplanation();
}

std::string WindowItemListSelect::name(const ItemRef& item) const {
  const auto& worn = _windowData.EquippedItemUUIDList;
  const bool isWorn = std::ranges::find(worn, item->uuid) != worn.end();
  return (isWorn ? GetEquipItemTag() : "") + item->getDrawName();
}

std::string WindowItemListSelect::secondColumn(const ItemRef& item) const {
  const int32 count = item->getHaveNum();
  // Comes before the star, so with both flags set only the count shows.
  if (_windowData.UseDispStackText) return count > 0 ? std::to_string(count) : "";
  const bool showsStar = _windowData.UseDispEquipStarText && item->isEquipItem();
  return showsStar ? getEquipAddBonus(item->star) : "";
}

void WindowItemListSelect::showExplanation() {
  _explanation(_pick.comment());
  _isChosen(bool(_pick));
  _isThing(_pick && _pick.chosen()->id);
}

/// It is gone before it answers: the answer often opens the next window.
void WindowItemListSelect::OnSelectListItem(const ItemRef& item) {
  // From the take button `item` is the choice itself, so tap() is true at once; with nothing
  // chosen it is null, and only the explanation is shown.
  if (!_pick.tap(item)) return showExplanation();
  const auto answer = _windowData.CallBack;
  // `item` may refer into _pick, so the answer gets a copy that doesn't depend on the window.
  const ItemRef taken = item;
  Destory();
  if (answer) answer(taken);
}

void WindowItemListSelect::OnSelectActionButton() {
  if (const auto act = _windowData.ActionEvent) act();
  Destory();
}

}  // namespace morva
