/*
 * Sends a picture through each encoder and back, feeds the decoder damaged bytes, and draws a
 * small vector picture to look at a pixel outside its shape.
 */
#include "engine/draw/image.h"

#include <gtest/gtest.h>

#include "engine/ui/vector_picture.h"

namespace morva {
namespace {

TEST(Image, comesBackFromItsFiles) {
  Image image(16, 8, {1, 0, 0, 1});
  for (int x = 0; x < 16; ++x)
    for (int y = 4; y < 8; ++y) image.setColor(x, y, {0, 0, 1, 0.5f});

  Image png = Image::decode(image.png());
  EXPECT_EQ(png.pixels, image.pixels);

  Image jpeg = Image::decode(image.jpeg());
  ASSERT_EQ(jpeg.width, 16);
  ASSERT_EQ(jpeg.height, 8);
  // JPEG loses detail and has no alpha, so colours only get a lower bound and the half-transparent
  // part comes back with alpha 1.
  EXPECT_GT(jpeg.color(8, 1).r, 0.9f);
  EXPECT_GT(jpeg.color(8, 6).b, 0.9f);
  EXPECT_EQ(jpeg.color(8, 6).a, 1);
}

TEST(Image, refusesBrokenFiles) {
  Bytes png = Image(4, 4, {1, 1, 1, 1}).png();
  Bytes huge = png;
  // The width follows 8 bytes of signature, 4 of length and 4 of chunk type, highest byte first.
  huge[16] = 0x7F;  // the width's first byte
  Bytes cut(png.begin(), png.begin() + 40);
  Bytes text{'t', 'e', 'x', 't'};
  for (const Bytes& file : {huge, cut, text, Bytes{}})
    EXPECT_THROW(Image::decode(file), DataError) << file.size();
}

TEST(VectorPicture, hasItsShapesColourAlsoBesideThem) {
  const auto dark = VectorPicture::read(
      "<svg width='8' height='8'><rect x='2' y='2' width='4' height='4' fill='#000000'/></svg>");
  EXPECT_EQ(dark.draw(1).color(1, 4), (Color{0, 0, 0, 0})) << "else its edge shines";
}

}  // namespace
}  // namespace morva
