// Who looks at the scene, and what the frame shows.
#pragma once
#include <memory>

#include "engine/draw/device.h"
#include "engine/draw/ray.h"
#include "engine/object/scene_object.h"

namespace morva {

/// What stands on this layer is seen by the camera of the menus alone.
inline constexpr int kUILayer = 5;

/// Looks along its object's z. Points of the picture are pixels of its target from the lower left
/// corner.
class Camera : public Component {
 public:
  enum class Clear { All, Depth, Nothing };

  bool orthographic = false;
  float fieldOfView = 60;  // from bottom to top, in degrees
  float size = 5;          // half the height that an orthographic camera sees
  float nearest = 0.3f, farthest = 1000;
  uint32 layers = ~(1u << kUILayer);  // one bit each
  int order = 0;                      // lower ones draw first
  bool seesFog = true;                // off for what isn't in the world
  Clear clear = Clear::All;
  Color background{0, 0, 0, 1};
  std::shared_ptr<RenderTexture> target;  // none is the screen
  std::shared_ptr<Texture> backdrop;      // fills the picture before all else
  Clearing clearing;                      // whoever moves the camera says it anew

  void lookAt(Vector3 eye, Vector3 center, Vector3 up = {0, 1, 0});

  /// z is the depth; below 0 the point lies behind the camera.
  Vector3 worldToScreen(Vector3 point) const;
  Vector3 screenToWorld(Vector3 pixelAndDepth) const;
  Ray ray(Vector2 pixel) const;

  View view() const;

  MEMBERS(Camera, Component, orthographic, fieldOfView, size, nearest, farthest, layers, order,
          seesFog, clear, background, target, backdrop)

 private:
  const RenderTexture& picture() const { return target ? *target : device().screen(); }
};
EnumNames<Camera::Clear> enumNames(Camera::Clear);

/// Draws what all cameras see. The frame loop calls it once a frame.
void drawCameras();

}  // namespace morva
