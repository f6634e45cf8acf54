// The effect that shows a skill between its user and its target.
#pragma once
#include "presentation/effects/types.h"

namespace morva {

struct SkillEffect {
  int32 skill = 0, level = 0;
  int32 id = 0;                             // the effect's
  int32 place = 0, turn = 0, invoking = 0;  // as the master data says: its Type3, effectType, Type1
  /// Skills that are cast without an effect have none to wait for: theirs come at once.
  bool waits = true;

  EffectSpot from, to;
  Ref<Object3D> user;
  int32 target = 0;  // its uuid
  float delay = 0, life = 0;
  std::optional<EffectSize> scale;
  std::optional<Vector3> rotation;
  int32 owner = 0;
};

void AddSkillEffect(const SkillEffect& effect);

}  // namespace morva
