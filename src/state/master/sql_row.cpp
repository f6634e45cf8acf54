/*
 * Splits a plain INSERT statement into its head and its values, and binds those values to a
 * prepared statement. read() drives a Scanner over the text, and readValue() and readText()
 * collect one value at a time. Whatever doesn't fit the simple form makes read() return false.
 * Texts are kept as views into the statement or into _unquoted, so the statement's characters must
 * outlive the use of what was bound.
 */
#include "state/master/sql_row.h"

#include <sqlite3.h>

#include <charconv>

namespace morva {

/// Goes through a statement's characters, and over the blanks between them.
class SqlRow::Scanner {
 public:
  explicit Scanner(std::string_view text) : _rest(text) {}

  // With nothing but blanks left, find_first_not_of gives npos, and the min turns that into the
  // whole length, so the rest becomes empty.
  std::string_view rest() {
    _rest.remove_prefix(std::min(_rest.find_first_not_of(" \n"), _rest.size()));
    return _rest;
  }
  void skip(size_t count) { _rest.remove_prefix(count); }
  bool take(char c) {
    bool isNext = rest().starts_with(c);
    if (isNext) skip(1);
    return isNext;
  }
  // Clearing bit 32 turns a small ASCII letter into its capital: 'i' is 0x69 and becomes 0x49,
  // 'I'. rest() has to come first, since it moves _rest past the blanks before it is indexed.
  bool takeWord(std::string_view capitals) {
    if (rest().size() < capitals.size()) return false;
    for (size_t i = 0; i < capitals.size(); ++i)
      if ((_rest[i] & ~32) != capitals[i]) return false;
    skip(capitals.size());
    return true;
  }

 private:
  std::string_view _rest;
};

bool SqlRow::read(std::string_view statement) {
  _values.clear();
  _unquoted.clear();
  if (!Scanner(statement).takeWord("INSERT")) return false;
  // If only blanks precede the place, npos + 1 wraps to 0, and the test for 6 characters fails
  // before substr could be given a bad start.
  auto followsValues = [=](size_t place) {
    auto end = statement.substr(0, place).find_last_not_of(' ') + 1;
    return end >= 6 && Scanner(statement.substr(end - 6)).takeWord("VALUES");
  };
  size_t open = statement.find('(');
  // In "INSERT INTO t (a,b) VALUES (1,2);" the first parenthesis opens the column names, so the
  // second one is tried.
  if (open != statement.npos && !followsValues(open)) open = statement.find('(', open + 1);
  if (open == statement.npos || !followsValues(open)) return false;
  _head = statement.substr(0, open);

  Scanner scan(statement.substr(open + 1));
  do {
    if (!readValue(scan)) return false;
  } while (scan.take(','));
  return scan.take(')') && scan.take(';') && scan.rest().empty();
}

bool SqlRow::readValue(Scanner& scan) {
  auto rest = scan.rest();
  if (rest.starts_with('\'')) return readText(scan);
  if (scan.takeWord("NULL")) {
    _values.emplace_back(nullptr);
    return true;
  }
  int64 number;
  // Parsing stops at the first character that isn't a digit. Of 1.5 it takes the 1, and read()
  // then fails on the point. A number too large for int64 is an error here.
  auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), number);
  if (error != std::errc()) return false;
  scan.skip(size_t(end - rest.data()));
  _values.emplace_back(number);
  return true;
}

bool SqlRow::readText(Scanner& scan) {
  auto rest = scan.rest();
  bool isDoubled = false;
  size_t end = rest.find('\'', 1);
  // A quote followed by another is part of the text. In 'it''s' the quote at 3 is followed by one
  // at 4, so the search goes on from 5 and ends at 6.
  while (end != rest.npos && rest.substr(end + 1).starts_with('\'')) {
    isDoubled = true;
    end = rest.find('\'', end + 2);
  }
  if (end == rest.npos) return false;
  auto text = rest.substr(1, end - 1);
  if (isDoubled) {
    // A deque doesn't move its strings when it grows, so the views of earlier texts stay valid.
    auto& plain = _unquoted.emplace_back();
    for (size_t i = 0; i < text.size(); ++i) plain += text[i], i += text[i] == '\'';
    text = plain;
  }
  _values.emplace_back(text);
  scan.skip(end + 1);
  return true;
}

// SQLite counts parameters from 1. SQLITE_STATIC makes it read the texts in place, without a copy.
void SqlRow::bindTo(sqlite3_stmt* statement) const {
  for (int place = 1; const auto& value : _values) {
    if (auto* number = std::get_if<int64>(&value))
      sqlite3_bind_int64(statement, place, *number);
    else if (auto* text = std::get_if<std::string_view>(&value))
      sqlite3_bind_text(statement, place, text->data(), int(text->size()), SQLITE_STATIC);
    else
      sqlite3_bind_null(statement, place);
    ++place;
  }
}

}  // namespace morva
