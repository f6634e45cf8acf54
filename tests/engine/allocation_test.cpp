// Frames of a scene in which nothing new happens ask for no memory.
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/draw/camera.h"
#include "engine/draw/mesh_renderer.h"
#include "tests/allocations.h"

namespace morva {
namespace {

// Turns its object a bit further with each step, so that no frame finds the scene unchanged.
class Turning : public Component {
 protected:
  void onStep() override {
    object().setLocalRotation(object().localRotation() * Quaternion::about({0, 1, 0}, 3));
  }
  MEMBERS(Turning, Component)
};

TEST(Frame, allocatesNothingForObjectsThatStepAndDraw) {
  SceneObject::create("Camera").add<Camera>();
  auto mesh = std::make_shared<Mesh>(
      MeshData{.positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}}, .triangles = {{0, 1, 2}}});
  auto material = std::make_shared<Material>();
  for (int i = 0; i < 100; ++i) {
    auto& renderer = SceneObject::create("Thing").add<MeshRenderer>();
    renderer.mesh = mesh;
    renderer.materials = {material};
    renderer.object().add<Turning>();
    renderer.object().setPosition({0, 0, float(i + 1)});
  }
  // The first frames may still ask for memory, such as for lists that grow to the size of the
  // scene.
  for (int i = 0; i < 3; ++i) runFrame();
  size_t before = allocations;
  // Shows that allocations are counted at all; otherwise the zero below would prove nothing.
  ASSERT_GT(before, 0u);
  // Ten frames with 100 turning objects must leave the count exactly where it was.
  for (int i = 0; i < 10; ++i) runFrame();
  EXPECT_EQ(allocations - before, 0u);
}

}  // namespace
}  // namespace morva
