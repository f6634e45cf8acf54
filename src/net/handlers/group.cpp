// Rooms to chat in: who comes and goes, and what the room is like.
#include "state/group.h"

#include "foundation/localized_text.h"
#include "net/on.h"
#include "net/packets/account.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/invitation.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

ChatRoom& room() { return customer().part<ChatRoom>(); }

template <class... Args>
void tell(int32 type, const char* key, const Args&... arguments) {
  customer().part<ChatLog>().add(type, getRString(key, arguments...));
}

void enter(const GroupInformation& about, const GroupTradeSetting& trade) {
  auto& own = room();
  const auto settings = [](const GroupInformation& one) {
    return std::tie(one.title, one.category, one.membermax);
  };
  if (about.groupuuid != own.about.groupuuid) {
    own.isNew = true;
    if (about.groupuuid) tell(ChatLog::INFO, "group_group_in_room"_text, about.title);
  } else if (settings(about) != settings(own.about)) {
    tell(ChatLog::INFO, "group_change_setting"_text);
  }
  own.about = about, own.trade = trade;
  customer().raise(CHANGE_FLAG::GROUP_CHAT);
}

void ReceiveGroupInfo(const GroupInformation& about) { enter(about, {}); }
const auto groupInfo = on<ReceiveGroupInfo>(PI_GroupInfo);

void ReceiveGroupInfoNew(const GroupNewInformation& now) { enter(now.room, now.trade); }
const auto groupNews = {on<ReceiveGroupInfoNew>(PI_GroupInfoNew),
                        on<ReceiveGroupInfoNew>(PI_GroupInfoChangeNew),
                        on<ReceiveGroupInfoNew>(PI_GroupTradeInit)};

// ---- Its members

void ReceiveGroupAddMember(const GroupMemberUnit& who) {
  if (room().find(who.avataruuid)) return;
  room().about.member.push_back(who);
  tell(ChatLog::INFO, "group_group_in"_text, who.name);
  customer().raise(CHANGE_FLAG::GROUP_CHAT);
}
const auto groupComing = on<ReceiveGroupAddMember>();

void ReceiveGroupEraseMember(const AvatarUuidPacket& who) {
  const auto* member = room().find(who.uuid);
  if (!member) return;
  if (who.uuid == customer().loginAvatarUuid) {
    room() = {};
    tell(ChatLog::INFO, "group_remove"_text);
  } else {
    tell(ChatLog::INFO, "group_group_out"_text, member->name);
    std::erase_if(room().about.member, [&](auto& one) { return one.avataruuid == who.uuid; });
  }
  customer().raise(CHANGE_FLAG::GROUP_CHAT);
}
const auto groupGoing = on<ReceiveGroupEraseMember>(PI_GroupEraseMember);

/// The password ends with the old leader.
void ReceiveGroupChangeMaster(const AvatarUuidPacket& who) {
  auto& members = room().about.member;
  const auto leader = std::ranges::find(members, who.uuid, &GroupMemberUnit::avataruuid);
  if (leader == members.end()) return;
  tell(ChatLog::INFO, "group_group_master"_text, leader->name);
  if (who.uuid == customer().loginAvatarUuid) tell(ChatLog::ERROR, "group_reset_pass2"_text);
  std::iter_swap(members.begin(), leader);
  room().isOld = true;
  customer().raise(CHANGE_FLAG::GROUP_CHAT);
}
const auto groupLeading = on<ReceiveGroupChangeMaster>(PI_GroupChangeMaster);

// ---- Invitations

void ReceiveGroupRequest(const GroupRequest& invitation) {
  invitationQueue().addInviteData({.type = InviteData::INVITE_GROUPCHAT,
                                   .invitePlayerUUID = invitation.avataruuid,
                                   .inviteGroupUUID = invitation.groupuuid,
                                   .inviteGroupName = invitation.title,
                                   .invitePlayerName = invitation.avatarname});
}
const auto groupInvitation = on<ReceiveGroupRequest>();

void ReceiveGroupRespondNotJoin(const GroupAvatar& who) {
  tell(ChatLog::ERROR, "group_respond_not"_text, who.avatarname);
}
const auto groupRefusal = on<ReceiveGroupRespondNotJoin>();

void ReceiveGroupInvite(const ResultPacket& answer) {
  if (featureConfig().SecondroupChat == 1 && answer.result != 0)
    tell(ChatLog::ERROR,
         answer.result == ChatRoom::ERR_JOIN ? "group_already_join"_text : "group_err_invite"_text);
}
const auto groupInviting = on<ReceiveGroupInvite>(PI_GroupInvite);

}  // namespace
}  // namespace morva
