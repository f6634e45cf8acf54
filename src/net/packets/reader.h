// Reads records out of the bytes that a peer sent.
#pragma once
#include <array>
#include <boost/pfr.hpp>

#include "net/packets/block.h"
#include "net/packets/wire.h"

namespace morva {

// Fills records from bytes, strictly front to back: the type of each member picks a field()
// overload, and lists and nested records come back to the same overloads. A wrong type or order
// therefore shifts everything read after it.
class RecordReader {
 public:
  static constexpr bool reads = true;

  explicit RecordReader(ByteView bytes) : _bytes(bytes) {}

  template <class... Fields>
  void operator()(Fields&... fields) {
    (field(fields), ...);
  }

  /// Fields that are there or not; those that aren't get their type's empty value.
  template <class... Fields>
  void when(bool there, Fields&... fields) {
    // Absent fields take no bytes, and are emptied so that a record used again keeps no old
    // values.
    if (there)
      (*this)(fields...);
    else
      ((fields = Fields{}), ...);
  }

  bool goesOn() const { return !_bytes.atEnd(); }

 private:
  template <std::integral Number>
  void field(Number& number) {
    number = _bytes.big<Number>();
  }
  template <class Number>
  void field(Little<Number>& number) {
    number = _bytes.little<Number>();
  }
  // Doubles come little-endian, unlike plain integers, which are big-endian unless wrapped in
  // Little.
  void field(double& number) { number = _bytes.little<double>(); }

  void field(std::string& text) { text = _bytes.text(shortCount()); }
  void field(Bytes& bytes) {
    auto taken = _bytes.take(shortCount());
    bytes.assign(taken.begin(), taken.end());
  }
  // The cast picks the overload for the text inside; without it this one would call itself
  // forever.
  template <class Text>
  void field(Secret<Text>& text) {
    field(static_cast<Text&>(text));
  }
  template <size_t Size>
  void field(FixedText<Size>& text) {
    endedText(text, Size);
  }
  template <size_t Size>
  void field(EndedText<Size>& text) {
    endedText(text, Size);
  }

  // The count is part of the type, so none is read from the bytes.
  template <class T, size_t Count>
  void field(std::array<T, Count>& items) {
    for (auto& item : items) field(item);
  }
  template <class T>
  void field(std::vector<T>& items) {
    field(items, _bytes.big<uint32>());
  }
  template <class T>
  void field(std::vector<T>& items, uint32 count) {
    constexpr size_t kTrusted = 4096;  // more than that grows as the items really come
    items.clear();
    // Reserves 4096 items at most: a count of 100000 still reads 100000 items, but memory grows as
    // they are read.
    items.reserve(std::min(_bytes.count(count, 1), kTrusted));
    while (items.size() < count) field(items.emplace_back());
  }
  // The header is 9 bytes: kind, size and count. All of it is read even if the list is empty or
  // plain, so that what follows starts at the right place.
  template <class T>
  void field(Compressed<T>& items) {
    auto kind = _bytes.byte();
    auto size = _bytes.big<int32>();
    auto count = _bytes.big<int32>();
    items.clear();
    if (size < 1 || count < 1) return;
    if (kind == PLAIN) return field(items, uint32(count));
    if (kind != PACKED) throw DataError("a packed list of an unknown kind");
    // A reader of its own goes through the unpacked bytes, while this one already stands behind
    // the packed block.
    auto plain = unpackBlock(_bytes.take(uint64(size)));
    RecordReader(plain).field(items, uint32(count));
  }

  template <class Record>
  void field(Record& record) {
    // A record with its own fields() decides what is read, as for members that may be absent;
    // others go member by member as declared.
    if constexpr (requires { record.fields(*this); })
      record.fields(*this);
    else
      boost::pfr::for_each_field(record, [&](auto& member) { field(member); });
  }

  // Ends at a zero, which is taken but not kept, or at the limit, after which no zero is read.
  // With a limit of 4, "ab" and a zero take three bytes, "abcd" takes four.
  void endedText(std::string& text, size_t most) {
    text.clear();
    while (text.size() < most) {
      auto next = char(_bytes.byte());
      if (next == 0) break;
      text += next;
    }
  }

  // The length is signed, so 32767 is the longest; 0xFFFF reads as -1 and throws before any text
  // is taken.
  uint16 shortCount() {
    auto count = _bytes.big<int16>();
    if (count < 0) throw DataError("a text of a negative length");
    return uint16(count);
  }

  ByteReader _bytes;
};

}  // namespace morva
