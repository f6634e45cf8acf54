/*
 * Packs and unpacks long lists with Snappy, checking the size a block claims before memory is set
 * aside for it.
 */
#include "net/packets/block.h"

#include <snappy.h>

namespace morva {

// An empty list can be packed, but unpackBlock refuses the result.
Bytes packBlock(ByteView plain) {
  Bytes packed(snappy::MaxCompressedLength(plain.size()));
  size_t size = 0;
  snappy::RawCompress(reinterpret_cast<const char*>(plain.data()), plain.size(),
                      reinterpret_cast<char*>(packed.data()), &size);
  // The buffer was sized for the worst case; cut it to what was written.
  packed.resize(size);
  return packed;
}

Bytes unpackBlock(ByteView packed) {
  // 64 / 3 is 21.3, rounded up: a block of 100 bytes may claim at most 2200.
  constexpr size_t kMostGrowth = 22;  // three bytes stand for 64 at best
  auto* block = reinterpret_cast<const char*>(packed.data());
  size_t size = 0;
  if (!snappy::GetUncompressedLength(block, packed.size(), &size) || size == 0 ||
      size > kMostGrowth * packed.size())
    throw DataError("a packed list of an impossible size");
  Bytes plain(size);
  if (!snappy::RawUncompress(block, packed.size(), reinterpret_cast<char*>(plain.data())))
    throw DataError("a damaged packed list");
  return plain;
}

}  // namespace morva
