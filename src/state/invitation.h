// What waits for the player's answer: invitations of other players, and a ban's notice.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct InviteData {
  enum eInvite {
    INVITE_PARTY,
    INVITE_FRIEND,
    INVITE_GUILD,
    INVITE_TRADE,
    INVITE_BAN,
    INVITE_GROUPCHAT
  };

  eInvite type{};
  int32 invitePlayerUUID{};
  int32 inviteGroupUUID{};         // the guild or the chat room
  std::string inviteGroupName{};   // or the room's title
  uint32 inviteGuildNameColor{};   // 0xRRGGBB
  std::string invitePlayerName{};  // if it is known
  bool isNew = true;               // nobody has looked yet whether the player has time for it
};

/// The oldest first.
class InvitationQueue {
 public:
  void addInviteData(InviteData invitation) { _waiting.push_back(std::move(invitation)); }
  /// The oldest; null when nothing waits.
  const InviteData* getInviteData() const { return _waiting.empty() ? nullptr : &_waiting[0]; }
  /// Drops the oldest.
  void denyInvite() {
    if (!_waiting.empty()) _waiting.erase(_waiting.begin());
  }
  /// Only those of `player`, if one is named.
  void clearInviteDataByType(InviteData::eInvite type, int32 player = 0) {
    std::erase_if(_waiting, [&](const auto& one) {
      return one.type == type && (player == 0 || one.invitePlayerUUID == player);
    });
  }
  /// Those of players, which wait no longer.
  std::vector<InviteData> takeAll();
  /// The same of one player.
  std::vector<InviteData> clearInviteDataByUUID(int32 player);
  /// What came since the last time. Those to a room stay, since the room does.
  std::vector<InviteData> takeNew();
  /// Their senders may be out of sight when there is time for them.
  void keepNew(const std::function<std::string(int32 player)>& nameOf);

  void atLogin() { _waiting.clear(); }

 private:
  template <class IsMeant>
  std::vector<InviteData> take(IsMeant isMeant);

  std::vector<InviteData> _waiting;
};

InvitationQueue& invitationQueue();

}  // namespace morva
