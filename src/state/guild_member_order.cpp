#include "state/guild_member_order.h"

#include "foundation/lifetimes.h"
#include "foundation/lookup.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/guild.h"

namespace morva {
namespace {

/// A place in the list; the lowest come first.
using MemberPlace = int32 (*)(const MemberPacket& who);
constexpr MemberPlace kOrders[] = {
    // by the buttons of UI_Window_GuildMemberSort
    [](const MemberPacket& who) { return -int32(who.authority); },
    [](const MemberPacket& who) {
      constexpr int8 kOffline = 3;  // after this world and the others
      return int32(get(customer().part<OnlinePeople>().worlds, who.avataruuid, kOffline));
    },
    [](const MemberPacket& who) { return -int32(who.level); },
    [](const MemberPacket& who) { return -int32(who.job); },
    [](const MemberPacket& who) {
      return int32(customer().part<OnlineStatuses>().of(who.avataruuid));
    },
};
PerLogin<int32> chosenOrder;

}  // namespace

void chooseMemberOrder(int32 order) { *chosenOrder = order; }

std::vector<MemberPacket> sortedMembers() {
  auto members = customer().part<Guild>().members;
  std::ranges::stable_sort(members, {}, kOrders[*chosenOrder]);
  return members;
}

}  // namespace morva
