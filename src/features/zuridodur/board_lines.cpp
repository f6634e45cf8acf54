/*
 * Turns the colours at both ends of a board line into a bit value, and that value into the colour
 * to draw; a single crystal takes the same path.
 */
#include "features/zuridodur/board_lines.h"

#include "foundation/game_colors.h"

namespace morva {

int32 lineValue(const ArucristaStatusPacket& page, int32 line) {
  using enum ArucristaStatusPacket::Position;
  constexpr std::pair<int32, int32> kEnds[kBoardLines] = {
      {POS_UP, POS_LEFT},      {POS_UP, POS_CENTER}, {POS_UP, POS_RIGHT},    {POS_LEFT, POS_CENTER},
      {POS_CENTER, POS_RIGHT}, {POS_LEFT, POS_DOWN}, {POS_CENTER, POS_DOWN}, {POS_RIGHT, POS_DOWN}};
  const auto value = [&](int32 place) {
    const int8 color = page.arucrista[size_t(place)].color;
    // Colours 1, 2 and 3 become bits 1, 2 and 4; any other gives 0, which leaves the whole line at
    // 0.
    return color >= CRYSTAL_RED && color <= CRYSTAL_BLUE ? 1 << (color - 1) : 0;
  };
  const auto [one, other] = kEnds[line];
  return value(one) && value(other) ? value(one) | value(other) : 0;
}

uint32 crystalColor(int8 color) {
  return color >= CRYSTAL_RED && color <= CRYSTAL_BLUE ? lineColor(1 << (color - 1)) : COLOR_BLACK;
}

uint32 lineColor(int32 value) {
  // Indexed by the joined bits: red with green is 3, yellow, while two reds stay 1, red.
  constexpr uint32 kColors[] = {COLOR_BLACK, COLOR_RED,    COLOR_GREEN,    COLOR_YELLOW,
                                COLOR_BLUE,  COLOR_PURPLE, COLOR_LIGHTBLUE};
  return value >= 0 && size_t(value) < std::size(kColors) ? kColors[value] : COLOR_BLACK;
}

}  // namespace morva
