/*
 * Keeps points that a player spreads over rows, in three stages: picked on the page, asked of the
 * server, and confirmed as the row's level. update brings fresh rows, choose moves a pick within
 * its bounds, handOver turns picks into asked levels and takeAnswer ends that stage. left() takes
 * off picks and asked levels alike, so a point under way can't be picked again.
 */
#include "features/status/point_spending.h"

#include <algorithm>

#include "characters/player.h"
#include "engine/base/at_end.h"
#include "foundation/game_colors.h"
#include "state/customer.h"
#include "state/faith.h"
#include "state/zuridodur.h"
#include "ui/list/list_scroll.h"
#include "ui/touch_values.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

using PointRow = PointSpending::Row;

/// Levels beyond the limit go on in further bars, each as long as the first.
template <int32 bar>
float filled(const PointRow& row, int32 level) {
  // With a limit of 256, level 300 fills bar 0, gives bar 1 about 0.17 and leaves bar 2 empty. The
  // limit must not be 0.
  return std::clamp(float(level) / float(row.limit) - bar, 0.f, 1.f);
}
template <int32 bar>
float filledBefore(const PointRow& row) {
  return filled<bar>(row, row.level);
}
template <int32 bar>
float filledNow(const PointRow& row) {
  return filled<bar>(row, row.then() + row.chosen);
}

std::string level(const PointRow& row) {
  const auto now = std::to_string(row.then() + row.chosen);
  return (row.then() + row.chosen > row.level ? AddTextColorTag(now, COLOR_YELLOW) : now) +
         fmt::format(" / {}", row.limit + row.beyond);
}

/// Tells how many whole steps a finger has gone across.
class DragSteps : public Component {
 public:
  MEMBERS(DragSteps, Component, _step)

 protected:
  void onStep() override {
    const auto drag = sibling<DragMoveValueFunction>();
    const auto steps = toWhole<int32>(drag->DragValue().x);
    if (!steps) return;
    // The start moves along by what was counted, so the rest of the drag carries over and no
    // stretch is told twice.
    drag->DragStartPosition.x += float(steps);
    _step(steps);
  }

 private:
  UIEvent<int32> _step;
};

}  // namespace

int32 freeStatusPoints(const AvatarStatus& status) {
  constexpr int32 kEachLevel = 3, kFirst = 13;
  const auto& growth = customer().part<Zuridodur>();
  const auto player = Player::Instance();
  const int32 faith = player && player->IsUseFaith() ? customer().part<Faith>().statusPoints() : 0;
  return kEachLevel * status.bLevel + kFirst + growth.releasePoints() + faith -
         (status.bStr + status.bInt + status.bVit + status.bAgi + status.bDex + status.bLuk) -
         growth.totalExtra();
}

int32 PointSpending::total() const {
  int32 total = 0;
  for (const auto& row : _rows) total += row.chosen;
  return total;
}

int32 PointSpending::left() const {
  int32 left = _free - total();
  // `_free` knows only confirmed levels, so those under way come off here: 10 free, 2 chosen and a
  // row at 5 asked for 8 leave 5.
  for (const auto& row : _rows) left -= row.then() - row.level;
  return left;
}

void PointSpending::clear() {
  for (auto& row : _rows) row.chosen = 0;
}

void PointSpending::update(std::vector<PointRow> rows, int32 free) {
  std::swap(_rows, rows);
  _free = free;
  const size_t known = std::min(rows.size(), _rows.size());
  // After the swap `rows` holds the old rows. All asked levels go back first, since choose relies
  // on left(), which sums over every row.
  for (size_t i = 0; i < known; ++i) _rows[i].asked = rows[i].asked;
  // Earlier rows win when points have run short: old picks of 2 and 2 with 3 free become 2 and 1.
  for (size_t i = 0; i < known; ++i) choose(i, rows[i].chosen);
}

void PointSpending::handOver() {
  for (auto& row : _rows)
    if (const int32 more = std::exchange(row.chosen, 0); more > 0) row.asked = row.then() + more;
}

void PointSpending::takeAnswer(bool isGranted) {
  for (size_t i = 0; i < _rows.size(); ++i) {
    auto& row = _rows[i];
    // Read before `asked` is cleared, as then() depends on it; choose comes after, when these
    // points are free again.
    const int32 refused = isGranted ? 0 : row.then() - row.level;
    row.asked = 0;
    choose(i, refused);
  }
}

void PointSpending::choose(size_t place, int32 more) {
  auto& row = _rows.at(place);
  // left() has already taken off this row's pick, so it is added back. With room for 10, 5 chosen
  // and 3 left, asking for 10 more gives 8.
  const int32 most = std::min(row.limit + row.beyond - row.then(), row.chosen + left());
  // Zero is applied last, because `most` falls below it when the row is past its bound or the
  // points are overspent.
  row.chosen = std::max(std::min(row.chosen + more, most), 0);
}

void PointSpending::show(ListScroll& list, std::function<void(int32, int32)> chosen) const {
  list.show(_rows,
            {column(&PointRow::name), column(&PointRow::info), column(level),
             column([this](const PointRow& row) {
               return row.chosen < row.limit + row.beyond - row.then() && left() > 0;
             }),
             column([](const PointRow& row) { return row.chosen > 0; }), column(filledBefore<0>),
             column(filledNow<0>), column(filledBefore<1>), column(filledNow<1>),
             column(filledBefore<2>), column(filledNow<2>)},
            [chosen = std::move(chosen)](const PointRow&, ListChoice choice) {
              chosen(choice.row, choice.action);
            });
}

Task<bool> SpendingView::isSure(uint16 answer, const char* question, const char* title) {
  const int32 chosen = _spending.total();
  co_return !isStillAsked(answer) && co_await agrees(question, object(), title) &&
      !isOutdated(_spending.total() != chosen);
}

Task<> SpendingView::settle(Task<Verdict<ResultPacket>> answer) {
  _spending.handOver();
  refresh();
  // If the wait ends without an answer, this drops the asked levels; after an answer it finds them
  // at 0 already.
  const AtEnd forget([this] { _spending.takeAnswer(true); });  // unless it is known, it is read
  _spending.takeAnswer((co_await std::move(answer))->result == 0);
  customer().raise(CHANGE_FLAG::STATUS);  // the page shows it with all bonuses
}

}  // namespace morva
