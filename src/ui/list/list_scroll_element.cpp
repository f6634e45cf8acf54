#include "ui/list/list_scroll_element.h"

namespace morva {

/// Looked up on first use: a page of a menu may be filled before it is first opened.
OpacityGroup& ListScrollElement::group() {
  if (!_group) _group = sibling<OpacityGroup>();
  if (!_group) _group = object().add<OpacityGroup>();
  return *_group;
}

void ListScrollElement::show(std::shared_ptr<const ListRows> rows, int32 row) {
  _rows = rows;
  _row = row;
  const bool exists = rows && row >= 0 && row < rows->count;
  group().show(exists);
  if (!exists) return;
  for (size_t i = 0; i < cell.size(); ++i)
    for (auto& call : cell[i].show.calls) rows->show(row, i, call);
}

void ListScrollElement::OnListSelectEvent(int32 action) {
  auto rows = _rows;  // whoever hears of it may fill or end the list
  if (!rows || !rows->choose || _row < 0 || _row >= rows->count) return;
  rows->choose(_row, action);
  if (!destroyed() && chosen) chosen();
}

}  // namespace morva
