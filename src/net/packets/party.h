// Parties: who fights together, and who is drawn into one by lot.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_PartyJoin{0x2002, kSettled};
constexpr PacketIdToClient PI_PartyKick{0x2003, kSettled};
constexpr PacketIdToClient PI_PartyRemove{0x2004, kSettled};
constexpr PacketIdToClient PI_PartyDissolution{0x2005, kSettled};
constexpr PacketIdToClient PI_PartyList{0x2006, kAnswered};
constexpr PacketIdToClient PI_PartyInvite{0x2007, kSettled};
constexpr PacketIdToClient PI_PartyRequest{0x2008, kAnswered};
constexpr PacketIdToClient PI_PartyNotJoin{0x2009, kUnanswered};
constexpr PacketIdToClient PI_PartyAbstention{0x200A, kAnswered};
constexpr PacketIdToClient PI_PartyLaterJoin{0x200B, kAnswered};
constexpr PacketIdToClient PI_PartyAddMember{0x2010, kAnswered};
constexpr PacketIdToClient PI_PartyEraseMember{0x2011, kAnswered};
constexpr PacketIdToClient PI_PartyCleanMember{0x2012, kAnswered};
constexpr PacketIdToClient PI_PartyCreate{0x2013, kAnswered};
constexpr PacketIdToClient PI_TarvelChannelModeFlag{0xF060, kUnanswered};
constexpr PacketIdToClient PI_BeginPartyLottery{0xF061, kUnanswered};
constexpr PacketIdToClient PI_BeginPartyLotteryResult{0xF062, kSettled};
constexpr PacketIdToClient PI_BeginPartyLotteryNotice{0xF063, kAnswered};
constexpr PacketIdToClient PI_EndPartyLottery{0xF064, kUnanswered};
constexpr PacketIdToClient PI_EndPartyLotteryResult{0xF065, kSettled};
constexpr PacketIdToClient PI_CancelPartyLottery{0xF066, kUnanswered};
constexpr PacketIdToClient PI_CancelPartyLotteryResult{0xF067, kSettled};
constexpr PacketIdToClient PI_ResetPartyLottery{0xF068, kUnanswered};
constexpr PacketIdToClient PI_ResetPartyLotteryResult{0xF069, kSettled};
constexpr PacketIdToClient PI_EnterPartyLottery{0xF070, kUnanswered};
constexpr PacketIdToClient PI_EnterPartyLotteryResult{0xF071, kSettled};
constexpr PacketIdToClient PI_PartyLotteryResult{0xF072, kAnswered};
constexpr PacketIdToClient PI_PartyLotteryWinnerUserNum{0xF073, kAnswered};
constexpr PacketIdToClient PI_IsPartyLottery{0xF074, kUnanswered};
constexpr PacketIdToClient PI_IsPartyLotteryResult{0xF075, kAnswered};
constexpr PacketIdToClient PI_PartyLotteryNoticeResult{0xF076, kAnswered};
constexpr PacketIdToClient PI_RequestPartyLotteryWinnerUserNum{0xF077, kUnanswered};
constexpr PacketIdToClient PI_RequestTarvelChannelMode{0xF078, kUnanswered};
constexpr PacketIdToClient PI_TarvelChannelMode{0xF079, kAnswered};

/// Why a party request failed.
struct PartyError {
  enum ERR {
    NOT_PARTY_JOIN = 1,
    PARTY_JOIN = 2,
    NOT_LEADER = 3,
    LEADER = 4,
    PARTY_NOT_FOUND = 5,
    PARTY_FULL = 6,
    BLACKLIST = 7,
  };
};

/// A party, by its leader: an invitation, or the answer to one. Received as 0x2008; sent as 0x2002,
/// 0x2009, 0x200B.
struct PartyLeaderPacket {
  int32 partyleader{};
};

/// Somebody in the party or among the friends. Received as 0x2010, 0x2013, 0x2037.
struct AvatarDataPacket {
  enum FLAG { LEADER = 1 };

  int32 playeruuid{};
  std::string name;
  int16 level{};
  int16 job{};
  int8 flag{};  // FLAG
};

/// All of the party, or all friends. Received as 0x2006, 0x2035.
struct AvatarDataArrayPacket {
  std::vector<AvatarDataPacket> array;
};

struct PartyPairPacket {
  int32 leaderuuid{};
  int32 playeruuid{};
};

struct PartyCatalogPacket {
  int32 leaderuuid{};
  std::vector<int32> member;
};

/// The player draws a party by lot. Sent.
struct BeginPartyLotteryPacket {
  static constexpr auto id = PI_BeginPartyLottery;
  std::vector<int32> recruitConditions;  // whether each of the nine conditions is on
  std::vector<int32> jobIds;
  std::vector<int32> jobTypeSettings;  // for each of jobIds: 1 attacker, 2 tank, 4 support
};

/// Who was drawn in the player's lottery. Received.
struct EndPartyLotteryResultPacket {
  static constexpr auto id = PI_EndPartyLotteryResult;
  int32 result{};  // 2 is failure
  std::vector<int32> winningNumbers;
};

/// The player's number in somebody's lottery. Received.
struct EnterPartyLotteryPacketResultPacket {
  static constexpr auto id = PI_EnterPartyLotteryResult;
  int32 result{};  // 0, or -1 no lottery there, -2 already in, -3 nobody there
  int32 applicationNumber{};
};

/// Whether somebody runs a lottery. Received.
struct IsPartyLotteryResultPacket {
  static constexpr auto id = PI_IsPartyLotteryResult;
  int32 avatarUuid{};
  int8 isPartyLottery{};
};

/// How somebody's lottery ended for the player. Received.
struct PartyLotteryNoticeResultPacket {
  static constexpr auto id = PI_PartyLotteryNoticeResult;
  enum NoticeResultStatus { WINNER = 0, LOSER = 1, CANCEL = 2 };

  int32 result{};  // NoticeResultStatus
  int32 myNumber{};
  std::vector<int32> winningNumbers;
};

}  // namespace morva
