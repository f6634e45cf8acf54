// What guilds are asked to do.
#pragma once
#include "net/packets/basic.h"

namespace morva {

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
