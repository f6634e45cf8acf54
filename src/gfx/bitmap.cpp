/*
 * Decodes a bitmap file into rows from top to bottom, and turns the result into an image with its
 * colour channels exchanged if asked. readBitmap checks the header, reads the palette of an
 * indexed picture, and then unpacks row by row into either indexes or pixels. Bad data ends in a
 * DataError.
 */
#include "gfx/bitmap.h"

namespace morva {
namespace {

constexpr int32 kMostPixels = 4096;  // along one side
constexpr uint32 kMapHeader = 40;

struct BitmapHeader {
  uint32 pixelsAt, size;
  int32 width, height;
  uint32 bits;
  // The file header takes 14 bytes, and the second header, whose length is `size`, follows it.
  size_t paletteAt() const { return 14 + size_t(size); }
};

BitmapHeader readBitmapHeader(ByteReader& reader) {
  BitmapHeader header{};
  reader.seek(10);
  header.pixelsAt = reader.little<uint32>();
  header.size = reader.little<uint32>();
  header.width = reader.little<int32>();
  header.height = reader.little<int32>();
  reader.skip(2);
  header.bits = reader.little<uint16>() & 255;
  return header;
}

std::vector<Bitmap::Pixel> readPalette(ByteReader& reader, const BitmapHeader& header) {
  reader.seek(header.paletteAt());
  // The palette's length comes from the gap before the pixels: with the palette at 54 and pixels
  // at 118 it has 16 colours. Demanding room for one colour keeps palette[0] below valid.
  if (header.pixelsAt < header.paletteAt() + 4) throw DataError("a bitmap without its palette");
  std::vector<Bitmap::Pixel> palette(
      std::min<size_t>((header.pixelsAt - header.paletteAt()) / 4, 256));
  for (auto& color : palette) {
    auto bgr = reader.take(4);
    color = {bgr[2], bgr[1], bgr[0], 255};
  }
  palette[0].a = 0;
  return palette;
}

void readIndexes(ByteView row, uint32 bits, Bitmap& image) {
  for (size_t x = 0; x < size_t(image.width); ++x) {
    // At 4 bits the high half of a byte is the left pixel: 0x2F gives 2, then 15.
    uint8 index = bits == 8 ? row[x] : x % 2 ? row[x / 2] & 15 : row[x / 2] >> 4;
    // Bitmap::image and BitmapLoader look colours up without a check of their own and rely on this
    // one.
    if (index >= image.palette.size()) throw DataError("a colour that the palette lacks");
    image.indexes.push_back(index);
  }
}

void readPixels(ByteView row, uint32 bits, Bitmap& image) {
  for (size_t x = 0, step = bits / 8; x < size_t(image.width); ++x) {
    auto from = row.subspan(x * step, step);
    image.pixels.push_back(step == 3 ? Bitmap::Pixel{from[2], from[1], from[0]}
                                     : Bitmap::Pixel{from[0], from[1], from[2], from[3]});
  }
}

// Which old channel each new one takes, by variant.
constexpr std::array<std::array<uint8, 3>, 8> kChannels{{
    {0, 1, 2},
    {1, 0, 2},
    {2, 1, 0},
    {2, 0, 1},
    {0, 2, 1},
    {1, 2, 0},
    {2, 0, 1},
    {2, 1, 0},
}};

}  // namespace

Image Bitmap::image(uint32 variant) const {
  // Variant 1 swaps red and green, so (200, 10, 50) becomes (10, 200, 50). A variant beyond the
  // table leaves the colours as they are.
  auto order = kChannels[variant < kChannels.size() ? variant : 0];
  auto recolored = [&](Pixel pixel) -> Pixel {
    const uint8 old[] = {pixel.r, pixel.g, pixel.b};
    return {old[order[0]], old[order[1]], old[order[2]], pixel.a};
  };
  std::vector<Pixel> colors(palette.size());
  std::ranges::transform(palette, colors.begin(), recolored);

  Bytes result((indexes.size() + pixels.size()) * sizeof(Pixel));
  auto out = result.data();
  auto put = [&](Pixel pixel) { std::memcpy(out, &pixel, sizeof pixel), out += sizeof pixel; };
  // Only one of the two lists is filled, so just one of these loops writes. Palette colours were
  // exchanged once above, not again for each pixel.
  for (auto index : indexes) put(colors[index]);
  for (auto pixel : pixels) put(recolored(pixel));
  return Image::of(width, height, std::move(result));
}

Bitmap readBitmap(ByteView file, bool isMap) {
  ByteReader reader(file);
  BitmapHeader header = readBitmapHeader(reader);
  if (isMap) {  // many say something else, and all are written so
    header.size = kMapHeader;
    // For 8 bits the pixels begin at 54 + 1024 = 1078.
    header.pixelsAt = uint32(header.paletteAt()) + (header.bits == 8 ? 256 * 4 : 0);
  }
  bool topDown = header.height < 0;
  // A negative height marks rows stored from the top. It is widened before the sign changes, as
  // the lowest int32 has no positive counterpart.
  int64 height = topDown ? -int64(header.height) : header.height;
  if (header.width < 1 || header.width > kMostPixels || height < 1 || height > kMostPixels)
    throw DataError("a bitmap of no size that it can have");
  bool indexed = header.bits == 4 || header.bits == 8;
  if (!indexed && header.bits != 24 && header.bits != 32)
    throw DataError("a bitmap with a depth that nothing here has");

  Bitmap image{.width = header.width, .height = int32(height)};
  if (indexed) image.palette = readPalette(reader, header);
  reader.seek(header.pixelsAt);
  // Rows are padded to a multiple of 4 bytes: 5 pixels of 24 bits need 15 bytes and take 16.
  size_t rowSize = (size_t(header.width) * header.bits + 31) / 32 * 4;
  size_t size = rowSize * size_t(height);
  auto stored = reader.take(isMap ? std::min(size, reader.left()) : size);
  Bytes rows(stored.begin(), stored.end());
  // Fills what a short map lacks with zeros. In a file stored from the bottom up, the lost end is
  // the top of the picture.
  rows.resize(size);
  (indexed ? image.indexes.reserve(size_t(header.width * height))
           : image.pixels.reserve(size_t(header.width * height)));
  for (size_t y = 0; y < size_t(height); ++y) {
    auto row = ByteView(rows).subspan((topDown ? y : size_t(height) - 1 - y) * rowSize, rowSize);
    indexed ? readIndexes(row, header.bits, image) : readPixels(row, header.bits, image);
  }
  return image;
}

}  // namespace morva
