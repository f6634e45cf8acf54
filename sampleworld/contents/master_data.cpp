// The tables of the master data as scripts, made of the rows that the features add.
#include <algorithm>

#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

using Row = std::vector<std::string>;

// Made at the first call, because masterRows runs in initialisers of globals in other files, whose
// order is open. It holds views, so the text of the rows must outlive it.
std::map<std::string, std::vector<std::string_view>>& tables() {
  static std::map<std::string, std::vector<std::string_view>> all;
  return all;
}

// Keeps empty pieces, so a bar at the end of a row counts as one more value. Empty text gives one
// piece, which is why add() may read lines[0].
Row cut(std::string_view text, char at) {
  Row pieces(1);
  for (char c : text)
    if (c == at)
      pieces.emplace_back();
    else
      pieces.back() += c;
  return pieces;
}

// Goes by the characters alone: an empty value, a plus sign or a decimal point makes it text.
bool isNumber(const std::string& value) {
  return !value.empty() && value.find_first_not_of("-0123456789") == value.npos;
}

// SQL wants a quote within text doubled: Wizard's hat becomes 'Wizard''s hat'.
std::string literal(const std::string& value) {
  if (isNumber(value)) return value;
  std::string quoted = "'";
  for (char c : value) quoted += c == '\'' ? std::string("''") : std::string(1, c);
  return quoted + "'";
}

// No value may be empty, for the comma is left out while the text is still empty. literal() gives
// '' for such a value.
std::string joined(const Row& values) {
  std::string text;
  for (auto& value : values) text += (text.empty() ? "" : ",") + value;
  return text;
}

/// A value that a feature leaves out is 0 in a column of numbers, and no text in one of texts.
struct Table {
  Row columns;
  std::vector<std::map<std::string, std::string>> rows;

  void add(std::string_view text) {
    const auto lines = cut(spoken(text), '\n');
    const auto names = cut(lines[0], '|');
    for (auto& name : names)
      if (!std::ranges::count(columns, name)) columns.push_back(name);
    for (size_t i = 1; i < lines.size(); ++i) {
      const auto values = cut(lines[i], '|');
      // Rows that end in a newline fail here too, if there are several columns: the last line is
      // then empty.
      if (values.size() != names.size())
        throw std::logic_error("a row needs as many values as there are columns: " + lines[i]);
      auto& row = rows.emplace_back();
      for (size_t j = 0; j < names.size(); ++j) row[names[j]] = values[j];
    }
  }

  std::string script(const std::string& name) const {
    std::string sql = "CREATE TABLE " + name + " (" + joined(columns) + ");\n";
    for (auto& row : rows) {
      Row values;
      for (auto& column : columns) {
        const auto value = row.find(column);
        values.push_back(value != row.end() ? literal(value->second) : nothingIn(column));
      }
      sql += "INSERT INTO " + name + " VALUES (" + joined(values) + ");\n";
    }
    return sql;
  }

 private:
  // Looks at all rows, so add every piece first. The oak chest of island.cpp gets 0 for BuyPrice,
  // but '' for Script, which items.cpp leaves empty.
  std::string nothingIn(const std::string& column) const {
    return std::ranges::all_of(rows,
                               [&](auto& row) {
                                 const auto value = row.find(column);
                                 return value == row.end() || isNumber(value->second);
                               })
               ? "0"
               : "''";
  }
};

// Sorts a copy. at() throws for a table that no feature has added.
Table tableOf(const std::string& name) {
  auto pieces = tables().at(name);
  std::ranges::sort(pieces);  // no order comes from the linker
  Table table;
  for (auto piece : pieces) table.add(piece);
  return table;
}

/// binSQL.zip: a script for each table, scrambled.
Archives masterData(const Keys& keys) {
  Archives data;
  for (const auto& [name, pieces] : tables())
    data["binSQL.zip"]["data/" + name + ".bin"] =
        scrambled(tableOf(name).script(name), keys.scramble);
  return data;
}
const auto scripts = archives<masterData>();

}  // namespace

// Builds a table once for each language and keeps it, so rows added later don't show. An unknown
// id or column gives empty text.
std::string masterText(const char* table, int32 id, const char* column) {
  static std::map<std::pair<Language, std::string>, Table> read;
  const std::pair about(languageSpoken(), table);
  if (!read.contains(about)) read[about] = tableOf(table);
  auto& [columns, rows] = read[about];
  for (auto& row : rows)
    if (row[columns[0]] == std::to_string(id)) return row[column];
  return "";
}
// Empty text becomes 0, as in the scripts.
int32 masterNumber(const char* table, int32 id, const char* column) {
  return std::atoi(masterText(table, id, column).c_str());
}

// Returns a value so that a global's initialiser can call it.
bool masterRows(const char* table, const char* rows) {
  tables()[table].push_back(rows);
  return true;
}

}  // namespace morva::sample
