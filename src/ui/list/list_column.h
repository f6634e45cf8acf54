// What a list shows of its records: list->show(friends, {column(&Friend::name), ...}).
#pragma once
#include <string>

#include "engine/object/event.h"

namespace morva {
namespace detail {

/// Texts and numbers of all kinds come down to a few, which the operations of templates take.
template <class Value>
auto plain(const Value& value) {
  if constexpr (std::is_same_v<Value, bool>)
    return value;
  else if constexpr (std::is_convertible_v<const Value&, std::string_view>)
    return std::string(std::string_view(value));
  else if constexpr (std::is_floating_point_v<Value>)
    return float(value);
  else if constexpr (std::is_integral_v<Value> && sizeof value < 4)
    return int32(value);
  else if constexpr (std::is_integral_v<Value> && !std::is_same_v<Value, int32>)
    return int64(value);
  else if constexpr (std::is_class_v<Value> && requires { +value; })  // travels in its own way
    return plain(+value);
  else
    return value;
}

/// Calls an operation with a plain value; texts and lengths show whole numbers too. False when the
/// operation takes something else. Without a value it only tells.
template <class Value>
bool show(const Value* value, const WiredCall& call) {
  auto by = [&](auto convert) {
    using Taken = decltype(convert(*value));
    if (*call.operation->argumentType != typeid(Taken)) return false;
    if (!value) return true;
    const Taken taken = convert(*value);
    call(&taken);
    return true;
  };
  if (call.constant || *call.operation->argumentType == typeid(void)) {
    if (value) call(nullptr);
    return true;
  }
  if constexpr (std::is_same_v<Value, int32> || std::is_same_v<Value, int64>)
    if (by([](Value number) { return std::to_string(number); }) ||
        by([](Value number) { return float(number); }))
      return true;
  return by([](const Value& same) { return same; });
}

template <class Get>
struct ColumnOf {
  Get get;
};

}  // namespace detail

/// What a cell of each row shows: a member or an operation of the record, or a function that is
/// told the record, and its row if it wants to know.
template <class Get>
detail::ColumnOf<Get> column(Get get) {
  return {std::move(get)};
}

/// A column of a list of Records.
template <class Record>
class ListColumn {
 public:
  template <class Get>
    requires std::invocable<const Get&, const Record&> ||
             std::invocable<const Get&, const Record&, int32>
  ListColumn(detail::ColumnOf<Get> column)  // NOLINT: lists are given what column() makes
      : _show([get = std::move(column.get)](const Record* record, int32 row,
                                            const detail::WiredCall& call) {
          auto value = [&] {
            if constexpr (std::invocable<const Get&, const Record&>)
              return detail::plain(std::invoke(get, *record));
            else
              return detail::plain(std::invoke(get, *record, row));
          };
          if (!record) return detail::show<decltype(value())>(nullptr, call);
          const auto shown = value();
          return detail::show(&shown, call);
        }) {}

  /// False when the operation can't show what the column gives. Without a record it only tells.
  bool show(const Record* record, int32 row, const detail::WiredCall& call) const {
    return _show(record, row, call);
  }

 private:
  std::function<bool(const Record*, int32, const detail::WiredCall&)> _show;
};

}  // namespace morva
