// What the store remembers of features whose answers come in several records.
#include "foundation/localized_text.h"
#include "net/packets/party.h"
#include "net/packets/server_info.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/faith.h"
#include "state/friend_status.h"
#include "state/guild.h"
#include "state/guild_quest.h"
#include "state/guild_shop.h"
#include "state/party_lottery.h"
#include "tests/net/received.h"

namespace morva {
namespace {

// Hands records to received() as though a server had sent them, then reads the parts of customer()
// that their handlers change. The order of the records matters within a test: a later one is held
// against what an earlier one left, to tell what is replaced, merged or kept. Some tests also take
// the change flags or the list of received news, which is how the rest of the client would learn
// of the change.
TEST(FeatureHandlers, onlyAGrantedFaithIsAnother) {
  auto& faith = customer().part<Faith>();
  FaithChangePacketRes answer{.result = 0, .faithId = 2, .skill1 = 5};
  received(PI_ChangeFaith, answer);
  EXPECT_FALSE(faith.status);

  // The grant above left no status, since none was known that it could change. This info brings
  // the first: faith 1 with skill 4.
  received(PI_FaithInfo, FaithInfoPacket{.faithStatusInfo = {.faithId = 1, .skillId1 = 4},
                                         .faithLevelInfos = {{.faithId = 1}, {.faithId = 2}}});
  EXPECT_EQ(faith.gains.size(), 2u);
  // Each refusal still carries faithId 2, so a handler that overlooked the result would show 2
  // here. Negative results refuse as well as positive ones.
  for (int8 refusal : {-1, 1, 2}) {
    answer.result = refusal;
    received(PI_ChangeFaith, answer);
    EXPECT_EQ(faith.nowFaithId(), 1);
  }
  answer.result = 0;
  received(PI_ChangeFaith, answer);
  EXPECT_EQ(faith.nowFaithId(), 2);
  EXPECT_EQ(faith.skills()[0], 4) << "its skills change only when it says so";
  // The answer is otherwise the same as before. With this extra result its skill1, 5, takes the
  // place of the 4 in the first slot.
  answer.extraResult = FaithChangePacketRes::RESULT_UPDATE_SKILL_SLOT;
  received(PI_ChangeFaith, answer);
  EXPECT_EQ(faith.skills()[0], 5);

  // The second info names faith 2 alone. Level 7 of faith 3 has to survive it, so the levels are
  // merged by faith and not replaced as a whole.
  received(PI_FaithInfo, FaithInfoPacket{.faithLevelInfos = {{.faithId = 3, .level = 7}}});
  received(PI_FaithInfo, FaithInfoPacket{.faithLevelInfos = {{.faithId = 2, .level = 9}}});
  EXPECT_EQ(faith.levelOf(3), 7) << "nothing new was said of it";
}

TEST(FeatureHandlers, whoIsOutKeepsNothingOfTheGuild) {
  const std::function<void()> news[] = {
      [] { received(PI_GuildNoticeCleanMember, ZeroPacket{}); },
      [] { received(PI_GuildList, MemberListPacket{}); },
  };
  for (const auto& isOut : news) {
    // Filled again in each round, because the news before has emptied the parts and the second
    // round would otherwise prove nothing.
    customer().part<Guild>().about.guilduuid = 5;
    customer().part<GuildQuests>().version = 2;
    customer().part<PrivateGuildPoint>().value = 40;
    isOut();
    EXPECT_EQ(customer().part<Guild>().about.guilduuid, 0);
    EXPECT_EQ(customer().part<GuildQuests>().version, -1) << "the next guild has others";
    EXPECT_EQ(customer().part<PrivateGuildPoint>().value, 0);
  }
}

TEST(FeatureHandlers, aGuildsMembersAreNoReasonToReadItsNoticeAgain) {
  received(PI_GuildList, MemberListPacket{.array = {{.avataruuid = 7}}});
  // Compared as a whole and not bit by bit, so that a further flag beside GUILD fails the test.
  EXPECT_EQ(customer().part<Changes<CHANGE_FLAG>>().take(), uint64(CHANGE_FLAG::GUILD));
}

TEST(FeatureHandlers, aGuildInvitationIsRefusedForItsOwnReason) {
  const std::pair<GuildError::ERR, const char*> cases[] = {
      {GuildError::ERR_Success, "guild_invited"_text},
      {GuildError::ERR_Member, "guild_error_member"_text},
      {GuildError::ERR_FullMember, "guild_error_full"_text},
      {GuildError::ERR_LostAvatar, "guild_error_away"_text},
      {GuildError::ERR_BlackList, "guild_error"_text},  // nobody reads that they are blocked
  };
  const auto& lines = customer().part<ChatLog>().lines;
  for (const auto& [result, words] : cases) {
    // The cases name different keys, so a result that wrote no line would leave the words of the
    // case before it at the end of the log.
    received(PI_GuildInvite, ResultPacket{int8(result)});
    EXPECT_EQ(lines.back().text, getRString(words)) << int(result);
  }
}

TEST(FeatureHandlers, theLastWordOnACharactersStatusCounts) {
  auto& statuses = customer().part<OnlineStatuses>();
  statuses.expect(1600);
  statuses.expect(1601);
  // Expecting 1601 replaces the wait for 1600; the two don't add up.
  EXPECT_EQ(statuses.pending, std::vector{1601});
  // 1601 comes twice, with 3 and then 5. The later entry wins, so of(1601) is 5 below.
  Compressed<PlayerOnlineStatusPacket> list{
      {1601, 3},
      {1602, 4},
      {1601, 5},
  };
  // The same list under the id for the vicinity doesn't end the wait for 1601; the answer under
  // PI_MultiPlayerOnlineStatus does.
  received(PI_VicinagePlayerOnlineStatus, list);
  EXPECT_EQ(statuses.pending.size(), 1u);
  received(PI_MultiPlayerOnlineStatus, list);
  EXPECT_TRUE(statuses.pending.empty());
  EXPECT_EQ(statuses.of(1601), 5);
  // 1603 was in no list, and an unknown character reads as 0.
  EXPECT_EQ(statuses.of(1603), 0);
}

TEST(FeatureHandlers, whatTheServerHoldsBackIsNews) {
  for (auto id : {PI_MesServerFlagList, PI_MesServerEventList})
    received(id, ServerInfomationArrayPacket{});
  EXPECT_EQ(customer().takeReceived(), (std::vector{RECIEVED::DATA_FROM_SERVER_SERVER_FLAG_LIST,
                                                    RECIEVED::DATA_FROM_SERVER_SERVER_EVENT_LIST}));
}

TEST(FeatureHandlers, aLotteryEndsForThePlayerWithItsNotice) {
  auto& lottery = customer().part<PartyLottery>();
  // The application number is kept even though the result is negative.
  received(PI_EnterPartyLotteryResult,
           EnterPartyLotteryPacketResultPacket{.result = -2, .applicationNumber = 9});
  EXPECT_EQ(lottery.applicationNumber, 9);
  // The notice's own number, 12, replaces the 9 of the application.
  received(PI_PartyLotteryNoticeResult,
           PartyLotteryNoticeResultPacket{.result = 1, .myNumber = 12, .winningNumbers = {3, 4}});
  EXPECT_EQ(lottery.applicationNumber, 12);
  EXPECT_EQ(lottery.winningNumbers.size(), 2u);
  EXPECT_EQ(customer().part<Changes<CHANGE_FLAG>>().take(),
            uint64(CHANGE_FLAG::CHANGE_FLAG_PARTY_LOTTERY_RESULT));
}

}  // namespace
}  // namespace morva
