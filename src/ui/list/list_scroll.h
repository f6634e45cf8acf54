// The list of nearly every menu. Its template has a cell for each column of a row:
//
//   <ListView id="list">
//     <NameRow>
//       <TranslateText id="level" anchor="right tall" size="160,0" fontSize="$body"/>
//       <cell show="#level.SetText"/>
//     </NameRow>
//   </ListView>
//
// The menu says which records it shows, what of them, and what happens when one is chosen:
//
//   list->show(friends, {column(&Friend::name), column(&Friend::level)}, bind(this, &Menu::pick));
//
// A column may tell which one is chosen, as a ChoiceRow shows it; after each choice it is asked
// anew: column([this](const Friend& one) { return one.uuid == _picked; }).
//
// A list has elements for the lines in sight and two more, and gives each row that comes into sight
// one that left it.
#pragma once
#include <ranges>

#include "engine/ui/scroll_view.h"
#include "ui/list/list_column.h"
#include "ui/list/list_scroll_element.h"

namespace morva {

/// Which row was chosen, and by which of its buttons.
struct ListChoice {
  int32 row, action;
};

class ListScroll : public ScrollView {
 public:
  enum class eScrollDirection { Vertical, Horizontal };

  eScrollDirection ScrollDirection = eScrollDirection::Vertical;
  Ref<UIRect> listElementSourceObject;  // copied for each element; itself never shown
  UIEvent<bool> _boolEventListElementExist, _isEmpty;
  /// Elements are as wide as the list; in a horizontal one, as high.
  bool _useListElementStretchResize = false;

  /// Shows these records, or their news: the place stays. `chosen` is told the record, and a
  /// ListChoice if it wants to know; after it the rows are shown anew, so a column may tell which
  /// one is chosen. Throws when the row's cells can't show the columns.
  template <std::ranges::input_range Records, class Record = std::ranges::range_value_t<Records>,
            class Chosen = std::nullptr_t>
  void show(Records&& records, std::vector<ListColumn<Record>> columns, Chosen chosen = nullptr) {
    auto kept = std::make_shared<std::vector<Record>>();
    for (auto&& record : records) kept->push_back(record);
    ListRows rows{.count = int32(kept->size()), .columns = columns.size()};
    rows.show = [kept, columns = std::move(columns)](int32 row, size_t column, auto& call) {
      return columns[column].show(row < 0 ? nullptr : &(*kept)[size_t(row)], row, call);
    };
    if constexpr (!std::is_null_pointer_v<Chosen>)
      rows.choose = [kept, chosen](int32 row, int32 action) {
        const Record& record = (*kept)[size_t(row)];
        if constexpr (std::invocable<const Chosen&, const Record&, ListChoice>)
          chosen(record, ListChoice{row, action});
        else
          chosen(record);
      };
    showRows(std::move(rows));
  }
  /// Shows the same records as they are now.
  void refresh();
  void toStart();
  /// The row becomes visible, in the last line where it can.
  void toRow(int32 row);

  int32 count() const { return _rows ? _rows->count : 0; }
  size_t elementCount() const { return _elements.size(); }

  void onLateStep() override;

  MEMBERS(ListScroll, ScrollView, ScrollDirection, listElementSourceObject,
          _boolEventListElementExist, _isEmpty, _useListElementStretchResize)

 private:
  void showRows(ListRows rows);
  void check(const ListRows& rows) const;
  void prepare();
  Axis along() const;
  Vector2 elementSize() const;
  float lineLength() const { return morva::along(along(), elementSize()); }
  /// How many elements stand beside each other in a line; 0 when none fits.
  int32 inLine() const;
  int32 neededElements() const;
  void fitWindow();
  void makeElements();
  void updateContentSize();
  void placeElements(bool all);
  float scrolled() const;

  std::shared_ptr<const ListRows> _rows;  // none before the first
  std::vector<Ref<ListScrollElement>> _elements;
  Vector2 _window;  // that the elements were made for
};
EnumNames<ListScroll::eScrollDirection> enumNames(ListScroll::eScrollDirection);

}  // namespace morva
