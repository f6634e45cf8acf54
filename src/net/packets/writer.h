// Writes records as bytes for a peer.
#pragma once
#include <array>
#include <boost/pfr.hpp>

#include "net/packets/block.h"
#include "net/packets/wire.h"

namespace morva {

/// Writes to a place that is large enough; without one it only counts.
class RecordWriter {
 public:
  // A record's fields() asks this, so that AvatarStatus, for one, copies its 16-bit attack back
  // into atk only when read.
  static constexpr bool reads = false;

  explicit RecordWriter(uint8* place = nullptr) : _place(place) {}

  template <class... Fields>
  void operator()(const Fields&... fields) {
    (field(fields), ...);
  }
  template <class... Fields>
  void when(bool there, const Fields&... fields) {
    if (there) (*this)(fields...);
  }
  bool goesOn() const { return true; }

  size_t size() const { return _size; }

 private:
  void put(const void* bytes, size_t count) {
    // An empty vector may hand over a null pointer, which memcpy must not get even for zero bytes.
    if (_place && count) std::memcpy(_place + _size, bytes, count);
    _size += count;
  }
  template <class Number>
  void put(Number number, std::endian order) {
    uint8 raw[sizeof number];
    std::memcpy(raw, &number, sizeof number);
    // The int16 258 leaves as 01 02 in big order and as 02 01 in little, whatever the machine.
    if (order != std::endian::native) std::reverse(raw, raw + sizeof number);
    put(raw, sizeof number);
  }

  template <std::integral Number>
  void field(const Number& number) {
    put(number, std::endian::big);
  }
  template <class Number>
  void field(const Little<Number>& number) {
    put(number.value, std::endian::little);
  }
  void field(const double& number) { put(number, std::endian::little); }

  void field(const std::string& text) { shortCounted(text.data(), text.size()); }
  void field(const Bytes& bytes) { shortCounted(bytes.data(), bytes.size()); }
  template <class Text>
  void field(const Secret<Text>& text) {
    field(static_cast<const Text&>(text));
  }
  template <size_t Size>
  void field(const FixedText<Size>& text) {
    char raw[Size] = {};
    // With a Size of 3, "ab" gets one zero, while "abcd" loses its d and has no zero.
    text.copy(raw, Size);
    put(raw, Size);
  }
  template <size_t Size>
  void field(const EndedText<Size>& text) {
    // With a Size of 4, "ab" takes three bytes with its zero and "abcd" four without one.
    put(text.c_str(), std::min(std::strlen(text.c_str()) + 1, Size));
  }

  template <class T, size_t Count>
  void field(const std::array<T, Count>& items) {
    for (const auto& item : items) field(item);
  }
  template <class T>
  void field(const std::vector<T>& items) {
    field(int32(items.size()));
    for (const auto& item : items) field(item);
  }
  template <class T>
  void field(const Compressed<T>& items) {
    auto writeItems = [&](RecordWriter& writer) {
      for (const auto& item : items) writer.field(item);
      return writer.size();
    };
    RecordWriter counter;
    Bytes plain(writeItems(counter));
    RecordWriter writer(plain.data());
    writeItems(writer);

    auto packed = packBlock(plain);
    // Equal sizes go out packed too. Nine bytes stand before the body either way: the kind, the
    // body's size and the number of items.
    bool pays = packed.size() <= plain.size();
    const auto& body = pays ? packed : plain;
    (*this)(uint8(pays ? PACKED : PLAIN), int32(body.size()), int32(items.size()));
    put(body.data(), body.size());
  }

  // Without a fields() of its own a record goes out in the order of its members, so moving a
  // member changes the format.
  template <class Record>
  void field(const Record& record) {
    if constexpr (requires(Record& changeable) { changeable.fields(*this); })
      const_cast<Record&>(record).fields(*this);  // changes a record only for a reader
    else
      boost::pfr::for_each_field(record, [&](const auto& member) { field(member); });
  }

  void shortCounted(const void* bytes, size_t count) {
    // Stops above 32767 bytes, though the count could hold 65535, and does so in the counting run,
    // before written() has made its buffer.
    if (count > INT16_MAX) throw DataError("a text too long to send");
    field(uint16(count));
    put(bytes, count);
  }

  uint8* _place;
  size_t _size = 0;
};

// Runs over the fields twice, to count and then to fill a buffer of just that size; the second run
// relies on the first's count, so both must see the same values.
template <class... Fields>
Bytes written(const Fields&... fields) {
  RecordWriter counter;
  counter(fields...);
  Bytes bytes(counter.size());
  RecordWriter writer(bytes.data());
  writer(fields...);
  return bytes;
}

}  // namespace morva
