// The guessing game of a guild's home, as one player sees it. Everybody holds two runes and raises
// some of them; the parent of the round says how many will be up, and drops one for being right.
// Who has none left is placed. The server judges. Notices and milliseconds go in here, requests and
// lines come out.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/math/color.h"
#include "net/packets/minigame.h"
#include "net/send.h"
#include "state/minigame.h"

namespace morva {

class RuneGame {
 public:
  /// The server knows them by these numbers.
  enum State : int32 {
    ENTRY = 0,
    READY = 1,
    SELECT = 2,
    JUDGE = 3,
    RESULT = 4,
    FINISH = 5,
    GAME_END = 6,
    WINNER = 8,
    GAME_READY = 9,
    GAME_START = 10,
    GAME_FINISH = 11,
    ERROR = 99
  };
  static constexpr int32 START_MEMBERS = 2, ROOM_SIZE = 10, NO_CALL = -1;
  enum Side : int32 { LEFT = 1, RIGHT = 2 };  // of the runes that are up

  struct Player {
    int32 uuid = 0;
    std::string name;
    int32 level = 0;
    int32 runes = 2;
    int32 rank = 0;        // 0 until placed
    bool isReady = false;  // else they watch
    bool hasChosen = false;
    int32 side = 0;
    bool hasLeft = false;  // with a place, which stays in the result
  };
  struct Request {
    Sent id;
    int32 value = 0;
    int32 call = 0, side = 0;  // of a choice
  };
  struct Line {
    int32 type;  // of the message log
    std::string text;
  };
  enum class Question { None, Start, Continue };

  /// `member` tells of those whom the player may know; nobody else is shown.
  using Member = std::function<std::optional<Player>(int32 uuid)>;
  RuneGame(Player me, Member member);

  /// What the server has told since, and how long that is.
  void advance(int32 milliseconds, uint32 news, GuildHomeGame& room);

  // ---- What the player does
  /// Is ready, or not; lets the game begin; or has chosen.
  void press();
  bool canPress() const;
  void toggle(Side rune);
  void call(int32 number) {
    if (canPress()) _call = number;
  }
  void handOver(int32 heir);
  void answer(bool yes);  // question()
  void closeResult();
  void leave() { change(GAME_END); }

  // ---- What shows
  State state() const { return _state; }
  Question question() const { return _question; }
  const std::vector<Player>& players() const { return _players; }
  const Player& me() const { return *find(_me); }
  /// Or may have: the server's answer can be late.
  bool hasJoined() const { return _hasJoined; }
  bool leads() const { return _leader == _me; }
  bool isLeader(const Player& who) const { return _leader == who.uuid; }
  bool isParent(const Player& who) const { return _parent == who.uuid; }
  /// The parent can say any number below it.
  int32 calls() const { return _total; }
  int32 called() const { return _call; }
  int32 side() const { return _side; }
  int32 round() const { return _round; }
  /// How high one of the player's own runes is: 0, unless it is the one that being right costs,
  /// which leaps up, 1 at the most, before it is gone. None: they hold no such rune.
  std::optional<float> heightOf(Side rune) const;
  int32 secondsLeft() const;  // to choose; 0 as long as there is time
  std::string message() const;
  Color messageColor() const;

  std::vector<Request> requests;
  std::vector<Line> lines;

 private:
  struct Step;
  static const Step& stepOf(State state);
  void change(State next);

  void beginReady();
  void beginGameReady();
  void beginGameStart();
  void countRunes();
  void passGameStart();
  void beginSelect();
  void passSelect();
  void passJudge();
  void passResult();
  bool settle();
  void passWinner();
  void passGameFinish();
  void endFinish();
  void beginError() { say(true, "minigame_error"); }

  void takeJudgements(GuildHomeGame& room);
  void takeChoices(GuildHomeGame& room);
  void takePlayers(const GuildHomeGame& room);
  void takeLeavers(GuildHomeGame& room);
  void takeLateComer(const GuildHomeGame& room);
  void takeChange(const GuildHomeGame& room);
  void takeLeader(const GuildHomeGame& room);
  void takeParent(int32 parent);
  void takeStart(GuildHomeGame& room);
  void joinOthers(const GuildHomeGame& room);

  void request(Sent id, int32 value = 0) { requests.push_back({id, value}); }
  template <class... Args>
  void say(bool isError, const char* key, const Args&... arguments);

  Player* find(int32 uuid);
  const Player* find(int32 uuid) const { return const_cast<RuneGame*>(this)->find(uuid); }
  std::string nameOf(int32 uuid) const;
  int32 readyPlayers() const;
  void place(Player& who, int32 rank = 0);
  void arrange();
  void reset();
  void breakOff();
  void beginAnew();
  void choose();
  void watchNoMore();
  std::string judgement() const;
  /// What came of the round is good for the player, or for whom they watch.
  bool isGood() const;

  Member _member;
  int32 _me;
  std::vector<Player> _players;  // as they are listed
  std::vector<int32> _order;     // in which they are parents
  int32 _leader = 0, _parent = 0, _nextParent = 0;
  State _state = ENTRY;
  Question _question = Question::None;
  // Milliseconds: in this state, for an answer, and since the server was told that one is here
  int32 _time = 0, _waiting = 0, _silence = 0;
  int32 _total = 0, _round = 1, _call = NO_CALL, _side = 0;
  bool _hasJoined = true, _hasChosen = false;
  bool _watches = false;  // a game that began without the player
  bool _isOrderAsked = false, _isEnding = false;
  GuildHomeMiniGameChoiceRunaPacketRes _judgement;
};

}  // namespace morva
