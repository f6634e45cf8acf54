/*
 * Builds the notice board from two posts, a roof and a panel, and returns its model and its
 * texture as two entries. The shapes are plain lofts, and nearly all detail is painted on: one
 * function turns a spot on the panel into frame, wood, paper, seal or ink. Each piece has its own
 * rectangle in the texture, so the pieces may be painted in any order.
 */
#include "sampleworld/models/notice_board.h"

#include "sampleworld/models/sculpture.h"

namespace morva::sample {
namespace {

constexpr Color kBoard = rgb(0x8A5A34), kFrame = rgb(0x6B4226), kPaper = rgb(0xF6EBCB),
                kInk = rgb(0x7C6A55), kRoof = rgb(0xB8483A), kSeal = rgb(0x3F73B8);

Loft noticePost(float x) {
  return {.rings = {{{x, 0, 0}, .07f, .07f, .07f}, {{x, 1.95f, 0}, .06f, .06f, .06f}}, .sides = 6};
}

Loft noticePanel() {
  return {.rings = {{{0, .72f, 0}, .8f, .01f, .01f},
                    {{0, .74f, 0}, .82f, .07f, .07f},
                    {{0, 1.78f, 0}, .82f, .07f, .07f},
                    {{0, 1.8f, 0}, .8f, .01f, .01f}},
          .sides = 4};
}

Loft noticeRoof() {
  const auto ring = [](float x, float size) {
    // The end rings are shrunk to a twentieth, which closes the roof's two ends.
    return Loft::Ring{{x, 1.93f, 0}, .2f * size, .42f * size, .42f * size};
  };
  return {.rings = {ring(-1.1f, .05f), ring(-1.08f, 1), ring(1.08f, 1), ring(1.1f, .05f)},
          .sides = 4,
          .axis = {1, 0, 0}};
}

/// Three notices with lines of writing, the middle one sealed.
Color notices(const Spot& spot) {
  if (std::abs(spot.at.x) > .72f || spot.at.y < .82f || spot.at.y > 1.7f) return lit(kFrame, spot);
  // The back of the panel shows bare boards.
  if (spot.at.z < 0) return lit(kBoard, spot);
  // Cuts the width into three columns of .48 and measures from the middle of each. At .5 the sheet
  // is floor(1.22 / .48) = 2, and x becomes .5 + .48 - .96 = .02.
  const float sheet = std::floor((spot.at.x + .72f) / .48f), x = spot.at.x + .48f - sheet * .48f;
  // The middle sheet hangs .06 lower than its neighbours; y counts downwards from the sheet's
  // upper edge.
  const float top = 1.6f - .06f * std::fmod(sheet, 2.f), y = top - spot.at.y;
  if (std::abs(x) > .19f || y < 0 || y > .62f) return lit(kBoard, spot);
  if (sheet == 1 && std::hypot(x, y - .5f) < .06f) return lit(kSeal, spot);
  // A line of writing starts at each multiple of .08 and is .03 thick.
  const bool isLine = y > .08f && y < .42f && std::fmod(y, .08f) < .03f && std::abs(x) < .14f;
  return lit(isLine ? kInk : kPaper, spot);
}

}  // namespace

Entries noticeBoard() {
  Sculpture board({{}}, 256);
  board.addPainted(noticePost(-.8f), {1, 1, 30, 60}, plain(kFrame));
  board.addPainted(noticePost(.8f), {34, 1, 30, 60}, plain(kFrame));
  board.addPainted(noticeRoof(), {68, 1, 120, 60}, plain(kRoof));
  board.addPainted(noticePanel(), {1, 66, 253, 126}, notices);
  return {{"pack_20/obj_301.mbac", writeMbac(board.model(), kFigureUnits)},
          {"pack_20/obj_301.bmp", writeBitmap(board.texture())}};
}

}  // namespace morva::sample
