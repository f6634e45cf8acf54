// With whom the player fights, and who the player's friends are.
#pragma once
#include <map>

#include "foundation/lookup.h"
#include "net/packets/party.h"
#include "state/members.h"

namespace morva {

/// The player is one of the members. Without a party there are none.
struct Party : Members<AvatarDataPacket, &AvatarDataPacket::playeruuid> {
  /// Online are those whom the player could see.
  enum MEMBER_STATE : uint8 { OFFLINE = 0, ONLINE = 1, OTHER_SERVER = 2 };
  MEMBER_STATE stateOf(int32 uuid) const { return get(_states, uuid); }
  /// Those who are online, without the player, count from 0. Null when there are fewer.
  const AvatarDataPacket* onlineMember(int32 number, int32 player) const;
  /// Somebody has come near or has gone, who may be a member.
  void setNear(int32 uuid, bool isNear);
  /// The player has gone from all of them.
  void loseAll();

  bool isLeader(int32 uuid) const {
    const auto* who = find(uuid);
    return who && who->flag & AvatarDataPacket::LEADER;
  }
  /// As claims name a party: by its leader. Who fights alone is a party of their own.
  int32 idOf(int32 uuid) const {
    for (const auto& who : members)
      if (who.flag & AvatarDataPacket::LEADER) return who.playeruuid;
    return uuid;
  }

  void atLogin() { members.clear(), _states.clear(); }

 private:
  std::map<int32, MEMBER_STATE> _states;  // by uuid
};

struct Friends : Members<AvatarDataPacket, &AvatarDataPacket::playeruuid> {};

}  // namespace morva
