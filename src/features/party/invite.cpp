// Asks other players into the party.
#include "features/party/party.h"
#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "net/requests/party.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/party.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

// Gives null when nothing stands against asking. Place and reach are checked first, so a blocked
// player who can't be asked anyway is not offered, while a reachable one gets the reason.
const char* partyRefusal(const TargetPlayer& whom) {
  if (!AreaManager::Instance()->isNormalField() || !GroupManager::GetTargetOnlinFlag(whom.uuid))
    return kNotOffered;
  return customer().part<BlockList>().has(whom.uuid) ? "blacklist_character"_text : nullptr;
}

// Looks again for the player among the members, who may have joined since the action was offered.
Task<bool> inviteToParty(TargetPlayer whom, Ref<SceneObject>, CancelToken token) {
  const bool isIn = customer().part<Party>().find(whom.uuid);
  if (isIn)
    textLog().say(MSG_ERROR, "targetmenu_party_invite");
  else
    co_await awaited(PartyInvite(whom.uuid, token).showsItself());
  // True means that an invitation was sent out, whatever came of it. The answer itself isn't
  // looked at here.
  co_return !isIn;
}

const auto inviting = playerActions({{eEditType::PartyInvitation,
                                      "targetmenu_party"_text,
                                      partyRefusal,
                                      {"invite_group_party_dialog"_text},
                                      inviteToParty}});

}  // namespace
}  // namespace morva
