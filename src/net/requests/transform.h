// Who has turned into something else.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Of somebody nearby.
void SendOtherTransform(int32 uuid);

/// Of everybody nearby whom a cookie has changed.
void SendAroundCookie();

/// The player wants to have the own shape again.
void SendTransformOff();

}  // namespace morva
