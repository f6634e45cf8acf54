// Frames and stamps for profile cards.
#include <cmath>

#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {
namespace {

// Paints frames and stamps pixel by pixel and packs them into one archive with a small config.
// Both painters work out a score for each pixel and hand it to blend, where 0 or less is clear and
// 1 or more is solid. Styles run from 0 to 5 and pick ink and shape alike; style 0 is an empty
// picture. The counts here must agree with those spelled out in config.dat.
constexpr int kFrames = 6, kStamps = 6, kFirstStamp = 100;

Color blend(Color color, float alpha) { return color.withAlpha(std::clamp(alpha, 0.f, 1.f)); }

/// How far a place is from the card's edge; the corners are cut round or straight.
Bytes frame(int style) {
  constexpr int kWidth = 512, kHeight = 256;
  constexpr Color kInks[] = {rgb(0xFFFFFF), rgb(0xF2DDA0), rgb(0xD98B8B),
                             rgb(0x9BD3B0), rgb(0x9CB9EA), rgb(0xC9A6E0)};
  return painted(kWidth, kHeight, [=](int x, int y) {
    if (style == 0) return Color{0, 0, 0, 0};
    const float across = float(std::min(x, kWidth - 1 - x)),
                down = float(std::min(y, kHeight - 1 - y));
    // Odd styles round the corner with a radius of 34, even ones cut it straight where across +
    // down is about 23. Pixel 0,0 of style 1 gives 34 - 48 = -14, so it falls into the outer band
    // below 6.
    const float corner =
        style % 2 ? 34 - std::hypot(34 - std::min(across, 34.f), 34 - std::min(down, 34.f))
                  : (across + down) * .7f - 16;
    const float away = std::min({across, down, corner});
    const float line =
        2.2f - std::abs(away - 9) + (style > 3 ? std::max(0.f, 1.4f - std::abs(away - 15)) : 0);
    // Style 3 slants its stripes the other way, as 3 % 3 is 0.
    const float waves =
        style > 1 && away > 9 && away < 26
            ? .28f * (1 + std::sin((float(x) + float(y) * (style % 3 ? 1.f : -1.f)) / 5))
            : 0;
    return blend(kInks[style], away < 6 ? .85f : std::max(line, waves));
  });
}

/// A flower, a star, a heart, a leaf and a wave, in one ring.
Bytes stamp(int style) {
  constexpr Color kInks[] = {rgb(0xFFFFFF), rgb(0xF3A0B5), rgb(0xF6D365),
                             rgb(0xE0605E), rgb(0x74B86B), rgb(0x5AA7D6)};
  return painted(192, 192, [=](int column, int row) {
    if (style == 0) return Color{0, 0, 0, 0};
    const float x = (float(column) - 95.5f) / 96, y = (95.5f - float(row)) / 96;
    const float turn = std::atan2(y, x), away = std::hypot(x, y);
    // Indexed by style; an entry is above 0 inside its shape.
    const float shapes[] = {
        0,
        .55f + .25f * std::cos(5 * turn) - away,
        .42f + .3f * std::pow(std::abs(std::cos(2.5f * turn + .785f)), 2.f) - away,
        -(std::pow(x * x + (y - .05f) * (y - .05f) - .32f, 3.f) - x * x * std::pow(y - .05f, 3.f)) *
            12,
        .3f * std::cos(x * 1.9f) - std::abs(y - .12f * std::sin(x * 3)) - .04f,
        .09f - std::abs(std::fmod(std::abs(y + .12f * std::sin(9 * x)), .3f) - .15f)};
    const bool isInside = away < .78f;
    const float ring = .05f - std::abs(away - .9f);
    const float ink = std::max(isInside ? shapes[style] : -1, ring);
    // Full ink comes at .025, so the ring's edges fade over about 2.4 pixels.
    return blend(kInks[style], ink * 40);
  });
}

Archives cards(const Keys&) {
  Archives all;
  auto& pictures = all["profile_card.zip"];
  pictures["profile_card/config.dat"] = bytes("FRAME_MAX=6\nPOINT_MAX=6\nSTART_POINT_NUM=100\n");
  for (int i = 0; i < kFrames; ++i)
    pictures["profile_card/" + std::to_string(i) + ".dat"] = frame(i);
  // Stamp 3 goes to 103.dat, clear of the frames' 0 to 5.
  for (int i = 0; i < kStamps; ++i)
    pictures["profile_card/" + std::to_string(kFirstStamp + i) + ".dat"] = stamp(i);
  return all;
}
const auto cardPictures = archives<cards>();

}  // namespace
}  // namespace morva::sample
