/*
 * Archives are packed into the data folder and loaded through the caches, by name, as whole
 * objects and as tasks that run beside the frames. Whether something was read again shows in the
 * identity of the shared pointers, and weak pointers tell when a cache has let go. RefreshCaches
 * is the point where unused entries and remembered failures are dropped, so its place between the
 * loads decides what a test proves.
 */
#include "gfx/model_cache.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/log.h"
#include "engine/draw/texture.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "gfx/figure/behaviour.h"
#include "gfx/scenegraph/behaviour.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/figure_file.h"
#include "sampleworld/models/picture.h"
#include "sampleworld/models/scene_file.h"

namespace morva {
namespace {

using namespace NativeGraphics;

class ModelCacheTest : public testing::Test {
 protected:
  // The loaders take the password from the settings, so it has to match the one pack writes with.
  void SetUp() override { settings().set("ZIP_PASSWORD", "short"); }
  void pack(const char* name, const sample::Entries& entries) {
    sample::writeArchive(dataFolder().path(name), entries, "short");
  }

  // The smallest figure that can be shown: one bone and one triangle.
  static Bytes mbac() {
    sample::FigureModel model;
    model.bones = {{}};
    model.vertices = {{{0, 0, 0}}, {{1, 0, 0}}, {{0, 1, 0}}};
    model.faces = {{{{{0}, {1}, {2}}}}};
    return sample::writeMbac(model, 64);
  }
  static Bytes bmp(Color color = {}) { return sample::writeBitmap(sample::Picture(4, 4, color)); }
};

TEST_F(ModelCacheTest, readsAFileOnceForAllWhoShowIt) {
  pack("a.zip", {
                    {"rat_7.mbac", mbac()},
                    {"rat_7.bmp", bmp({1, 0, 0})},
                });
  auto shape = LoadMbac("a.zip", "rat_{0}.mbac", 7);
  ASSERT_TRUE(shape);
  // The number is put into the name before the lookup, so both spellings find the same entry.
  EXPECT_EQ(LoadMbac("a.zip", "rat_7.mbac"), shape);
  // The last argument asks for a recolored picture. It needs an entry of its own, or red and green
  // would replace each other.
  auto red = LoadBmp("a.zip", "rat_{0}.bmp", 7), green = LoadBmp("a.zip", "rat_{0}.bmp", 7, 1);
  EXPECT_NE(red, green);
  EXPECT_EQ(green->read().color(0, 0), (Color{0, 1, 0}));

  RefreshCaches();
  EXPECT_EQ(LoadMbac("a.zip", "rat_7.mbac"), shape);
  // The exchange gives up the test's hold on the shape, leaving the cache as its last owner. Only
  // then may a refresh drop it.
  std::weak_ptr<const FigureShape> old = std::exchange(shape, nullptr);
  RefreshCaches();
  EXPECT_TRUE(old.expired());
}

TEST_F(ModelCacheTest, keepsModelFilesThatAreShown) {
  pack("a.zip", {{"figure", sample::writeFigureFile(bmp(), mbac(), {})},
                 {"scene", sample::writeScene({.pictures = {sample::Picture(1, 1)}})}});
  Figure figure = LoadFigure("a.zip", "figure");
  auto scene = LoadM3GWorld("a.zip", "scene");
  RefreshCaches();
  EXPECT_EQ(LoadFigure("a.zip", "figure").shape, figure.shape);
  EXPECT_EQ(LoadM3GWorld("a.zip", "scene"), scene);

  const std::weak_ptr<const FigureShape> shape = figure.shape;
  const std::weak_ptr<const M3GWorld> world = scene;
  // Both holders must be emptied before the refresh, which keeps whatever is still in use.
  figure = {}, scene = nullptr;
  RefreshCaches();
  EXPECT_TRUE(shape.expired() && world.expired());
}

TEST_F(ModelCacheTest, forgetsWhatIsMissingAtARefresh) {
  EXPECT_FALSE(LoadFigure("late.zip", "a.d4d"));
  pack("late.zip", {{"a.d4d", sample::writeFigureFile(bmp(), mbac(), {})}});
  // The failure is remembered, so the archive that exists by now isn't looked at until the
  // refresh.
  EXPECT_FALSE(LoadFigure("late.zip", "a.d4d"));
  RefreshCaches();
  EXPECT_TRUE(LoadFigure("late.zip", "a.d4d"));
}

TEST_F(ModelCacheTest, tellsFiguresFromScenesAndFromDamage) {
  sample::SceneModel scene{.pictures = {sample::Picture(1, 1)}};
  auto cut = sample::writeFigureFile(bmp(), mbac(), {});
  // Cutting the file to 15 bytes leaves too little for a figure.
  cut.resize(15);
  pack("a.zip", {
                    {"figure", sample::writeFigureFile(bmp(), mbac(), {})},
                    {"scene", sample::writeScene(scene)},
                    {"damaged", cut},
                });
  // 1 stands for a figure and 0 for a scene. The same distinction decides which behaviour the
  // loaded object gets.
  EXPECT_EQ(CheckD4DZip("a.zip", "figure"), 1);
  EXPECT_FALSE(LoadM3GWorld("a.zip", "figure"));
  EXPECT_EQ(CheckD4DZip("a.zip", "scene"), 0);
  EXPECT_TRUE(LoadM3GWorld("a.zip", "scene"));
  EXPECT_TRUE(LoadD4DObjectFromZip("a.zip", "figure", nullptr)->find<MCBehaviour>());
  EXPECT_TRUE(LoadD4DObjectFromZip("a.zip", "scene", nullptr)->find<M3GBehaviour>());
  ExpectError failure("damaged");
  // The failure is kept like a result, so three loads report it once.
  for (int i = 0; i < 3; ++i) EXPECT_FALSE(LoadFigure("a.zip", "damaged"));
  EXPECT_EQ(failure.count(), 1);
}

TEST_F(ModelCacheTest, readsPartsBesideTheFrame) {
  pack("a.zip", {
                    {"a.mbac", mbac()},
                    {"a.bmp", bmp()},
                });
  PartFiles files{"a.zip", "a.mbac", "a.zip", "a.bmp"}, half = files;
  half.texture = "b.bmp";
  Figure whole, none{.units = 1};
  // The task writes through the pointer when it finishes, so the figures must outlive it. The file
  // names are passed by value because the task still needs them after the call has returned.
  auto load = [](PartFiles files, Figure* figure) -> Task<> { *figure = co_await LoadPart(files); };
  auto first = load(files, &whole), second = load(half, &none);
  // Nothing may be there yet: the reading goes on while frames are stepped.
  EXPECT_FALSE(whole);
  while (!first.done() || !second.done()) stepFrame();
  ASSERT_TRUE(whole);
  EXPECT_FALSE(none);
  // Parts end up in the same cache as shapes that are loaded directly.
  EXPECT_EQ(whole.shape, LoadMbac("a.zip", "a.mbac"));
}

TEST_F(ModelCacheTest, readsAPartOnceForAllWhoAskAtTheSameTime) {
  pack("a.zip", {
                    {"a.mbac", {1, 2, 3}},
                    {"a.bmp", bmp()},
                });
  testing::internal::CaptureStderr();
  std::vector<Task<Figure>> tasks;
  // All four tasks start before a frame is stepped, so they ask while the first reading is still
  // under way.
  for (int i = 0; i < 4; ++i) tasks.push_back(LoadPart({"a.zip", "a.mbac", "a.zip", "a.bmp"}));
  for (auto& task : tasks) {
    while (!task.done()) stepFrame();
    EXPECT_FALSE(task.result());
  }
  const std::string said = testing::internal::GetCapturedStderr(), name = "a.zip#a.mbac";
  EXPECT_NE(said.find(name), said.npos) << "it is damaged";
  // The first and the last mention are the same one, so the damaged file was read and reported
  // once.
  EXPECT_EQ(said.find(name), said.rfind(name)) << "each reading says so";
}

TEST_F(ModelCacheTest, keepsTheMotionsOfPeopleUntilTheirArchiveIsANewOne) {
  auto packActions = [&](size_t count) {
    sample::FigureMotion motion{.bones = 1, .actions = {count, {.frames = 1}}};
    pack("avatar/motion.zip", {{"body_1.mtra", sample::writeMtra(motion, 64)}});
  };
  packActions(1);
  std::weak_ptr<const MCMtra> motions = LoadMtra(1);
  RefreshCaches();
  // Nobody holds the motions here, and yet the refresh keeps them, unlike shapes.
  EXPECT_FALSE(motions.expired());
  packActions(2);
  // Packing a new archive isn't noticed by itself; the motions have to be forgotten before the
  // second action appears.
  ForgetSharedMotions();
  EXPECT_EQ(LoadMtra(1)->actions(), 2);
}

}  // namespace
}  // namespace morva
