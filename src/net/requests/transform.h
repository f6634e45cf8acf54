// Who has turned into something else.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Of somebody nearby.
void SendOtherTransform(int32 uuid);

/// Of everybody nearby whom a cookie has changed.
void SendAroundCookie();

}  // namespace morva
