/*
 * Builds meshes from one small triangle to check their box, and to show that the constructor
 * throws when indexes or list lengths don't fit.
 */
#include "engine/draw/mesh.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

MeshData triangle() {
  return {.positions = {{-1, 0, 0}, {1, 0, 0}, {0, 4, 2}}, .triangles = {{0, 2, 1}}};
}

TEST(Mesh, knowsItsBox) {
  Mesh mesh(triangle());
  EXPECT_EQ(mesh.bounds().center(), (Vector3{0, 2, 1}));
  EXPECT_EQ(mesh.bounds().size(), (Vector3{2, 4, 2}));
}

TEST(Mesh, refusesWhatCouldNotBeDrawn) {
  auto wrongIndex = triangle();
  // Three vertices allow the indexes 0 to 2.
  wrongIndex.triangles.push_back({0, 1, 3});
  EXPECT_THROW(Mesh{wrongIndex}, std::out_of_range);
  auto wrongBone = triangle();
  wrongBone.bindPoses.resize(2);
  // One entry for each vertex, so only the bone is wrong: two bind poses allow 0 and 1.
  wrongBone.boneWeights.assign(3, {.bones = {2}, .weights = {1}});
  EXPECT_THROW(Mesh{wrongBone}, std::out_of_range);
  auto fewColors = triangle();
  fewColors.colors.resize(2);
  EXPECT_THROW(Mesh{fewColors}, std::invalid_argument);
}

}  // namespace
}  // namespace morva
