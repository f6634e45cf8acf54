/*
 * Tells who a uuid is from its owner and that owner's party.
 */
#include "world/uuid_type.h"

#include "state/customer.h"
#include "world/people.h"

namespace morva::NativeConnection {

UUID_TYPE GetUUIDType(int32 uuid) { return GetUUIDType(uuid, bool(people().neighbour(uuid))); }

UUID_TYPE GetUUIDType(int32 uuid, bool isThere) {
  const People& all = people();
  // Asked first, so the player is known even when isThere is false.
  if (uuid == customer().loginAvatarUuid) return UUID_TYPE_PLAYER_ME;
  if (!isThere) return UUID_TYPE_NONE;
  const int32 owner = all.owner(uuid);
  // Who is its own owner is a player; the rest are summons.
  if (owner == uuid) return all.isPartyMember(uuid) ? UUID_TYPE_PLAYER_PT : UUID_TYPE_PLAYER_OTHER;
  if (owner == customer().loginAvatarUuid) return UUID_TYPE_SUMMON_MINE;
  return all.isPartyMember(owner) ? UUID_TYPE_SUMMON_PT : UUID_TYPE_SUMMON_OTHER;
}

}  // namespace morva::NativeConnection
