// What players do with each other, and in guilds.
#include "net/packets/friend.h"
#include "net/packets/group.h"
#include "net/packets/guild.h"
#include "net/packets/guild_home.h"
#include "net/packets/guild_storage.h"
#include "net/packets/mail.h"
#include "net/packets/party.h"
#include "net/packets/recruit.h"
#include "net/packets/script.h"
#include "net/packets/trade.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

/// Where they are played instead.
constexpr const char *kTrades = "it takes a partner: trade_test.cpp",
                     *kRooms = "it takes a room with others in it: rooms_test.cpp",
                     *kSociety = "it takes others in sight: society_test.cpp",
                     *kLottery = "it takes a game master: party_lottery_test.cpp",
                     *kGuild = "it takes a guild and a rank: guild_test.cpp";

}  // namespace

PlayedDeeds deedsBetweenPeople() {
  return {.played =
              {
                  {.name = "takesAGift",
                   .id = PI_MailAssent,
                   .character = "Tobin",
                   .menu = "UI_Menu_MailPost",
                   .taps = {"森のおみやげ", "open", "take", "yes"},
                   .told = "<やくそう> ×5を手に入れた"},
                  {.name = "befriends",
                   .id = PI_MailAssent,
                   .character = "Tobin",
                   .menu = "UI_Menu_MailPost",
                   .taps = {"手紙：Dina", "open", "accept", "yes"},
                   .told = "とフレンドになりました。",
                   .toldAnyway = "受け取れませんでした。"},  // and the invitation goes
                  {.name = "deletesAMail",
                   .id = PI_MailErase,
                   .character = "Tobin",
                   .menu = "UI_Menu_MailPost",
                   .taps = {"ようこそ", "remove", "yes"},
                   .told = "手紙を削除しました。"},
                  {.name = "opensARoom",
                   .id = PI_GroupCreateNew,
                   .character = "Tobin",
                   .menu = "UI_Menu_GroupChat",
                   .taps = {"create", "yes"},
                   .told = "に入りました。",
                   .toldAnyway = "に入りました。"},  // this world opens it all the same
              },
          .unplayed = {
              {PI_GuildStrageDeposit, "the guild's storage is opened first: guild_test.cpp"},
              {PI_GuildStrageWithdraw, "the guild's storage is opened first: guild_test.cpp"},
              {PI_MailWrite, "the receiver is chosen and the letter typed: mail_test.cpp"},
              {PI_MailOpposition, "an invitation refused, which brings nothing"},
              {PI_GuildCreate, "a script asks for it: ferry_test.cpp"},
              {PI_QuestGiveup, "a quest is taken first: quests_test.cpp"},
              {PI_TradeFinalDecide, kTrades},
              {PI_TradeOtherFinalDecide, kTrades},
              {PI_GroupCreate, "the answer to opening a room, which is played"},
              {PI_GroupInvite, kRooms},
              {PI_GroupJoin, kRooms},
              {PI_GroupAssignment, kRooms},
              {PI_GroupRemove, kRooms},
              {PI_GroupKick, kRooms},
              {PI_GroupTradeFinalDecide, kRooms},
              {PI_GroupTradeOtherFinal, kRooms},
              {PI_FriendInvite, kSociety},
              {PI_FriendJoin, kSociety},
              {PI_FriendRemove, kSociety},
              {PI_BlackListAdd, kSociety},
              {PI_CustomerBlackListAdd, kSociety},
              {PI_CustomerBlackListErase, kSociety},
              {PI_PartyInvite, kSociety},
              {PI_PartyJoin, kSociety},
              {PI_PartyKick, kSociety},
              {PI_PartyRemove, kSociety},
              {PI_PartyDissolution, kSociety},
              {PI_BeginPartyLotteryResult, kLottery},
              {PI_EndPartyLotteryResult, kLottery},
              {PI_CancelPartyLotteryResult, kLottery},
              {PI_ResetPartyLotteryResult, kLottery},
              {PI_EnterPartyLotteryResult, kLottery},
              {PI_GuildDissolution, kGuild},
              {PI_GuildRemove, kGuild},
              {PI_GuildKick, kGuild},
              {PI_GuildInvite, kGuild},
              {PI_GuildJoin, kGuild},
              {PI_GuildChangeAuthority, kGuild},
              {PI_GuildPromote, kGuild},
              {PI_GuildAssignment, kGuild},
              {PI_GuildSkillUp, kGuild},
              {PI_GuildSetPortal, kGuild},
              {PI_GuildUsePortal, kGuild},
              {PI_GuildDistrubute, kGuild},
              {PI_GuildRename, kGuild},
              {PI_GuildHomeEdit, kGuild},
              {PI_RecruitGuildScout, kGuild},
              {PI_RecruitGuildAcceptApply, kGuild},
              {PI_RecruitGuildRejectApply, kGuild},
              {PI_RecruitGuildCancelScout, kGuild},
              {PI_RecruitUserApply, kGuild},
              {PI_RecruitUserAcceptScout, kGuild},
              {PI_RecruitUserRejectScout, kGuild},
              {PI_RecruitUserCancelApply, kGuild},
          }};
}

}  // namespace morva
