// The room to chat in that the player is in. The first of its members leads it.
#pragma once
#include <algorithm>
#include <optional>

#include "net/packets/group.h"

namespace morva {

struct ChatRoom {
  static constexpr int16 MEMBER_MAX = 24;
  /// What a request may be answered with; others only failed.
  enum Error : int8 { ERR_SUCCESS = 0, ERR_JOIN = 1, ERR_FULL = 5, ERR_WRONGPASS = 6 };

  GroupInformation about;   // its uuid is 0 without one
  GroupTradeSetting trade;  // where rooms have trades
  int32 offer = 0;          // another number whenever what is traded changes, or who trades
  int32 ends = 0;           // of trades in this room, however they went
  /// How many there were when the player took back what they had agreed to: it may be done by then.
  std::optional<int32> endsInDoubt;
  struct {
    int32 offer = 0;
    GroupTradeSetting trade;
  } traded;                           // what the last one that went well was about
  std::vector<GroupMemberUnit> gone;  // until the player is told
  bool isNew = false;                 // until the message log has made room for its lines
  bool isOld = false;                 // only the server can tell what it is like now
  int32 missed = 0;                   // lost with the link, until the server has told of it again

  bool isIn() const { return about.groupuuid != 0; }
  bool isFull() const { return int32(about.member.size()) >= about.membermax; }
  /// Null for who isn't in it.
  const GroupMemberUnit* find(int32 uuid) const {
    const auto found = std::ranges::find(about.member, uuid, &GroupMemberUnit::avataruuid);
    return found == about.member.end() ? nullptr : &*found;
  }
  bool isLedBy(int32 uuid) const {
    return !about.member.empty() && about.member[0].avataruuid == uuid;
  }

  void atLogin() { *this = {}; }
};

}  // namespace morva
