/*
 * Joins a picture, a form and motions into figure files and reads them with readFigureFile. A file
 * whose sections are sound but hold no form gives an empty figure, while one that is cut off or
 * contradicts itself throws a DataError.
 */
#include "gfx/figure/container.h"

#include <gtest/gtest.h>

#include "engine/draw/texture.h"
#include "sampleworld/models/byte_writer.h"
#include "sampleworld/models/figure_file.h"
#include "sampleworld/models/picture.h"

namespace morva {
namespace {

Bytes mbac() {
  sample::FigureModel model;
  model.bones = {{}};
  model.vertices = {{{0, 0, 0}}, {{1, 0, 0}}, {{0, 1, 0}}};
  model.faces = {{{{{0}, {1}, {2}}}}};
  return sample::writeMbac(model, 64);
}
Bytes bitmap() { return sample::writeBitmap(sample::Picture(4, 2, Color{})); }
// One action for one bone, whose length in frames a test can recognize after reading.
Bytes motions(int frames) {
  return sample::writeMtra({.bones = 1, .actions = {{.frames = frames}}}, 64);
}

TEST(FigureFile, bringsTexturesFormAndMotions) {
  auto file = sample::writeFigureFile(bitmap(), mbac(), motions(7));
  auto figure = readFigureFile(file);
  ASSERT_TRUE(figure);
  EXPECT_EQ(figure.textures.size(), 1u);
  EXPECT_EQ(figure.textures[0]->width(), 4);
  EXPECT_EQ(figure.GetBoneNum(), 1);
  EXPECT_EQ(figure.GetAnimationFrameMax(0), 7);

  // What follows the last whole section doesn't matter.
  for (auto& more : {Bytes(1, 200), Bytes(4, 200), Bytes(9, 200), Bytes{0, 0, 0, 254}}) {
    // The additions are 1, 4 or 9 bytes of 200, or a section head without a body. None of them can
    // be read as a section, and the figure must come through all the same.
    auto longer = file;
    longer.insert(longer.end(), more.begin(), more.end());
    EXPECT_TRUE(readFigureFile(longer)) << more.size();
  }
}

TEST(FigureFile, isNoneWithoutAForm) {
  auto file = sample::writeFigureFile(bitmap(), mbac(), {});
  file[3] = 1;  // a scene
  EXPECT_FALSE(readFigureFile(file));
  sample::ByteWriter onlyMotions;
  auto data = motions(1);
  // The size shares its number with the 255 in the top byte, and it counts the four bytes written
  // on the next line as well as the data.
  onlyMotions.put('D').put('4').zeros(12).put(uint32(data.size() + 4) | 255u << 24);
  onlyMotions.all<uint8>(1, 0, 0, 0).add(data);
  EXPECT_FALSE(readFigureFile(onlyMotions));
}

TEST(FigureFile, refusesDamagedFiles) {
  auto file = sample::writeFigureFile(bitmap(), mbac(), {});
  // Even an empty file throws, unlike a readable one without a form.
  for (size_t length : {0, 1, 3, 13, 17, 500})
    EXPECT_THROW(readFigureFile(ByteView(file).first(length)), DataError) << length;
  auto damaged = file;
  // No motions were given, so the bone lies near the end of the file and is found by counting back
  // from there.
  damaged[file.size() - 20 - 28 + 3] = 0;  // the bone's parent, which was -1
  EXPECT_THROW(readFigureFile(damaged), DataError);
}

}  // namespace
}  // namespace morva
