// Questions to the master database.
//
// A Table says once which column fills which member; one(), all(), list(), scalar() and exists()
// ask. What they look for is bound, never written into the question. A table that isn't there has
// no rows.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/base/types.h"

struct sqlite3_stmt;

namespace morva::master {

/// A part of a question. It stands in the code: a text from outside can't become one.
struct Sql {
  template <size_t Size>
  consteval Sql(const char (&text)[Size]) : text(text) {}
  const char* text;
};

template <class Record, class Value>
struct Column {
  const char* name;
  Value Record::* member;
};

template <class Record, class... Values>
struct Table {
  consteval Table(const char* name, Column<Record, Values>... columns)
      : name(name), columns(columns...) {}

  std::string select(const char* where) const {
    std::string names;
    std::apply([&](auto&... column) { ((names.append(",").append(column.name)), ...); }, columns);
    return "SELECT " + names.substr(1) + " FROM " + name + " " + where;
  }

  const char* name;
  std::tuple<Column<Record, Values>...> columns;
};

/// The rows that answer, one after another.
class Answer {
 public:
  explicit Answer(const std::string& sql);
  template <class... Values>
  Answer(const std::string& sql, const Values&... values) : Answer(sql) {
    int place = 0;
    (bind(++place, values), ...);
  }
  ~Answer();
  Answer(const Answer&) = delete;

  bool next();
  /// NULL reads as 0 or empty.
  template <class Value>
  Value get(int column) const {
    if constexpr (std::is_same_v<Value, std::string>)
      return text(column);
    else
      return Value(number(column));
  }

 private:
  void bind(int place, int64 value);
  void bind(int place, const std::string& value);
  int64 number(int column) const;
  std::string text(int column) const;

  sqlite3_stmt* _statement;
};

/// All that `where` finds, in the database's order unless it says another.
template <class Record, class... Columns, class... Values>
std::vector<Record> all(const Table<Record, Columns...>& table, Sql where,
                        const Values&... values) {
  std::vector<Record> records;
  Answer row(table.select(where.text), values...);
  while (row.next()) {
    auto& record = records.emplace_back();
    auto fill = [&, place = 0](auto& column) mutable {
      auto& member = record.*column.member;
      member = row.get<std::remove_reference_t<decltype(member)>>(place++);
    };
    std::apply([&](auto&... column) { (fill(column), ...); }, table.columns);
  }
  return records;
}

/// The first of them; null when there is none.
template <class Record, class... Columns, class... Values>
std::shared_ptr<Record> one(const Table<Record, Columns...>& table, Sql where,
                            const Values&... values) {
  auto found = all(table, where, values...);
  return found.empty() ? nullptr : std::make_shared<Record>(std::move(found.front()));
}

/// The first column of all rows.
template <class Value, class... Values>
std::vector<Value> list(Sql sql, const Values&... values) {
  std::vector<Value> found;
  for (Answer row(sql.text, values...); row.next();) found.push_back(row.get<Value>(0));
  return found;
}

/// The first column of the first row.
template <class Value, class... Values>
std::optional<Value> scalar(Sql sql, const Values&... values) {
  Answer row(sql.text, values...);
  if (!row.next()) return std::nullopt;
  return row.get<Value>(0);
}

template <class... Values>
bool exists(Sql sql, const Values&... values) {
  return Answer(sql.text, values...).next();
}

}  // namespace morva::master
