#include "state/master/sql_script.h"

#include <sqlite3.h>

#include <charconv>

#include "engine/base/log.h"

namespace morva {
namespace {

/// Tables, rows and their indexes are a script's business; files, extensions and settings aren't.
int allow(void*, int action, const char*, const char* name, const char*, const char*) {
  switch (action) {
    case SQLITE_ATTACH:
    case SQLITE_DETACH:
    case SQLITE_PRAGMA:
    case SQLITE_TRANSACTION:
    case SQLITE_SAVEPOINT:
      return SQLITE_DENY;
    case SQLITE_FUNCTION:
      return name && std::string_view(name) == "load_extension" ? SQLITE_DENY : SQLITE_OK;
    default:
      return SQLITE_OK;
  }
}

/// Goes through one statement's characters.
class Scanner {
 public:
  explicit Scanner(std::string_view text) : _text(text) {}

  void skipBlanks() {
    while (_at < _text.size() && (_text[_at] == ' ' || _text[_at] == '\n')) ++_at;
  }
  bool take(char c) {
    skipBlanks();
    return _at < _text.size() && _text[_at] == c && ++_at;
  }
  bool takeWord(std::string_view capitals) {
    skipBlanks();
    if (_text.size() - _at < capitals.size()) return false;
    for (size_t i = 0; i < capitals.size(); ++i)
      if ((_text[_at + i] & ~32) != capitals[i]) return false;
    _at += capitals.size();
    return true;
  }
  size_t at() const { return _at; }
  void seek(size_t at) { _at = at; }
  std::string_view rest() const { return _text.substr(_at); }
  bool atEnd() {
    skipBlanks();
    return _at >= _text.size();
  }

 private:
  std::string_view _text;
  size_t _at = 0;
};

bool valuesBefore(std::string_view text, size_t end) {
  while (end > 0 && text[end - 1] == ' ') --end;
  return end >= 6 && Scanner(text.substr(end - 6)).takeWord("VALUES");
}

}  // namespace

SqlScript::~SqlScript() {
  for (auto& [name, statement] : _inserters) sqlite3_finalize(statement);
}

void SqlScript::report() const { logError("master data: {}", sqlite3_errmsg(_db)); }

void SqlScript::run(ByteView script) {
  std::string_view text(reinterpret_cast<const char*>(script.data()), script.size());
  sqlite3_exec(_db, "BEGIN", nullptr, nullptr, nullptr);
  sqlite3_set_authorizer(_db, allow, nullptr);
  size_t at = 0;
  while ((at = text.find_first_not_of(" \n", at)) != text.npos) {
    size_t end = text.find(";\n", at + 1);
    if (end == text.npos) {
      if (text.substr(at).find_first_not_of('\0') != text.npos)
        logWarning("master data: a script's last statement has no end and doesn't run");
      break;
    }
    execute(text.substr(at, end + 1 - at));
    at = end + 2;
  }
  sqlite3_set_authorizer(_db, nullptr, nullptr);
  sqlite3_exec(_db, "COMMIT", nullptr, nullptr, nullptr);
}

void SqlScript::execute(std::string_view text) {
  if (insertPlainly(text)) return;
  sqlite3_stmt* statement = nullptr;
  bool good = sqlite3_prepare_v2(_db, text.data(), int(text.size()), &statement, nullptr) == 0;
  while (good && statement) {
    int result = sqlite3_step(statement);
    if (result != SQLITE_ROW) {
      good = result == SQLITE_DONE;
      break;
    }
  }
  if (!good) report();
  sqlite3_finalize(statement);
}

/// INSERT ... VALUES (whole numbers, texts and NULL); false for all else, which then runs as it
/// stands.
bool SqlScript::insertPlainly(std::string_view text) {
  Scanner scan(text);
  if (!scan.takeWord("INSERT")) return false;
  size_t open = text.find('(', scan.at());
  if (open != text.npos && !valuesBefore(text, open)) open = text.find('(', open + 1);  // columns
  if (open == text.npos || !valuesBefore(text, open)) return false;
  const std::string_view head = text.substr(0, open);

  // Where each value stands, first: how many there are names the statement.
  struct Value {
    enum { Null, Number, Text } kind;
    int64 number;
    std::string_view text;
  };
  static thread_local std::vector<Value> row;
  row.clear();
  _unquoted.clear();
  _unquoted.reserve(64);
  scan.seek(open + 1);
  do {
    scan.skipBlanks();
    std::string_view rest = scan.rest();
    if (rest.starts_with('\'')) {
      bool doubled = false;
      size_t end = 1;
      for (;; ++end) {
        end = rest.find('\'', end);
        if (end == rest.npos) return false;
        if (rest.size() <= end + 1 || rest[end + 1] != '\'') break;
        doubled = true, ++end;
      }
      std::string_view value = rest.substr(1, end - 1);
      if (doubled) {
        if (_unquoted.size() == _unquoted.capacity()) return false;  // it must not move
        auto& plain = _unquoted.emplace_back();
        for (size_t i = 0; i < value.size(); ++i) plain += value[i], i += value[i] == '\'';
        value = plain;
      }
      row.push_back({Value::Text, 0, value});
      scan.seek(scan.at() + end + 1);
    } else if (scan.takeWord("NULL")) {
      row.push_back({Value::Null, 0, {}});
    } else {
      int64 number = 0;
      auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), number);
      if (error != std::errc() ||
          (end < rest.data() + rest.size() && *end != ',' && *end != ')' && *end != ' '))
        return false;
      row.push_back({Value::Number, number, {}});
      scan.seek(scan.at() + size_t(end - rest.data()));
    }
  } while (scan.take(','));
  if (!scan.take(')') || !scan.take(';') || !scan.atEnd()) return false;

  sqlite3_stmt* statement = inserter(head, row.size());
  if (!statement) return false;
  for (int i = 1; auto& [kind, number, value] : row) {
    if (kind == Value::Number)
      sqlite3_bind_int64(statement, i, number);
    else if (kind == Value::Text)
      sqlite3_bind_text(statement, i, value.data(), int(value.size()), SQLITE_STATIC);
    else
      sqlite3_bind_null(statement, i);
    ++i;
  }
  if (sqlite3_step(statement) != SQLITE_DONE) report();
  sqlite3_reset(statement);
  return true;
}

sqlite3_stmt* SqlScript::inserter(std::string_view head, size_t width) {
  _name.assign(head).append(" ").append(std::to_string(width));
  auto [found, isNew] = _inserters.try_emplace(_name, nullptr);
  if (isNew) {
    std::string sql(head);
    for (size_t i = 0; i < width; ++i) sql += i ? ",?" : " (?";
    sql += ")";
    sqlite3_prepare_v3(_db, sql.c_str(), -1, SQLITE_PREPARE_PERSISTENT, &found->second, nullptr);
  }
  return found->second;
}

}  // namespace morva
