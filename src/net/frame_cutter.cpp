/*
 * Keeps unread bytes between two marks in one fixed buffer: space() gives the room behind them,
 * arrived() moves the end, and next() moves the beginning past a frame.
 */
#include "net/frame_cutter.h"

#include <fmt/format.h>

#include <cstring>

namespace morva {

FrameCutter::FrameCutter(size_t lengthSize)
    : _lengthSize(lengthSize), _bytes(std::make_unique_for_overwrite<uint8[]>(kCapacity)) {}

std::span<uint8> FrameCutter::space() {
  if (_begin > 0) {
    // The old and new places may overlap, which memmove allows and memcpy doesn't.
    std::memmove(_bytes.get(), _bytes.get() + _begin, _end - _begin);
    _end -= _begin;
    _begin = 0;
  }
  return {_bytes.get() + _end, kCapacity - _end};
}

std::optional<Frame> FrameCutter::next() {
  ByteReader bytes({_bytes.get() + _begin, _end - _begin});
  if (bytes.left() < _lengthSize) return {};
  size_t length = _lengthSize == 2 ? bytes.big<uint16>() : bytes.big<uint32>();
  // The length counts the id but not itself. The upper limit keeps a frame within the buffer; a
  // longer one could never become whole.
  if (length < sizeof(Frame::id) || length > kCapacity - _lengthSize)
    throw DataError(fmt::format("a frame of {} bytes", length));
  // Nothing is consumed yet, so the next call reads the length again.
  if (length > bytes.left()) return {};

  auto id = bytes.big<uint16>();
  auto payload = bytes.take(length - sizeof id);
  // With a 2-byte length of 5, the payload is 3 bytes and the beginning moves on by 7.
  _begin += bytes.position();
  return Frame{id, payload};
}

}  // namespace morva
