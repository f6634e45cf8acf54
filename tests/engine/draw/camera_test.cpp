/*
 * Draws small scenes through a camera into a texture and checks single pixels of the result. The
 * fixture's camera sees 2 units in 16 pixels, so one unit is 8 pixels and pixel (8, 8) lies at the
 * middle. Tests add squares with show, change camera or materials, and call picture, which draws
 * all cameras anew before it reads.
 */
#include "engine/draw/camera.h"

#include <gtest/gtest.h>

#include "engine/draw/mesh_renderer.h"
#include "engine/draw/projector.h"
#include "tests/engine/draw/offscreen.h"

namespace morva {
namespace {

class CameraTest : public testing::Test {
 protected:
  CameraTest() {
    camera.target = std::make_shared<RenderTexture>(16, 16);
    camera.orthographic = true;
    camera.size = 1;
  }

  MeshRenderer& show(Color color, Vector3 at, Material material = {}) {
    auto& renderer = SceneObject::create("Square").add<MeshRenderer>();
    renderer.mesh = square(color);
    // Each square gets its own copy of the material, so a test can change one without touching the
    // others.
    renderer.materials = {std::make_shared<Material>(material)};
    renderer.object().setPosition(at);
    return renderer;
  }
  Image picture() {
    drawCameras();
    return camera.target->read();
  }

  Offscreen offscreen;
  Camera& camera = SceneObject::create("Camera").add<Camera>();
};

TEST_F(CameraTest, drawsByQueueThenBackToFront) {
  // Without a depth test, whatever is drawn last is seen, so the color in the middle tells the
  // order.
  Material plain{.depthTest = DepthTest::Always};
  auto last = plain, first = plain;
  first.queue = -5;
  last.queue = 30000;
  const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
  auto& near = show(red, {0, 0, 2}, plain);
  show(green, {0, 0, 8}, plain);
  show(blue, {0, 0, 1}, first);
  expectColor(picture(), 8, 8, red, "the nearest of the later queue");
  *near.materials[0] = first;
  // Red now shares the early queue with blue, which leaves green as the only one drawn later.
  expectColor(picture(), 8, 8, green);
  // Same queue and same depth as green, so only the order of adding decides.
  show(blue, {0, 0, 8}, plain);
  expectColor(picture(), 8, 8, blue, "added last");
  *near.materials[0] = last;
  expectColor(picture(), 8, 8, red);
}

TEST_F(CameraTest, seesItsLayersOnly) {
  camera.background = {0, 0, 1, 1};
  show({1, 0, 0, 1}, {0, 0, 2}).object().setLayer(7);
  camera.layers = 1 << 7;
  expectColor(picture(), 8, 8, {1, 0, 0, 1});
  // All layers but the square's remain, so just the background is left.
  camera.layers = ~camera.layers;
  expectColor(picture(), 8, 8, {0, 0, 1, 1});
}

TEST_F(CameraTest, turnsPointsIntoPixelsAndBack) {
  camera.lookAt({10, 5, -20}, {0, 0, 30});
  for (bool orthographic : {true, false}) {
    camera.orthographic = orthographic;
    Vector3 middle = camera.worldToScreen({0, 0, 30});
    EXPECT_NEAR(middle.x, 8, 1e-3);
    EXPECT_NEAR(middle.y, 8, 1e-3);
    EXPECT_GT(camera.worldToScreen({0, 1, 30}).y, 8);
    // This point lies as far behind the camera as the point looked at lies before it.
    EXPECT_LT(camera.worldToScreen({20, 10, -70}).z, 0) << "behind it";

    Vector3 point{3, -2, 40}, pixel = camera.worldToScreen(point);
    EXPECT_LT(length(camera.screenToWorld(pixel) - point), 1e-3);
    Ray ray = camera.ray({pixel.x, pixel.y});
    // The cross product is zero when the point lies on the ray, whatever the distance.
    EXPECT_LT(length(cross(ray.direction, point - ray.origin)), 1e-3);
  }
}

TEST_F(CameraTest, showsAnotherCamerasPictureBehindItsOwn) {
  auto& second = SceneObject::create("UI").add<Camera>();
  // It has to draw after the first camera, whose finished picture it shows; with no layers it adds
  // nothing of its own.
  second.order = 1;
  second.layers = 0;
  second.target = std::make_shared<RenderTexture>(32, 32);
  second.backdrop = camera.target;
  camera.background = {0, 0, 0, 0};
  show({1, 0, 0, 0.5f}, {0, 1, 2});
  drawCameras();
  Image copy = second.target->read();
  // The half transparent red arrives at full strength and opaque: the backdrop is copied, not
  // blended. Row 8 of 32 lies in the upper half, where the raised square is.
  expectColor(copy, 16, 8, {1, 0, 0, 1});
  expectColor(copy, 16, 24, {0, 0, 0, 1});
}

TEST_F(CameraTest, castsAProjectorsTextureOntoWhatLiesInItsBox) {
  show({1, 1, 1, 1}, {0, 0, 5});
  show({1, 1, 1, 1}, {0, 0, 5}).object().setLayer(3);
  auto& projector = SceneObject::create("Shadow").add<Projector>();
  projector.size = 0.5f;
  projector.farthest = 4;
  // The box reaches from x 0 to 1, y -.5 to .5 and z 2 to 6. That makes pixels 8 to 16 across and
  // rows 4 to 12, the upper half red and the lower black.
  projector.object().setPosition({0.5f, 0, 2});
  Image half(1, 2, {0, 0, 0, 1});
  half.setColor(0, 0, {1, 0, 0, 1});
  projector.material = std::make_shared<Material>(Material{
      .source = BlendFactor::SourceAlpha, .destination = BlendFactor::OneMinusSourceAlpha});
  projector.material->textures[0].texture = std::make_shared<Texture>(half, Filter::Point);
  Image seen = picture();
  expectColor(seen, 12, 6, {1, 0, 0, 1});
  expectColor(seen, 12, 10, {0, 0, 0, 1});
  expectColor(seen, 12, 2, {1, 1, 1, 1});
  expectColor(seen, 4, 8, {1, 1, 1, 1});
  // Now the box ends at z 4, while the squares are at 5.
  projector.farthest = 2;
  expectColor(picture(), 12, 6, {1, 1, 1, 1}, "the box ends before the square");
  projector.farthest = 4;
  projector.layers = 1 << 5;
  expectColor(picture(), 12, 6, {1, 1, 1, 1}, "on no such layer");
}

TEST_F(CameraTest, posesASkinnedMesh) {
  auto& renderer = SceneObject::create("Figure").add<SkinnedMeshRenderer>();
  auto& bone = SceneObject::create("Bone", &renderer.object());
  renderer.object().setPosition({0, 0, 5});
  MeshData data = square({1, 0, 0, 1})->data();
  data.boneWeights.resize(4);
  // The bind pose undoes the bone's place at rest, so only its move of 1 to the right reaches the
  // vertices, and the left half of the picture is empty.
  data.bindPoses = {Matrix4::translation({0, 1, 0})};  // the bone rests at (0, -1, 0)
  renderer.mesh = std::make_shared<Mesh>(data);
  renderer.materials = {std::make_shared<Material>()};
  renderer.bones = {bone};
  bone.setLocalPosition({1, -1, 0});
  Image seen = picture();
  expectColor(seen, 4, 8, {0, 0, 0, 1});
  expectColor(seen, 12, 8, {1, 0, 0, 1});
}

}  // namespace
}  // namespace morva
