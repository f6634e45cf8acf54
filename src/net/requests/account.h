// Who is who.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Whose character it is.
void SendGetVicinageCustomerUUID(int32 avatar);

}  // namespace morva
