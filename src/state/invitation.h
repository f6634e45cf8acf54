// Another player invites this one.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

struct NativeInviteData {
  enum eInvite { INVITE_PARTY, INVITE_FRIEND, INVITE_GUILD, INVITE_TRADE };

  eInvite type{};
  int32 invitePlayerUUID{};
  int32 inviteGroupUUID{};  // the guild, which alone has these three
  std::string inviteName{};
  int32 inviteGuildNameColor{};
};

}  // namespace morva
