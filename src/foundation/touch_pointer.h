// The finger that touched the world last.
#pragma once
#include "engine/math/vector.h"

namespace morva::TouchPointer {

enum TouchState { NONE, NON, DOWN, UP, MOVE };  // NON: it left the screen

void setPointAndState(float x, float y, TouchState state);
Vector2 getPoint();
TouchState getState();

}  // namespace morva::TouchPointer
