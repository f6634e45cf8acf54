// Cuts a connection's frames out of its bytes, in the place where they arrived.
#pragma once
#include <memory>
#include <optional>
#include <span>

#include "engine/base/bytes.h"

namespace morva {

struct Frame {
  uint16 id;
  ByteView payload;  // good until the cutter is asked for space again
};

class FrameCutter {
 public:
  static constexpr size_t kCapacity = 1 << 20;  // no frame is longer

  /// `lengthSize`: a frame opens with its length in 2 or in 4 bytes.
  explicit FrameCutter(size_t lengthSize);

  /// Where the next bytes go. Empty while whole frames wait to be cut out of a full buffer.
  std::span<uint8> space();
  void arrived(size_t count) { _end += count; }

  /// The next whole frame, if there is one. Throws a DataError at a length that can't be.
  std::optional<Frame> next();
  void clear() { _begin = _end = 0; }

 private:
  size_t _lengthSize;
  std::unique_ptr<uint8[]> _bytes;
  size_t _begin = 0, _end = 0;  // what has arrived and is not yet cut out
};

}  // namespace morva
