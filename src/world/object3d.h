// Bases of all that the game shows in 3D.
//
// The game counts places as its files do: x runs against the scene's, angles are degrees, and 0
// looks along z. Nothing moves on the screen before the object's update.
#pragma once
#include "engine/math/color.h"
#include "engine/task/task.h"
#include "gfx/model_factory.h"

namespace morva {

class Morva3DModel : public PooledModel {
 public:
  Vector3 m_position;

  void setPosition(Vector3 position) { m_position = position; }
  /// With `keepsPlace` it stays where it is in the world, else where it is within its parent.
  void SetParent(SceneObject* parent, bool keepsPlace = false);
  /// Destroys its scene object at the frame's end.
  virtual void Dispose();
  void DestroyModelObject() override {}

  MEMBERS(Morva3DModel, PooledModel, m_position)
};

class Object3D : public Morva3DModel {
 public:
  /// How far around itself a moving object looks for walls.
  static constexpr float MOVE_HIT_AROUND = 0.1f;

  std::string m_name;
  /// As the player reads it.
  virtual std::string getName() const { return m_name; }
  Vector3 m_winPos;  // on the screen, for its name
  Vector3 m_rotation;
  Vector3 m_scale{1, 1, 1};
  uint32 m_color = ~0u;  // 0xAARRGGBB
  bool m_visible = true;
  Ref<Object3D> synchroObj;  // whose place it takes at each update

  /// As new, to be used again.
  virtual void initialize();
  virtual void update() { push(); }

  void setRotation(float yaw) { m_rotation.y = yaw; }
  /// Nearer than a unit along both axes it keeps its heading.
  void LookAtTargetPosition(Vector3 target);

  int32 getAlpha() const { return int32(m_color >> 24); }
  /// 0 to 255.
  virtual void setAlpha(int32 alpha);
  void addAlpha(int32 difference) { setAlpha(getAlpha() + difference); }
  /// From now on each updateMotionAlpha() takes a step, until the target is reached.
  void setMotionAlpha(int32 target, int32 step);
  void updateMotionAlpha();

  virtual void SetVisibility(bool visible) { m_visible = visible; }
  bool GetVisibility() const { return m_visible; }

  /// As exact as the server knows places.
  static Vector3 RoundDownVector3(Vector3 position);

  MEMBERS(Object3D, Morva3DModel, m_name, m_winPos, m_rotation, m_scale, m_color, m_visible,
          synchroObj, _fadeTarget, _fadeStep)

 protected:
  /// Places the scene object, as far as anything changed.
  void push();
  void pushScale();
  /// In or out, within 0.4 s. `paint` takes each colour, and says whether there is anything to fade
  /// yet.
  Task<> fade(bool in, CancelToken token, std::function<bool(Color)> paint);

 private:
  Vector3 _pushedPosition, _pushedRotation, _pushedScale;
  int32 _fadeTarget = 255, _fadeStep = 0;
};

}  // namespace morva
