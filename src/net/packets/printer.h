// Shows records in the log: ` MonsterPacket[ uuid:5 species:10101 monopoly:0 pos:... ] `.
#pragma once
#include <array>
#include <boost/pfr.hpp>

#include "net/packets/names.h"
#include "net/packets/wire.h"

namespace morva {

/// Shows all members, those that don't travel too, but of lists only how long they are.
class RecordPrinter {
 public:
  // Turns a record into one line of text by overloading: a member's type picks the field() that
  // appends to line, and nested records recurse through the same set. Nothing here clears line, so
  // a printer called twice holds both records in a row.
  void operator()(const auto& record) { field(record); }

  std::string line;

 private:
  void field(int64 number);
  void field(double number);
  template <std::integral Number>
  void field(const Number& number) {
    // Brings the other integer widths to the int64 overload, so an int8 shows as a number and not
    // as a character.
    field(int64(number));
  }
  template <class Number>
  void field(const Little<Number>& number) {
    field(int64(number.value));
  }

  void field(const std::string& text) { line += text; }
  template <size_t Size>
  void field(const FixedText<Size>& text) {
    line += text;
  }
  template <size_t Size>
  void field(const EndedText<Size>& text) {
    line += text;
  }
  // Appends nothing, so only the member's name and colon show.
  template <class Text>
  void field(const Secret<Text>&) {}

  template <class T, size_t Count>
  void field(const std::array<T, Count>& items) {
    // Three int32 of 1, 2 and 3 show as 1,2,3, but four records as list[4].
    if constexpr (!std::is_convertible_v<T, int64>) return list(Count);
    for (size_t i = 0; i < Count; ++i) {
      if (i) line += ',';
      field(items[i]);
    }
  }
  template <class T>
  void field(const std::vector<T>& items) {
    list(items.size());
  }
  template <class T>
  void field(const Compressed<T>& items) {
    list(items.size());
  }

  template <class Record>
  void field(const Record& record) {
    (line += ' ') += typeName<Record>();
    line += '[';
    boost::pfr::for_each_field(record, [&](const auto& member, auto index) {
      (line += ' ') += memberName<Record, index>();
      line += ':';
      field(member);
    });
    line += "] ";
  }

  void list(size_t length);
};

}  // namespace morva
