/*
 * Checks how added quads are grouped into runs, and how one batch is moved and tinted inside
 * another.
 */
#include "engine/draw/quad_batch.h"

#include <gtest/gtest.h>

#include "engine/draw/texture.h"

namespace morva {
namespace {

TEST(QuadBatch, joinsNeighboursThatShareTextureAndClip) {
  auto glyphs = std::make_shared<Texture>(Image(4, 4));
  QuadBatch batch;
  batch.add(glyphs, {0, 0, 1, 1});
  batch.add(glyphs, {1, 0, 1, 1});
  batch.clip(Rect{0, 0, 5, 5});
  batch.add(glyphs, {2, 0, 1, 1});
  batch.add(nullptr, {3, 0, 1, 1});
  // Quads 0 and 1 share a run, the clip starts another at quad 2, the missing texture a third at
  // quad 3.
  ASSERT_EQ(batch.runs().size(), 3u);
  EXPECT_EQ(batch.runs()[0].count, 2u);
  EXPECT_EQ(batch.runs()[2].first, 3u);
}

TEST(QuadBatch, placesAndTintsWhatWasLaidOutBefore) {
  QuadBatch word, screen;
  word.add(nullptr, {0, 0, 2, 1}, Color::argb(0xFF804020));
  screen.add(word, {.x = {0, 1}, .y = {-1, 0}, .move = {10, 20}}, Color::argb(0x80FFFF00));
  const QuadCorner& topRight = screen.corners()[2];
  // (2, 1) becomes 2 * (0, 1) + 1 * (-1, 0) + (10, 20).
  EXPECT_EQ(topRight.position, (Vector2{9, 22}));
  EXPECT_EQ(topRight.color, 0x80804000u);
}

}  // namespace
}  // namespace morva
