/*
 * Walks through a sample area with simulated fingers: a tap sends the viewer along the ground, a
 * drag turns the camera and a pinch zooms. Each gesture is judged by comparing the camera before
 * and after it. An area that doesn't exist has to be answered with false.
 */
#include "scenes/area_viewer.h"

#include "engine/draw/device.h"
#include "engine/drive/driver.h"
#include "engine/input/input.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "sampleworld/contents/archives.h"
#include "tests/play.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

struct AreaViewing : Play {};

TEST_F(AreaViewing, fingersLeadThroughAPlace) {
  ExpectError error("file DL error");  // there is no such area
  sample::copyArchives(dataFolder().root());
  result(loadScene("AreaViewer"));
  auto viewer = findAny<AreaViewer>();
  ASSERT_TRUE(result(viewer->show(260)));
  frames(30);
  const Vector3 before = fieldCamera().getCenter();
  const auto& screen = device().screen();
  input().tap({float(screen.width()) / 2, float(screen.height()) * .52f});
  frames(60);
  const Vector3 after = fieldCamera().getCenter();
  EXPECT_LT(after.z, before.z - 3) << "the way leads to low z";
  // The camera looks at a point 1.75 above the ground, also after the walk.
  EXPECT_NEAR(after.y, AreaManager::Instance()->ground.getHeight(after.x, after.z) + 1.75f, 0.01);

  Driver driver;
  const float yaw = fieldCamera().getRotation().y, zoom = fieldCamera().getZoom();
  driver.drag({600, 300}, {800, 300});
  EXPECT_LT(fieldCamera().getRotation().y, yaw - 10);
  driver.pinch({640, 360}, 100, 200);
  // The fingers part by 100 of 720 pixels, which brings the camera 100 / 720 * 12, about 1.67,
  // nearer.
  EXPECT_NEAR(fieldCamera().getZoom(), zoom - 100 / 720.f * 12, 0.1);

  EXPECT_FALSE(result(viewer->show(9900)));
}

}  // namespace
}  // namespace morva
