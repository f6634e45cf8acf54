// The guessing game by what the server tells: late guests, lost leaders and parents, early ends.
#include "features/minigame/rune_game.h"

namespace morva {
namespace {

using Start = GuildHomeMiniGameInitialPreparationPacket;
using Change = ChangeGuildHomeMiniGameLeaderPacket;
using enum RuneGame::State;

constexpr int32 kMe = 1, kAda = 2, kCleo = 3, kStranger = 9;

// Finds a player by number, as the game does for everyone the server names. The stranger has no
// entry, and so tests how unknown numbers are passed over.
std::optional<RuneGame::Player> member(int32 uuid) {
  if (uuid == kStranger) return std::nullopt;
  return RuneGame::Player{.uuid = uuid, .name = "P" + std::to_string(uuid)};
}

struct RuneGameTest : testing::Test {
  RuneGame game{*member(kMe), member};
  GuildHomeGame room;

  // Joins the news into one set of flags and hands it over in a single step, with the room as the
  // server has it now. Change the room first: the flags only say what to look at.
  void tell(std::initializer_list<MINIGAME_FLAG> news, int32 milliseconds = 0) {
    uint32 flags = 0;
    for (auto flag : news) flags |= uint32(flag);
    game.advance(milliseconds, flags, room);
  }
  void pass(int32 milliseconds) { tell({}, milliseconds); }
  void start(int32 what) {
    room.start = what;
    tell({MINIGAME_FLAG::NOTICE});
  }
  // Everyone is in the room and ready, the stranger too. Tests change entries by position: 0 is
  // the player, 1 Ada, 2 Cleo.
  void join(int32 leader) {
    room.leader = leader;
    room.participants = {{kMe, 1}, {kAda, 1}, {kCleo, 1}, {kStranger, 1}};
    tell({MINIGAME_FLAG::ENTRY});
    tell({MINIGAME_FLAG::READY});
  }
  // Leads from joining to the first choice, with Ada as leader whoever the parent is. The parent
  // heads the list and the rest follow by number: begin(kCleo) gives 3, 1, 2. The 4000
  // milliseconds carry the game past its opening.
  void begin(int32 parent) {
    join(kAda);
    start(Start::READY);
    room.parent = parent;
    room.parents = {parent};
    for (int32 uuid : {kMe, kAda, kCleo})
      if (uuid != parent) room.parents.push_back(uuid);
    start(Start::START);
    tell({MINIGAME_FLAG::PARENTLIST}, 4000);
  }
  // Judgements pile up in the room, and the game takes those it hasn't seen. The first 4400
  // milliseconds show the result, and the next 2200 cover the leap of a dropped rune. A rank of 0
  // means that nobody has been placed yet.
  void judge(int8 result, int32 next, int32 rank = 0) {
    room.judgements.push_back({.result = {result}, .nextparent = next, .rank = rank});
    tell({MINIGAME_FLAG::SELECT});
    pass(4400);
    pass(2200);
  }
  void leave(int32 uuid) {
    room.leave(uuid);
    tell({MINIGAME_FLAG::QUIT});
  }
  // Takes the requests out while looking, so a second call sees only newer ones, even if the first
  // found nothing. The value has to match as well: without one, only a request with value 0
  // counts.
  bool asked(PacketIdToClient id, int32 value = 0) {
    return std::ranges::any_of(std::exchange(game.requests, {}), [=](auto& request) {
      return request.id == id && request.value == value;
    });
  }
  // Number and rank in the order of the players, each followed by a blank: "2:1 1:0 " puts Ada
  // first and leaves the player unplaced.
  std::string places() const {
    std::string text;
    for (const auto& who : game.players()) text += fmt::format("{}:{} ", who.uuid, who.rank);
    return text;
  }
};

constexpr int8 kHit = GuildHomeMiniGameChoiceRunaPacketRes::SUCCESS,
               kMiss = GuildHomeMiniGameChoiceRunaPacketRes::FAILURE;

/// Nobody stays in the room who has closed the window before they were in it.
TEST_F(RuneGameTest, isLeftBeforeTheServerAnswers) {
  game.leave();
  // Without an answer the player may well be in the room, so they count as joined. Only a refusal
  // proves that they aren't.
  EXPECT_TRUE(game.hasJoined());
  for (const auto refusal : {MINIGAME_FLAG::FAIL, MINIGAME_FLAG::CAPACITY_OVER}) {
    game = {*member(kMe), member};
    tell({refusal});
    EXPECT_FALSE(game.hasJoined());
  }
}

TEST_F(RuneGameTest, isWonByWhoDropsBothRunes) {
  join(kMe);
  ASSERT_EQ(game.players().size(), 3u) << "strangers don't show";
  game.press();
  // Pressing only asks the server; the game moves on when its notice comes back.
  EXPECT_TRUE(asked(PI_GuildHomeMiniGameLeaderReady, Start::READY));
  start(Start::READY);
  ASSERT_EQ(game.question(), RuneGame::Question::Start);
  game.answer(true);
  EXPECT_TRUE(asked(PI_GuildHomeMiniGameLeaderReady, Start::START));
  room.parent = kMe;
  start(Start::START);
  pass(4000);
  ASSERT_EQ(game.state(), SELECT);
  // Three players with two runes each can raise none to six, which makes seven numbers. After the
  // first hit five runes are left, and so six numbers.
  EXPECT_EQ(game.calls(), 7) << "none to six";

  game.press();
  EXPECT_FALSE(asked(PI_GuildHomeMiniGameRuna)) << "the parent has to say a number";
  // The left rune is raised and lowered again, so only the right one goes out with the call.
  game.toggle(RuneGame::LEFT), game.toggle(RuneGame::RIGHT), game.toggle(RuneGame::LEFT);
  game.call(1);
  // The second press must send nothing, and the number can't be changed afterwards.
  game.press(), game.press();
  game.call(2);
  EXPECT_EQ(game.called(), 1) << "it has been said";
  const auto sent = std::exchange(game.requests, {});
  ASSERT_EQ(std::ranges::count(sent, PI_GuildHomeMiniGameRuna, &RuneGame::Request::id), 1);
  EXPECT_EQ(sent[0].value, 1);
  EXPECT_EQ(sent[0].call, 1);
  EXPECT_EQ(sent[0].side, RuneGame::RIGHT);

  judge(kHit, kMe);
  EXPECT_EQ(game.me().runes, 1);
  EXPECT_EQ(game.calls(), 6);
  judge(kHit, kAda, 1);
  EXPECT_EQ(game.state(), WINNER);
  pass(2000);
  EXPECT_EQ(game.state(), SELECT);
  // Ada drops both of hers and comes second. Cleo is the only one left and gets the third place
  // without a judgement of her own.
  for (int32 rank : {0, 2}) judge(kHit, kAda, rank);
  pass(2000);
  EXPECT_EQ(game.state(), FINISH);
  EXPECT_EQ(places(), "1:1 2:2 3:3 ");
}

/// Several notices can come in one frame, of which the last counts.
TEST_F(RuneGameTest, beginsForWhoMissedTheQuestion) {
  join(kAda);
  room.parent = kMe;
  // START comes without READY before it, yet everyone who was ready is dealt in.
  start(Start::START);
  pass(4000);
  ASSERT_EQ(game.state(), SELECT);
  EXPECT_EQ(game.calls(), 7);

  room.judgements.push_back({.result = {kHit}, .nextparent = kAda});
  tell({MINIGAME_FLAG::SELECT});
  // Stops 600 milliseconds into the leap, while the rune is in the air. Another 1000 and it is
  // gone.
  pass(4400), pass(600);
  EXPECT_GT(game.heightOf(RuneGame::LEFT), 0) << "the parent's rune leaps away";
  EXPECT_EQ(game.heightOf(RuneGame::RIGHT), 0);
  pass(1000);
  EXPECT_FALSE(game.heightOf(RuneGame::LEFT));
}

TEST_F(RuneGameTest, isPlayedByWhoSaysSoWhileTheLeaderIsAsked) {
  join(kAda);
  room.participants[2].ready = 0;
  tell({MINIGAME_FLAG::READY});
  start(Start::READY);
  // Cleo becomes ready between the leader's question and the start. The players are counted at the
  // start, so she is in.
  room.participants[2].ready = 1;
  tell({MINIGAME_FLAG::READY});
  start(Start::START);
  EXPECT_EQ(game.calls(), 7) << "all three play";
}

/// The leader has begun the game already, but not heard of them.
TEST_F(RuneGameTest, isPlayedByWhoCameJustBeforeItBegan) {
  constexpr int32 kDina = 4;
  join(kMe);
  start(Start::READY);
  game.answer(true);
  room.setReady(kDina, 1);
  room.start = Start::START;
  // Both flags come in one step, so who is ready has to be read before the game begins. Four
  // players with two runes each give nine numbers, from none to eight.
  tell({MINIGAME_FLAG::READY, MINIGAME_FLAG::NOTICE});
  EXPECT_EQ(game.calls(), 9) << "all four play";
}

/// All while the player looked away.
TEST_F(RuneGameTest, goesOnWithoutWhoLeftAndCameBack) {
  for (const int16 isReadyForTheNext : {0, 1}) {
    SCOPED_TRACE(isReadyForTheNext);
    game = RuneGame(*member(kMe), member);
    begin(kAda);
    room.leave(kCleo);
    room.setReady(kCleo, isReadyForTheNext);
    // Cleo is back in the room by now, so only the QUIT flag tells that she was gone. Her two
    // runes are out of the round: two players with four runes leave five numbers, whether or not
    // she is ready for the next game.
    tell({MINIGAME_FLAG::QUIT, MINIGAME_FLAG::READY});
    EXPECT_EQ(game.calls(), 5) << "two play on";
    for (int32 rank : {0, 1}) judge(kHit, kAda, rank);
    pass(2000);
    EXPECT_EQ(game.state(), FINISH);
  }
}

/// Servers needn't say that they are ready.
TEST_F(RuneGameTest, isPlayedByWhoHasComeToLeadIt) {
  join(kAda);
  // The player isn't marked ready and never will be here; leading has to be enough. Other news
  // about readiness mustn't undo that.
  room.participants[0].ready = 0;
  tell({MINIGAME_FLAG::READY});
  room.leader = kMe, room.leaderChange = Change::TRANSFAR_LEADER;
  tell({MINIGAME_FLAG::CHANGE_NOTICE});
  tell({MINIGAME_FLAG::READY});  // about somebody else
  start(Start::READY);
  game.answer(true);
  start(Start::START);
  pass(4000);
  EXPECT_TRUE(game.canPress());
  EXPECT_EQ(game.calls(), 7) << "all three play";
}

/// The last leader goes while the others wait for its first round.
TEST_F(RuneGameTest, isOnlyWatchedByWhoComesToLeadItTooLate) {
  constexpr int32 kDina = 4;
  join(kAda);
  // Ada, Cleo and Dina play while the player only watches. Coming to lead after the start gives no
  // place in the game, unlike in the test before.
  room.setReady(kMe, 0), room.setReady(kDina, 1);
  tell({MINIGAME_FLAG::READY});
  room.parent = kCleo;
  start(Start::START);
  leave(kAda);
  ASSERT_TRUE(game.leads());
  pass(4000);
  EXPECT_FALSE(game.canPress());
  // Cleo drops both runes and wins, which leaves Dina alone and ends the game.
  for (int32 rank : {0, 1}) judge(kHit, kCleo, rank);
  pass(2000);
  EXPECT_EQ(game.state(), FINISH) << "Cleo and Dina have played on";
}

TEST_F(RuneGameTest, showsWhatOthersRaiseInItsRound) {
  begin(kMe);
  const auto choose = [this](int32 side) {
    room.runes[kAda] = side;
    tell({MINIGAME_FLAG::MIDWAY_SELECT});
  };
  // Looks Ada up anew at each call and returns a copy, so it shows her state after the latest
  // news.
  const auto& ada = [this] {
    return *std::ranges::find(game.players(), kAda, &RuneGame::Player::uuid);
  };
  choose(RuneGame::LEFT);
  room.judgements.push_back({.result = {kMiss}, .nextparent = kMe});
  tell({MINIGAME_FLAG::SELECT});
  // The first round has been judged but its result is still on show. What Ada raises now is kept
  // back until the next round begins.
  choose(RuneGame::RIGHT);
  EXPECT_EQ(ada().side, RuneGame::LEFT) << "she is quicker, and chooses for the next one";
  pass(4400), pass(1500);
  ASSERT_EQ(game.state(), SELECT);
  EXPECT_TRUE(ada().hasChosen);
  EXPECT_EQ(ada().side, RuneGame::RIGHT);
}

TEST_F(RuneGameTest, goesOnForWhoHasLookedAway) {
  begin(kAda);
  // These two judgements aren't told yet. judge() adds a third and announces them all at once, so
  // Ada's two hits and first place have to be made up for before the miss that makes Cleo parent.
  for (int32 rank : {0, 1})
    room.judgements.push_back({.result = {kHit}, .nextparent = rank ? kMe : kAda, .rank = rank});
  judge(kMiss, kCleo);
  EXPECT_EQ(places(), "2:1 1:0 3:0 ");
  EXPECT_TRUE(game.isParent(*std::ranges::find(game.players(), kCleo, &RuneGame::Player::uuid)));
}

TEST_F(RuneGameTest, beginsAnewForWhoHasMissedTheEnd) {
  begin(kAda);
  judge(kHit, kCleo);
  room.parent = kMe;
  // A new START in the middle of a game means that its end was missed. Everyone gets two runes
  // again, also Ada, who had dropped one.
  start(Start::START);
  EXPECT_EQ(game.state(), GAME_START);
  for (const auto& who : game.players()) EXPECT_EQ(who.runes, 2) << who.name;
}

TEST_F(RuneGameTest, endsForWhoHasLookedAway) {
  begin(kAda);
  judge(kHit, kAda);
  room.judgements.push_back({.result = {kHit}, .nextparent = kMe, .rank = 1});
  // Ada's win and the end of the game come in the same step. The last parent gets the next free
  // place, here 2, and Cleo the one after it.
  room.lastParent = kMe, room.start = Start::FINISH;
  tell({MINIGAME_FLAG::SELECT, MINIGAME_FLAG::NOTICE});
  pass(3000), pass(2000);
  EXPECT_EQ(game.state(), FINISH);
  EXPECT_EQ(places(), "2:1 1:2 3:3 ");
}

TEST_F(RuneGameTest, endsWithoutWhoIsReadyForTheNextOne) {
  join(kAda);
  room.participants[2].ready = 0;  // Cleo watches
  tell({MINIGAME_FLAG::READY});
  room.parent = kAda;
  start(Start::START);
  pass(4000);
  judge(kHit, kAda);
  // Ready during a game means ready for the next one. Cleo mustn't be counted among those still
  // playing, or Ada's win wouldn't end it.
  room.participants[2].ready = 1;
  tell({MINIGAME_FLAG::READY});
  judge(kHit, kMe, 1);
  pass(2000);
  EXPECT_EQ(game.state(), FINISH);
}

TEST_F(RuneGameTest, choosesForWhoHasNot) {
  begin(kMe);
  // A round leaves 30 seconds to choose. When they are over the game sends a call of 0 by itself,
  // and it does so only once.
  pass(29000);
  EXPECT_EQ(game.secondsLeft(), 1);
  EXPECT_FALSE(asked(PI_GuildHomeMiniGameRuna));
  pass(1000);
  EXPECT_TRUE(asked(PI_GuildHomeMiniGameRuna));
  pass(1000);
  EXPECT_FALSE(asked(PI_GuildHomeMiniGameRuna));
}

/// What befalls a game in its first round, and what is left of it.
TEST_F(RuneGameTest, survivesWhoLeaves) {
  // Ada leads and the player is parent. One leaver out of three leaves four runes and so five
  // numbers; if both go, there is no game left and the room waits for guests again.
  const struct {
    const char* what;
    std::vector<int32> leavers;
    RuneGame::State state;
    int32 calls;
    bool leads;
  } cases[] = {
      {"a child goes", {kCleo}, SELECT, 5, false},
      {"the leader goes", {kAda}, SELECT, 5, true},
      {"all go", {kAda, kCleo}, READY, 0, true},
  };
  for (const auto& [what, leavers, state, calls, leads] : cases) {
    SCOPED_TRACE(what);
    game = RuneGame(*member(kMe), member);
    room = {};
    begin(kMe);
    for (int32 uuid : leavers) leave(uuid);
    EXPECT_EQ(game.state(), state);
    EXPECT_EQ(game.calls(), calls);
    EXPECT_EQ(game.leads(), leads);
  }
}

TEST_F(RuneGameTest, givesAParentInNeedMoreTime) {
  begin(kCleo);
  // The player has already chosen as a child. Becoming parent throws that choice away, as a parent
  // has a number to say too.
  game.press();
  pass(25000);
  room.parent = kMe, room.leaderChange = Change::PARENT;
  tell({MINIGAME_FLAG::CHANGE_NOTICE});
  EXPECT_TRUE(game.isParent(game.me()));
  EXPECT_TRUE(game.canPress()) << "and chooses anew";
  // By the old clock 5 of the 30 seconds would be left; the new parent isn't held to it.
  EXPECT_EQ(game.secondsLeft(), 0);

  room.judgements.push_back({.result = {kMiss}, .nextparent = kAda});
  tell({MINIGAME_FLAG::SELECT});
  // The server is a round ahead while the result is still on show, so its new parent has to wait
  // for that round.
  room.parent = kCleo;
  tell({MINIGAME_FLAG::CHANGE_NOTICE});
  EXPECT_TRUE(game.isParent(game.me())) << "the next one begins with the next round";
  pass(4400), pass(1500);
  EXPECT_TRUE(game.isParent(*std::ranges::find(game.players(), kCleo, &RuneGame::Player::uuid)));
}

TEST_F(RuneGameTest, endsWithAPlaceForAll) {
  begin(kAda);
  judge(kHit, kAda);
  judge(kHit, kMe, 1);
  pass(2000);
  // Ada has her place before she leaves, so she stays in the list. Those still unplaced get theirs
  // from the server's FINISH, the last parent first.
  leave(kAda);
  EXPECT_EQ(places(), "2:1 1:0 3:0 ") << "who was placed stays in the result";
  room.lastParent = kMe;
  start(Start::FINISH);
  pass(3000), pass(2000);
  EXPECT_EQ(game.state(), FINISH) << "and no other round";
  EXPECT_EQ(places(), "2:1 1:2 3:3 ");
}

TEST_F(RuneGameTest, isLedOnByWhoStandsInForTheNextParent) {
  begin(kAda);
  judge(kHit, kAda), judge(kHit, kCleo, 1);
  ASSERT_EQ(game.state(), WINNER);
  // The judgement named Cleo as next parent. The notice comes later, while the winner is shown,
  // and has to win over it.
  room.parent = kMe, room.leaderChange = Change::PARENT;
  tell({MINIGAME_FLAG::CHANGE_NOTICE});
  pass(2000);
  EXPECT_TRUE(game.isParent(game.me()));
}

TEST_F(RuneGameTest, endsForTheLastOneThoughTheWinnerLeavesAtOnce) {
  begin(kAda);
  judge(kHit, kAda), judge(kHit, kCleo, 1);
  pass(2000);
  judge(kHit, kCleo);
  room.judgements.push_back({.result = {kHit}, .nextparent = kMe, .rank = 2});
  tell({MINIGAME_FLAG::SELECT});
  // Cleo goes before her second place has been shown, so she drops out of the result and the place
  // falls to the last player. Ada, placed earlier, keeps hers.
  leave(kCleo);
  pass(4400), pass(2200), pass(3000), pass(2000);
  EXPECT_EQ(game.state(), FINISH);
  EXPECT_EQ(places(), "2:1 1:2 ");
}

TEST_F(RuneGameTest, letsLateGuestsWatch) {
  room.leader = kAda, room.parent = kCleo;
  // The guest is told how things stood when they came: state 1 is the choosing, and the turn
  // becomes the round. They can't press until the server has closed that game.
  room.runeTotal = 4, room.stateThen = 1, room.turn = 3;
  room.othersThen = {{kAda, 2, 0, 1}, {kCleo, 1, 0, 1}};
  tell({MINIGAME_FLAG::ALREADY});
  EXPECT_EQ(game.state(), SELECT);
  EXPECT_EQ(game.round(), 3);
  EXPECT_FALSE(game.canPress());
  start(Start::SET);
  start(Start::NOTSTART);
  EXPECT_TRUE(game.canPress());
}

TEST_F(RuneGameTest, beginsAnewForWhoComesBetweenTwoGames) {
  room.leader = kAda, room.participants = {{kMe, 0}, {kAda, 1}, {kCleo, 1}};
  room.runeTotal = 1, room.stateThen = 2, room.turn = 5;
  room.othersThen = {{kAda, 0, 1, 1}, {kCleo, 0, 2, 1}};
  tell({MINIGAME_FLAG::ALREADY});
  EXPECT_EQ(game.state(), READY);
  // The last game's ranks, 1 for Ada and 2 for Cleo, must not show here, nor may its five turns
  // count in the new one.
  EXPECT_EQ(places(), "2:0 1:0 3:0 ") << "those of the last game";
  room.participants[0].ready = 1;
  tell({MINIGAME_FLAG::READY});
  start(Start::READY);
  start(Start::START);
  pass(4000);
  EXPECT_EQ(game.calls(), 7) << "none to six";
  EXPECT_EQ(game.round(), 1);
}

TEST_F(RuneGameTest, takesWhoStillReadsTheResultIntoTheNextGame) {
  begin(kMe);
  judge(kHit, kMe);
  judge(kHit, kAda, 1);
  pass(2000);
  for (int32 rank : {0, 2}) judge(kHit, kAda, rank);
  pass(2000);
  game.closeResult();
  ASSERT_EQ(game.question(), RuneGame::Question::Continue);
  // The next game begins before the player has answered. The question is withdrawn and they are
  // taken along, so a "no" that comes late must neither remove them nor reset the room.
  start(Start::READY);
  EXPECT_EQ(game.question(), RuneGame::Question::None);
  game.answer(false);
  EXPECT_EQ(game.state(), GAME_READY) << "a late answer throws nobody out of it";
  start(Start::START);
  pass(4000);
  EXPECT_EQ(game.calls(), 7) << "all three play";
  EXPECT_FALSE(asked(PI_ResetGuildHomeMiniGame)) << "that would end it for the others";
}

TEST_F(RuneGameTest, asksTheNextLeaderWhetherToStart) {
  join(kAda);
  start(Start::READY);
  leave(kAda);
  // Ada has left her question open. It passes to the new leader, or else the others would wait for
  // a start that nobody can give.
  EXPECT_EQ(game.question(), RuneGame::Question::Start);
  game.answer(true);
  EXPECT_TRUE(asked(PI_GuildHomeMiniGameLeaderReady, Start::START));
}

TEST_F(RuneGameTest, givesUpASilentServer) {
  room.state = GuildHomeGame::WAIT;
  pass(59000);
  EXPECT_EQ(game.state(), ENTRY);
  pass(1000);
  // The minute is full with the step before; this one takes no time, but gives the game another
  // chance to act on it.
  pass(0);
  EXPECT_EQ(game.state(), GAME_END);
}

}  // namespace
}  // namespace morva
