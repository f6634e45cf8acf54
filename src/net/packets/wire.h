// How a record travels: the wrappers for what a plain type can't say, and the way in and out.
//
// The records stand in the headers beside this one, by feature. Their comments name the ids that
// they are received and sent under; those without any are part of others, or only a server's. A new
// one needs its line in the source file beside it, and a row in the tests' `records.tsv`.
#pragma once
#include <concepts>
#include <string>
#include <vector>

#include "engine/base/bytes.h"

namespace morva {

/// Travels lowest byte first, while all other whole numbers go highest byte first.
template <std::integral Number>
struct Little {
  Number value{};

  constexpr Little(Number number = {}) : value(number) {}
  constexpr operator Number() const { return value; }
};

/// Is written as exactly `Size` bytes, cut or filled up with zeros, and read up to its first zero.
template <size_t Size>
struct FixedText : std::string {
  using std::string::string;
  FixedText(std::string text = {}) : std::string(std::move(text)) {}
};

/// Travels up to its first zero, which it needs only when it is shorter than `Size` bytes.
template <size_t Size>
struct EndedText : std::string {
  using std::string::string;
  EndedText(std::string text = {}) : std::string(std::move(text)) {}
};

/// Never shows in a dump.
template <class Text>
struct Secret : Text {
  using Text::Text;
  Secret(Text text = {}) : Text(std::move(text)) {}
};

/// A list that travels as one packed block when that is shorter.
template <class Record>
struct Compressed : std::vector<Record> {
  using std::vector<Record>::vector;
  Compressed(std::vector<Record> items = {}) : std::vector<Record>(std::move(items)) {}
};

/// The way of one record to its bytes and back. It is compiled once, beside the record's other
/// code: `template struct Wire<ItemPacket>;`
template <class Record>
struct Wire {
  static Record read(ByteView payload);                    ///< throws unless it fits to the byte
  static size_t size(const Record& record);                ///< throws if a text is too long
  static void append(const Record& record, Bytes& bytes);  ///< all of it, or throws
  static std::string print(const Record& record);          ///< one line for the log
  static std::string_view name();

 private:
  static const bool listed;
};

/// A record that travels under one id alone.
template <class Record>
concept BearsId = requires { typename std::integral_constant<uint16, Record::id>; };

}  // namespace morva
