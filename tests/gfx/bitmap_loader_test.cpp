/*
 * Builds small bitmaps byte by byte and checks which palette index, colour and ground BitmapLoader
 * reports at a place. Places outside the picture, or behind the end of a short file, give 0.
 */
#include "gfx/bitmap_loader.h"

namespace morva {
namespace {

// The headers take 14 + 40 bytes, and 8 bits add a palette of 256 colours with 4 bytes each.
// Fields that aren't set stay 0, even the signature. Colours are stored blue first, so byte 2 of
// an entry is its red.
Bytes bitmap(int32 width, int32 height, uint16 bits, const Bytes& pixels) {
  uint32 headers = 54 + (bits == 8 ? 1024 : 0), infoSize = 40;
  Bytes file(headers);
  std::memcpy(&file[10], &headers, 4);
  std::memcpy(&file[14], &infoSize, 4);
  std::memcpy(&file[18], &width, 4);
  std::memcpy(&file[22], &height, 4);
  std::memcpy(&file[28], &bits, 2);
  if (bits == 8) file[54 + 2 * 4 + 2] = 0x77;  // colour 2 is red
  file.insert(file.end(), pixels.begin(), pixels.end());
  return file;
}

// Rows of 5 bytes are padded to 8. The last row stored is y = 0, so (0, 0) has index 2 and (4, 1)
// has 5.
TEST(BitmapLoader, readsPaddedRowsFromTheBottomUp) {
  BitmapLoader map;
  ASSERT_TRUE(map.LoadData(bitmap(5, 2, 8, {1, 0, 0, 0, 5, 0, 0, 0, 2, 3, 0, 0, 6, 0, 0, 0})));
  EXPECT_EQ(map.GetPalette(0, 0), 2);
  EXPECT_EQ(map.GetPixel(0, 0), 0x770000u);
  EXPECT_EQ(map.GetPalette(4, 1), 5);
  EXPECT_TRUE(map.Ground(1, 0));
  EXPECT_FALSE(map.Ground(0, 1));
  for (auto [x, y] : {
           std::pair(-1, 0),
           {5, 0},
           {0, 2},
           {0, -1},
       })
    EXPECT_EQ(map.GetPalette(x, y), 0);
}

TEST(BitmapLoader, findsThePixelsWhereverTheHeaderPlacesThem) {
  // The pixels really begin at 1078. These places lie before the palette's end, and the pixel is
  // found nonetheless.
  for (uint8 place : {0, 54, 200}) {
    Bytes file = bitmap(1, 1, 8, {2, 0, 0, 0});
    file[10] = place, file[11] = 0;
    BitmapLoader map;
    ASSERT_TRUE(map.LoadData(file));
    EXPECT_EQ(map.GetPixel(0, 0), 0x770000u) << int(place);
  }
}

TEST(BitmapLoader, rowsOf32BitsHaveNoPadding) {
  BitmapLoader map;
  ASSERT_TRUE(map.LoadData(bitmap(1, 2, 32, {1, 2, 3, 4, 0x11, 0x22, 0x33, 0x44})));
  // The fourth byte goes on top, and the first three follow in their order.
  EXPECT_EQ(map.GetPixel(0, 0), 0x44112233u);
  EXPECT_EQ(map.GetPixel(0, 1), 0x04010203u);
}

TEST(BitmapLoader, outlivesDamagedFiles) {
  BitmapLoader map;
  // Two bytes of the upper row are missing: the file loads, and they read as 0.
  Bytes file = bitmap(4, 2, 8, {2, 2, 2, 2, 2, 2});
  EXPECT_TRUE(map.LoadData(file));
  EXPECT_EQ(map.GetPalette(1, 0), 2);
  EXPECT_EQ(map.GetPalette(2, 0), 0) << "the file ends there";
  // Width times height times 4 overflows here, so the size has to be refused before it is used.
  // The 500 bytes below end within the palette.
  EXPECT_FALSE(map.LoadData(bitmap(INT32_MAX, INT32_MAX, 32, {1, 2, 3, 4})));
  EXPECT_EQ(map.GetPixel(INT32_MAX - 1, 0), 0u);
  EXPECT_FALSE(map.LoadData(ByteView(file).first(500)));
  EXPECT_FALSE(map.LoadData({}));
}

}  // namespace
}  // namespace morva
