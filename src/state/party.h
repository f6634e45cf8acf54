// The party that the player is in.
#pragma once
#include <vector>

#include "net/packets/party.h"

namespace morva {

struct PartyMembers {
  /// Online are those whom the player could see.
  enum MEMBER_STATE : uint8 { OFFLINE = 0, ONLINE = 1, OTHER_SERVER = 2 };
  struct Member {
    AvatarDataPacket baseinfo;
    MEMBER_STATE state = OFFLINE;
  };
  std::vector<Member> all;

  /// Somebody has come near or has gone, who may be a member.
  void setNear(int32 uuid, bool isNear);
  /// The player has gone from all of them.
  void loseAll();

  void atLogin() { all.clear(); }
};

}  // namespace morva
