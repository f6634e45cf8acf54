// The character's faith. What the server grants stands in Faith by the time that the asker goes on.
#pragma once
#include "net/deed.h"
#include "state/faith.h"

namespace morva {

/// Faith 0 gives up the one that the character has.
Settling<FaithChangePacketRes> RequestChangeFaith(int8 faith, CancelToken token);
Settling<ResultPacket> RequestChangeFaithSkill(Faith::Skills skills, CancelToken token);

}  // namespace morva
