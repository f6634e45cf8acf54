/*
 * Draws the world into a target of a scaled size, which the UI camera shows as its backdrop. The
 * camera manager and its main camera are made first, and the feature flag decides whether Setup
 * has an effect: while it is 0, the scale stays 1 and there is no backdrop.
 */
#include "world/camera/variable_resolution.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/draw/empty_device.h"
#include "engine/object/scene.h"
#include "gfx/camera_manager.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

TEST(VariableResolution, drawsTheWorldInAnotherSizeThanTheScreen) {
  auto& cameras = SceneObject::create("Cameras").add<CameraManager>();
  cameras.mainCamera = &SceneObject::create("Main").add<Camera>();
  auto& resolution = SceneObject::create("Resolution").add<VariableResolution>();
  const auto& screen = device().screen();
  const Ref<Camera> menus = cameras.GetUICamera();

  featureConfig().isVariableResolution = 0;
  resolution.Setup(0.5f);
  EXPECT_EQ(resolution.ResolutionScale(), 1);
  EXPECT_FALSE(menus->backdrop);

  featureConfig().isVariableResolution = 1;
  resolution.Setup(0.5f);
  EXPECT_EQ(resolution.Resolution3D(),
            (Rect{0, 0, float(screen.width() / 2), float(screen.height() / 2)}));
  EXPECT_EQ(menus->backdrop, cameras.mainCamera->target);

  // Setup isn't called again: the next frame alone must notice the new size and apply the old
  // scale, 600 / 2 by 400 / 2.
  setDevice(std::make_unique<EmptyDevice>(600, 400));  // the window has another size now
  stepFrame();
  EXPECT_EQ(resolution.Resolution3D(), (Rect{0, 0, 300, 200}));
  EXPECT_EQ(menus->backdrop, cameras.mainCamera->target);
  // The backdrop must go with its owner.
  destroyNow(Ref<SceneObject>(resolution.object()));
  EXPECT_FALSE(menus->backdrop);
  setDevice(nullptr);
}

}  // namespace
}  // namespace morva
