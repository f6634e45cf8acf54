// The ring that glows over what the player has chosen, or over somebody whom a script means.
#pragma once
#include "world/object_d4d.h"

namespace morva {

class TargetRing : public ObjectD4D {
 public:
  void initialize() override;
  /// Hangs where target() says, and lets go of who has left. Once a frame.
  void follow();
  /// Over somebody whom a script means. Hidden when they are on another floor than the player.
  void setNPC(Vector3 place);
  void setVisible(bool visible);
  bool getVisible() const { return _isShown; }
  /// Its motion and its place alone.
  void UpdatePositionRotation();

  MEMBERS(TargetRing, ObjectD4D)

 private:
  void fit(int32 size);

  bool _isShown = true;  // until it is set up
  float _time = 0, _speed = 1;
};
// Made at their first use. None outside the field.
Ref<TargetRing> targetRing();  // the player's
Ref<TargetRing> personRing();  // whom one can speak to, it is around

}  // namespace morva
