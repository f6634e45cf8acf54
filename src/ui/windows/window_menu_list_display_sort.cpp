/*
 * Reorders a list of ids by pairs of taps. The first tap is kept in _selectedCategoryIndex; the
 * second swaps both rows in the window's own copy, shows it again and hands the new order to the
 * callback. A reset goes back to the default list.
 */
#include "ui/windows/window_menu_list_display_sort.h"

#include "ui/windows/ask.h"

namespace morva {

void WindowMenuListDisplaySort::SetTransmitData(const WindowTransmitData& data) {
  _windowData = data;
  UpdateList();
}

void WindowMenuListDisplaySort::UpdateList() {
  // Holds its own copy of the function. Without one, the id itself is shown.
  auto name = [names = _windowData.CategoryName](int32 category) {
    return names ? names(category) : std::to_string(category);
  };
  auto state = [this](int32, int32 row) {
    return row == _selectedCategoryIndex ? "online_status_list_swap_selected"
                                         : "online_status_list_swap_shift";
  };
  _listScroll->show(_windowData.CategoryList, {column(name), column(state)},
                    bind(this, &WindowMenuListDisplaySort::OnSelectList));
}

void WindowMenuListDisplaySort::OnSelectList(int32, ListChoice choice) {
  if (_selectedCategoryIndex == SELECTED_INDEX_NONE) {
    _selectedCategoryIndex = choice.row;
    return;
  }
  auto& order = _windowData.CategoryList;
  // The choice is forgotten as it is read, so UpdateList marks no row. From {4, 7, 9}, taps on
  // rows 0 and 2 make {9, 7, 4}. The same row twice changes nothing, but is still reported.
  std::swap(order[size_t(std::exchange(_selectedCategoryIndex, SELECTED_INDEX_NONE))],
            order[size_t(choice.row)]);
  UpdateList();
  if (_windowData.SortCallBack) _windowData.SortCallBack(order);
}

Task<> WindowMenuListDisplaySort::OnSelectButtonReset() {
  if (!co_await agrees("menu_list_swap_reset_message", object(), "menu_list_swap_reset_title"))
    co_return;
  _windowData.CategoryList = _windowData.DefaultCategoryList;
  // A row picked before the reset could hold another category now.
  _selectedCategoryIndex = SELECTED_INDEX_NONE;
  UpdateList();
  if (_windowData.SortCallBack) _windowData.SortCallBack(std::nullopt);
}

}  // namespace morva
