/*
 * Plays the guild home's mini game by handing packets to its receive handlers and looking at the
 * GuildHomeGame they change. What a packet means for a viewer comes separately, as MINIGAME_FLAG
 * bits gathered in Changes. The game belongs to the customer and outlives a single test, so the
 * tests that need participants join first.
 */
#include "state/minigame.h"

#include "state/customer.h"
#include "tests/net/received.h"

namespace morva {
namespace {

using Join = JoinGuildHomeMiniGamePacketRes;
using Choice = GuildHomeMiniGameChoiceRunaPacketRes;

struct GuildHomeGameTest : testing::Test {
  // The avatars 7, 3 and 5 take part, in this order; by default the first of them leads.
  static void join(int8 result, int32 leader = 7) {
    received(PI_JoinGuildHomeMiniGame,
             Join{.result = {result},
                  .leaderuuid = leader,
                  .packet = {{{.avatarUuid = 7}, {.avatarUuid = 3}, {.avatarUuid = 5}}}});
  }
  // Taking the flags also clears them, so each call tells only what came since the one before.
  static uint32 changes() { return customer().part<Changes<MINIGAME_FLAG>>().take(); }
  GuildHomeGame& game = customer().part<GuildHomeGame>();
};

TEST_F(GuildHomeGameTest, whoIsRefusedSeesAnErrorAndChangesNothing) {
  for (int8 refusal : {Join::LOGIN_NG, Join::CREATE_NG, Join::CAPACITY_OVER}) {
    // Set anew each round: a full room must leave WAIT as it is, and the round before has left
    // REFUSED behind.
    game.state = GuildHomeGame::WAIT;
    join(refusal);
    const bool isFull = refusal == Join::CAPACITY_OVER;
    EXPECT_EQ(game.state, isFull ? GuildHomeGame::WAIT : GuildHomeGame::REFUSED);
    EXPECT_EQ(changes(), uint32(isFull ? MINIGAME_FLAG::CAPACITY_OVER : MINIGAME_FLAG::FAIL));
    // The refusal carries the same three avatars as a success does, and none of them may be taken
    // over.
    EXPECT_TRUE(game.participants.empty());
  }
}

TEST_F(GuildHomeGameTest, aTurnIsJudgedOnceAllHaveChosen) {
  join(Join::CREATE_OK);
  EXPECT_TRUE(game.madeTheRoom);
  // Drops the flags of joining, since the next check compares for equality.
  changes();
  // STAY marks a choice made while others still think: the rune is noted under selectuuid, but no
  // judgement follows. The second choice, without STAY, brings the one judgement.
  received(PI_GuildHomeMiniGameRuna,
           Choice{.result = {Choice::STAY}, .choiceruna = 1, .selectuuid = 7, .sideruna = 3});
  EXPECT_EQ(changes(), uint32(MINIGAME_FLAG::MIDWAY_SELECT));
  EXPECT_TRUE(game.judgements.empty());
  received(PI_GuildHomeMiniGameRuna, Choice{.choiceruna = 2, .selectuuid = 8, .sideruna = 4});
  ASSERT_EQ(game.judgements.size(), 1u);
  EXPECT_EQ(game.judgements[0].choiceruna, 2);
  EXPECT_EQ(game.runes, (std::map<int32, int32>{
                            {7, 3},
                            {8, 4},
                        }));

  // An empty list still ends the turn: the runes go, the participants stay, and only the leader,
  // 7, has a 1 beside the uuid.
  received(PI_ResetGuildHomeMiniGame, GuildHomeMiniGameParticipantListPacket{});
  EXPECT_TRUE(game.runes.empty());
  EXPECT_EQ(game.participants, (std::vector<GuildHomeGame::Participant>{
                                   {7, 1},
                                   {3, 0},
                                   {5, 0},
                               }));
}

/// Who has looked away would play the last game's end in the next one.
TEST_F(GuildHomeGameTest, aGameThatBeginsForgetsTheLastOnesJudgements) {
  using Start = GuildHomeMiniGameInitialPreparationPacket;
  for (int8 start : {Start::READY, Start::START}) {
    // A Choice with its defaults counts as a finished turn. Finding one judgement rather than two
    // in the second round also shows that READY has cleared the first.
    received(PI_GuildHomeMiniGameRuna, Choice{});
    ASSERT_EQ(game.judgements.size(), 1u);
    received(PI_GuildHomeMiniGameLeaderReady,
             GuildHomeMiniGameInitialPreparationPacketRes{{{start}, 7}, {}});
    EXPECT_TRUE(game.judgements.empty()) << int(start);
  }
}

/// Who looks away while somebody leaves may find them back.
TEST_F(GuildHomeGameTest, whoHasLeftIsRememberedThoughTheyComeBack) {
  join(Join::LOGIN_OK);
  received(PI_QuitGuildHomeMiniGame, QuitGuildHomeMiniGamePacketRes{{0}, 3, {}});
  // This packet names 3 again after the quit, and must not take them off the leavers.
  received(PI_GuildHomeMiniGameReady, GuildHomeMiniGameParticipantPacket{3, 0});
  EXPECT_EQ(game.leavers, std::vector<int32>{3});
}

TEST_F(GuildHomeGameTest, whenTheLeaderLeavesWhoCameNextLeads) {
  join(Join::LOGIN_OK);
  // Each round retires whoever leads at that moment: 7 hands over to 3, 3 to 5, and after 5 nobody
  // is left, which is 0.
  for (int32 next : {3, 5, 0}) {
    received(PI_GuildHomeMiniGameRetire, GuildHomeMiniGameRetireListPacket{{game.leader}});
    EXPECT_EQ(game.leader, next);
  }
}

}  // namespace
}  // namespace morva
