/*
 * Sorts a uuid by its owner: one that owns itself is a player, any other a summon. The player's
 * own uuid is checked first, and unknown neighbours give UUID_TYPE_NONE.
 */
#include "bridge/uuid_type.h"

#include "world/people.h"

namespace morva::NativeConnection {

UUID_TYPE GetUUIDType(int32 uuid) {
  if (uuid == people().playerUuid) return UUID_TYPE_PLAYER_ME;
  if (!people().neighbour(uuid)) return UUID_TYPE_NONE;
  const int32 owner = people().owner(uuid);
  if (owner == uuid)
    return people().isPartyMember(uuid) ? UUID_TYPE_PLAYER_PT : UUID_TYPE_PLAYER_OTHER;
  if (owner == people().playerUuid) return UUID_TYPE_SUMMON_MINE;
  return people().isPartyMember(owner) ? UUID_TYPE_SUMMON_PT : UUID_TYPE_SUMMON_OTHER;
}

}  // namespace morva::NativeConnection
