// Damages sound files of figures, motions and bitmaps: a reader refuses them, or what it gives can
// be shown.
#include "gfx/bitmap.h"
#include "gfx/figure/container.h"
#include "sampleworld/models/figure_file.h"
#include "sampleworld/models/picture.h"
#include "tests/fuzz/damage.h"

namespace morva {
namespace {

struct Samples {
  Bytes mbac, mtra, bitmap, figure;

  Samples() {
    sample::FigureModel model;
    model.bones = {
        {},
        {0, {0, 1, 0}},
        {1, {0, 1, 0}},
    };
    for (int i = 0; i < 70; ++i) model.vertices.push_back({{float(i % 7), float(i), 1}, i / 30});
    for (int i = 2; i < 70; ++i)
      model.faces.push_back({{{{i - 2, {1, 2}}, {i - 1, {3, 4}}, {i, {5, 6}}}}, uint8(i % 8)});
    mbac = sample::writeMbac(model, sample::kFigureUnits);

    sample::FigureMotion motion{.bones = 3, .actions = {{.frames = 9}, {.frames = 4}}};
    auto turn = Quaternion::about({1, 2, 3}, 70);
    motion.actions[0].bones[1] = {
        {0, {}, {}},
        {5, turn, {1, 0, 0}},
        {8, {}, {}},
    };
    motion.actions[1].bones[2] = {
        {0, turn, {}},
        {3, {}, {}},
    };
    mtra = sample::writeMtra(motion, sample::kFigureUnits);

    bitmap = sample::writeBitmap(sample::Picture(5, 3, {1, .5f, 0}));
    figure = sample::writeFigureFile(bitmap, mbac, mtra);
  }
};

void show(const Figure& figure) {
  std::vector<Matrix4> bones(size_t(figure.GetBoneNum()));
  for (float frame : {-1.f, 0.f, 2.5f, 1e9f}) figure.pose(1, frame, bones);
}

void read(size_t kind, ByteView file) {
  switch (kind) {
    case 0:
      show({.shape = std::make_shared<FigureShape>(FigureShape::read(file))});
      break;
    case 1: {
      auto motion = MCMtra::read(file);
      motion.AddLastKeyFrame(0), motion.AddReverseKeyFrames(1);
      for (int bone = -1; bone < 4; ++bone) motion.pose(0, bone, 3.5f), motion.pose(1, bone, 99);
      break;
    }
    case 2:
      readBitmap(file, /*isMap=*/true).image(3);
      break;
    case 3:
      if (auto figure = readFigureFile(file)) show(figure);
      break;
  }
}

}  // namespace
}  // namespace morva

/// The first byte chooses the file and how much of its end is cut off; then come places, of two
/// bytes, and what to write there.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  static const Samples samples;
  if (size == 0) return 0;
  const Bytes* files[] = {&samples.mbac, &samples.mtra, &samples.bitmap, &samples.figure};
  const size_t kind = data[0] & 3, cut = data[0] >> 4;
  try {
    read(kind, damaged(*files[kind], {data + 1, size - 1}, cut * cut));
  } catch (const DataError&) {
  }
  return 0;
}
