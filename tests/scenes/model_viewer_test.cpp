/*
 * Writes an archive with one built model, starts the viewer scene with the clock stopped, and
 * checks that a file the archive lacks is refused, that the well is shown, and that the camera
 * then changes its place by itself. The archive and its password have to be there before the scene
 * looks for the model.
 */
#include "scenes/model_viewer.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/files/folder.h"
#include "engine/object/scene.h"
#include "engine/object/world.h"
#include "engine/settings/settings.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/scenery.h"

namespace morva {
namespace {

bool shows(Ref<ModelViewer> viewer, std::string file) {
  bool found = false;
  // The parameters live on in the coroutine's frame, which captures of a temporary lambda would
  // not. The result is read right after this call, so it is true only if show() has finished by
  // then.
  [](Ref<ModelViewer> viewer, std::string file, bool* found) -> Task<> {
    *found = co_await viewer->show("object.zip", file);
  }(viewer, std::move(file), &found);
  return found;
}

TEST(ModelViewer, looksAtAModelFromAround) {
  sample::Builder builder;
  sample::addWell(builder);
  sample::writeArchive(dataFolder().path("object.zip"),
                       {{"well.d4d", sample::writeScene(builder.model())}}, "key");
  settings().set("ZIP_PASSWORD", "key");
  clock().stop();
  auto loading = loadScene("ModelViewer");
  stepFrame();
  auto viewer = findAny<ModelViewer>();
  ASSERT_TRUE(viewer);
  EXPECT_FALSE(shows(viewer, "tree.d4d"));
  ASSERT_TRUE(shows(viewer, "well.d4d"));
  stepFrame();
  auto camera = findAny<Camera>();
  Vector3 before = camera->object().position(), onScreen = camera->worldToScreen({0, 1, 0});
  EXPECT_GT(onScreen.z, 2);
  stepFrame(1);
  EXPECT_GT(length(camera->object().position() - before), 0.5f);
}

}  // namespace
}  // namespace morva
