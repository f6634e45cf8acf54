/*
 * Shows one page of help at a time: whatever changes the page goes through SetPage, which also
 * switches the two buttons.
 */
#include "ui/windows/window_generic_help.h"

namespace morva {

void WindowGenericHelp::SetTransmitData(const WindowTransmitData& data) {
  _pages = data.HelpMessageList;
  // Without a page, last would be -1, and neither the clamp nor the index in SetPage would be
  // valid.
  if (_pages.empty()) _pages.emplace_back();
  _stringEventTitleText(data.TitleText);
  SetPage(0);
}

void WindowGenericHelp::SetPage(int32 page) {
  const auto last = int32(_pages.size()) - 1;
  _currentPage = std::clamp(page, 0, last);
  _stringEventHelpMessageText(_pages[size_t(_currentPage)]);
  // The first of three pages has index 0 and reads "1 / 3".
  _stringEventPageText(fmt::format("{} / {}", _currentPage + 1, last + 1));
  _boolEventValidButtonIncreaseFlag(_currentPage < last);
  _boolEventValidButtonDecreaseFlag(_currentPage > 0);
}

}  // namespace morva
