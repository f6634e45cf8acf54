/*
 * Hands out waiting invitations by condition, each once, since taking removes them from the queue.
 * The public methods differ only in the condition they give to take(); keepNew() instead leaves
 * all in place.
 */
#include "state/invitation.h"

#include "state/customer.h"

namespace morva {

template <class IsMeant>
std::vector<InviteData> InvitationQueue::take(IsMeant isMeant) {
  std::vector<InviteData> taken;
  std::erase_if(_waiting, [&](InviteData& one) {
    // Bans stay in the queue whatever the condition says, even for takeAll().
    const bool goes = one.type != InviteData::INVITE_BAN && isMeant(one);
    if (goes) taken.push_back(std::move(one));
    return goes;
  });
  return taken;
}

std::vector<InviteData> InvitationQueue::takeAll() {
  return take([](const auto&) { return true; });
}
std::vector<InviteData> InvitationQueue::clearInviteDataByUUID(int32 player) {
  return take([=](const auto& one) { return one.invitePlayerUUID == player; });
}
std::vector<InviteData> InvitationQueue::takeNew() {
  // New group chat invitations stay behind, still marked as new.
  return take(
      [](const auto& one) { return one.isNew && one.type != InviteData::INVITE_GROUPCHAT; });
}

void InvitationQueue::keepNew(const std::function<std::string(int32 player)>& nameOf) {
  for (auto& one : _waiting)
    if (std::exchange(one.isNew, false) && one.invitePlayerName.empty())
      one.invitePlayerName = nameOf(one.invitePlayerUUID);
}

InvitationQueue& invitationQueue() { return customer().part<InvitationQueue>(); }

}  // namespace morva
