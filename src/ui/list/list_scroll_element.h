// One row of a list as it is shown. Rows take turns with their elements.
#pragma once
#include "engine/object/event.h"
#include "engine/ui/opacity_group.h"

namespace morva {

/// The records of a list, whatever they are.
struct ListRows {
  int32 count = 0;
  size_t columns = 0;
  /// False when the operation can't show that column. For row -1 it only tells.
  std::function<bool(int32 row, size_t column, const detail::WiredCall& call)> show;
  std::function<void(int32 row, int32 action)> choose;  // none: nobody wants to know
};

/// What shows a value whose type the list's columns decide.
struct CellCalls {
  std::vector<detail::WiredCall> calls;
};
template <>
struct ValueType<CellCalls> {
  static void read(CellCalls& value, const std::string& text, const TemplateContext& context) {
    value.calls = detail::readCalls(text, nullptr, context);
  }
  static void copy(const CellCalls& from, CellCalls& to, const Copies& copies) {
    to.calls = detail::copyCalls(from.calls, copies);
  }
};

class ListScrollElement : public Component {
 public:
  /// In templates: <cell show="#name.setText"/>, one for each column of the list, in their order.
  struct Cell {
    CellCalls show;
    FIELDS(Cell, show)
  };
  std::vector<Cell> cell;

  int32 row() const { return _row; }
  /// Shows nothing for a row that isn't there.
  void show(std::shared_ptr<const ListRows> rows, int32 row);
  /// For the row's buttons, each with its own number.
  void OnListSelectEvent(int32 action);

  /// Told after a button of the row was heard.
  std::function<void()> chosen;

  MEMBERS(ListScrollElement, Component, cell, OnListSelectEvent)

 private:
  OpacityGroup& group();

  Ref<OpacityGroup> _group;
  std::shared_ptr<const ListRows> _rows;
  int32 _row = -1;
};

}  // namespace morva
