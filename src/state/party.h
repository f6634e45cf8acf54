// With whom the player fights, and who the player's friends are.
#pragma once
#include "net/packets/party.h"
#include "state/members.h"

namespace morva {

/// The player is one of the members. Without a party there are none.
struct Party : Members<AvatarDataPacket, &AvatarDataPacket::playeruuid> {
  /// Whether the player could see them.
  static bool isNear(int32 uuid);
  /// Those who are near, without the player, count from 0. Null when there are fewer.
  const AvatarDataPacket* nearMember(int32 number, int32 player) const;
  /// Somebody has come near or has gone, who may be a member.
  void tellNear(int32 uuid) const;

  bool isLeader(int32 uuid) const {
    const auto* who = find(uuid);
    return who && who->flag & AvatarDataPacket::LEADER;
  }
  const AvatarDataPacket* leader() const {
    const auto found = std::ranges::find_if(
        members, [](auto& who) { return bool(who.flag & AvatarDataPacket::LEADER); });
    return found == members.end() ? nullptr : &*found;
  }
  /// As claims name a party: by its leader. Who fights alone is a party of their own.
  int32 idOf(int32 uuid) const { return leader() ? leader()->playeruuid : uuid; }

  /// The player wants to come or to go: that a party ends is no news until it is answered.
  bool isAsked = false;

  /// There was one before the link was lost, and the server hasn't spoken of it since.
  bool isMissed = false;

  void atLogin() { members.clear(), isAsked = isMissed = false; }
};

struct Friends : Members<AvatarDataPacket, &AvatarDataPacket::playeruuid> {
  static constexpr size_t FRIEND_MAX = 100;
  bool isFull() const { return members.size() >= FRIEND_MAX; }
};

}  // namespace morva
