// What guilds are asked to do.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_GuildQuestOrder{0x20C9, kAnswered};
constexpr PacketIdToClient PI_GuildQuestAutoReport{0x20CA, kAnswered};
constexpr PacketIdToClient PI_GuildQuestAll{0x2110, kAnswered};
constexpr PacketIdToClient PI_GuildQuestUpdate{0x2111, kAnswered};
constexpr PacketIdToClient PI_GuildQusetVersion{0x2112, kAnswered};

/// A quest of the guild. Received.
struct GuildQuestPacket {
  static constexpr auto id = PI_GuildQuestUpdate;
  int32 questId{};
  int32 nowValue{};
  int32 version{};
};

/// All quests of the guild. Received.
struct GuildQuestArrayPacket {
  static constexpr auto id = PI_GuildQuestAll;
  std::vector<GuildQuestPacket> array;
};

/// The prize for quests that ended by themselves. Received.
struct GuildQuestAutoReportPacket {
  static constexpr auto id = PI_GuildQuestAutoReport;
  int32 value{};
};

struct ResultGuildQuestVersionPacket {
  int32 value{};
};

}  // namespace morva
