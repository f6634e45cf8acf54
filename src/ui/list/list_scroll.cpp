/*
 * Shows long lists with few elements, which are moved and filled again as the list scrolls.
 * showRows() checks the columns against the template, measures the window, makes elements for it
 * and fills them; after that onLateStep() places those whose row changed, or all of them when the
 * window has a new size. The size of the source element decides how many stand in a line and how
 * long the content is.
 */
#include "ui/list/list_scroll.h"

#include "engine/base/log.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"

namespace morva {
namespace {

constexpr int32 kSpareLines = 2;

}  // namespace

EnumNames<ListScroll::eScrollDirection> enumNames(ListScroll::eScrollDirection) {
  using enum ListScroll::eScrollDirection;
  return {
      {"Vertical", Vertical},
      {"Horizontal", Horizontal},
  };
}

Axis ListScroll::along() const {
  return ScrollDirection == eScrollDirection::Vertical ? Axis::Vertical : Axis::Horizontal;
}

Vector2 ListScroll::elementSize() const {
  return listElementSourceObject ? listElementSourceObject->size() : Vector2{};
}

void ListScroll::showRows(ListRows rows) {
  // Comes first, so that a throw leaves the list as it was.
  check(rows);
  // Only before the first records: prepare() moves the content to the start, and later news must
  // keep the place.
  if (!_rows) prepare();
  _rows = std::make_shared<const ListRows>(std::move(rows));
  fitWindow();
  refresh();
  _boolEventListElementExist(count() > 0);
  _isEmpty(count() == 0);
}

/// The compiler knows what the columns give, but not what the template's cells take.
void ListScroll::check(const ListRows& rows) const {
  auto row = listElementSourceObject
                 ? listElementSourceObject->object().findBelow<ListScrollElement>(true)
                 : nullptr;
  if (!row) throw std::logic_error(object().path() + " has no row with a ListScrollElement");
  if (row->cell.size() != rows.columns)
    throw std::logic_error(fmt::format("{} has {} cells for {} columns", row->object().path(),
                                       row->cell.size(), rows.columns));
  for (size_t i = 0; i < rows.columns; ++i)
    for (auto& call : row->cell[i].show.calls)
      if (!rows.show(-1, i, call))
        throw std::logic_error(fmt::format("{}: {} can't show column {}", row->object().path(),
                                           call.operation->name, i + 1));
}

void ListScroll::prepare() {
  decelerationRate = 0.00001f;
  // The layout is settled first, so that window() has its size when fitWindow() measures it.
  if (auto canvas = canvasOf(object())) layoutNow(canvas->object());
  const bool upright = along() == Axis::Vertical;
  horizontal = !upright, vertical = upright;
  if (!content) return;
  content->setPivot({0, 1});
  // Stretches the content across the list, so updateContentSize() needs to set only its length.
  content->setAnchors(upright ? Vector2{0, 1} : Vector2{0, 0},
                      upright ? Vector2{1, 1} : Vector2{0, 1});
  content->setPosition({});
}

int32 ListScroll::inLine() const {
  const Axis across = along() == Axis::Vertical ? Axis::Horizontal : Axis::Vertical;
  const float length = morva::along(across, elementSize());
  // The small addition lets a quotient that rounding left just under 3 count as 3.
  return length > 0 ? toWhole<int32>(morva::along(across, window().size()) / length + 1e-3f) : 0;
}

int32 ListScroll::neededElements() const {
  if (!content || lineLength() <= 0) return 0;
  const float lines = morva::along(along(), window().size()) / lineLength();
  // A window of 500 with lines of 100 and 3 elements in each needs (5 + 2) * 3 = 21.
  return (toWhole<int32>(lines) + kSpareLines) * inLine();
}

void ListScroll::fitWindow() {
  _window = window().size();
  // The source is resized first, as the steps below read elementSize() from it.
  if (_useListElementStretchResize && listElementSourceObject) {
    if (along() == Axis::Vertical)
      listElementSourceObject->setWidth(_window.x);
    else
      listElementSourceObject->setHeight(_window.y);
  }
  updateContentSize();
  makeElements();
}

void ListScroll::makeElements() {
  if (!listElementSourceObject || !content) return;
  auto& source = listElementSourceObject->object();
  source.setActive(false);
  for (const int32 needed = neededElements(); int32(_elements.size()) < needed;) {
    auto& copy = instantiate(source, &content->object());
    copy.setActive(true);
    auto element = copy.findBelow<ListScrollElement>(true);
    auto& rect = rectOf(copy);
    const Vector2 size = elementSize();
    rect.setPivot({0, 1});
    rect.setAnchors({0, 1}, {0, 1});
    rect.setSize(size);
    element->chosen = bind(this, &ListScroll::refresh);
    _elements.push_back(element);
  }
}

void ListScroll::updateContentSize() {
  if (!content) return;
  const int32 perLine = inLine();
  // Rounded up: 10 rows with 3 in a line take (10 + 2) / 3 = 4 lines.
  const int32 lines = perLine > 0 ? (count() + perLine - 1) / perLine : 0;
  Vector2 size;
  morva::along(along(), size) = lineLength() * float(lines);
  content->setSizeOffset(size);
}

float ListScroll::scrolled() const {
  const Vector2 at = content ? content->position() : Vector2{};
  // Content moves up or to the left as the list goes on, so both give a distance that grows from
  // 0.
  return along() == Axis::Vertical ? at.y : -at.x;
}

/// Row r always has element r modulo their count, so that moving a line changes only that line.
void ListScroll::placeElements(bool all) {
  const int32 perLine = inLine(), count = int32(_elements.size());
  const float length = lineLength();
  if (count == 0 || perLine == 0 || length <= 0) return;
  // Scrolled by 220 with lines of 100 and 3 in each, the first row is 2 * 3 = 6; pulled back
  // beyond the start it stays 0.
  const int32 firstRow = std::max(toWhole<int32>(scrolled() / length), 0) * perLine;
  const auto isShown = [&](int32 row) {
    auto& element = _elements[size_t(row % count)];
    return element && element->row() == row;
  };
  if (!all && isShown(firstRow) && isShown(firstRow + count - 1)) return;  // and so all between
  const Vector2 size = elementSize();
  // May run past the last record; element->show() is told such rows too.
  for (int32 row = firstRow; row < firstRow + count; ++row) {
    auto& element = _elements[size_t(row % count)];
    if (!element || (!all && element->row() == row)) continue;
    const auto line = float(row / perLine), place = float(row % perLine);
    const Vector2 at = along() == Axis::Vertical ? Vector2{size.x * place, -size.y * line}
                                                 : Vector2{size.x * line, -size.y * place};
    // The ListScrollElement may lie deeper in the copy; the object directly below the content is
    // what has to move.
    auto* moved = &element->object();
    while (moved->parent() != &content->object()) moved = moved->parent();
    if (_useListElementStretchResize) rectOf(*moved).setSize(size);
    rectOf(*moved).setPosition(at);
    element->show(_rows, row);
    if (destroyed()) return;  // whoever was shown the row ended the list
  }
}

void ListScroll::onLateStep() {
  ScrollView::onLateStep();
  if (!_rows) return;
  const bool resized = _window != window().size();
  // More elements change which of them a row belongs to, so after a new size all are placed again.
  if (resized) fitWindow();
  placeElements(resized);
}

void ListScroll::refresh() { placeElements(true); }

void ListScroll::toStart() {
  velocity = {};
  if (content) content->setPosition({});
  placeElements(false);
}

void ListScroll::toRow(int32 row) {
  const float seen = morva::along(along(), window().size()), length = lineLength();
  const float whole = content ? morva::along(along(), content->size()) : 0;
  const int32 perLine = inLine();
  if (perLine == 0 || row < 0) return;
  const float line = length * float(row / perLine);
  // Aims at the last line in sight: with 500 seen, lines of 100 and row 9 alone in its line, 900 -
  // 400 = 500. The bounds keep early rows at the start, and rows past the last, which ListPages
  // may ask for, at the end.
  const float offset = std::clamp(line - (seen - length), 0.f, std::max(whole - seen, 0.f));
  velocity = {};
  if (!content) return;
  content->setPosition(along() == Axis::Vertical ? Vector2{0, offset} : Vector2{-offset, 0});
  placeElements(false);
}

}  // namespace morva
