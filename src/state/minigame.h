// The game that is played in a guild's home: in each turn all choose a rune, and one is the parent.
#pragma once
#include <map>
#include <vector>

#include "net/packets/minigame.h"

namespace morva {

enum class MINIGAME_FLAG : int32 {
  ENTRY = 0x1,
  READY = 0x2,
  SELECT = 0x4,
  FINISH = 0x8,
  NOTICE = 0x10,
  QUIT = 0x20,
  CAPACITY_OVER = 0x40,
  ALREADY = 0x80,
  CHANGE_NOTICE = 0x100,
  MIDWAY_SELECT = 0x200,
  PARENTLIST = 0x400,
  FAIL = 0x8000,
};

struct GuildHomeGame {
  enum STATE : int32 { NONE = 0, WAIT = 1, SUCCESS = 2, REFUSED = 153 };
  int32 state = NONE;  // of the last request

  struct Participant {
    int32 uuid;
    int16 ready;
    bool operator==(const Participant&) const = default;
  };
  std::vector<Participant> participants;  // in the order in which they came
  std::vector<int32> leavers;             // until the game has taken them: they may be back by then
  bool madeTheRoom = false;               // the player did
  int32 leader = 0;
  int32 leaderChange = 0;      // ChangeGuildHomeMiniGameLeaderPacket's
  std::vector<int32> parents;  // in their order
  int32 parent = 0;            // of this turn

  // How the game goes
  int32 start = 0;  // GuildHomeMiniGameInitialPreparationPacket's
  int32 turn = 0;
  bool emergency = false;
  std::map<int32, int32> runes;  // which of them are up, until the game has taken them
  bool allHaveChosen = false;
  std::vector<GuildHomeMiniGameChoiceRunaPacketRes> judgements;  // until the game has taken them
  int32 lastParent = 0, rank = 0;                                // once it has ended

  // For a player who came late
  int32 runeTotal = 0, stateThen = 0;
  std::vector<ParticipationRunaPacket> othersThen;

  /// Who isn't here yet comes in.
  void setReady(int32 uuid, int16 ready);
  /// The first of the others leads then, if need be.
  void leave(int32 uuid);
  /// The next game begins with the same people.
  void restart();

  void atLogin() {}
};

}  // namespace morva
