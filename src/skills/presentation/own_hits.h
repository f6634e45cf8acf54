// What the player sees and reads of a blow of their own that has hit, and of the skills that come
// along with blows by themselves.
#pragma once
#include "skills/presentation/lines.h"
#include "world/object3d.h"

namespace morva {

struct OwnHit {
  int32 skill = 0;  // 0 is the blow itself
  int32 uuid = 0;   // the monster's
  int32 damage = 0;
  Marks marks;
};
void showOwnHit(const OwnHit& hit, const Ref<Object3D>& monster);

}  // namespace morva
