/*
 * Plays one player's side of the game as a state machine. advance() first works off the server's
 * notices, which may change the state, then adds the passed time and runs the timed step of the
 * current state. What the player does mostly queues a request, and the notice that answers it
 * moves the game on. change() is the one way from state to state and runs the hooks listed in
 * stepOf(). A _total above 0 marks a game in progress, which sorting, leaving and joining go by.
 * Requests and log lines are only appended to here.
 */
#include "features/minigame/rune_game.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <numbers>
#include <tuple>

#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "ui/log/message_types.h"

namespace morva {
namespace {

constexpr int32 kGuideLine = 4000;  // milliseconds for each of two that take turns

using Start = GuildHomeMiniGameInitialPreparationPacket;

bool isHit(const GuildHomeMiniGameChoiceRunaPacketRes& judgement) {
  return judgement.result.result == GuildHomeMiniGameChoiceRunaPacketRes::SUCCESS;
}
// Still in play: watchers, the placed and those who have left all fail this.
bool isUnplaced(const RuneGame::Player& who) { return who.isReady && !who.rank && !who.hasLeft; }

}  // namespace

// The player's own entry goes in first and stays: takeLeavers() keeps it and never marks it as
// hasLeft. me() and choose() rely on this and dereference find(_me) unchecked.
RuneGame::RuneGame(Player me, Member member)
    : _member(std::move(member)), _me(me.uuid), _players{std::move(me)} {
  request(PI_GuildHomeMiniGameState, ENTRY);
}

template <class... Args>
void RuneGame::say(bool isError, const char* key, const Args&... arguments) {
  lines.push_back({isError ? MSG_ERROR : MSG_INFO, getRString(key, arguments...)});
}

// ---- Its states

struct RuneGame::Step {
  State state;
  // Runs after the state, clock and question are set, so it may ask a question of its own.
  void (RuneGame::*begin)() = nullptr;
  void (RuneGame::*pass)() = nullptr;
  // Runs while _state is still the old one; leaving for GAME_END skips it.
  void (RuneGame::*end)() = nullptr;
};

const RuneGame::Step& RuneGame::stepOf(State state) {
  static constexpr Step kSteps[] = {
      {ENTRY},
      {READY, &RuneGame::beginReady},
      {GAME_READY, &RuneGame::beginGameReady},
      {GAME_START, &RuneGame::beginGameStart, &RuneGame::passGameStart},
      {SELECT, &RuneGame::beginSelect, &RuneGame::passSelect},
      {JUDGE, {}, &RuneGame::passJudge},
      {RESULT, {}, &RuneGame::passResult},
      {WINNER, {}, &RuneGame::passWinner},
      {GAME_FINISH, {}, &RuneGame::passGameFinish},
      {FINISH, {}, {}, &RuneGame::endFinish},
      {ERROR, &RuneGame::beginError, &RuneGame::leave},
      {GAME_END},
  };
  // The result of the search is not checked, so each State needs a row in the table.
  return *std::ranges::find(kSteps, state, &Step::state);
}

/// A question closes with its state. Who leaves ends nothing for the others.
void RuneGame::change(State next) {
  // Entering the current state again does nothing: the clock runs on and no hook is called.
  // Callers such as takeStart() have to do the rest themselves.
  if (next == _state) return;
  if (next != GAME_END) {
    if (leads()) request(PI_GuildHomeMiniGameState, next);
    if (const auto end = stepOf(_state).end) (this->*end)();
  }
  _state = next;
  _time = 0;
  _question = Question::None;
  if (const auto begin = stepOf(next).begin) (this->*begin)();
  arrange();
}

void RuneGame::beginReady() {
  _total = 0;
  std::erase_if(_players, [](auto& who) { return who.hasLeft; });
  if (auto* leader = find(_leader)) leader->isReady = true;
}

void RuneGame::beginGameReady() {
  if (!leads()) return;
  if (readyPlayers() < START_MEMBERS)
    request(PI_GuildHomeMiniGameLeaderReady, Start::NOTSTART);
  else
    _question = Question::Start;
}

/// Who has missed that the leader was asked, begins all the same.
void RuneGame::beginGameStart() {
  _isOrderAsked = _isEnding = false;
  countRunes();
}

void RuneGame::countRunes() {
  // Starts at 1 so that _total is one above the sum of the runes, the exclusive limit of what a
  // parent can call: two players with 2 each give 5, so calls go from 0 to 4.
  _total = 1;
  for (const auto& who : _players)
    if (who.isReady) _total += who.runes;
}

void RuneGame::passGameStart() {
  constexpr int32 kOrderIsDue = 3000, kLength = 4000;
  // The flag comes after the time test, or it would be used up on the first tick. It keeps the
  // request to one per start.
  if (_time >= kOrderIsDue && !std::exchange(_isOrderAsked, true) && leads())
    request(PI_GuildHomeMiniGameParent);
  if (_time >= kLength) change(SELECT);
}

void RuneGame::beginSelect() {
  if (_nextParent) _parent = std::exchange(_nextParent, 0);
  // Never falls here: a late comer has the round from the server while _judgement is still empty.
  _round = std::max(_round, _judgement.glancecount);
  _call = NO_CALL, _side = 0, _hasChosen = false;
  for (auto& who : _players) who.hasChosen = false, who.side = 0;
}

void RuneGame::passSelect() {
  constexpr int32 kLength = 30000;
  if (_time >= kLength && !_hasChosen) choose();
}

void RuneGame::passJudge() {
  // The last word of judgement() appears at 3600, so the full sentence stands for 800 ms.
  constexpr int32 kLength = 4400;
  if (_time >= kLength) change(RESULT);
}

/// The winner may have left meanwhile; nobody judges a round of the last one.
void RuneGame::passResult() {
  constexpr int32 kMiss = 1500, kHit = 2200;
  if (_time < (isHit(_judgement) ? kHit : kMiss)) return;
  // The rune is taken only as RESULT ends, because heightOf() needs the old count to let the right
  // one leap.
  if (settle()) return change(WINNER);
  change(std::ranges::count_if(_players, isUnplaced) > 1 ? SELECT : GAME_FINISH);
}

/// Being right costs the parent a rune. True when it was the last one.
bool RuneGame::settle() {
  auto* parent = find(_parent);
  const bool isShown = _state == JUDGE || _state == RESULT;
  // The state test keeps a judgement from being charged twice, as the callers leave JUDGE and
  // RESULT right after this.
  if (!isShown || !isHit(_judgement) || !parent || !isUnplaced(*parent)) return false;
  --parent->runes, --_total;
  if (parent->runes > 0) return false;
  place(*parent, _judgement.rank);
  return true;
}

/// Who is left alone takes the next place.
void RuneGame::passWinner() {
  constexpr int32 kLength = 2000;
  if (_time < kLength) return;
  // Counted before the last place is given: when one of two players has won, left is 1, the other
  // is placed and the game goes to FINISH. _isEnding finishes it even with more left.
  const auto left = std::ranges::count_if(_players, isUnplaced);
  if (left == 1) place(*std::ranges::find_if(_players, isUnplaced));
  change(left > 1 && !_isEnding ? SELECT : FINISH);
}

/// The server has ended the game: the last parent, or who comes first, takes the next place.
void RuneGame::passGameFinish() {
  constexpr int32 kLength = 3000;
  if (_time < kLength) return;
  auto next = std::ranges::find(_players, _parent, &Player::uuid);
  if (next == _players.end() || !isUnplaced(*next))
    next = std::ranges::find_if(_players, isUnplaced);
  if (next == _players.end()) return change(FINISH);
  place(*next);
  // message() names the winner by _parent. The iterator must be read before change(), which sorts
  // the list.
  _parent = next->uuid;
  change(WINNER);
}

void RuneGame::endFinish() {
  reset();
  _watches = false;
}

// ---- What the server tells

void RuneGame::advance(int32 milliseconds, uint32 news, GuildHomeGame& room) {
  constexpr int32 kPatience = 60000, kSignOfLife = 1000;
  using enum MINIGAME_FLAG;
  const auto has = [=](MINIGAME_FLAG flag) { return bool(news & uint32(flag)); };
  // The late comer's view goes first: it gives up when others are listed already, and
  // takePlayers() would list them.
  if (has(ALREADY)) takeLateComer(room);
  if (has(ENTRY) || has(MINIGAME_FLAG::READY) || has(ALREADY)) takePlayers(room);
  if (has(ENTRY) && _state != State::FINISH) {
    takeLeader(room);
    change(State::READY);
  }
  if (has(CHANGE_NOTICE)) takeChange(room);
  if (has(QUIT)) takeLeavers(room), takePlayers(room);
  if (has(PARENTLIST)) {
    _order = room.parents;
    if (room.emergency) _round = room.turn, arrange();
  }
  if (has(NOTICE)) takeStart(room);
  if (has(MINIGAME_FLAG::SELECT)) takeJudgements(room);
  if (_state == State::ENTRY && (has(FAIL) || has(CAPACITY_OVER))) _hasJoined = false;
  if (has(CAPACITY_OVER)) {
    say(true, "minigame_capacity_over");
    change(GAME_END);
  }

  _time += milliseconds;
  _waiting = room.state == GuildHomeGame::WAIT ? _waiting + milliseconds : 0;
  if (has(FAIL) || _waiting >= kPatience) change(ERROR);
  if (_state == GAME_END) return;
  if ((_silence += milliseconds) >= kSignOfLife) {
    _silence = 0;
    request(PI_GuildHomeMiniGameSurvivalCheck);
  }
  if (const auto pass = stepOf(_state).pass) (this->*pass)();
  // Choices for the new round have waited in the room until now, since beginSelect() would have
  // wiped them.
  if (_state == State::SELECT) takeChoices(room);  // others may have begun the round before
}

/// Who has looked away for a while gets more than one.
void RuneGame::takeJudgements(GuildHomeGame& room) {
  for (const auto& judgement : std::exchange(room.judgements, {})) {
    // Plays out what the last judgement left open. With two waiting, the second pass first charges
    // the parent for the first, then change(SELECT) brings in the next parent before JUDGE begins
    // again.
    settle();
    change(SELECT);
    _judgement = judgement;
    _nextParent = judgement.nextparent;
    change(JUDGE);
  }
  takeChoices(room);
}

void RuneGame::takeChoices(GuildHomeGame& room) {
  for (const auto& [uuid, side] : std::exchange(room.runes, {}))
    if (auto* who = find(uuid)) who->hasChosen = true, who->side = side;
}

/// The server's word on who is ready counts until the first round: in a game that others have left
/// behind already, it would be about the next one. A leader who plays needs none.
void RuneGame::takePlayers(const GuildHomeGame& room) {
  const bool isOpen =
      _state == ENTRY || _state == READY || _state == GAME_READY || _state == GAME_START;
  for (const auto& [uuid, ready] : room.participants) {
    if (auto* known = find(uuid)) {
      known->hasLeft = false;
      if (isOpen) known->isReady = ready == 1 || (uuid == room.leader && known->isReady);
      continue;
    }
    auto who = _member(uuid);
    if (!who) continue;
    who->isReady = ready == 1 && isOpen;
    _players.push_back(*who);
    if (_state != ENTRY) say(false, "minigame_join_member", who->name);
  }
  arrange();
}

/// Who has come back since only watches.
void RuneGame::takeLeavers(GuildHomeGame& room) {
  const auto leavers = std::exchange(room.leavers, {});
  std::vector<Player> stay;
  for (auto who : _players) {
    const bool isHere =
        !std::ranges::count(leavers, who.uuid) &&
        std::ranges::count(room.participants, who.uuid, &GuildHomeGame::Participant::uuid) > 0;
    // One who has left already is kept for the result and must not be announced or subtracted
    // again.
    if (isHere || who.uuid == _me || who.hasLeft) {
      stay.push_back(who);
      continue;
    }
    say(false, "minigame_quit_member", who.name);
    // The limit for calls falls with the runes that are gone: three players with 2 each make 7,
    // and 5 once one has left.
    if (who.isReady && _total > 0) _total -= who.runes;
    std::erase(_order, who.uuid);
    who.hasLeft = true;
    if (who.rank) stay.push_back(who);
  }
  _players = std::move(stay);
  if (room.leader != _leader) takeLeader(room);
  // If takeLeader() has broken off already, _total is 0 and this does not do it twice. In FINISH
  // the result stays up.
  if (_total > 0 && readyPlayers() < START_MEMBERS && _state != FINISH) breakOff();
  arrange();
}

/// The player watches what has begun already.
void RuneGame::takeLateComer(const GuildHomeGame& room) {
  if (_players.size() > 1 || _state == FINISH) return;
  _watches = true;
  _leader = room.leader, _parent = room.parent;
  _total = room.runeTotal, _round = room.turn;
  for (const auto& other : room.othersThen)
    if (auto who = _member(other.participantUuid); who && who->uuid != _me) {
      who->runes = std::max(other.participantLuna, 0);
      who->rank = other.participantRank;
      who->isReady = other.participantFlag == 1;
      _players.push_back(*who);
    }
  say(false, "minigame_restricted_operations");
  constexpr State kStates[] = {GAME_READY, SELECT, READY};
  // The index 0 stands for GAME_READY, 1 for SELECT and 2 for READY; one outside the table, such
  // as 3, counts as SELECT.
  const bool isKnown = room.stateThen >= 0 && size_t(room.stateThen) < std::size(kStates);
  const State now = isKnown ? kStates[room.stateThen] : SELECT;
  if (now == READY) reset();  // the others still read how the last game went
  change(now);
}

void RuneGame::takeChange(const GuildHomeGame& room) {
  using enum ChangeGuildHomeMiniGameLeaderPacket::CHANGE;
  const int32 what = room.leaderChange;
  if (what == LEADER || what == BOTH || what == TRANSFAR_LEADER) {
    const std::string before = nameOf(_leader);
    takeLeader(room);
    what == TRANSFAR_LEADER ? say(false, "minigame_transfer_leader", nameOf(_leader))
                            : say(false, "minigame_change_leader", before, nameOf(_leader));
    if (_state == READY) {
      watchNoMore();
      if (leads()) request(PI_GuildHomeMiniGameState, READY);
    }
  }
  if (what == PARENT || (what == BOTH && _total > 0)) takeParent(room.parent);
  arrange();
}

void RuneGame::takeLeader(const GuildHomeGame& room) {
  const bool isNew = std::exchange(_leader, room.leader) != room.leader;
  const bool isIdle = _state == ENTRY || _state == READY;
  if (auto* leader = find(_leader); leader && isIdle) leader->isReady = true;
  if (!leads() || isIdle || _state == FINISH) return;
  if (readyPlayers() < START_MEMBERS) {
    say(true, "minigame_forced_termination");
    return breakOff();
  }
  // beginGameReady() passed this player by while they did not lead, so the question is asked here.
  if (isNew && _state == GAME_READY) _question = Question::Start;  // the last leader's is gone
}

/// Who becomes the parent in the middle of a round has more time, and chooses anew.
void RuneGame::takeParent(int32 parent) {
  constexpr int32 kMore = 15000;
  // The round on show is still the old parent's: settle(), heightOf() and the messages look at
  // _parent. The new one waits for beginSelect().
  if (_state == JUDGE || _state == RESULT || _state == WINNER) {
    _nextParent = parent;
    return;
  }
  const std::string before = nameOf(_parent);
  _parent = parent;
  auto* who = find(parent);
  if (!who) return;
  say(false, "minigame_change_parent", before, who->name);
  if (_state != SELECT) return;
  say(false, "minigame_parent_extended_time");
  who->hasChosen = false;
  if (parent != _me) return;
  if (_hasChosen) say(false, "minigame_parent_extended_select");
  _hasChosen = false, _side = 0;
  // Gives back up to 15 of the 30 seconds: at 20000 the clock returns to 5000 and 25 seconds are
  // left; at 10000 it stops at 0.
  _time = std::max(_time - kMore, 0);
}

void RuneGame::takeStart(GuildHomeGame& room) {
  switch (room.start) {
    case Start::READY:
      joinOthers(room);
      return change(GAME_READY);
    case Start::START:
      joinOthers(room);
      _parent = room.parent;
      change(GAME_START);
      // The leader went to GAME_START in answer(), so change() does nothing for them. The runes
      // are counted again from what is known now.
      return countRunes();
    case Start::NOTSTART:
      if (!leads()) say(false, "minigame_child_not_gamestart");
      _watches = false;
      return change(READY);
    case Start::STOP:
      say(true, "minigame_suspend_one");
      _watches = false;
      // beginReady() neither gives runes back nor clears places, so a stopped game needs the full
      // reset.
      reset();
      return change(READY);
    case Start::SET:
      return watchNoMore();
    case Start::FINISH:
      if (_state == ENTRY || _state == READY) return;
      // Must come before _parent changes, since settle() charges the parent of the judged round.
      // The second settle() is for the last judgement, whose RESULT will not run out by itself any
      // more.
      takeJudgements(room), settle();  // no round is left to show
      _isEnding = true;
      _parent = room.lastParent;
      return change(GAME_FINISH);
    default:
      return;
  }
}

/// Whoever still reads the last result, or has missed it, takes part in the next game, too.
void RuneGame::joinOthers(const GuildHomeGame& room) {
  // A total left over means the last game never ended here. The leader is exempt, having counted
  // the runes in answer() before the notice of START arrives.
  const bool hasMissedIt = _total > 0 && !leads();
  if (_state != FINISH && !hasMissedIt) return;
  endFinish();
  change(State::READY), takePlayers(room);
}

void RuneGame::watchNoMore() {
  if (std::exchange(_watches, false)) say(false, "minigame_remove_restriction");
}

// ---- What the player does

bool RuneGame::canPress() const {
  // toggle() and call() go by this, too, so an open question or a choice already made locks the
  // runes and the number.
  if (_watches || _question != Question::None) return false;
  return _state == READY || (_state == SELECT && !_hasChosen && isUnplaced(me()));
}

void RuneGame::press() {
  if (!canPress()) return;
  if (_state == SELECT) {
    if (_parent == _me && _call == NO_CALL) return say(true, "minigame_notselect_runa");
    return choose();
  }
  if (!leads()) return request(PI_GuildHomeMiniGameReady, !me().isReady);
  if (readyPlayers() < START_MEMBERS) return say(true, "minigame_not_gameready");
  request(PI_GuildHomeMiniGameLeaderReady, Start::READY);
}

void RuneGame::toggle(Side rune) {
  const bool holds = me().runes >= (rune == LEFT ? 2 : 1);
  // Works on the bits: from 0, LEFT gives 1, RIGHT then 3, and LEFT again 2.
  if (_state == SELECT && canPress() && holds) _side ^= rune;
}

/// A parent who has said nothing says 0; who watches sends something, too.
void RuneGame::choose() {
  find(_me)->side = _side;
  const int32 call = _parent == _me ? std::max(_call, 0) : NO_CALL;
  requests.push_back({PI_GuildHomeMiniGameRuna, std::popcount(uint32(_side)), call, _side});
  _hasChosen = true;
}

void RuneGame::handOver(int32 heir) {
  if (_state != READY || !leads()) return;
  if (heir == _me) return say(true, "minigame_not_transfer");
  request(PI_ChangeGuildHomeMiniGameLeader, heir);
}

void RuneGame::answer(bool yes) {
  const auto question = std::exchange(_question, Question::None);
  if (question == Question::Continue) {
    beginAnew();
    // Has to follow beginAnew(), as leaving FINISH resets everybody but the leader to not ready.
    find(_me)->isReady = yes;
    return request(PI_GuildHomeMiniGameReady, yes);
  }
  if (question != Question::Start) return;
  // Counted again, because players may have left while the question stood.
  const bool isEnough = readyPlayers() >= START_MEMBERS;
  if (yes && !isEnough) say(true, "minigame_forced_termination");
  if (yes && isEnough) change(GAME_START);
  request(PI_GuildHomeMiniGameLeaderReady, yes && isEnough ? Start::START : Start::NOTSTART);
}

void RuneGame::closeResult() {
  if (_state != FINISH) return;
  if (leads() || _watches) return beginAnew();
  _question = Question::Continue;
}

/// Only for who closes the result: when the next game has begun meanwhile, a reset would end it.
void RuneGame::beginAnew() {
  change(READY);
  request(PI_ResetGuildHomeMiniGame);
  if (!leads()) return;
  request(PI_GuildHomeMiniGameReady, 1);
  request(PI_GuildHomeMiniGameLeaderReady, Start::SET);
}

// ---- Who is in it

RuneGame::Player* RuneGame::find(int32 uuid) {
  // The pointer goes into _players, so adding, erasing or sorting can make it stale or point to
  // somebody else.
  const auto found = std::ranges::find(_players, uuid, &Player::uuid);
  return found == _players.end() ? nullptr : &*found;
}

std::string RuneGame::nameOf(int32 uuid) const {
  if (const auto* who = find(uuid)) return who->name;
  const auto member = _member(uuid);
  return member ? member->name : "";
}

int32 RuneGame::readyPlayers() const {
  // The placed still count, so a game is not broken off just because players run out of runes.
  return int32(
      std::ranges::count_if(_players, [](auto& who) { return who.isReady && !who.hasLeft; }));
}

/// Without a rank of the server's it is the next one. That of who has left counts, too.
void RuneGame::place(Player& who, int32 rank) {
  who.runes = 0;
  // With places 1 and 2 given, the next is 3; with none, 1.
  who.rank = rank ? rank : std::ranges::max(_players, {}, &Player::rank).rank + 1;
}

/// Between games the leader comes first; then who is placed, and the others as they are parents.
void RuneGame::arrange() {
  const bool isGame = _total > 0;
  std::ranges::stable_sort(_players, {}, [&](const Player& who) {
    if (!isGame) return std::tuple(int(who.uuid != _leader), 0l);
    if (who.rank) return std::tuple(0, long(who.rank));
    // Order of the groups: placed, playing, watching. Who is missing from _order gets its length
    // as key and so comes last in their group.
    return std::tuple(who.isReady ? 1 : 2, std::ranges::find(_order, who.uuid) - _order.begin());
  });
}

void RuneGame::reset() {
  std::erase_if(_players, [](auto& who) { return who.hasLeft; });
  for (auto& who : _players) {
    who.runes = 2, who.rank = who.side = 0, who.hasChosen = false;
    who.isReady = who.uuid == _leader;
  }
  _order.clear();
  _parent = _nextParent = _total = 0;
  _round = 1;
  // Otherwise beginSelect() would lift the next game's round to the old glancecount.
  _judgement = {};
}

/// There are too few players left.
void RuneGame::breakOff() {
  reset();
  _watches = false;
  request(PI_ResetGuildHomeMiniGame);
  change(READY);
}

// ---- What shows

int32 RuneGame::secondsLeft() const {
  constexpr int32 kFrom = 20000, kLast = 25000;
  if (_state != SELECT || _time < kFrom) return 0;
  // Stays at 10 for five seconds, then counts down: 5 at 25000, 4 at 26000, 0 at 30000, when
  // passSelect() chooses.
  return _time < kLast ? 10 : std::max(5 - (_time - kLast) / 1000, 0);
}

std::optional<float> RuneGame::heightOf(Side rune) const {
  constexpr int32 kLeap = 1300;
  const bool isRound = _state == SELECT || _state == JUDGE || _state == RESULT;
  if (!isRound || !isUnplaced(me()) || me().runes < (rune == LEFT ? 2 : 1)) return {};
  // Of two runes LEFT is lost, of one RIGHT, in line with toggle(). The count is still the old
  // one, because settle() waits for the end of RESULT.
  const bool isLost = _state == RESULT && isHit(_judgement) && _parent == _me &&
                      rune == (me().runes > 1 ? LEFT : RIGHT);
  if (!isLost) return 0.f;
  if (_time >= kLeap) return {};
  // Half a sine wave: 0 at the start, 1 at 650 ms, nearly back to 0 at 1300.
  return std::sin(std::numbers::pi_v<float> * float(_time) / kLeap);
}

/// It grows word by word.
std::string RuneGame::judgement() const {
  const struct {
    int32 from;
    std::string word;
  } kWords[] = {
      {250, getRString("minigame_judge_runa") + " "},
      {650, getRString("minigame_judge_runa") + " "},
      {1050, AddTextColorTag(std::to_string(_judgement.parentSelect), COLOR_CHECK) + " "},
      {1900, getRString("vendor_total") + " "},
      {3600, AddTextColorTag(std::to_string(_judgement.choiceruna),
                             isHit(_judgement) ? COLOR_CHECK : COLOR_ERROR)},
  };
  std::string text;
  for (const auto& [from, word] : kWords)
    if (_time >= from) text += word;
  return text;
}

std::string RuneGame::message() const {
  const bool isParent = _parent == _me, plays = isUnplaced(me());
  switch (_state) {
    case READY:
      return getRString(leads()                  ? "minigame_introduce_room_leader"_text
                        : _time / kGuideLine % 2 ? "minigame_introduce_room_spectator"_text
                                                 : "minigame_introduce_room"_text);
    case GAME_READY:
      return leads() ? "" : getRString("minigame_child_gameready");
    case GAME_START:
      return _time < 3000 ? std::to_string(3 - _time / 1000) : getRString("minigame_gamestart");
    case SELECT:
      if (plays && isParent) return getRString("minigame_introduce_parent_runa");
      return getRString(me().rank ? "minigame_Winner_GameWatch"_text
                        : !plays  ? "minigame_GameWatch"_text
                                  : "minigame_introduce_runa"_text) +
             "\n" + getRString("minigame_nowparent", nameOf(_parent));
    case JUDGE:
      return judgement();
    case RESULT:
      if (isParent || !plays)
        return getRString(isGood() ? "minigame_parent_judge_good"_text
                                   : "minigame_parent_judge_miss"_text);
      return getRString(isGood() ? "minigame_child_judge_good"_text
                                 : "minigame_child_judge_block_failure"_text);
    case WINNER:
      if (const auto* who = find(_parent))
        return getRString("minigame_winner", who->name, who->rank);
      return "";
    case GAME_FINISH:
      return getRString("minigame_finish_game");
    default:
      return "";
  }
}

// A hit is good for the parent and for those who watch, a miss for those who play against the
// parent: for them false == false.
bool RuneGame::isGood() const { return isHit(_judgement) == (_parent == _me || !isUnplaced(me())); }

/// Lines that take turns fade over into one another.
Color RuneGame::messageColor() const {
  constexpr int32 kFade = 600;
  if (_state == RESULT) return Color::argb(isGood() ? COLOR_LIMEGREEN : COLOR_SCARLET);
  const Color plain = Color::argb(COLOR_WHITE);
  if (_state != READY || leads()) return plain;
  // edge is the distance to the nearer end of a line: at 300 or 3700 ms it is 300, so the alpha is
  // 0.5; from 600 to 3400 the line is fully visible.
  const int32 since = _time % kGuideLine, edge = std::min(since, kGuideLine - since);
  return plain.withAlpha(std::min(float(edge) / kFade, 1.f));
}

}  // namespace morva
