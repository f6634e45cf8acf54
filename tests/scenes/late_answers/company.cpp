// What players do with each other: friends, parties, rooms, and a game master's lottery.
#include "characters/vicinage_manager.h"
#include "features/party_lottery/lottery_settings.h"
#include "features/party_lottery/party_lottery_menu.h"
#include "net/packets/friend.h"
#include "net/packets/group.h"
#include "net/packets/party.h"
#include "net/packets/trade.h"
#include "net/requests/friend_block.h"
#include "net/requests/group.h"
#include "net/requests/party_lottery.h"
#include "state/friend_block.h"
#include "state/group.h"
#include "state/party.h"
#include "state/party_lottery.h"
#include "tests/game_master.h"
#include "tests/scenes/late_answers.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr int32 kHaru = 2004, kFritz = 2008, kOtto = 2999;

void meet(OnIsland& game, int32 whom) {
  ASSERT_TRUE(game.until([=] { return neighbourOf(whom); }, 20));
  target().choose(Target::VICINAGE, whom);
}
void meetFritz(OnIsland& game) { meet(game, kFritz); }

std::string party() {
  std::string all;
  for (const auto& who : customer().part<Party>().members)
    all += fmt::format("party {} {}\n", who.playeruuid, who.flag);
  return all;
}
void leadAParty(OnIsland& game) {
  if (party().empty()) game.world.obey("party Fritz Greta");
  ASSERT_TRUE(game.until([] { return !party().empty(); }, 5));
}
void beInvitedToAParty(OnIsland& game) {
  meetFritz(game);
  game.world.obey("partycall Fritz");
}
void joinAParty(OnIsland& game) {
  if (!party().empty()) return;
  beInvitedToAParty(game);
  game.tap("approve");
  ASSERT_TRUE(game.until([] { return !party().empty(); }, 5));
}

void beAskedToBeFriends(OnIsland& game) {
  meetFritz(game);
  game.world.obey("pester Fritz 1");
}

std::string blocked() {
  return fmt::format("blocked {}", fmt::join(customer().part<BlockList>().all, " "));
}
void readBlocked() { send(PI_BlackListList), send(PI_BlackListFull); }
void blockFritz(OnIsland& game) {
  if (!customer().part<BlockList>().has(kFritz))
    game.result(BlackListAdd({kFritz, "Fritz"}, /*isWholeAccount=*/true, {}).showsItself());
}

std::string room() {
  std::string all;
  for (const auto& who : customer().part<ChatRoom>().about.member)
    all += fmt::format("member {}\n", who.avataruuid);
  return all;
}
void makeRoom(OnIsland& game) {
  ASSERT_TRUE(game.until([] { return neighbourOf(kHaru); }, 20));
  if (!customer().part<ChatRoom>().isIn())
    game.result(CreateGroup({{.category = 1, .title = "x", .maxnum = 4}, {}}, {}).showsItself());
  ASSERT_TRUE(game.until([] { return customer().part<ChatRoom>().isIn(); }, 5));
}
void makeRoomWithHaru(OnIsland& game) {
  makeRoom(game);
  if (!customer().part<ChatRoom>().find(kHaru))
    game.result(SendGroupInvite(kHaru, {}).showsItself());
  ASSERT_TRUE(game.until([] { return customer().part<ChatRoom>().find(kHaru); }, 5));
}

std::string lottery() {
  const auto& now = customer().part<PartyLottery>();
  return fmt::format("lottery {} {}", now.begun.value().has_value(), now.winners.value());
}
void openLottery(OnIsland&) {
  becomeGameMaster();
  lotterySettings().wanted.fill(true);
  openPartyLottery();
}
void holdLottery(OnIsland& game) {
  openLottery(game);
  if (!customer().part<PartyLottery>().begun.value())
    game.result(RequestBeginPartyLottery({}, {}).showsItself());
}
void drawSomebody(OnIsland& game) {
  holdLottery(game);
  game.result(RequestEnterPartyLottery(customer().loginAvatarUuid, {}).showsItself());
  game.result(RequestEndPartyLottery({}).showsItself());
}

void meetOtto(OnIsland& game) {
  game.world.obey("draw");
  meet(game, kOtto);
}
std::string draw() { return OnIsland::isLogged("1が当たりました") ? "won" : ""; }

constexpr const char
    *kPlayersNear = "UI_Menu_VicinagePlayerTarget",
    *kRooms = "UI_Menu_GroupChat",
    *kTrades = "as slow as the other one thinks: late, refused and given up in trade_test",
    *kRoomTrades = "the same in a room: late, refused and given up in rooms_test";

}  // namespace

