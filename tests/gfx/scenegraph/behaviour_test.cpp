/*
 * Scenes built in memory are shown as models, drawn into a list and caught by a device that only
 * records. worldOf makes the scene, show creates the object, and drawn returns the items in
 * drawing order with the look each had. Most tests change a model and compare queue, blending,
 * depth writing or placement in that record. Worlds may be shared between models, so changes have
 * to stay with the model they were made on.
 */
#include "gfx/scenegraph/behaviour.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/draw/empty_device.h"
#include "gfx/scenegraph/reader.h"
#include "sampleworld/models/scene_file.h"
#include "tests/gfx/scenegraph/records.h"

namespace morva {
namespace {

/// A triangle of this size for each blending.
std::shared_ptr<const M3GWorld> worldOf(
    std::initializer_list<std::pair<float, sample::SceneModel::Blend>> meshes) {
  sample::SceneModel model{.pictures = {sample::Picture(1, 1, {0, 1, 0, 1})}};
  for (auto [size, blend] : meshes) {
    auto& mesh = model.meshes.emplace_back();
    mesh.vertices = {{{0, 0, 0}}, {{size, 0, 0}}, {{0, size, 0}}};
    mesh.triangles = {0, 1, 2};
    mesh.blend = blend;
    // The model is mirrored when shown, which turns its triangles round; with both sides drawn
    // that doesn't matter.
    mesh.bothSides = true;
  }
  return readScene(sample::writeScene(model));
}

constexpr auto kSolid = sample::SceneModel::Blend::Replace, kGlows = sample::SceneModel::Blend::Add;

M3GBehaviour& show(std::shared_ptr<const M3GWorld> world, SceneObject* parent = nullptr) {
  return *M3GBehaviour::CreateBehaviourObject("model", std::move(world), false, parent)
              ->find<M3GBehaviour>();
}

// The look is a copy, since the item merely points to a material that may change or go away after
// the drawing.
struct Drawn {
  DrawItem item;
  Material look;
};
struct Recorder : EmptyDevice {
  std::vector<Drawn> all;
  Recorder() : EmptyDevice(8, 8) {}
  void draw(const DrawItem& item) override { all.push_back({item, *item.material}); }
};

/// What a picture of the model is drawn with, in this order.
std::vector<Drawn> drawn(M3GBehaviour& model) {
  DrawList list;
  // The projection spans -9 to 9 along each axis, which leaves room for the small triangles.
  list.begin({.projection = Matrix4::orthographic(-9, 9, -9, 9, -9, 9)}, true);
  model.draw(list);
  Recorder recorder;
  list.draw(recorder);
  return recorder.all;
}

TEST(M3GBehaviour, playsAtHalfSpeed) {
  // With the clock stopped, time passes only by what stepFrame is given.
  clock().stop();
  auto& model = show(worldOf({{1, kSolid}}));
  model.OverrideAnimationTime(2.5f);
  // 2.5 seconds are 2500 frames at full speed and 1250 at half.
  EXPECT_EQ(model.animationFrames(), 1250);
  model.PlayAnimation();
  stepFrame(0.25);
  // A quarter of a second adds 250 / 2 = 125.
  EXPECT_EQ(model.animationFrames(), 1375);
  model.SetupAnimation(60);
  EXPECT_EQ(model.animationFrames(), 1375);
  model.OverrideAnimationTime(2.5f);
  // SetupAnimation leaves the current frame alone, but from then on a set time counts in full.
  EXPECT_EQ(model.animationFrames(), 2500);
  model.StopAnimation();
  EXPECT_EQ(model.animationFrames(), 0);
}

TEST(M3GBehaviour, drawsTheLargestMeshFirstAndMirrorsAll) {
  auto& model = show(worldOf({
      {1, kSolid},
      {3, kSolid},
      {2, kSolid},
  }));
  // Each mesh takes one queue, and the result is the next free one: 3100 + 3.
  EXPECT_EQ(model.OverrideRenderQueue(3100), 3103);
  auto meshes = drawn(model);
  ASSERT_EQ(meshes.size(), 3u);
  EXPECT_EQ(meshes[0].look.queue, 3100);
  EXPECT_NEAR(meshes[0].item.mesh->bounds().high.x, 3, 1e-3);
  EXPECT_NEAR(meshes[2].item.mesh->bounds().high.x, 1, 1e-3);
  // Only x changes its sign.
  EXPECT_EQ(meshes[0].item.place.point({1, 2, 3}), (Vector3{-1, 2, 3}));
}

TEST(M3GBehaviour, mirrorsWhatAWorldHoldsButNotItsPlace) {
  auto& model = show(readScene(scene_records::skinnedFile({4, 0, 0})));
  // The place of 4 is added as it is, 4 - 1 = 3. Mirrored as well, it would give -4 - 1 = -5.
  EXPECT_EQ(drawn(model).at(0).item.place.point({1, 2, 0}), (Vector3{3, 2, 9}));
}

TEST(M3GBehaviour, placesWhatGlowsOnTheIslandBehindAllElse) {
  auto& model = show(worldOf({
      {2, kSolid},
      {1, kGlows},
  }));
  model.SetRenderType(RenderType::ISLAND_LIGHTING_OBJECT, 2);
  auto meshes = drawn(model);
  ASSERT_EQ(meshes.size(), 2u);
  EXPECT_EQ(meshes[0].look.queue, GetRenderQueue(RenderType::ISLAND_LIGHTING_OBJECT, 2));
  // The glowing mesh moves to another type's band but keeps counting: it is the second mesh, so
  // its index is 2 + 1 = 3.
  EXPECT_EQ(meshes[1].look.queue, GetRenderQueue(RenderType::AMBIENT_EFFECT, 3));
  EXPECT_FALSE(meshes[1].look.depthWrite);
}

TEST(M3GBehaviour, changesItsOwnLookOnly) {
  auto world = worldOf({{1, kSolid}});
  // Both models show the same world, so a change written into it would appear in the other one
  // too.
  auto &changed = show(world), &other = show(world);
  changed.OverrideBlend(Blend::MODULATE_X2);
  changed.SetAfterImageIndex(1);
  changed.SetBaseColor({1, 1, 1, 0.5f});
  auto now = drawn(changed).at(0).look, still = drawn(other).at(0).look;
  // These factors give source * destination + destination * source, twice the product.
  EXPECT_EQ(now.source, BlendFactor::DestinationColor);
  EXPECT_EQ(now.destination, BlendFactor::SourceColor);
  EXPECT_FALSE(now.depthWrite);
  EXPECT_EQ(now.base.a, 0.5f);
  EXPECT_EQ(still.destination, BlendFactor::Zero);
  EXPECT_TRUE(still.depthWrite);
}

TEST(M3GBehaviour, glowsOnAFigureWithoutHidingWhatLiesBehind) {
  sample::SceneModel soft{.pictures = {sample::Picture(1, 1)}};
  soft.meshes = {{.vertices = {{}, {{1, 0, 0}}, {{0, 1, 0}}},
                  .triangles = {0, 1, 2},
                  .parts = {{{}}},
                  .blend = kGlows}};
  auto world = readScene(sample::writeScene(soft));
  // Depth writing is switched on by hand, so that switching it off later can only come from the
  // model.
  for (auto& appearance : world->appearances) appearance.depthWrite = true;
  auto& model = show(world);
  EXPECT_TRUE(drawn(model).at(0).look.depthWrite);
  model.UpdateFigureAnimation(std::vector<Matrix4>(2));
  // Setting the type again must not bring depth writing back.
  model.SetRenderType(RenderType::PLAYER_ADDPARTS);  // as whoever wears it does in each frame
  EXPECT_FALSE(drawn(model).at(0).look.depthWrite);
}

TEST(M3GBehaviourController, givesModelsQueuesInTheirTypesBands) {
  auto& field = SceneObject::create("Field");
  auto &a = show(worldOf({
                     {1, kSolid},
                     {2, kSolid},
                 }),
                 &field),
       &b = show(worldOf({{1, kSolid}}), &field), &c = show(worldOf({{1, kSolid}}), &field);
  // The type has to be set before the controller hands out queues, as it decides the band.
  b.SetRenderType(RenderType::FIELD_B);
  field.add<M3GBehaviourController>().UpdateM3GBehaviourRenderQueues();
  EXPECT_EQ(a.renderQueue(), 3000);
  EXPECT_EQ(b.renderQueue(), 14000);
  // Model a has two meshes and takes 3000 and 3001. b counts in its own band and leaves no gap
  // here.
  EXPECT_EQ(c.renderQueue(), 3002);
}

}  // namespace
}  // namespace morva
