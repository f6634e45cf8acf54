/*
 * Carries the player's dealings with chat rooms to the server. haveTrades() picks the request's id
 * or packet, while the answer to a change of the room is awaited under the older id either way.
 * Callers see one set of types, since older search and room answers are wrapped into the newer
 * ones. When such a change goes unheard, readRoom asks where the player is now.
 */
#include "net/requests/group.h"

#include "net/deed.h"
#include "net/packets/account.h"
#include "net/packets/group.h"
#include "net/requests/bag.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

bool haveTrades() { return featureConfig().isUseGroupChatTrade == 1; }

/// Where rooms have trades, each question has an id of its own.
Sent either(Sent older, Sent newer) { return haveTrades() ? newer : older; }

/// Wherever the player is now, the server tells it.
void readRoom() {
  send(either(PI_GroupInfo, PI_GroupInfoNew));
  if (haveTrades()) send(PI_ItemList);  // a trade shows what the bag has now
}

}  // namespace

/// Who is refused may be in a room already.
GroupAnswer CreateGroup(GroupNewSetting setting, CancelToken token) {
  // Takes no look at the result, so the room is read after a no as well, unlike in JoinGroup.
  const auto follow = [](const ResultPacket&) { readRoom(); };
  if (haveTrades())
    return askAndSettle<ResultPacket, PI_GroupCreate>(setting, kPatience, std::move(token), follow,
                                                      readRoom);
  // Without trades only the room part of the setting goes out.
  return askAndSettle<ResultPacket>(setting.room, kPatience, std::move(token), follow, readRoom);
}

Task<Reply<GroupNewSearchList>> SearchGroups(int16 category, int16 password, CancelToken token) {
  const GroupSearchOption wish{category, password};
  if (haveTrades())
    co_return co_await ask<GroupNewSearchList>(PI_GroupListNew, wish, kPatience, token);
  const auto answer = co_await ask<GroupSearchList>(PI_GroupList, wish, kPatience, token);
  // Without an answer the caller still gets the ending, so a failed search can be told from one
  // that found no rooms.
  if (!answer) co_return {.ending = answer.ending};
  auto rooms = std::make_shared<GroupNewSearchList>();
  // Each older room is wrapped in a newer entry, so that the caller reads one type whichever id
  // was asked.
  for (const auto& room : answer->array) rooms->array.push_back({room});
  co_return {rooms};
}

GroupAnswer JoinGroup(int32 group, std::string password, CancelToken token) {
  using Join = Settled<ResultPacket, PI_GroupJoin>;
  // The template argument fixes the id under which the answer comes; the value built from Join
  // only chooses the id that asks.
  return askAndSettle<ResultPacket, PI_GroupJoin>(
      haveTrades() ? Join(PI_GroupJoinNew) : PI_GroupJoin, GroupJoin{group, {std::move(password)}},
      kPatience, std::move(token), ifGranted(readRoom), readRoom);
}

/// Who is out already, or never heard, finds out where they are.
GroupAnswer LeaveGroup(CancelToken token) {
  using Leave = Settled<ResultPacket, PI_GroupRemove>;
  return askAndSettle<ResultPacket, PI_GroupRemove>(
      haveTrades() ? Leave(PI_GroupRemoveNew) : PI_GroupRemove, ZeroPacket{}, kPatience,
      std::move(token),
      [](const ResultPacket& answer) {
        if (answer.result != 0) readRoom();
      },
      readRoom);
}

/// A trade shows what the bag has now.
Task<Reply<GroupNewInformation>> ReadGroup(CancelToken token) {
  if (haveTrades()) {
    auto answer = ask<GroupNewInformation>(PI_GroupInfoNew, kPatience, token);
    // Goes out without waiting for the room's answer. Awaiting that first would hold up the bag by
    // a whole round trip.
    send(PI_ItemList);
    co_return co_await std::move(answer);
  }
  const auto answer = co_await ask<GroupInformation>(PI_GroupInfo, kPatience, token);
  if (!answer) co_return {.ending = answer.ending};
  co_return {std::make_shared<GroupNewInformation>(GroupNewInformation{*answer})};
}

void SendGroupTradeItems(int32 group, std::vector<int32> uuids) {
  send(DesiredItemsClientPacket{group, std::move(uuids)});
}

Settling<GroupTradeOtherFinalDecidePacketRes> AgreeToGroupTrade(int32 group, CancelToken token) {
  // An infinite patience never runs out, so the other player may take as long as they like to
  // decide, until the token is cancelled.
  constexpr Patience kUntilCancelled{std::numeric_limits<double>::infinity()};
  // If the wait ends unheard, the trade may still have gone through, so items and purse are read
  // again.
  return askAndSettle<GroupTradeOtherFinalDecidePacketRes>(
      PI_GroupTradeFinalDecide, GroupTradePacket{group}, kUntilCancelled, std::move(token),
      kStoredAlready, SendItemsAndPurse);
}

void CancelGroupTrade(int32 group) { send(PI_GroupTradeCancel, GroupTradePacket{group}); }
void RenewGroupTrade(int32 group) { send(PI_GroupTradeInit, GroupTradePacket{group}); }

namespace {

/// Whichever id asks, the older one answers.
template <PacketIdToClient older, PacketIdToClient newer>
GroupAnswer askAboutMember(int32 uuid, CancelToken token) {
  using Wish = Settled<ResultPacket, older>;
  // No step of its own follows an answer here; the room is read again only when none is heard.
  return askAndSettle<ResultPacket, older>(haveTrades() ? Wish(newer) : older,
                                           AvatarUuidPacket{uuid}, kPatience, std::move(token),
                                           kStoredAlready, readRoom);
}

}  // namespace

GroupAnswer SendGroupInvite(int32 uuid, CancelToken token) {
  return askAboutMember<PI_GroupInvite, PI_GroupInviteNew>(uuid, std::move(token));
}
GroupAnswer SendGroupAssignment(int32 uuid, CancelToken token) {
  return askAboutMember<PI_GroupAssignment, PI_GroupAssignmentNew>(uuid, std::move(token));
}
GroupAnswer SendGroupKick(int32 uuid, CancelToken token) {
  return askAboutMember<PI_GroupKick, PI_GroupKickNew>(uuid, std::move(token));
}
void SendGroupNotJoin(int32 group, int32 inviter) {
  send(either(PI_GroupNotJoin, PI_GroupNotJoinNew), GroupNotJoinPacket{group, inviter});
}

}  // namespace morva
