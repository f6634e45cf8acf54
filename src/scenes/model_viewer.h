// Turns one model on a ground, to look at it from all sides.
#pragma once
#include "engine/draw/camera.h"
#include "gfx/figure/behaviour.h"
#include "gfx/scenegraph/behaviour.h"

namespace morva {

/// A finger turns the model, or else it turns by itself. Up and Down choose a figure's action.
class ModelViewer : public Component {
 public:
  /// A model file of an archive; or the .mbac file of a figure, whose texture bears the same name
  /// and whose motions are, beside it, the people's. False when there is none.
  bool show(const std::string& zipName, const std::string& fileName);

  MEMBERS(ModelViewer, Component, _camera)

 protected:
  void onStep() override;

 private:
  void frame(const Bounds& bounds);
  void layGround(const Bounds& bounds);

  Ref<Camera> _camera;
  Ref<MCBehaviour> _figure;
  Vector3 _middle;
  float _distance = 5, _yaw = 150, _pitch = 14;
};

}  // namespace morva
