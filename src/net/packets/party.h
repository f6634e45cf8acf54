// Parties: who fights together, and who is drawn into one by lot.
#pragma once
#include "net/packets/basic.h"

namespace morva {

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
