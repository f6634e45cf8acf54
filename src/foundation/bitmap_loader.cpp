/*
 * Reads a bitmap into a palette and raw rows, from which the getters look up single pixels through
 * at().
 */
#include "foundation/bitmap_loader.h"

#include <algorithm>

namespace morva {

bool BitmapLoader::LoadData(ByteView file) try {
  *this = {};
  ByteReader reader(file);
  reader.skip(14 + 4);  // the file's header tells nothing that counts here
  auto width = reader.little<int32>(), height = reader.little<int32>();
  reader.skip(2);
  auto bits = reader.little<uint16>();
  reader.skip(24);
  if (bits == 8)
    for (auto& color : _palette) color = reader.little<uint32>();
  if (width < 0 || height < 0) return false;
  // Rows are padded to four bytes: 5 pixels of 8 bits take 8 bytes.
  _rowSize = (uint64(width) * bits + 31) / 32 * 4;
  uint64 left = reader.left();
  // Limiting the row size to what is left keeps the product from overflowing. A file cut short
  // keeps the pixels it has.
  auto pixels = reader.take(std::min(left, std::min(left, _rowSize) * uint64(height)));
  _pixels.assign(pixels.begin(), pixels.end());
  // Set last, so after a failed load the size is 0 and at() finds nothing.
  _width = width, _height = height, _bits = bits;
  return true;
} catch (const DataError&) {
  return false;
}

const uint8* BitmapLoader::at(int32 x, int32 y, size_t size) const {
  if (x < 0 || y < 0 || x >= _width || y >= _height) return nullptr;
  // The top row is stored last: with a height of 4, y 0 reads stored row 3.
  uint64 place = _rowSize * uint64(_height - 1 - y) + uint64(x) * uint64(_bits / 8);
  return place + size <= _pixels.size() ? &_pixels[place] : nullptr;
}

uint32 BitmapLoader::GetPixel(int32 x, int32 y) const {
  if (_bits == 8) {
    const auto* index = at(x, y, 1);
    return index ? _palette[*index] : 0;
  }
  const auto* part = at(x, y, 4);
  return part ? uint32(part[3]) << 24 | uint32(part[0]) << 16 | uint32(part[1]) << 8 | part[2] : 0;
}

uint8 BitmapLoader::GetPalette(int32 x, int32 y) const {
  const auto* index = _bits == 8 ? at(x, y, 1) : nullptr;
  return index ? *index : 0;
}

}  // namespace morva
