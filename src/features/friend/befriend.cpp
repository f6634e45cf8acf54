// Makes friends of other players, and ends it.
#include "features/party/party.h"
#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "net/requests/friend.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/friend_status.h"
#include "state/party.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// Null means that the player may be invited. The order decides which reason counts: a blocked
// player gets that text even when offline, and a full list of friends matters only for somebody
// who is online.
const char* friendRefusal(const TargetPlayer& whom) {
  if (customer().part<BlockList>().has(whom.uuid)) return "blacklist_character"_text;
  if (!GroupManager::GetTargetOnlinFlag(whom.uuid)) return kNotOffered;
  return customer().part<Friends>().isFull() ? "targetmenu_frined_max"_text : nullptr;
}

Task<bool> befriend(TargetPlayer whom, Ref<SceneObject>, CancelToken token) {
  // The reasons are worked out afresh, as the other may have gone offline or been blocked since
  // the menu was shown.
  if (isOutdated(friendRefusal(whom))) co_return false;
  co_await awaited(FriendInvite(whom.uuid, token).showsItself());
  // True once the invitation has been dealt with, whatever its result; strikeOff() is true only
  // for result 0.
  co_return true;
}

Task<bool> strikeOff(TargetPlayer whom, Ref<SceneObject>, CancelToken token) {
  const auto answer = co_await awaited(FriendRemove(whom.uuid, token).showsItself());
  co_return answer->result == 0;
}

const auto friends = playerActions({
    {eEditType::FriendInvitation,
     "guild_application_friend"_text,
     friendRefusal,
     {"invite_group_friend_dialog"_text},
     befriend},
    {eEditType::FriendDelete,
     "delete"_text,
     {},
     {"format_blacklist_delete"_text, "are_you_ok"_text},
     strikeOff},
});

}  // namespace
}  // namespace morva
