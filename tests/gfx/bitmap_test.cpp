/*
 * Writes bitmaps with file and reads them back with readBitmap, which keeps indexes for files with
 * a palette and pixels for those of 24 bits. The method image turns either into RGBA, with its
 * channels exchanged if asked. Files that can't be pictures must throw a DataError.
 */
#include "gfx/bitmap.h"

#include <gtest/gtest.h>

#include "sampleworld/models/byte_writer.h"
#include "sampleworld/models/picture.h"

namespace morva {
namespace {

using Pixel = Bitmap::Pixel;
using sample::ByteWriter;

// What a test puts into a file. The rows include their padding to four bytes, and a negative
// height means that the top row comes first.
struct Image {
  int32 width, height;
  uint16 bits;
  Bytes rows;  // as stored
  std::vector<uint32> palette = {};
};
Bytes file(const Image& image) {
  ByteWriter out;
  // The header's count of colours stays 0, so only the place of the pixels, 54 + 4 for each
  // colour, tells how long the palette is.
  out.zeros(10).all<uint32>(54 + 4 * image.palette.size(), 40, image.width, image.height);
  out.all<uint16>(1, image.bits).zeros(24);
  for (auto color : image.palette) out.put(color);
  return out.add(image.rows).take();
}

TEST(Bitmap, turnsRowsAroundAndMakesTheFirstColorTransparent) {
  // Each row has 3 pixels and a 99 as padding, which must not show up. The second row stored, 1 0
  // 0, becomes the top one. Index 0 is red and keeps that colour, but its alpha is 0.
  auto image = readBitmap(file({3, 2, 8, {0, 1, 1, 99, 1, 0, 0, 99}, {0xFF0000, 0x00FF00}}));
  EXPECT_EQ(image.indexes, (Bytes{1, 0, 0, 0, 1, 1}));
  auto rgba = image.image().pixels;
  EXPECT_EQ(Bytes(rgba.begin(), rgba.begin() + 8), (Bytes{0, 255, 0, 255, 255, 0, 0, 0}));
  auto topDown = readBitmap(file({3, -2, 8, {0, 1, 1, 99, 1, 0, 0, 99}, {0xFF0000, 0x00FF00}}));
  EXPECT_EQ(topDown.indexes, (Bytes{0, 1, 1, 1, 0, 0}));
}

TEST(Bitmap, readsEachDepth) {
  // The upper half of a byte is the left pixel: 0x12 gives 1, then 2. With 24 bits blue is stored
  // first, so 3 2 1 becomes {1, 2, 3}.
  auto four = readBitmap(file({3, 1, 4, {0x12, 0x00, 0, 0}, {1, 2, 3}}));
  EXPECT_EQ(four.indexes, (Bytes{1, 2, 0}));
  auto full = readBitmap(file({2, 1, 24, {3, 2, 1, 6, 5, 4, 0, 0}}));
  EXPECT_EQ(full.pixels, (std::vector<Pixel>{
                             {1, 2, 3},
                             {4, 5, 6},
                         }));
}

TEST(Bitmap, exchangesChannelsByVariant) {
  auto image = readBitmap(file({1, 1, 24, {3, 2, 1, 0}}));
  // Variants 6, 7 and 8 give the same orders as 3, 2 and 0.
  const Bytes expected[] = {
      {1, 2, 3}, {2, 1, 3}, {3, 2, 1}, {3, 1, 2}, {1, 3, 2},
      {2, 3, 1}, {3, 1, 2}, {3, 2, 1}, {1, 2, 3},
  };
  for (uint32 variant = 0; variant < 9; ++variant) {
    auto rgba = image.image(variant).pixels;
    EXPECT_EQ(Bytes(rgba.begin(), rgba.begin() + 3), expected[variant]) << variant;
  }
}

TEST(Bitmap, refusesWhatItCannotBe) {
  // In turn: no width, a width of 4097 with all its bytes there, depths of 1 and 16 bits, no
  // palette, index 1 in a palette of one colour, 8 bytes where a padded row needs 12, and a height
  // that can't be negated without overflow.
  const Image cases[] = {
      {0, 1, 8, {}, {1}},           {4097, 1, 8, Bytes(4100), {1}},
      {1, 1, 1, {0, 0, 0, 0}, {1}}, {1, 1, 16, {0, 0, 0, 0}},
      {1, 1, 8, {0, 0, 0, 0}},      {1, 1, 8, {1, 0, 0, 0}, {1}},
      {3, 1, 24, Bytes(8)},         {1, std::numeric_limits<int32>::min(), 8, {0, 0, 0, 0}, {1}},
  };
  for (auto& image : cases) EXPECT_THROW(readBitmap(file(image)), DataError) << &image - cases;
}

TEST(SamplePicture, keepsItsColorsAndItsHoles) {
  sample::Picture picture(5, 3, Color{.25f, .5f, 1});
  picture.at(4, 0) = {0, 0, 0, 0};
  picture.at(0, 2) = {1, 0, 0};
  auto rgba = readBitmap(sample::writeBitmap(picture)).image().pixels;
  // The hole at (4, 0) is the fifth pixel, whose alpha is byte 19. Pixel (0, 2) begins at 2 * 5 *
  // 4 = 40, and .25 is rounded to 64.
  EXPECT_EQ(rgba[4 * 4 + 3], 0);
  EXPECT_EQ(Bytes(rgba.begin() + 40, rgba.begin() + 44), (Bytes{255, 0, 0, 255}));
  EXPECT_EQ(Bytes(rgba.begin(), rgba.begin() + 4), (Bytes{64, 128, 255, 255}));
}

}  // namespace
}  // namespace morva
