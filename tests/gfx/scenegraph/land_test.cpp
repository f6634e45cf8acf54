/*
 * Builds a small land with a hill and a well, then reads its ground mesh and its height map back
 * and checks that they agree.
 */
#include "sampleworld/models/land.h"

#include <gtest/gtest.h>

#include "gfx/bitmap_loader.h"
#include "gfx/scenegraph/reader.h"
#include "sampleworld/models/scenery.h"

namespace morva {
namespace {

TEST(SampleLand, isAsHighAsItsMapSays) {
  sample::Land land(20, 3);
  land.raise({10, 10}, 8, 3);
  land.put({4, 14}, 0, 1.2f, sample::addWell);
  auto files = land.files();
  BitmapLoader heights;
  ASSERT_TRUE(heights.LoadData(files.heights));
  EXPECT_EQ(heights.GetPalette(4, 14), 1) << "the well is in the way, but not the camera's";

  auto ground = readScene(files.ground);
  ASSERT_TRUE(ground && readScene(files.objects));
  int compared = 0;
  for (Vector3 corner : ground->shapes[0].mesh->data().positions) {
    int x = int(std::lround(corner.x)), z = int(std::lround(corner.z));
    int index = heights.GetPalette(x, z);
    // The indexes below 2 tell no height. From 2 on, a lower index means higher ground: 226 stands
    // for 3.
    if (x < 0 || z < 0 || index < 2) continue;
    EXPECT_NEAR(corner.y, 0.1f * float(256 - index), 0.9f) << x << ' ' << z;
    ++compared;
  }
  // Without this the test would pass even if every corner had been skipped.
  EXPECT_GT(compared, 50);
}

}  // namespace
}  // namespace morva
