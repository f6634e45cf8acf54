/*
 * Corrections are imported as JSON text and applied to render types, to a scene and to a figure's
 * motion. Each import has to come before the lookup or override that uses it. The tests also check
 * what must stay untouched: other archives, other appearances and the motion that several figures
 * share.
 */
#include "gfx/model_fixes.h"

#include <gtest/gtest.h>

#include "gfx/figure/figure.h"
#include "gfx/scenegraph/reader.h"
#include "sampleworld/models/figure_file.h"
#include "sampleworld/models/scene_file.h"

namespace morva {
namespace {

TEST(ModelFixes, areFoundByPartOfTheArchivesName) {
  // Entries stand one to a line. The broken line is reported, and the entry behind it still
  // counts.
  ExpectError nonsense("syntax error");
  modelFixes().files.import(
      R"({"m_zipName":"effect","m_fileConfigs":[{"m_fileName":"a.d4d","m_renderType":13}]})"
      "\nnonsense\n"
      R"({"m_zipName":"","m_fileConfigs":[{"m_fileName":"b.d4d"}]})"
      "\n\n"
      R"({"m_zipName":"","m_fileConfigs":[{"m_fileName":"c.d4d"}]})");
  // It is enough that "effect" occurs in the archive's name, which "field.zip" doesn't satisfy.
  // Type 13 is EFFECT.
  EXPECT_EQ(GetRenderType("env_effect.zip", "a.d4d", RenderType::PLAYER), RenderType::EFFECT);
  // An entry without a render type yields FIELD_A, not the type passed in.
  EXPECT_EQ(GetRenderType("effect.zip", "b.d4d", RenderType::PLAYER), RenderType::FIELD_A);
  // This entry stands behind an empty line and has no effect, so the type passed in comes back.
  EXPECT_EQ(GetRenderType("effect.zip", "c.d4d", RenderType::PLAYER), RenderType::PLAYER);
  EXPECT_EQ(GetRenderType("field.zip", "a.d4d", RenderType::PLAYER), RenderType::PLAYER);
}

TEST(ModelFixes, changeAWorldsAppearancesAndMeshOrder) {
  sample::SceneModel model{.pictures = {sample::Picture(1, 1)}};
  sample::SceneModel::Mesh mesh{.vertices = {{}, {{1, 0, 0}}, {{0, 1, 0}}}, .triangles = {0, 1, 2}};
  model.meshes = {mesh, mesh};
  auto world = readScene(sample::writeScene(model));
  // A copy, because the override reorders the list itself.
  auto before = world->nodes[size_t(world->root)].children;

  modelFixes().scenes.import(
      R"({"m_fileConfigs":[{"m_fileName":"a","m_worldDepthWrite":0,"m_meshSortDatas":[1,0],)"
      R"("m_appearanceConfigs":[{"m_appearanceIndex":1,"m_blendMode":65,"m_ignoreZWrite":true}]}]})");
  OverrideH3TAppearance("any.zip", "a", *world);
  // Only index 1 is named, so the first appearance keeps its blending.
  EXPECT_EQ(world->appearances[0].blend, Blend::REPLACE);
  EXPECT_EQ(world->appearances[1].blend, Blend::ALPHA_ADD);
  EXPECT_FALSE(world->appearances[1].depthWrite);
  EXPECT_EQ(world->depthWrite, m3g::DepthWrite::DEPTH_FALSE);
  // The list gives the old index for each new place: [1, 0] swaps the two meshes.
  EXPECT_EQ(world->nodes[size_t(world->root)].children, (std::vector{before[1], before[0]}));
  // A given order must not be undone by sorting the meshes by size.
  EXPECT_TRUE(GetIgnoreH3TMeshBoundsSort("any.zip", "a"));
}

TEST(ModelFixes, changeOnlyTheirOwnFiguresMotions) {
  sample::FigureMotion motion{.bones = 1, .actions = {{.frames = 10}}};
  motion.actions[0].bones[0] = {
      {0, {}, {}},
      {10, {}, {0, 1, 0}},
  };
  Figure original{.mtra = std::make_shared<MCMtra>(MCMtra::read(sample::writeMtra(motion, 10)))};
  // The copy shares its motion with the original, so the override has to give it an edition of its
  // own.
  Figure figure = original;
  modelFixes().figures.import(
      R"({"m_fileConfigs":[{"m_fileName":"a","m_animationAddReverseKeyFrames":[0],)"
      R"("m_boneFixedFrameDatas":[{"m_animeId":0,"m_boneId":0,"m_frame":5}]}]})");
  OverrideFigure("any.zip", "a", figure);
  EXPECT_EQ(figure.GetAnimationFrameMax(0), 20);
  // y runs from 0 to 10 over ten frames. The bone is fixed at frame 5, so frame 0 shows 5 as well.
  EXPECT_EQ(figure.mtra->pose(0, 0, 0).point({}).y, 5);
  EXPECT_EQ(original.GetAnimationFrameMax(0), 10);
}

}  // namespace
}  // namespace morva
