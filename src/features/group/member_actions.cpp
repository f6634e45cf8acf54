// What a player can do to members of the chat room, and to whom they want in it.
#include "features/party/party.h"
#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "net/requests/group.h"
#include "state/customer.h"
#include "state/group.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// Null means that the invitation may go out; otherwise it is the reason against it. The first
// reason wins, so for somebody who is already in a full room it is that the room is full.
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
  // The room is looked up anew at each call, so a change of leader counts at once.
  return room.isLedBy(customer().loginAvatarUuid) && room.find(whom.uuid) ? nullptr : kNotOffered;
}

// A refusal is not logged here; result 0 is the yes.
void tellInvited(const ResultPacket& answer, const std::string& whom) {
  if (answer.result == 0) textLog().say(MSG_INFO, "group_invite_target"_text, whom);
}

Task<bool> inviteToRoom(TargetPlayer whom, Ref<SceneObject>, CancelToken token) {
  // The player may have left the room while the question stood open. Then nothing is sent.
  if (isOutdated(!customer().part<ChatRoom>().isIn())) co_return false;  // they may be anywhere
  const auto answer =
      co_await awaited(SendGroupInvite(whom.uuid, token).tells(tellInvited, whom.shownName()));
  co_return answer->result == 0;
}

// True only when the server has said yes with 0, as with the other two actions.
Task<bool> handOverRoom(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  const auto answer =
      co_await awaited(SendGroupAssignment(whom.uuid, token), menu, "group_target_master"_text);
  co_return answer->result == 0;
}
Task<bool> showOut(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  const auto answer =
      co_await awaited(SendGroupKick(whom.uuid, token), menu, "group_target_kick"_text);
  co_return answer->result == 0;
}

// Inviting needs somebody who is not in the room, the other two somebody who is, so nobody is open
// to both at once. Type, label, refusal, question and action stand in this order in each row.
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
     handOverRoom},
    {eEditType::GroupChatKick,
     "group_target_kick"_text,
     leaderRefusal,
     {"invite_group_kick_dialog"_text},
     showOut},
});

}  // namespace
}  // namespace morva
