/*
 * Makes colour tags for texts, picks a colour for condition bits and converts between RGB and HSV.
 * A colour in one number has its alpha in the highest byte, then red, green and blue.
 */
#include "foundation/game_colors.h"

#include <algorithm>
#include <cmath>

namespace morva {

std::string AddTextColorTag(std::string_view text, uint32 color) {
  // The tag wants alpha last: 0x80FF0000 becomes #FF000080.
  return fmt::format("<color=#{:06X}{:02X}>{}</color>", color & 0xFFFFFF, color >> 24, text);
}

std::string GetEquipItemTag() { return AddTextColorTag("E ", COLOR_GREEN); }

uint32 GetConditionAbnormalColorType(int32 condition) {
  // The order decides when several bits are set: 0x0003 gives the poison colour, as 0x0002 stands
  // before 0x0001.
  constexpr struct {
    int32 bit;
    GameColor color;
  } kAilments[] = {
      {0x0002, COLOR_ABNORMAL_POISON},
      {0x0004, COLOR_ABNORMAL_PARALYSIS},
      {0x0008, COLOR_ABNORMAL_STAN},
      {0x0010, COLOR_ABNORMAL_DARK},
      {0x0001, COLOR_RED},  // dead
      {0x0100, COLOR_ABNORMAL_IGNITION},
      {0x0200, COLOR_ABNORMAL_FROZEN},
      {0x1000, COLOR_ABNORMAL_ENERVATION},
      {0x2000, COLOR_ABNORMAL_DIZZINESS},
      {0x4000, COLOR_ABNORMAL_BLEED},
      {0x8000, COLOR_ABNORMAL_TERROR},
  };
  for (const auto& [bit, color] : kAilments)
    if (condition & bit) return color;
  return COLOR_WHITE;
}

// The hue is in degrees here, while RGBToHSV() returns it as a part of 1. The highest byte of the
// result stays 0.
uint32 HSVToColor(std::array<float, 3> hsv) {
  double hue = std::fmod(double(hsv[0]), 360);
  if (hue < 0) hue += 360;
  const double value = std::max(double(hsv[2]), 0.), saturation = std::max(double(hsv[1]), 0.);
  // How far a part of the colour lies below the value, by the hue's distance from it.
  const auto part = [&](double from) {
    // At hue 120, fully saturated, red gets sector 1 and loses all, green gets 5 and loses
    // nothing, blue gets 3 and loses all.
    const double sector = std::fmod(from + hue / 60, 6);
    const double far = std::clamp(std::min(sector, 4 - sector), 0., 1.);
    return uint32(std::clamp(toWhole<int32>(value * (1 - saturation * far) * 255), 0, 255));
  };
  return part(5) << 16 | part(3) << 8 | part(1);
}

std::array<float, 3> RGBToHSV(int32 r, int32 g, int32 b) {
  const float red = float(r) / 255, green = float(g) / 255, blue = float(b) / 255;
  const float most = std::max({red, green, blue}), range = most - std::min({red, green, blue});
  float hue = 0;
  if (range > 0) {
    if (red == most)
      hue = (green - blue) / range + (green < blue ? 6.f : 0.f);
    else if (green == most)
      hue = (blue - red) / range + 2;
    else
      hue = (red - green) / range + 4;
  }
  // Pure blue has hue 4 of 6, so 0.667. Black would divide by 0, hence its own case.
  return {hue / 6, most == 0 ? range : range / most, most};
}

}  // namespace morva
