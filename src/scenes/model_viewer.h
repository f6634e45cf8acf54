// Turns one model on a ground, to look at it from all sides.
#pragma once
#include "engine/draw/camera.h"
#include "engine/task/task.h"
#include "gfx/avatar/behaviour.h"
#include "gfx/figure/behaviour.h"

namespace morva {

/// A finger turns the model, or else it turns by itself. A tap, or Up and Down, choose what a
/// figure does.
class ModelViewer : public Component {
 public:
  /// A model file of an archive; or the .mbac file of a figure, whose texture bears the same name.
  /// Of "avatar", a whole "man" or "woman", with a number from 1 on for clothes, hair, weapon and
  /// hat: "woman3". False when there is none.
  Task<bool> show(std::string zipName, std::string fileName);

  MEMBERS(ModelViewer, Component, _camera)

 protected:
  void onStep() override;

 private:
  bool showFile(const std::string& zipName, const std::string& fileName);
  Task<bool> showPerson(std::string who);
  void frame(const Bounds& bounds);
  void layGround(const Bounds& bounds);

  Ref<Camera> _camera;
  Ref<MCBehaviour> _figure;
  Ref<AvatarBehaviour> _person;
  int32 _actions = 0;  // that it can do
  Vector3 _middle;
  float _distance = 5, _yaw = 150, _pitch = 14;
};

}  // namespace morva
