/*
 * Builds the ground mesh of a 6 by 6 land: 7 * 7 corners, and two triangles for each of its 36
 * cells.
 */
#include "gfx/height_map_model.h"

#include <gtest/gtest.h>

#include "gfx/bitmap_loader.h"
#include "sampleworld/models/land.h"

namespace morva {
namespace {

TEST(HeightMapModel, liesOnTheGround) {
  BitmapLoader bitmap;
  ASSERT_TRUE(bitmap.LoadData(sample::Land(6, 1).files().heights));
  MeshData mesh = heightMapMesh(bitmap);
  ASSERT_EQ(mesh.positions.size(), 49u);
  EXPECT_EQ(mesh.triangles[0].size(), 36u * 6);
  // The last corner has no pixel of its own and takes the height of pixel (5, 5).
  uint8 level = bitmap.GetPalette(5, 5);
  EXPECT_FLOAT_EQ(mesh.positions.back().y, 0.1f * float(256 - level) + 0.01f) << "repeats the rim";
  EXPECT_EQ(mesh.colors.back(), (Color{0, 1, 0, .25f}));
}

}  // namespace
}  // namespace morva
