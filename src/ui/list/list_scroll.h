// The list of nearly every menu. It has elements for the lines in sight and two more, and gives
// each row that comes into sight one that left it.
#pragma once
#include "engine/ui/scroll_view.h"
#include "ui/list/list_scroll_element.h"

namespace morva {

class ListScroll : public ScrollView {
 public:
  enum class eScrollDirection { Vertical, Horizontal };
  using SelectCallBackEvent = ListScrollElement::Select;
  struct SetDataGroup {
    std::shared_ptr<ListTemporaryVariables> ListTemporaryVariables =
        std::make_shared<morva::ListTemporaryVariables>();
    ListScroll::SelectCallBackEvent SelectCallBackEvent;
  };

  eScrollDirection ScrollDirection = eScrollDirection::Vertical;
  Ref<UIRect> listElementSourceObject;  // copied for each element; itself never shown
  UIEvent<bool> _boolEventListElementExist;
  /// Elements are as wide as the list; in a horizontal one, as high.
  bool _useListElementStretchResize = false;

  void SetDataAndInitialize(const SetDataGroup& data);
  void SetListTemporaryVariablesAndInitialize(std::shared_ptr<ListTemporaryVariables> rows);
  void SetSelectCallBackEventAndInitialize(SelectCallBackEvent select);
  void SetListData(std::shared_ptr<ListTemporaryVariables> rows) { _rows = std::move(rows); }
  const std::shared_ptr<ListTemporaryVariables>& GetListData() const { return _rows; }
  void SetCallBack(SelectCallBackEvent select) { _select = std::move(select); }

  /// Makes what elements are missing, and goes back to the first row.
  void ListInitialize();
  /// Shows changed rows; the place stays.
  void UpdateListScroll();
  void ResetListScroll();
  void ResetListElementPostion();
  /// The row becomes visible, in the last line where it can.
  void FastScrollIndex(int32 row);
  void ListDestroy();

  bool InitializedList() const { return _initialized; }
  int32 ListElementCountTotal() const { return _rows ? _rows->GetListCount() : 0; }
  int32 ListElementScrollLineCount() const { return _firstLine; }
  Vector2 ElementSourceSize() const;
  void SetElementSourceWidth(float width);
  size_t ElementCount() const { return _elements.size(); }

  void onLateStep() override;
  void onDestroy() override { ListDestroy(); }

  MEMBERS(ListScroll, ScrollView, ScrollDirection, listElementSourceObject,
          _boolEventListElementExist, _useListElementStretchResize, UpdateListScroll)

 private:
  Axis along() const;
  float lineLength() const { return morva::along(along(), ElementSourceSize()); }
  /// How many elements stand beside each other in a line; 0 when none fits.
  int32 inLine() const;
  int32 neededElements() const;
  void fitWindow();
  void makeElements();
  void updateContentSize();
  void placeElements(bool all);
  float scrolled() const;

  std::shared_ptr<ListTemporaryVariables> _rows;
  SelectCallBackEvent _select;
  std::vector<Ref<ListScrollElement>> _elements;
  Vector2 _window;  // that the elements were made for
  int32 _firstLine = 0;
  bool _initialized = false;
};
EnumNames<ListScroll::eScrollDirection> enumNames(ListScroll::eScrollDirection);

}  // namespace morva
