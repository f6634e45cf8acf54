// Received data that waits to be read, in the order in which it came.
#pragma once
#include "state/changes.h"

namespace morva::NativeConnection {

/// Has all that came since the last frame read. The field and the island do this once a frame.
void GetRecievedDataFromServerList();

/// Every feature says beside its reader what it reads:
/// const auto bigMonster = reads(RECIEVED::DATA_FROM_BIG_MOB, getBigMobUuidFromNative);
[[nodiscard]] bool reads(RECIEVED code, void (*reader)());

}  // namespace morva::NativeConnection
