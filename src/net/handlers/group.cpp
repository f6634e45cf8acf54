// Rooms to chat in: who comes and goes, and what the room is like.
#include "state/group.h"

#include "engine/ui/text/rich_text.h"
#include "foundation/localized_text.h"
#include "net/on.h"
#include "net/packets/account.h"
#include "net/send.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/invitation.h"
#include "state/settings/feature_config.h"
#include "state/status.h"

namespace morva {
namespace {

ChatRoom& room() { return customer().part<ChatRoom>(); }

// Looks the text up by its key, fills in the arguments and writes it to the chat log under the
// given type.
template <class... Args>
void tell(int32 type, const char* key, const Args&... arguments) {
  customer().part<ChatLog>().add(type, getRString(key, arguments...));
}

/// All that two agree on. What the player has of it is no part of that.
Bytes termsOf(GroupTradeSetting trade) {
  // The parameter is a copy, so the caller's trade keeps its list. Two offers that differ in
  // desiredItemMatchingList alone give equal bytes and count as the same offer.
  trade.desiredItemMatchingList.clear();
  Bytes terms;
  Wire<GroupTradeSetting>::append(trade, terms);
  return terms;
}

// Puts a room and its trade in place of those held. What is told and counted comes from comparing
// the new with the old, so the assignment has to stay behind all comparisons. A groupuuid of 0
// stands for no room.
void enter(const GroupInformation& about, const GroupTradeSetting& trade) {
  auto& own = room();
  // True when the room is the one noted in missed. The exchange runs only for a nonzero groupuuid
  // and then clears the note, whether it matched or not. With missed at 7, room 7 is a return and
  // is entered without a message; room 9 is not, and a later 7 no longer counts as one.
  const bool isBack = about.groupuuid && about.groupuuid == std::exchange(own.missed, 0);
  const bool isOtherRoom = !isBack && about.groupuuid != own.about.groupuuid;
  const bool isOtherOffer = termsOf(trade) != termsOf(own.trade);
  // The leader is whoever stands first in member, which ReceiveGroupChangeMaster upholds with its
  // swap. An empty room gives 0.
  const auto leaderOf = [](const GroupInformation& one) {
    return one.member.empty() ? 0 : one.member[0].avataruuid;
  };
  // The tuple holds references into its argument, so it has to be compared while both rooms are
  // still there and unchanged.
  const auto settings = [](const GroupInformation& one) {
    return std::tie(one.title, one.category, one.membermax);
  };
  // Going from a room to none counts as another room too: isNew is set, but there is no title to
  // tell.
  if (isOtherRoom) {
    own.isNew = true;
    if (about.groupuuid)
      tell(ChatLog::INFO, "group_group_in_room"_text, withoutColors(about.title));
  } else if (!isBack && (isOtherOffer || settings(about) != settings(own.about))) {
    tell(ChatLog::GROUP, "group_change_setting"_text);  // among what is said there
  }
  // The three conditions join into one bool, so offer rises by 1 at most: from 4 to 5 even when
  // terms and leader change together. Returning to a room with the same terms and leader leaves it
  // alone.
  own.offer += isOtherRoom || isOtherOffer || leaderOf(about) != leaderOf(own.about);
  own.about = about, own.trade = trade;
  customer().raise(CHANGE_FLAG::GROUP_CHAT);
}

// This packet brings no trade, so an empty one takes the place of what was held. If the terms held
// before weren't empty, that counts as another offer.
void ReceiveGroupInfo(const GroupInformation& about) { enter(about, {}); }
const auto groupInfo = on<ReceiveGroupInfo>(PI_GroupInfo);

void ReceiveGroupInfoNew(const GroupNewInformation& now) { enter(now.room, now.trade); }
const auto groupNews = {on<ReceiveGroupInfoNew>(PI_GroupInfoNew),
                        on<ReceiveGroupInfoNew>(PI_GroupInfoChangeNew),
                        on<ReceiveGroupInfoNew>(PI_GroupTradeInit)};

// ---- Its members

void ReceiveGroupAddMember(const GroupMemberUnit& who) {
  // A member already listed is passed over, otherwise a repeated packet would list and announce
  // them twice.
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
    // The player's own departure resets the whole room, its counters included. The member pointer
    // must not be used after this.
    room() = {};
    tell(ChatLog::INFO, "group_remove"_text);
  } else {
    // The copy has to be made before the erase, because the pointer may lead into the very list
    // that shrinks.
    room().gone.push_back(*member);
    std::erase_if(room().about.member, [&](auto& one) { return one.avataruuid == who.uuid; });
    // A departure makes the offer count as another one, as a change of terms does.
    ++room().offer;
  }
  customer().raise(CHANGE_FLAG::GROUP_CHAT);
}
const auto groupGoing = on<ReceiveGroupEraseMember>(PI_GroupEraseMember);

/// The password ends with the old leader, and so does what was agreed on: the two change sides.
void ReceiveGroupChangeMaster(const AvatarUuidPacket& who) {
  auto& members = room().about.member;
  const auto leader = std::ranges::find(members, who.uuid, &GroupMemberUnit::avataruuid);
  if (leader == members.end()) return;
  // The name has to be read before the swap, since afterwards this iterator stands at the former
  // leader.
  tell(ChatLog::INFO, "group_group_master"_text, leader->name);
  if (who.uuid == customer().loginAvatarUuid) tell(ChatLog::ERROR, "group_reset_pass2"_text);
  // Only two members trade places and the others keep theirs: with A, B, C and C as the new leader
  // the order becomes C, B, A.
  std::iter_swap(members.begin(), leader);
  room().isOld = true;
  ++room().offer;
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
  // Success is silent, and so is a refusal unless the setting is 1. ERR_JOIN has a text of its
  // own; all other refusals share one.
  if (featureConfig().SecondroupChat == 1 && answer.result != 0)
    tell(ChatLog::ERROR,
         answer.result == ChatRoom::ERR_JOIN ? "group_already_join"_text : "group_err_invite"_text);
}
const auto groupInviting = on<ReceiveGroupInvite>(PI_GroupInvite);

// ---- Trades

/// What the player reads of an end that is no plain success.
constexpr std::pair<int32, MessageID> kTradeEnds[] = {
    {GroupTradePacketRes::EXCESS_MONEY, IDIOM_TRADE_MNY_FULL},
    {GroupTradePacketRes::EXCESS_ITEM, IDIOM_TRADE_ITM_FULL},
    {GroupTradePacketRes::SUCCESS_ORDER_CHANGE_COLOR, IDIOM_GROUP_TRADE_SUCCESS_ORDER_CHANGE_COLOR},
    {GroupTradePacketRes::FAILURE_EQUIPED, IDIOM_GROUP_TRADE_FAILURE_EQUIPED},
    {GroupTradePacketRes::FAILURE_ROCKED, IDIOM_GROUP_TRADE_FAILURE_ROCKED},
    {GroupTradePacketRes::FAILURE_NOT_TRADABLE, IDIOM_GROUP_TRADE_FAILURE_NOT_TRADABLE},
    {GroupTradePacketRes::FAILURE_CONDITIONS, IDIOM_GROUP_TRADE_FAILURE_CONDITIONS},
    {GroupTradePacketRes::FAILURE_ITEM_CONDITIONS, IDIOM_GROUP_TRADE_FAILURE_ITEM_CONDITIONS},
    {GroupTradePacketRes::FAILURE_AGENCY_ITEM, IDIOM_GROUP_TRADE_FAILURE_AGENCY_ITEM},
    {GroupTradePacketRes::FAILURE_AGENCY, IDIOM_GROUP_TRADE_FAILURE_AGENCY},
    {GroupTradePacketRes::FAILURE_ORDER_ITEM, IDIOM_GROUP_TRADE_FAILURE_ORDER_ITEM},
    {GroupTradePacketRes::FAILURE_ORDER, IDIOM_GROUP_TRADE_FAILURE_ORDER},
    {GroupTradePacketRes::FAILURE_AGENCY_SLOT, IDIOM_GROUP_TRADE_FAILURE_AGENCY_SLOT},
    {GroupTradePacketRes::SUCCESS_EXTRACTION_ARCRYSTA,
     IDIOM_GROUP_TRADE_SUCCESS_EXTRACTION_ARCRYSTA},
    {GroupTradePacketRes::FAILURE_SAME_COLOR, IDIOM_GROUP_TRADE_FAILURE_AGENCY},
    {GroupTradePacketRes::FAILURE_SAME_COLOR, IDIOM_GROUP_TRADE_FAILURE_SAME_COLOR},
    {GroupTradePacketRes::FAILURE_SAME_AREA, IDIOM_GROUP_TRADE_FAILURE_SAME_AREA},
};

void changeHands(bool isLeader) {
  const auto& trade = room().trade;
  // The terms are copied together with the number of their offer, so a later change of the room's
  // trade doesn't alter what was traded.
  room().traded = {room().offer, trade};
  // If 500 is desired and 200 given as reward, gain is 300: the leader's pay gets -300 and the
  // other side's gets 300.
  const int32 gain = trade.desiredRezuv - trade.rewardRezuv;  // the leader's
  customer().part<PlayerStatus>().pay(isLeader ? -gain : gain);
  // Only the money is booked here. For the items the list is requested again.
  send(PI_ItemList);
}

void ReceiveGroupTradeOtherFinalDecide(const GroupTradeOtherFinalDecidePacketRes& end) {
  // Counted before the result is looked at, so success and failure both move it.
  // ReceiveGroupTradeCancel relies on this to see that an end has already come.
  ++room().ends;
  const bool isLeader = end.result == GroupTradePacketRes::SUCCESS_MASTER;
  if (isLeader || end.result == GroupTradePacketRes::SUCCESS_MEMBER) return changeHands(isLeader);
  auto& log = customer().part<ChatLog>();
  bool isKnown = false;
  // The loop doesn't stop at a match, since a result may have several rows: FAILURE_SAME_COLOR has
  // two and writes both messages, in the table's order.
  for (const auto& [result, message] : kTradeEnds)
    if (result == end.result) log.error(message), isKnown = true;
  if (!isKnown) log.error(IDIOM_TRADE_FDIC_FAIL);
  // Too much money gets a second line, after the one from the table.
  if (end.result == GroupTradePacketRes::EXCESS_MONEY) log.add(ChatLog::TRADE, IDIOM_TRADE_CANCEL);
}
const auto groupTradeEnd = on<ReceiveGroupTradeOtherFinalDecide>();

/// Who isn't let agree waits for nobody.
void ReceiveGroupTradeFinalDecide(const ResultPacket& answer) {
  auto& log = customer().part<ChatLog>();
  // An accepted agreement isn't the end of the trade, so ends stays as it is; only a refusal
  // counts as one.
  if (answer.result == 0) return log.add(ChatLog::TRADE, IDIOM_GROUP_TRADE_CHECK);
  ++room().ends;
  log.error(IDIOM_TRADE_FDIC_FAIL);
}
const auto groupTradeAgreement = on<ReceiveGroupTradeFinalDecide>(PI_GroupTradeFinalDecide);

void ReceiveGroupTradeCancel(const ResultPacket& answer) {
  // Taken and cleared at once, before the result is checked, so a doubt serves a single answer
  // even if that answer is a failure.
  const auto inDoubt = std::exchange(room().endsInDoubt, {});
  // If the doubt was noted at 3 and ends is 4 by now, an end has been told meanwhile and nothing
  // more is said. If ends is still 3, the player reads trade_left. Without a doubt it is the usual
  // cancel message.
  const bool isTold = inDoubt && inDoubt != room().ends;
  if (answer.result != 0 || isTold) return;
  auto& log = customer().part<ChatLog>();
  inDoubt ? log.add(ChatLog::TRADE, getRString("trade_left"_text))
          : log.add(ChatLog::TRADE, IDIOM_GROUP_TRADE_CANCEL);
}
const auto groupTradeCancel = on<ReceiveGroupTradeCancel>(PI_GroupTradeCancel);

}  // namespace
}  // namespace morva
