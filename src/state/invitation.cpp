#include "state/invitation.h"

#include "state/customer.h"

namespace morva {

std::vector<InviteData> InvitationQueue::takeAll(bool onlyNew) {
  std::vector<InviteData> taken;
  std::erase_if(_waiting, [&](InviteData& one) {
    const bool goes = one.type != InviteData::INVITE_BAN &&
                      (!onlyNew || (one.isNew && one.type != InviteData::INVITE_GROUPCHAT));
    if (goes) taken.push_back(std::move(one));
    return goes;
  });
  return taken;
}

void InvitationQueue::keepNew(const std::function<std::string(int32 player)>& nameOf) {
  for (auto& one : _waiting)
    if (std::exchange(one.isNew, false) && one.invitePlayerName.empty())
      one.invitePlayerName = nameOf(one.invitePlayerUUID);
}

InvitationQueue& invitationQueue() { return customer().part<InvitationQueue>(); }

}  // namespace morva
