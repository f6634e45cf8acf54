// A shadow that falls from straight above, wherever its character goes.
#pragma once
#include "engine/draw/projector.h"

namespace morva {

/// On an object with a projector, which casts the shadow.
class CharaShadowProj : public Component {
 public:
  Ref<SceneObject> characterTransform;
  float yOffset = 3;  // how far above it

  MEMBERS(CharaShadowProj, Component, characterTransform, yOffset)

 protected:
  void onStart() override;
  void onLateStep() override;
};

/// The same for a character, one at the most. It lies on slopes as they do.
void castOnGround(SceneObject& who, bool casts);

}  // namespace morva
