#include "ui/windows/window_menu_list_display_sort.h"

#include "ui/windows/window_yes_no_select.h"

namespace morva {

void WindowMenuListDisplaySort::SetTransmitData(const WindowTransmitData& data) {
  _windowData = data;
  _listScroll->SetDataAndInitialize({rows(), bind(this, &WindowMenuListDisplaySort::OnSelectList)});
}

std::shared_ptr<ListTemporaryVariables> WindowMenuListDisplaySort::rows() const {
  auto rows = std::make_shared<ListTemporaryVariables>();
  for (int32 i = 0; int32 category : _windowData.CategoryList)
    rows->Add(
        _windowData.CategoryName ? _windowData.CategoryName(category) : std::to_string(category),
        i++ == _selectedCategoryIndex ? "online_status_list_swap_selected"
                                      : "online_status_list_swap_shift");
  return rows;
}

void WindowMenuListDisplaySort::UpdateList() {
  _listScroll->SetListData(rows());
  _listScroll->UpdateListScroll();
}

void WindowMenuListDisplaySort::OnSelectList(int32 row, int32) {
  if (_selectedCategoryIndex == SELECTED_INDEX_NONE) {
    _selectedCategoryIndex = row;
  } else {
    auto& order = _windowData.CategoryList;
    std::swap(order[size_t(std::exchange(_selectedCategoryIndex, SELECTED_INDEX_NONE))],
              order[size_t(row)]);
    if (_windowData.SortCallBack) _windowData.SortCallBack(order);
  }
  UpdateList();
}

void WindowMenuListDisplaySort::OnSelectButtonReset() {
  CreateWindow<WindowYesNoSelect>({.Title = "menu_list_swap_reset_title",
                                   .Message = "menu_list_swap_reset_message",
                                   .YesButtonText = "yes",
                                   .NoButtonText = "no",
                                   .CallBack = bind(this, &WindowMenuListDisplaySort::reset)});
}

void WindowMenuListDisplaySort::reset(bool yes) {
  if (!yes) return;
  _windowData.CategoryList = _windowData.DefaultCategoryList;
  _selectedCategoryIndex = SELECTED_INDEX_NONE;
  UpdateList();
  if (_windowData.SortCallBack) _windowData.SortCallBack(std::nullopt);
}

}  // namespace morva
