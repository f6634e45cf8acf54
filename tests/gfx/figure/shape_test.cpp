/*
 * Small figures are turned into drawable meshes and posed with motions. The helpers triangles and
 * face make raw models of three vertices and one bone, in which faces differ by attribute and by
 * the texel of their first corner. The later tests follow a point through its bone's matrices,
 * first at rest and then under a motion, to show how the two combine.
 */
#include "gfx/figure/shape.h"

#include <gtest/gtest.h>

#include "gfx/figure/mtra.h"
#include "sampleworld/models/figure_file.h"

namespace morva {
namespace {

void expectNear(Vector3 a, Vector3 b) {
  EXPECT_LT(length(a - b), .1f) << a.x << ' ' << a.y << ' ' << a.z;
}

MCMbac triangles(std::vector<MCMbac::Face> faces, std::vector<size_t> materials) {
  return {.vertices = {{}, {1, 0, 0}, {0, 1, 0}},
          .faces = std::move(faces),
          .materials = std::move(materials),
          .bones = {{}}};
}
MCMbac::Face face(uint8 attribute, uint8 u = 0) {
  return {{{{0, u, 0}, {1, 9, 9}, {2, 8, 8}}}, attribute};
}

TEST(FigureShape, copiesAVertexForEachOfItsTexels) {
  // Vertex 0 appears with the texels 10, 30 and 50 and needs three copies; the other two need one
  // each, which makes 5. The third face repeats texel 10 and must reuse the first copy.
  FigureShape shape(triangles({face(0, 10), face(0, 30), face(0, 10), face(0, 50)}, {4}));
  auto& mesh = shape.mesh->data();
  EXPECT_EQ(mesh.positions.size(), 5u);
  auto& corners = mesh.triangles[0];
  EXPECT_EQ(corners[0], corners[6]);
  EXPECT_EQ(mesh.coords[0][corners[9]], (Vector2{50, 0}));
}

TEST(FigureShape, refusesAVertexThatLiesEverywhereInItsPicture) {
  std::vector<MCMbac::Face> faces;
  for (int i = 0; i < 1100; ++i)
    faces.push_back({{{{0, uint8(i), uint8(i >> 8)}, {1, 9, 9}, {2, 8, 8}}}, 0});
  EXPECT_THROW(FigureShape(triangles(faces, {faces.size()})), DataError) << "it takes ages";
}

TEST(FigureShape, groupsFacesByMaterialAndDisplay) {
  // The first four faces use texture 0, the last one texture 1. Attributes 8 and 0 share a part,
  // which keeps the attribute of its first face; the two faces with 2 form another, and the last
  // face stands alone because of its texture.
  FigureShape shape(triangles({face(8), face(2), face(0), face(2), face(2)}, {4, 1}));
  ASSERT_EQ(shape.parts.size(), 3u);
  EXPECT_EQ(shape.parts[0].attribute, 8);
  EXPECT_EQ(shape.mesh->data().triangles[0].size(), 6u);
  EXPECT_EQ(shape.parts[1].texture, 0);
  EXPECT_EQ(shape.parts[2].texture, 1);
  EXPECT_TRUE(shape.isUseAlphaBlend());
  EXPECT_FALSE(shape.isUsedAlphaTest());
}

TEST(FigureShape, bendsAtItsBones) {
  sample::FigureModel model;
  model.bones = {
      {-1, {0, 1, 0}},
      {0, {0, 1, 0}},
  };
  model.vertices = {
      {{0, 3, 0}, 1},
      {{0, 1, 0}, 0},
      {{1, 1, 0}, 0},
  };
  model.faces = {{{{{0}, {1}, {2}}}}};
  auto shape = FigureShape::read(sample::writeMbac(model, 64));

  sample::FigureMotion bow{.bones = 2};
  bow.actions = {{1, {{0, {{0, {}, {5, 0, 0}}}}, {1, {{0, Quaternion::about({1, 0, 0}, 90)}}}}}};
  auto motion = MCMtra::read(sample::writeMtra(bow, 64));

  std::vector<Matrix4> bones(2);
  auto tip = [&] {
    // The highest vertex at rest is the tip. fromRest takes it into its bone's space before the
    // posed bone places it; without that the bone's rest position would count twice.
    auto at = std::ranges::max(shape.mesh->data().positions, {}, &Vector3::y);
    return (bones[1] * shape.bones[1].fromRest).point(at) / 64;
  };
  shape.pose(nullptr, 0, 0, bones);
  expectNear(tip(), {0, 3, 0});
  shape.pose(&motion, 0, 0, bones);
  // Motions come on top of the rest pose. The joint lies at (0 + 5, 1 + 1, 0), and the tip, 1
  // above it, swings from y to z.
  expectNear(tip(), {5, 2, 1});
}

TEST(FigureShape, leavesAMirroredRootUnturned) {
  auto model = triangles({face(0)}, {1});
  // At rest (0, 1, 0) is scaled to (0, 2, 0) and turned to (-2, 0, 0). With a motion the root's
  // turn is dropped and its scale stays.
  model.bones[0].rest = Matrix4::placed({}, Quaternion::about({0, 0, 1}, 90), {-2, 2, 2});
  FigureShape shape(model);
  auto still = MCMtra::read(sample::writeMtra({.bones = 1, .actions = {{}}}, 64));
  std::vector<Matrix4> bones(1);
  shape.pose(nullptr, 0, 0, bones);
  expectNear(bones[0].point({0, 1, 0}), {-2, 0, 0});
  shape.pose(&still, 0, 0, bones);
  expectNear(bones[0].point({0, 1, 0}), {0, 2, 0});
}

}  // namespace
}  // namespace morva
