// One effect in the world, from its first moment to its last.
#pragma once
#include "presentation/effects/types.h"

namespace morva {

class Effect {
 public:
  /// Loads its figure below `parent`. Without one there is nothing to see.
  void begin(const EffectRequest& request, const std::string& file, SceneObject& parent);
  bool hasFigure() const { return _model && _model->McModel; }
  /// Gives the model back.
  void end();

  /// False when it is over.
  bool step(int32 milliseconds);
  void draw(int32 milliseconds, float cameraYaw);

  Objectmbac& model() const { return *_model; }
  float life() const { return _life; }
  int32 kind = EFFECT_TYPE_FLAG_NONE, owner = 0;
  int32 skill = -1, serial = -1;  // of what lies on the ground

  /// It fades out: at once, or within another life.
  void fadeOut(bool atOnce);
  bool isFading() const { return _fades; }
  /// An aura's end: it is half gone already, and sinks.
  void fadeAura();
  /// It waits no longer.
  void startNow() { _time = std::max(_time, 0.f); }

  /// How long the ground will have it; with `fadesIn`, it begins invisible.
  void layOnGround(float milliseconds, bool fadesIn);
  float timeOnGround = 0;  // milliseconds left

 private:
  void follow();
  void stepOnGround(int32 milliseconds);
  void fade();

  Ref<Objectmbac> _model;
  Vector3 _from, _to, _growth;
  int32 _place = 0, _turn = 0;
  float _time = 0, _life = 0;  // milliseconds; below 0 it waits
  float _speed = 1;
  bool _fades = false, _fadesIn = false;
};

}  // namespace morva
