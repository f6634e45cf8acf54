/*
 * Turns the server's packets about a guild home mini game into the state of one GuildHomeGame, and
 * raises flags that tell what has changed. Most handlers write their data first and then finish
 * through one of three helpers. With answer() the state becomes SUCCESS, with refuse() it becomes
 * REFUSED, and with change() only a flag is raised and the state stays. Participants and their
 * ready flags go in through setReady(), whether they come singly or in a list.
 */
#include "state/minigame.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

GuildHomeGame& game() { return customer().part<GuildHomeGame>(); }

// Raises a flag without touching the game's state, for news that doesn't settle a request.
void change(MINIGAME_FLAG change) { customer().raise(change); }
void answer(MINIGAME_FLAG news) {
  change(news);
  game().state = GuildHomeGame::SUCCESS;
}
void refuse() {
  change(MINIGAME_FLAG::FAIL);
  game().state = GuildHomeGame::REFUSED;
}

// Doesn't clear the participants first, so someone missing from the list isn't removed here. A
// caller that needs an exact list has to empty the old one before.
void setParticipants(const GuildHomeMiniGameParticipantListPacket& list) {
  for (const auto& one : list.array) game().setReady(one.avatarUuid, one.flag);
}

void ReceiveJoinGuildHomeMiniGame(const JoinGuildHomeMiniGamePacketRes& room) {
  using enum JoinGuildHomeMiniGamePacketRes::JOIN;
  // The order of the checks matters. A refusal leaves the room's data alone. CAPACITY_OVER sets
  // madeTheRoom to false and raises its flag, but keeps the former leader, participants and state.
  // Only the other results take over the room.
  const auto result = room.result.result;
  if (result == LOGIN_NG || result == CREATE_NG) return refuse();
  game().madeTheRoom = result == CREATE_OK;
  if (result == CAPACITY_OVER) return change(MINIGAME_FLAG::CAPACITY_OVER);
  game().leader = room.leaderuuid;
  setParticipants(room.packet);
  answer(result == AlREADY_START ? MINIGAME_FLAG::ALREADY : MINIGAME_FLAG::ENTRY);
}
const auto joined = on<ReceiveJoinGuildHomeMiniGame>();

void ReceiveQuitGuildHomeMiniGame(const QuitGuildHomeMiniGamePacketRes& left) {
  if (left.result.result == QuitGuildHomeMiniGamePacketRes::NG) return refuse();
  game().leavers.push_back(left.quituuid);
  // The packet lists those who are there now, so the old list is emptied first; otherwise the one
  // who left would stay in it.
  game().participants.clear();
  for (const auto& one : left.nowdata.array)
    game().setReady(one.participantUuid, one.participantFlag);
  change(MINIGAME_FLAG::QUIT);
}
const auto quit = on<ReceiveQuitGuildHomeMiniGame>();

// Each choice is stored under its player's uuid and raises MIDWAY_SELECT. While the result is
// STAY, it ends there, and neither the judgements nor the state change. Any other result means
// that all have chosen: the packet is kept as a judgement, and SELECT is raised as well.
void ReceiveGuildHomeMiniGameRuna(const GuildHomeMiniGameChoiceRunaPacketRes& choice) {
  game().runes[choice.selectuuid] = choice.sideruna;
  game().turn = choice.glancecount;
  change(MINIGAME_FLAG::MIDWAY_SELECT);
  game().allHaveChosen = choice.result.result != GuildHomeMiniGameChoiceRunaPacketRes::STAY;
  if (!game().allHaveChosen) return;
  game().judgements.push_back(choice);
  answer(MINIGAME_FLAG::SELECT);
}
const auto choice = on<ReceiveGuildHomeMiniGameRuna>();

void ReceiveGuildHomeMiniGameReady(const GuildHomeMiniGameParticipantPacket& one) {
  game().setReady(one.avatarUuid, one.flag);
  answer(MINIGAME_FLAG::READY);
}
const auto ready = on<ReceiveGuildHomeMiniGameReady>();

void ReceiveGuildHomeMiniGameLeaderReady(const GuildHomeMiniGameInitialPreparationPacketRes& now) {
  const auto& [result, uuid, rank] = now.result;
  game().start = result.result;
  if (result.result == GuildHomeMiniGameInitialPreparationPacket::READY ||
      result.result == GuildHomeMiniGameInitialPreparationPacket::START)
    game().judgements.clear();  // the last game's
  // At FINISH the uuid and rank belong to the game that ends, so the current parent stays as it
  // is. With any other result the uuid is the current parent.
  if (result.result == GuildHomeMiniGameInitialPreparationPacket::FINISH)
    game().lastParent = uuid, game().rank = rank;
  else
    game().parent = uuid;
  setParticipants(now.list);
  // An empty list raises no READY, but NOTICE follows either way.
  if (!now.list.array.empty()) change(MINIGAME_FLAG::READY);
  answer(MINIGAME_FLAG::NOTICE);
}
const auto start = on<ReceiveGuildHomeMiniGameLeaderReady>();

void ReceiveResetGuildHomeMiniGame(const GuildHomeMiniGameParticipantListPacket& participants) {
  // Restarts before the list is applied, so that the participants' flags from the packet are the
  // ones that last.
  game().restart();
  setParticipants(participants);
  answer(MINIGAME_FLAG::READY);
}
const auto gameReset = on<ReceiveResetGuildHomeMiniGame>();

void ReceiveMidWayGuildHomeMiniGame(const MidwayParticipationPacket& now) {
  game().runeTotal = now.totalruna;
  game().parent = now.nowParent;
  game().stateThen = now.nowState;
  game().turn = now.nowglancecount;
  // The leader is left alone when the packet names the player's own character.
  if (now.nowLeader != customer().loginAvatarUuid) game().leader = now.nowLeader;
  for (const auto& one : now.participant.array) {
    game().othersThen.push_back(one);
    game().setReady(one.participantUuid, one.participantFlag);
  }
}
const auto midway = on<ReceiveMidWayGuildHomeMiniGame>();

void ReceiveCahngeGuildHomeMiniGameLeader(const ChangeGuildHomeMiniGameLeaderPacket& change) {
  using enum ChangeGuildHomeMiniGameLeaderPacket::CHANGE;
  // BOTH meets both conditions and replaces parent and leader; PARENT replaces only the parent. A
  // value that meets neither is still noted in leaderChange.
  const auto what = change.result.result;
  game().leaderChange = what;
  if (what == PARENT || what == BOTH) game().parent = change.parentuuid;
  if (what == LEADER || what == BOTH || what == TRANSFAR_LEADER) game().leader = change.leaderuuid;
  answer(MINIGAME_FLAG::CHANGE_NOTICE);
}
const auto leader = on<ReceiveCahngeGuildHomeMiniGameLeader>();

void ReceiveGuildHomeMinigameParentList(const GuildHomeMiniGameParentPacketRes& now) {
  game().parents = now.list;
  game().turn = now.glancecount;
  game().emergency = now.emergency != 0;
  answer(MINIGAME_FLAG::PARENTLIST);
}
const auto parents = on<ReceiveGuildHomeMinigameParentList>();

void ReceiveGuildHomeMinigameRetireList(const GuildHomeMiniGameRetireListPacket& retired) {
  // An empty list changes nothing and raises no flag.
  for (int32 uuid : retired.list) game().leave(uuid);
  if (!retired.list.empty()) answer(MINIGAME_FLAG::QUIT);
}
const auto retired = on<ReceiveGuildHomeMinigameRetireList>();

}  // namespace
}  // namespace morva
