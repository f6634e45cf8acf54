#include "net/requests/group.h"

#include "net/packets/account.h"
#include "net/packets/group.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

bool haveTrades() { return featureConfig().isUseGroupChatTrade == 1; }

struct Question {
  PacketIdToClient older, newer;
  PacketIdToClient id() const { return haveTrades() ? newer : older; }
};
constexpr Question kInvite{PI_GroupInvite, PI_GroupInviteNew},
    kAssign{PI_GroupAssignment, PI_GroupAssignmentNew}, kKick{PI_GroupKick, PI_GroupKickNew},
    kNotJoin{PI_GroupNotJoin, PI_GroupNotJoinNew};

}  // namespace

GroupAnswer CreateGroup(GroupNewSetting setting, CancelToken token) {
  if (haveTrades())
    return ask<ResultPacket, PI_GroupCreate>(std::move(setting), kPatience, std::move(token));
  return ask<ResultPacket>(std::move(setting.room), kPatience, std::move(token));
}

Task<Reply<GroupNewSearchList>> SearchGroups(int16 category, int16 password, CancelToken token) {
  const GroupSearchOption wish{category, password};
  if (haveTrades())
    co_return co_await ask<GroupNewSearchList>(PI_GroupListNew, wish, kPatience, token);
  const auto answer = co_await ask<GroupSearchList>(PI_GroupList, wish, kPatience, token);
  if (!answer) co_return {.ending = answer.ending};
  auto rooms = std::make_shared<GroupNewSearchList>();
  for (const auto& room : answer->array) rooms->array.push_back({room});
  co_return {rooms};
}

GroupAnswer JoinGroup(int32 group, std::string password, CancelToken token) {
  const auto question =
      haveTrades() ? Asked<ResultPacket, PI_GroupJoin>(PI_GroupJoinNew) : PI_GroupJoin;
  auto answer = co_await ask<ResultPacket, PI_GroupJoin>(
      question, GroupJoin{group, {std::move(password)}}, kPatience, token);
  if (answer && answer->result == 0) co_await ReadGroup(token);
  co_return answer;
}

GroupAnswer LeaveGroup(CancelToken token) {
  const auto question =
      haveTrades() ? Asked<ResultPacket, PI_GroupRemove>(PI_GroupRemoveNew) : PI_GroupRemove;
  return ask<ResultPacket, PI_GroupRemove>(question, kPatience, std::move(token));
}

/// A trade shows what the bag has now.
Task<Reply<GroupNewInformation>> ReadGroup(CancelToken token) {
  if (haveTrades()) {
    auto answer = ask<GroupNewInformation>(PI_GroupInfoNew, kPatience, token);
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

Task<Reply<GroupTradeOtherFinalDecidePacketRes>> AgreeToGroupTrade(int32 group, CancelToken token) {
  constexpr Patience kUntilCancelled{std::numeric_limits<double>::infinity()};
  return ask<GroupTradeOtherFinalDecidePacketRes>(PI_GroupTradeFinalDecide, GroupTradePacket{group},
                                                  kUntilCancelled, token);
}

void CancelGroupTrade(int32 group) { send(PI_GroupTradeCancel, GroupTradePacket{group}); }
void RenewGroupTrade(int32 group) { send(PI_GroupTradeInit, GroupTradePacket{group}); }

void SendGroupInvite(int32 uuid) { send(kInvite.id(), AvatarUuidPacket{uuid}); }
void SendGroupAssignment(int32 uuid) { send(kAssign.id(), AvatarUuidPacket{uuid}); }
void SendGroupKick(int32 uuid) { send(kKick.id(), AvatarUuidPacket{uuid}); }
void SendGroupNotJoin(int32 group, int32 inviter) {
  send(kNotJoin.id(), GroupNotJoinPacket{group, inviter});
}

}  // namespace morva
