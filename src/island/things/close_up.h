// Something on the island alone before the camera, or the bare land: people, other things and names
// are out of sight, and come back however it ends.
#pragma once
#include "engine/draw/camera.h"
#include "engine/math/vector.h"

namespace morva {

class CloseUp {
 public:
  struct View {
    Vector3 eye, center;  // in the game's own places
  };

  /// Without a subject the land alone is to be seen.
  CloseUp(Ref<SceneObject> subject, const View& from);
  ~CloseUp();
  CloseUp(const CloseUp&) = delete;
  /// The camera moves there within 0.8 s.
  void move(const View& to);

 private:
  Ref<SceneObject> _subject;
  int32 _layer;
  Ref<Camera> _camera;
  uint32 _seen;  // the layers that it shows otherwise
  View _view;
};

}  // namespace morva
