// What a player can do to members of the chat room, and to whom they want in it.
#include "features/party/party.h"
#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "net/requests/group.h"
#include "state/customer.h"
#include "state/group.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

const char* roomRefusal(const TargetPlayer& whom) {
  const auto& room = customer().part<ChatRoom>();
  if (!room.isIn()) return kNotOffered;
  if (room.isFull()) return "group_err_full"_text;
  if (room.find(whom.uuid)) return "group_already_join"_text;
  return GroupManager::GetTargetOnlinFlag(whom.uuid) ? nullptr : kNotOffered;
}

/// Only its leader says who leads it and who has to go.
const char* leaderRefusal(const TargetPlayer& whom) {
  const auto& room = customer().part<ChatRoom>();
  return room.isLedBy(customer().loginAvatarUuid) && room.find(whom.uuid) ? nullptr : kNotOffered;
}

Task<bool> inviteToRoom(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  if (!customer().part<ChatRoom>().isIn()) co_return false;  // it ended while the player thought
  SendGroupInvite(whom.uuid);
  textLog().say(MSG_INFO, "group_invite_target", whom.shownName());
  co_return true;
}

template <void (*send)(int32 uuid)>
Task<bool> rearrangeRoom(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  send(whom.uuid);
  co_return true;
}

const auto inRoom = playerActions({
    {eEditType::GroupInvitation,
     "group_target_group"_text,
     roomRefusal,
     {"invite_group_dialog"_text},
     inviteToRoom},
    {eEditType::GroupChatAssignment,
     "group_target_master"_text,
     leaderRefusal,
     {"invite_group_master_dialog"_text},
     rearrangeRoom<SendGroupAssignment>},
    {eEditType::GroupChatKick,
     "group_target_kick"_text,
     leaderRefusal,
     {"invite_group_kick_dialog"_text},
     rearrangeRoom<SendGroupKick>},
});

}  // namespace
}  // namespace morva
