// Lets the player put the categories of the main list of menus into another order.
#pragma once
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

/// Two taps exchange two rows.
class WindowMenuListDisplaySort : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_MenuListDisplaySort";
  static constexpr int32 SELECTED_INDEX_NONE = -1;
  struct WindowTransmitData {
    std::vector<int32> DefaultCategoryList, CategoryList;  // ids
    std::function<std::string(int32 category)> CategoryName;
    /// The new order after each exchange; none after a reset to the default one.
    std::function<void(std::optional<std::vector<int32>>)> SortCallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);
  Task<> OnSelectButtonReset();
  void OnSelectButtonClose() { Destory(); }

  MEMBERS(WindowMenuListDisplaySort, UIHierarchyWindow, _listScroll, OnSelectButtonReset,
          OnSelectButtonClose)

 private:
  void OnSelectList(int32 category, ListChoice choice);
  void UpdateList();

  Ref<ListScroll> _listScroll;
  WindowTransmitData _windowData;
  int32 _selectedCategoryIndex = SELECTED_INDEX_NONE;  // a row
};

}  // namespace morva
