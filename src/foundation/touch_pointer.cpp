/*
 * Keeps a single touch for the whole game; each call replaces point and state together, and the
 * state is NONE until the first.
 */
#include "foundation/touch_pointer.h"

#include "engine/base/global.h"

namespace morva::TouchPointer {
namespace {

struct Touch {
  Vector2 point;
  TouchState state = NONE;
};
Global<Touch> touch;

}  // namespace

void setPointAndState(float x, float y, TouchState state) { *touch = {{x, y}, state}; }
Vector2 getPoint() { return touch->point; }
TouchState getState() { return touch->state; }

}  // namespace morva::TouchPointer
