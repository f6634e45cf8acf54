// Snow, petals and the like: pictures that move over the whole field, seen by a camera of their
// own.
#pragma once
#include "engine/draw/camera.h"
#include "engine/object/singleton.h"
#include "world/object_d4d.h"

namespace morva {

class EnvEffectManager : public Singleton<EnvEffectManager> {
 public:
  /// `id` is the caller's own, `file` says which one; alpha goes to 255. One that doesn't exist is
  /// passed over; a game master is told.
  void CreateEnvEffect3D(int32 id, int32 file, float speed, int32 alpha);
  void DisposeSelect(int32 id);
  void DisposeAll();
  size_t count() const { return _effects.size(); }

  MEMBERS(EnvEffectManager, Singleton<EnvEffectManager>)

 protected:
  void onCreate() override;
  void onStep() override;

 private:
  struct EnvEffect {
    int32 id;
    Ref<ObjectD4D> model;
    float speed, time;  // in its file's units, and those a second
  };
  void fitCamera();

  Ref<SceneObject> _tree;
  Ref<Camera> _camera;
  std::vector<EnvEffect> _effects;
};

}  // namespace morva
