/*
 * Keeps one decoded map and answers for single places in it. Every lookup checks its bounds first,
 * so a place outside reads 0.
 */
#include "gfx/bitmap_loader.h"

namespace morva {

bool BitmapLoader::LoadData(ByteView file) try {
  // Emptied first, so that after a failed load no place is inside and the old map is gone.
  _bitmap = {};
  _bitmap = readBitmap(file, /*isMap=*/true);
  return true;
} catch (const DataError&) {
  return false;
}

uint32 BitmapLoader::GetPixel(int32 x, int32 y) const {
  if (!isInside(x, y)) return 0;
  bool hasPalette = !_bitmap.palette.empty();
  auto [r, g, b, a] = hasPalette ? _bitmap.palette[GetPalette(x, y)] : _bitmap.pixels[place(x, y)];
  return uint32(hasPalette ? 0 : a) << 24 | uint32(r) << 16 | uint32(g) << 8 | b;
}

uint8 BitmapLoader::GetPalette(int32 x, int32 y) const {
  return isInside(x, y) && !_bitmap.palette.empty() ? _bitmap.indexes[place(x, y)] : 0;
}

}  // namespace morva
