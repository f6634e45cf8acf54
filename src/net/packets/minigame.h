// The game that is played in a guild's home.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// Somebody in the room is ready, or not any more. Received as 0x2043.
struct GuildHomeMiniGameParticipantPacket {
  int32 avatarUuid{};
  int16 flag{};  // whether ready
};

/// All who are in the room. Received as 0x2045.
struct GuildHomeMiniGameParticipantListPacket {
  std::vector<GuildHomeMiniGameParticipantPacket> array;
};

/// The player joins a room. Sent as 0x2040.
struct JoinGuildHomeMiniGamePacket {
  int32 avataruuid{};
  int32 roomid{};
};

/// How joining a room went. Received as 0x2040.
struct JoinGuildHomeMiniGamePacketRes {
  enum JOIN {
    LOGIN_OK = 0,
    LOGIN_NG = 1,
    CREATE_OK = 2,
    CREATE_NG = 3,
    AlREADY_START = 98,
    CAPACITY_OVER = 99,
  };

  ResultPacket result;  // JOIN
  int32 leaderuuid{};
  GuildHomeMiniGameParticipantListPacket packet;
};

/// The leader starts the game. Sent as 0x2044.
struct GuildHomeMiniGameInitialPreparationPacket {
  enum GAME {
    STAY = -1,
    READY = 0,
    START = 1,
    NOTSTART = 2,
    STOP = 3,
    SET = 4,
    FINISH = 5,
  };

  ResultPacket result;  // GAME
  int32 uuid{};         // the parent, in an answer
  int32 rank{};         // the player's, once it is FINISH
};

/// How the game stands. Received as 0x2044.
struct GuildHomeMiniGameInitialPreparationPacketRes {
  GuildHomeMiniGameInitialPreparationPacket result;
  GuildHomeMiniGameParticipantListPacket list;
};

struct NoticeGuildHomeMiniGameLeaderReadyPacket {
  enum RET { ERROR = -1, STAY = 0, GAMESTART = 1, SELECTRUNA = 2 };

  ResultPacket result;  // RET
};

/// The player chooses. Sent as 0x2042.
struct GuildHomeMiniGameChoiceRunaPacket {
  int32 runa{};
  int32 parentSelect{};
  int32 sideruna{};
};

/// Somebody chose; or all did, and this is how the turn ends. Received as 0x2042.
struct GuildHomeMiniGameChoiceRunaPacketRes {
  enum CHOICE { SUCCESS = 0, FAILURE = 1, STAY = 2 };

  ResultPacket result;  // CHOICE: STAY waits for others
  int32 choiceruna{};
  int32 parentSelect{};
  int32 nextparent{};
  int32 rank{};
  int32 selectuuid{};  // who chose
  int32 sideruna{};
  int32 glancecount{};
};

struct ParticipationRunaPacket {
  int32 participantUuid{};
  int32 participantLuna{};
  int32 participantRank{};
  int16 participantFlag{};
};

struct ParticipationRunaPacketListPacket {
  std::vector<ParticipationRunaPacket> array;
};

/// A game that the player joins late. Received as 0x2046.
struct MidwayParticipationPacket {
  int32 totalruna{};
  int32 nowParent{};
  int32 nowLeader{};
  int32 nowState{};
  int32 nowglancecount{};
  ParticipationRunaPacketListPacket participant;
};

/// Somebody leaves the room. Received as 0x2041.
struct QuitGuildHomeMiniGamePacketRes {
  enum QUIT { OK = 0, NG = 1 };

  ResultPacket result;  // QUIT
  int32 quituuid{};
  ParticipationRunaPacketListPacket nowdata;  // those who stay
};

/// Another parent or leader. Received as 0x2047.
struct ChangeGuildHomeMiniGameLeaderPacket {
  enum CHANGE { NONE = -1, PARENT = 0, LEADER = 1, BOTH = 2, TRANSFAR_LEADER = 3 };

  ResultPacket result;  // CHANGE
  int32 leaderuuid{};
  int32 parentuuid{};
};

/// The players who were parent. Received as 0x204A.
struct GuildHomeMiniGameParentPacketRes {
  int32 glancecount{};
  int16 emergency{};
  std::vector<int32> list;
};

/// The players who gave up. Received as 0x204B.
struct GuildHomeMiniGameRetireListPacket {
  std::vector<int32> list;
};

struct GuildHomeMiniGameTimePacket {
  int32 gametime{};
};

}  // namespace morva
