// Raids: rankings and prizes.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_DailyRaidGetInformation{0xB100, kAnswered};
constexpr PacketIdToClient PI_DailyRaidNoticeWinPrizeRate{0xB101, kAnswered};
constexpr PacketIdToClient PI_DailyRaidNoticeTally{0xB102, kAnswered};
constexpr PacketIdToClient PI_DailyRaidNamePublicity{0xB103, kUnanswered};
constexpr PacketIdToClient PI_RequestChannelRaidRanking{0xB110, kAnswered};
constexpr PacketIdToClient PI_RequestChannelRaidRankingWithUuid{0xB111, kAnswered};
constexpr PacketIdToClient PI_RequestTargetAreaChannelRaidRanking{0xB112, kAnswered};
constexpr PacketIdToClient PI_RequestChannelRaidRankingJobList{0xB113, kAnswered};

/// Asks for a ranking. Sent.
struct RequestChannelRaidRankingDataPacket {
  static constexpr auto id = PI_RequestTargetAreaChannelRaidRanking;
  enum RANK_TYPE { TOTAL = 0, HEAL = 1, RESURRECTION = 2 };
  enum RANK_OPT { TOP30 = 0, AROUND = 1, GUILD = 2 };

  int32 type{};  // RANK_TYPE
  int32 targetArea{};
  int8 option{};  // RANK_OPT
  int32 job{};
};

struct CacheRequestChannelRaidRankingDataPacket {
  RequestChannelRaidRankingDataPacket request;
  int32 avatarUuid{};
  int32 guildUuid{};
};

struct RequestChannelRaidRankingPacket {
  int32 type{};
  int8 option{};
};

struct UnitChannelRaidRankingDataPacket {
  int32 rank{};
  int32 point{};
  std::string name;
};

struct UnitChannelRaidRankingDataWithUuidPacket {
  int32 avatarUuid{};
  int32 rank{};
  int32 point{};
  std::string name;
};

struct UnitChannelRaidRankingDataWithDamagePacket {
  int32 avatarUuid{};
  int32 rank{};
  int32 point{};
  std::string name;
  int32 job{};
  int32 damage{};
};

/// A ranking. Received.
struct ChannelRaidRankingDataPacket {
  static constexpr auto id = PI_RequestChannelRaidRanking;
  int32 type{};  // as asked for
  int8 option{};
  std::vector<UnitChannelRaidRankingDataPacket> rankData;
};

/// A ranking, with the players' uuids. Received.
struct ChannelRaidRankingDataWithUuidPacket {
  static constexpr auto id = PI_RequestChannelRaidRankingWithUuid;
  int32 type{};
  int8 option{};
  std::vector<UnitChannelRaidRankingDataWithUuidPacket> rankData;
};

/// A ranking of one area and job, with jobs and damage. Received.
struct ChannelRaidRankingDataWithAreaIdPacket {
  static constexpr auto id = PI_RequestTargetAreaChannelRaidRanking;
  int32 areaId{};
  int32 type{};
  int8 option{};
  int32 job{};
  Compressed<UnitChannelRaidRankingDataWithDamagePacket> rankData;
};

/// Asks which jobs take part in an area's ranking. Sent.
struct RequestRaidRankingJobListPacket {
  static constexpr auto id = PI_RequestChannelRaidRankingJobList;
  int32 areaId{};
};

/// The jobs that take part in an area's ranking. Received.
struct ChannelRaidRankingParticipationJobPacket {
  static constexpr auto id = PI_RequestChannelRaidRankingJobList;
  int32 areaId{};
  int32 isParticipation{};
  std::vector<int32> jobList;
};

struct DailyRaidEntryUnit {
  int32 entrynum{};
  int32 rate{};
};

struct DailyRaidWinPrizeUnit {
  enum FLAG { WINNER = 1, NAMED = 2, NOTHING = 4 };  // there is one, by name; none is known

  std::string date;
  std::string name;
  int32 itemid{};
  int16 color{};
  int8 flag{};  // FLAG
};

/// Today's raid. Received.
struct DailyRaidGetInformationPacketRes {
  static constexpr auto id = PI_DailyRaidGetInformation;
  std::vector<DailyRaidEntryUnit> entrys;  // one for each section of the day, as winners
  std::vector<DailyRaidWinPrizeUnit> winners;
  int32 nowSecNo{};  // the section of now
};

}  // namespace morva
