// Damages a sound file in the way that a fuzzer's bytes tell.
#pragma once
#include "engine/base/bytes.h"

namespace morva {

/// `changes` are places in the file, of two bytes each, and what to write there. Then `cut` bytes
/// are cut off its end.
inline Bytes damaged(Bytes file, ByteView changes, size_t cut = 0) {
  for (ByteReader reader(changes); reader.left() >= 3;) {
    const size_t place = reader.big<uint16>();
    file[place % file.size()] = reader.byte();
  }
  file.resize(file.size() - std::min(cut, file.size()));
  return file;
}

}  // namespace morva
