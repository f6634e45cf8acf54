/*
 * Checks that the camera manager keeps one render texture for the player's picture: the same size
 * and scale give the same texture, another scale gives a new one, and after it is destroyed the
 * next call makes one again.
 */
#include "gfx/camera_manager.h"

#include "engine/object/scene.h"
#include "engine/object/template.h"
#include "tests/foundation/frames.h"

namespace morva {
namespace {

struct CameraManagerTest : Frames {};

TEST_F(CameraManagerTest, keepsOneTextureForThePlayersPicture) {
  auto& cameras = *instantiate(*loadTemplate("parts/Cameras")).find<CameraManager>();
  EXPECT_EQ(cameras.GetMainCamera()->object().tag(), "MainCamera");
  EXPECT_FALSE(cameras.GetPlayerRenderTextureCamera()->enabled());

  auto texture = cameras.GetPlayerRenderTexture(301, 200, 0.5f);
  // Half of 301 is 150.5, and the fraction is cut off.
  EXPECT_EQ(texture->width(), 150);
  EXPECT_EQ(cameras.GetPlayerRenderTextureCamera()->target, texture);
  EXPECT_EQ(cameras.GetPlayerRenderTexture(301, 200, 0.5f), texture);
  EXPECT_NE(cameras.GetPlayerRenderTexture(301, 200, 1), texture);
  cameras.DestroyRenderTexture();
  EXPECT_TRUE(cameras.GetPlayerRenderTexture(301, 200, 1));
}

}  // namespace
}  // namespace morva
