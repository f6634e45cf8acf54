/*
 * Changes an object's scale by its slot's step on each pass, and frees the object's slots when one
 * runs out.
 */
#include "script/engine/scale_animations.h"

#include <algorithm>

#include "script/commands/objects.h"

namespace morva {

void ScaleAnimations::end(int32 setNo) {
  for (auto& slot : _slots)
    if (slot.setNo == setNo) slot = {};
}

void ScaleAnimations::pass(int32 steps) {
  for (auto& slot : _slots) {
    if (!slot.isOn) continue;
    // With ONCE the way back is the last; with FOR_EVER the flag stays and the step's sign flips
    // each time.
    if (slot.returns && slot.left == 0) {
      slot.left = slot.length;
      slot.step = slot.step * -1;
      if (slot.returns & ONCE) slot.returns = 0;
    }
    if (slot.left == 0) {
      end(slot.setNo);
      continue;
    }
    if (auto* object = objectOf(slot.setNo)) object->getEffect().m_scale += slot.step;
    slot.left = uint8(std::max(int32(slot.left) - steps, 0));
  }
}

}  // namespace morva
