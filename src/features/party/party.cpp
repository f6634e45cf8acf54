/*
 * Answers questions about other players from the customer's state, choosing the source by how the
 * player is known.
 */
#include "features/party/party.h"

#include "state/customer.h"
#include "state/friend_status.h"
#include "state/guild.h"
#include "state/jobs.h"
#include "state/party.h"
#include "state/status.h"

namespace morva::GroupManager {

bool GetTargetOnlinFlag(int32 uuid) {
  const bool isKnown = customer().part<Friends>().find(uuid) || customer().part<Guild>().find(uuid);
  return isKnown ? customer().part<OnlinePeople>().has(uuid) : Party::isNear(uuid);
}

bool JobExistsAtTheParty(int32 job) {
  // Only the members' jobs are converted, so an apprentice's job passed in isn't matched with its
  // master job.
  const auto has = [&](int32 one) { return ConvertApprentice(one) == job; };
  const auto& members = customer().part<Party>().members;
  return members.empty() ? has(customer().part<PlayerStatus>().status.bJobs)
                         : std::ranges::any_of(members, has, &AvatarDataPacket::job);
}

}  // namespace morva::GroupManager
