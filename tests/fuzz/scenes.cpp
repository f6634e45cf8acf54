// Damages sound scene files: the reader refuses them, or what it gives can be shown at any time.
#include "gfx/scenegraph/pose.h"
#include "gfx/scenegraph/reader.h"
#include "sampleworld/models/scene_file.h"
#include "tests/fuzz/damage.h"
#include "tests/gfx/scenegraph/records.h"

namespace morva {
namespace {

Bytes sampleFile() {
  sample::SceneModel model{.pictures = {sample::Picture(2, 2, {1, .5f, 0, .5f})}};
  auto& mesh = model.meshes.emplace_back();
  mesh.vertices = {{{0, 0, 0}}, {{1, 0, 0}}, {{0, 1, 0}}, {{1, 1, 0}}};
  mesh.triangles = {0, 1, 2, 1, 3, 2};
  mesh.detail = 0;
  mesh.moves = {
      {0},
      {1, {1, 0, 0}, Quaternion::about({0, 1, 0}, 90)},
      {2},
  };
  return sample::writeScene(model);
}

}  // namespace
}  // namespace morva

/// The first byte chooses the file; then come places, of two bytes, and what to write there.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  static const Bytes files[] = {sampleFile(), scene_records::skinnedFile()};
  if (size == 0) return 0;
  const Bytes file = damaged(files[data[0] & 1], {data + 1, size - 1});
  try {
    std::shared_ptr<const M3GWorld> world = readScene(file);
    if (!world) return 0;
    m3g::Pose pose(world);
    for (int32 time : {-1, 0, 333, 1 << 30}) pose.animate(time);
    world->isUseAlpha();
  } catch (const DataError&) {
  }
  return 0;
}
