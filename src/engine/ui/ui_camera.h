// Sees the menus.
#pragma once
#include "engine/draw/camera.h"

namespace morva {

/// Shows the canvases, and models that stand on their layer. Its world is the screen, pixel by
/// pixel, and there is one for all scenes.
class UICamera : public Camera {
 public:
  UICamera();
  static UICamera& get();
  void fitScreen();
  MEMBERS(UICamera, Camera)
};

}  // namespace morva
