/*
 * Runs the files of the sample people through their readers and checks that shapes and motions
 * suit each other.
 */
#include <gtest/gtest.h>

#include "gfx/bitmap.h"
#include "gfx/figure/mtra.h"
#include "gfx/figure/shape.h"
#include "sampleworld/models/person/person.h"

namespace morva {
namespace {

TEST(SamplePeople, shareTheirBonesAndFitTheirFiles) {
  auto archives = sample::personArchives();
  int shapes = 0;
  for (auto& [zip, entries] : archives)
    for (auto& [name, file] : entries) {
      if (name.ends_with(".mbac")) {
        // Motions address bones by index, so the shapes must agree on their number.
        EXPECT_EQ(FigureShape::read(file).bones.size(), 21u) << name;
        ++shapes;
      } else if (name.ends_with(".bmp")) {
        EXPECT_GT(readBitmap(file).width, 0) << name;
      } else {
        EXPECT_GE(MCMtra::read(file).actions(), 6) << name;
      }
    }
  // Without this the loop would also pass if it found no shapes.
  EXPECT_GT(shapes, 10);
  auto motions = MCMtra::read(archives["avatar/motion.zip"]["body_1.mtra"]);
  std::vector<int32> frames;
  for (int i = 0; i < motions.actions(); ++i) frames.push_back(motions.frames(i));
  // The lengths are compared in order, since actions are picked by their index.
  EXPECT_EQ(frames, (std::vector<int32>{60, 24, 60, 30, 40, 30}));
}

}  // namespace
}  // namespace morva
