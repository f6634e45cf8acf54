/*
 * Reads the page from how far the list is scrolled, and turns it by asking for the last row of
 * another page.
 */
#include "ui/list/list_pages.h"

#include <algorithm>
#include <cmath>

namespace morva {

int32 ListPages::page() const {
  const float passed = std::clamp(1 - _list->normalizedPosition().y, 0.f, 1.f);
  return std::max(int32(std::ceil(passed * float(_list->count()) / float(_rows))), 1);
}

void ListPages::onLateStep() { _text(fmt::format("{}/{}", page(), std::max(pages(), 1))); }

void ListPages::turn(int32 way) {
  if (pages() < 2) return;
  // pages() is added so that a step back from the first page doesn't go below 0: of 3 pages, (1 -
  // 1 - 1 + 3) % 3 = 2, the last.
  const int32 next = (page() - 1 + way + pages()) % pages();
  _list->toRow(next * _rows + _rows - 1);
}

}  // namespace morva
