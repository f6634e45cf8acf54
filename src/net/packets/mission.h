// Missions: what to collect and whom to defeat.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_EventList{0x3100, kAnswered};
constexpr PacketIdToClient PI_MissionProgression{0xF030, kAnswered};
constexpr PacketIdToClient PI_CustomerMissionList{0xF032, kAnswered};

struct MissionCollectItem {
  std::string name;
  int32 itemid{};
  int16 num{};
};

struct MissionDefeatEnemy {
  static constexpr int16 NOW_MAX = 30000;

  std::string name;
  int16 now{};
  int16 max{};
};

/// One mission.
struct MissionPacket {
  int32 id{};
  std::string title;
  std::string titlesub;
  std::string mes;
  std::array<Little<int16>, 10> flag{};
  std::vector<MissionCollectItem> item;
  std::vector<MissionDefeatEnemy> enemy;
};

/// The character's missions. Received.
struct MissionArrayPacket {
  static constexpr auto id = PI_EventList;
  std::vector<MissionPacket> array;
};

struct CustomerMissionListPacketRes {
  int32 avatarUuid{};
  MissionArrayPacket missionData;
};

/// The missions of all the account's characters. Received.
struct CustomerMissionListPacketResVec {
  static constexpr auto id = PI_CustomerMissionList;
  std::vector<CustomerMissionListPacketRes> array;
};

struct ResMissionMaxNumberPacket {
  int32 value{};
};

}  // namespace morva
