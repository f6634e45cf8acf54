/*
 * Marks a row at the first tap, asks at the second, and after a yes hands the row's number to the
 * caller once.
 */
#include "features/logout/window_logout_select.h"

#include "foundation/localized_text.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {

void WindowLogoutSelect::SetTransmitData(const WindowTransmitData& data) {
  _data = data;
  _title(data.Title);
  _list->show(data.Rows,
              {column(&Row::name), column([this](const Row&, int32 row) { return row == _marked; }),
               column(&Row::words), column(&Row::isPresent)},
              [this](const Row& row, ListChoice choice) { choose(row, choice); });
}

// The row is taken by value, as it must outlast the question.
Task<> WindowLogoutSelect::choose(Row row, ListChoice choice) {
  if (row.isPresent || !_data.CallBack) co_return;  // or the player is on the way already
  // From -1, a tap on row 2 only marks it; another on 2 goes on, one on 3 moves the mark.
  if (std::exchange(_marked, choice.row) != choice.row) co_return;
  if (!co_await ask<WindowYesNoSelect>({.Title = _data.Title,
                                        .Message = getRString(_data.Question, row.name),
                                        .YesButtonText = "ok",
                                        .NoButtonText = "cancel",
                                        .UseRichTextFlag = false},
                                       object()))
    co_return;
  // Emptied before the call, so a second question still open can't call it again.
  if (auto go = std::exchange(_data.CallBack, nullptr)) go(choice.row);
}

}  // namespace morva
