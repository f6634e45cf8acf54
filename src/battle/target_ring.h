// The ring that glows around what the player has chosen, or around somebody whom a script means.
#pragma once
#include "world/object_d4d.h"

namespace morva {

class TargetRing : public ObjectD4D {
 public:
  void initialize() override;
  /// Follows what target() names, and lets go of who has left. Once a frame.
  void follow();
  /// Around somebody whom a script means. Hidden when they are on another floor than the player.
  void setNPC(Vector3 place);
  /// Its motion and its place alone.
  void UpdatePositionRotation();
  void setVisible(bool visible);
  bool getVisible() const { return _isShown; }
  void SetBaseColor(Color color);

  MEMBERS(TargetRing, ObjectD4D)

 private:
  void fit(int32 size);
  void turn(float speed);

  bool _isShown = false;
  float _time = 0, _speed = 1;
};
/// The player's, in the field.
Ref<TargetRing> targetRing();

}  // namespace morva