PlayedDeeds deedsInCompany() {
  return {
      .played =
          {
              {.name = "invitesIntoAParty",
               .id = PI_PartyInvite,
               .character = "Tobin",
               .menu = kPlayersNear,
               .taps = {"party", "yes"},
               .told = "パーティに誘いました。",
               .shows = party,
               .prepare = meetFritz},
              {.name = "joinsAParty",
               .id = PI_PartyJoin,
               .character = "Tobin",
               .taps = {"approve"},
               .toldLate = "パーティ：完了しました",
               .shows = party,
               .prepare = beInvitedToAParty},
              {.name = "leavesAParty",
               .id = PI_PartyRemove,
               .character = "Tobin",
               .menu = "UI_Menu_PartySetting",
               .taps = {"leave", "yes"},
               .told = "パーティを抜けました。",
               .shows = party,
               .prepare = joinAParty},
              {.name = "putsOutOfAParty",
               .id = PI_PartyKick,
               .character = "Tobin",
               .menu = "UI_Menu_PartySetting",
               .taps = {"Fritz", "kick", "yes"},
               .toldLate = "メンバーを外す：完了しました",
               .shows = party,
               .prepare = leadAParty},
              {.name = "endsAParty",
               .id = PI_PartyDissolution,
               .character = "Tobin",
               .menu = "UI_Menu_PartySetting",
               .taps = {"disband", "yes"},
               .told = "パーティを解散しました。",
               .shows = party,
               .prepare = leadAParty},
              {.name = "asksForFriendship",
               .id = PI_FriendInvite,
               .character = "Tobin",
               .menu = kPlayersNear,
               .taps = {"friend", "yes"},
               .told = "フレンド申請を送りました。",
               .prepare = meetFritz},
              {.name = "acceptsAFriend",
               .id = PI_FriendJoin,
               .character = "Tobin",
               .taps = {"approve"},
               .told = "とフレンドになりました。",
               .prepare = beAskedToBeFriends},
              {.name = "endsAFriendship",
               .id = PI_FriendRemove,
               .character = "Tobin",
               .menu = "UI_Menu_FriendListSetting",
               .taps = {"Ada", "delete", "yes"},
               .told = "フレンドから外しました。"},
              {.name = "blocks",
               .id = PI_CustomerBlackListAdd,
               .character = "Tobin",
               .menu = kPlayersNear,
               .taps = {"block", "yes"},
               .told = "Fritzさんをブロックしました。",
               .shows = blocked,
               .readAnew = readBlocked,
               .prepare = meetFritz},
              {.name = "forgives",
               .id = PI_CustomerBlackListErase,
               .character = "Tobin",
               .menu = "UI_Menu_BlackListSetting",
               .taps = {"Fritz", "delete", "yes"},
               .told = "ブロックリスト：完了しました",
               .shows = blocked,
               .readAnew = readBlocked,
               .prepare = blockFritz},
              {.name = "opensARoom",
               .id = PI_GroupCreate,
               .character = "Tobin",
               .menu = kRooms,
               .taps = {"create", "yes"},
               .told = "に入りました。",
               .asked = PI_GroupCreateNew},
              {.name = "entersARoom",
               .id = PI_GroupJoin,
               .character = "Tobin",
               .menu = kRooms,
               .taps = {"search", "港の立ち話", "yes"},
               .told = "に入りました。",
               .asked = PI_GroupJoinNew},
              {.name = "leavesARoom",
               .id = PI_GroupRemove,
               .character = "Tobin",
               .menu = kRooms,
               .taps = {"leave", "yes"},
               .told = "ルームを出ました。",
               .asked = PI_GroupRemoveNew,
               .prepare = makeRoom},
              {.name = "invitesIntoARoom",
               .id = PI_GroupInvite,
               .character = "Tobin",
               .menu = kRooms,
               .taps = {"invite", "near", "ハル", "yes"},
               .told = "さんを誘いました。",
               .asked = PI_GroupInviteNew,
               .shows = room,
               .prepare = makeRoom},
              {.name = "handsARoomOver",
               .id = PI_GroupAssignment,
               .character = "Tobin",
               .menu = kRooms,
               .taps = {"ハル", "master", "yes"},
               .toldLate = "リーダーを任せる：完了しました",
               .asked = PI_GroupAssignmentNew,
               .shows = room,
               .prepare = makeRoomWithHaru},
              {.name = "showsOutOfARoom",
               .id = PI_GroupKick,
               .character = "Tobin",
               .menu = kRooms,
               .taps = {"ハル", "kick", "yes"},
               .toldLate = "退室させる：完了しました",
               .asked = PI_GroupKickNew,
               .shows = room,
               .prepare = makeRoomWithHaru},
              {.name = "entersADraw",
               .id = PI_EnterPartyLotteryResult,
               .character = "Tobin",
               .menu = kPlayersNear,
               .taps = {"party", "yes"},
               .told = "Otto",
               .asked = PI_EnterPartyLottery,
               .shows = draw,
               .prepare = meetOtto},
              {.name = "beginsALottery",
               .id = PI_BeginPartyLotteryResult,
               .character = "Tobin",
               .taps = {"choose", "begin"},
               .told = "パーティ抽選を開始しました",
               .asked = PI_BeginPartyLottery,
               .shows = lottery,
               .readAnew = SendRequestLotteryWinnerUserNum,
               .prepare = openLottery},
              {.name = "endsALottery",
               .id = PI_EndPartyLotteryResult,
               .character = "Tobin",
               .taps = {"end"},
               .told = "抽選が終了しました",
               .asked = PI_EndPartyLottery,
               .shows = lottery,
               .readAnew = SendRequestLotteryWinnerUserNum,
               .prepare = holdLottery},
              {.name = "callsALotteryOff",
               .id = PI_CancelPartyLotteryResult,
               .character = "Tobin",
               .taps = {"cancel"},
               .told = "抽選を中止しました",
               .asked = PI_CancelPartyLottery,
               .shows = lottery,
               .readAnew = SendRequestLotteryWinnerUserNum,
               .prepare = holdLottery},
              {.name = "forgetsWhoWasDrawn",
               .id = PI_ResetPartyLotteryResult,
               .character = "Tobin",
               .taps = {"reset", "yes"},
               .told = "抽選をリセットしました",
               .asked = PI_ResetPartyLottery,
               .shows = lottery,
               .readAnew = SendRequestLotteryWinnerUserNum,
               .prepare = drawSomebody,
               .comeBack = openLottery},
          },
      .unplayed = {
          {PI_BlackListAdd, "where operators block no whole accounts, `blocks` asks it instead"},
          {PI_TradeFinalDecide, kTrades},
          {PI_TradeOtherFinalDecide, kTrades},
          {PI_GroupTradeFinalDecide, kRoomTrades},
          {PI_GroupTradeOtherFinal, kRoomTrades},
      }};
}

}  // namespace morva
