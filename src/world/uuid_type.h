// Who a uuid is to the player.
#pragma once
#include "engine/base/types.h"

namespace morva::NativeConnection {

enum UUID_TYPE : int32 {
  UUID_TYPE_NONE = 0,  // nobody near
  UUID_TYPE_PLAYER_ME = 1,
  UUID_TYPE_PLAYER_PT = 2,
  UUID_TYPE_PLAYER_OTHER = 3,
  UUID_TYPE_SUMMON_MINE = 4,
  UUID_TYPE_SUMMON_PT = 5,
  UUID_TYPE_SUMMON_OTHER = 6,
};
UUID_TYPE GetUUIDType(int32 uuid);
/// The same of somebody who has been looked for already.
UUID_TYPE GetUUIDType(int32 uuid, bool isThere);

}  // namespace morva::NativeConnection
