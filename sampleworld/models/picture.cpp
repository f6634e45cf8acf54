/*
 * Turns painted pictures into bytes, either a bitmap with a palette or plain pixels. For a bitmap,
 * the distinct visible colours are split into boxes until there are 255 or each box holds a single
 * colour, and the mean of each box enters the palette. Then each visible pixel is written as the
 * place of its nearest palette colour, with place 0 kept for what doesn't show.
 */
#include "sampleworld/models/picture.h"

#include "sampleworld/models/byte_writer.h"

namespace morva::sample {
namespace {

constexpr size_t kColors = 255;  // the palette's first place is the transparent one

using Rgb = std::array<uint8, 3>;

Rgb inBytes(Color color) {
  uint32 word = color.argb();
  return {uint8(word >> 16), uint8(word >> 8), uint8(word)};
}
bool shows(Color color) { return color.a >= .5f; }

// Colours that one place of the palette stands for.
struct Box {
  // The spans all view one vector, which splitting sorts in place; it must outlive the boxes and
  // keep its size.
  std::span<Rgb> colors;
  size_t channel = 0;  // in which they differ most
  int spread = 0;

  explicit Box(std::span<Rgb> all) : colors(all) {
    for (size_t i = 0; i < 3; ++i) {
      auto [low, high] = std::ranges::minmax(all, {}, [&](auto& c) { return c[i]; });
      if (high[i] - low[i] > spread) channel = i, spread = high[i] - low[i];
    }
  }
  // Number counts as well as width: 100 colours with spread 30 weigh 300, more than 4 with spread
  // 100, which weigh 200.
  double weight() const { return spread * std::sqrt(double(colors.size())); }
  Rgb mean() const {
    std::array<size_t, 3> sum{};
    for (auto& color : colors)
      for (size_t i = 0; i < 3; ++i) sum[i] += color[i];
    auto part = [&](size_t i) { return uint8((sum[i] + colors.size() / 2) / colors.size()); };
    return {part(0), part(1), part(2)};
  }
};

std::vector<Rgb> choosePalette(const Picture& picture) {
  std::vector<Rgb> colors;
  for (auto& pixel : picture.pixels)
    if (shows(pixel)) colors.push_back(inBytes(pixel));
  if (colors.empty()) return {Rgb{}};
  std::ranges::sort(colors);
  colors.erase(std::ranges::unique(colors).begin(), colors.end());
  std::vector<Box> boxes{Box(colors)};
  while (boxes.size() < kColors) {
    auto widest = std::ranges::max_element(boxes, {}, &Box::weight);
    // No spread in the heaviest box means that each box is down to one colour.
    if (widest->spread == 0) break;
    auto [all, channel, spread] = *widest;
    std::ranges::sort(all, {}, [&](auto& c) { return c[channel]; });
    // Between two different colours, as near to the middle as possible.
    size_t cut = all.size() / 2;
    while (cut < all.size() && all[cut][channel] == all[cut - 1][channel]) ++cut;
    // The way up found no change, so look downwards: 1, 5, 5, 5 starts at 2, runs to the end and
    // is cut at 1. A spread above 0 makes sure that a change exists.
    if (cut == all.size())
      for (cut = all.size() / 2; all[cut][channel] == all[cut - 1][channel];) --cut;
    *widest = Box(all.first(cut));
    // This may move the boxes in memory, so widest must be written before it.
    boxes.push_back(Box(all.subspan(cut)));
  }
  std::vector<Rgb> palette;
  for (auto& box : boxes) palette.push_back(box.mean());
  return palette;
}

uint8 nearest(const std::vector<Rgb>& palette, Rgb color) {
  auto distance = [&](const Rgb& other) {
    int sum = 0;
    for (size_t i = 0; i < 3; ++i) sum += (other[i] - color[i]) * (other[i] - color[i]);
    return sum;
  };
  return uint8(std::ranges::min_element(palette, {}, distance) - palette.begin());
}

}  // namespace

Bytes writeBitmap(const Picture& picture) {
  constexpr uint32 kHeaders = 54, kPixelsAt = kHeaders + 256 * 4;
  auto palette = choosePalette(picture);
  size_t rowSize = size_t(picture.width + 3) / 4 * 4, size = rowSize * size_t(picture.height);

  ByteWriter out;
  out.put('B').put('M').all<uint32>(kPixelsAt + size, 0, kPixelsAt);
  out.all<uint32>(40, picture.width, picture.height).all<uint16>(1, 8);
  out.all<uint32>(0, size, 2835, 2835, 256, 0).zeros(4);
  for (auto& [r, g, b] : palette) out.all<uint8>(b, g, r, 0);
  out.zeros(kPixelsAt - out.size());

  std::map<Rgb, uint8> known;
  // A positive height in the header means that the bottom row comes first.
  for (int y = picture.height - 1; y >= 0; --y) {
    for (int x = 0; x < picture.width; ++x) {
      auto& pixel = picture.at(x, y);
      if (!shows(pixel)) {
        out.put(uint8(0));
        continue;
      }
      auto [place, isNew] = known.try_emplace(inBytes(pixel));
      // Searched once per colour. The 1 skips the transparent place, so the highest result is 255
      // and still fits a byte.
      if (isNew) place->second = uint8(nearest(palette, place->first) + 1);
      out.put(place->second);
    }
    out.zeros(rowSize - size_t(picture.width));
  }
  return out.take();
}

Bytes plainBytes(const Picture& picture, bool withAlpha) {
  Bytes bytes;
  bytes.reserve(picture.pixels.size() * 4);
  for (auto& pixel : picture.pixels) {
    for (auto part : inBytes(pixel)) bytes.push_back(part);
    if (withAlpha) bytes.push_back(uint8(pixel.argb() >> 24));
  }
  return bytes;
}

}  // namespace morva::sample
