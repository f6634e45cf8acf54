/*
 * Remembers one item and answers whether another stands for the same, by id, part of the stack and
 * uuid.
 */
#include "ui/items/item_pick.h"

#include <algorithm>

#include "foundation/localized_text.h"
#include "ui/items/window_item_detailed_information.h"

namespace morva {

bool ItemPick::isChosen(const ItemRef& item) const {
  if (!_chosen || !item || item->id != _chosen->id ||
      item->StackControllId != _chosen->StackControllId)
    return false;
  // When either uuid is 0 they aren't compared: id and part decide alone.
  return !item->uuid || !_chosen->uuid || item->uuid == _chosen->uuid;
}

bool ItemPick::tap(const ItemRef& item) {
  // Must be asked before _chosen is replaced, or a first tap would count as the second.
  const bool isTaken = isChosen(item);
  _chosen = item;
  return isTaken;
}

void ItemPick::follow(const std::vector<ItemRef>& items) {
  const auto same = std::ranges::find_if(items, [this](auto& item) { return isChosen(item); });
  // From here on the new list's own object is kept.
  _chosen = same == items.end() ? nullptr : *same;
}

std::string ItemPick::comment() const {
  return _chosen ? _chosen->getDisplayCommentText() : getRString("stall_select_item");
}

void ItemPick::explain(Ref<SceneObject> owner) const {
  if (_chosen) CreateWindow<WindowItemDetailedInformation>({.Item = _chosen}, owner);
}

}  // namespace morva
