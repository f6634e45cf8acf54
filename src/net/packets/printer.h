// Shows records in the log: ` MonsterPacket[ uuid:5 species:10101 monopoly:0 pos:... ] `.
#pragma once
#include <fmt/format.h>

#include <array>
#include <boost/pfr.hpp>
#include <iterator>

#include "net/packets/names.h"
#include "net/packets/wire.h"

namespace morva {

/// Shows all members, those that don't travel too, but of lists only how long they are.
class RecordPrinter {
 public:
  void operator()(const auto& record) { field(record); }

  std::string line;

 private:
  template <class Number>
    requires std::is_arithmetic_v<Number>
  void field(const Number& number) {
    fmt::format_to(std::back_inserter(line), "{}", number);
  }
  template <class Number>
  void field(const Little<Number>& number) {
    field(number.value);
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
  template <class Text>
  void field(const Secret<Text>&) {}
  template <class T, size_t Count>
  void field(const std::array<T, Count>& items) {
    if constexpr (requires(T item) { item + 1; })
      fmt::format_to(std::back_inserter(line), "{}", fmt::join(items, ","));
    else
      list(Count);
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
    fmt::format_to(std::back_inserter(line), " {}[", typeName<Record>());
    boost::pfr::for_each_field(record, [&](const auto& member, auto index) {
      fmt::format_to(std::back_inserter(line), " {}:", memberName<Record, index>());
      field(member);
    });
    line += "] ";
  }

  void list(size_t count) { fmt::format_to(std::back_inserter(line), "list[{}]", count); }
};

}  // namespace morva
