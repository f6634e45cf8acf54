// The game that is played in a guild's home.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_JoinGuildHomeMiniGame{0x2040, kAnswered};
constexpr PacketIdToClient PI_QuitGuildHomeMiniGame{0x2041, kAnswered};
constexpr PacketIdToClient PI_GuildHomeMiniGameRuna{0x2042, kAnswered};
constexpr PacketIdToClient PI_GuildHomeMiniGameReady{0x2043, kAnswered};
constexpr PacketIdToClient PI_GuildHomeMiniGameLeaderReady{0x2044, kAnswered};
constexpr PacketIdToClient PI_ResetGuildHomeMiniGame{0x2045, kAnswered};
constexpr PacketIdToClient PI_MidwayParticipant{0x2046, kAnswered};
constexpr PacketIdToClient PI_ChangeGuildHomeMiniGameLeader{0x2047, kAnswered};
constexpr PacketIdToClient PI_GuildHomeMiniGameSurvivalCheck{0x2048, kUnanswered};
constexpr PacketIdToClient PI_GuildHomeMiniGameState{0x2049, kUnanswered};
constexpr PacketIdToClient PI_GuildHomeMiniGameParent{0x204A, kAnswered};
constexpr PacketIdToClient PI_GuildHomeMiniGameRetire{0x204B, kAnswered};
constexpr PacketIdToClient PI_GuildHomeMiniGameTime{0x204C, kUnanswered};

/// Somebody in the room is ready, or not any more. Received.
struct GuildHomeMiniGameParticipantPacket {
  static constexpr auto id = PI_GuildHomeMiniGameReady;
  int32 avatarUuid{};
  int16 flag{};  // whether ready
};

/// All who are in the room. Received.
struct GuildHomeMiniGameParticipantListPacket {
  static constexpr auto id = PI_ResetGuildHomeMiniGame;
  std::vector<GuildHomeMiniGameParticipantPacket> array;
};

/// The player joins a room. Sent.
struct JoinGuildHomeMiniGamePacket {
  static constexpr auto id = PI_JoinGuildHomeMiniGame;
  int32 avataruuid{};
  int32 roomid{};
};

/// How joining a room went. Received.
struct JoinGuildHomeMiniGamePacketRes {
  static constexpr auto id = PI_JoinGuildHomeMiniGame;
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

/// The leader starts the game. Sent.
struct GuildHomeMiniGameInitialPreparationPacket {
  static constexpr auto id = PI_GuildHomeMiniGameLeaderReady;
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

/// How the game stands. Received.
struct GuildHomeMiniGameInitialPreparationPacketRes {
  static constexpr auto id = PI_GuildHomeMiniGameLeaderReady;
  GuildHomeMiniGameInitialPreparationPacket result;
  GuildHomeMiniGameParticipantListPacket list;
};

struct NoticeGuildHomeMiniGameLeaderReadyPacket {
  enum RET { ERROR = -1, STAY = 0, GAMESTART = 1, SELECTRUNA = 2 };

  ResultPacket result;  // RET
};

/// The player chooses. Sent.
struct GuildHomeMiniGameChoiceRunaPacket {
  static constexpr auto id = PI_GuildHomeMiniGameRuna;
  int32 runa{};
  int32 parentSelect{};
  int32 sideruna{};
};

/// Somebody chose; or all did, and this is how the turn ends. Received.
struct GuildHomeMiniGameChoiceRunaPacketRes {
  static constexpr auto id = PI_GuildHomeMiniGameRuna;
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

/// A game that the player joins late. Received.
struct MidwayParticipationPacket {
  static constexpr auto id = PI_MidwayParticipant;
  int32 totalruna{};
  int32 nowParent{};
  int32 nowLeader{};
  int32 nowState{};
  int32 nowglancecount{};
  ParticipationRunaPacketListPacket participant;
};

/// Somebody leaves the room. Received.
struct QuitGuildHomeMiniGamePacketRes {
  static constexpr auto id = PI_QuitGuildHomeMiniGame;
  enum QUIT { OK = 0, NG = 1 };

  ResultPacket result;  // QUIT
  int32 quituuid{};
  ParticipationRunaPacketListPacket nowdata;  // those who stay
};

/// Another parent or leader. Received.
struct ChangeGuildHomeMiniGameLeaderPacket {
  static constexpr auto id = PI_ChangeGuildHomeMiniGameLeader;
  enum CHANGE { NONE = -1, PARENT = 0, LEADER = 1, BOTH = 2, TRANSFAR_LEADER = 3 };

  ResultPacket result;  // CHANGE
  int32 leaderuuid{};
  int32 parentuuid{};
};

/// The players who were parent. Received.
struct GuildHomeMiniGameParentPacketRes {
  static constexpr auto id = PI_GuildHomeMiniGameParent;
  int32 glancecount{};
  int16 emergency{};
  std::vector<int32> list;
};

/// The players who gave up. Received.
struct GuildHomeMiniGameRetireListPacket {
  static constexpr auto id = PI_GuildHomeMiniGameRetire;
  std::vector<int32> list;
};

struct GuildHomeMiniGameTimePacket {
  int32 gametime{};
};

}  // namespace morva
