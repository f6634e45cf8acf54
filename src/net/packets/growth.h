// What a character gains beyond its base status.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_ExpChange{0x0132, kAnswered};
constexpr PacketIdToClient PI_PowerUp{0x0160, kAnswered};
constexpr PacketIdToClient PI_PowerUpChange{0x0161, kAnswered};
constexpr PacketIdToClient PI_SkillLevelBoost{0x0162, kAnswered};
constexpr PacketIdToClient PI_ExtraPowerUp{0xF100, kAnswered};

/// A player gains experience. Received.
struct ExpChangePacketRes {
  static constexpr auto id = PI_ExpChange;
  int32 experience{};  // what the player now has
  int32 playeruuid{};
  int32 monsteruuid{};  // 0 if it wasn't a monster
  int32 addexp{};
  int8 type{};  // where from, by a text key: 1 quest, 2 native_scenario, 3
                // add_type_every_day_login_bonus, ...
};

struct PowerUpUnit {
  int32 index{};  // which
  int32 value{};
};

/// All that adds to the player's strengths, its gear included (0x0160), or what changed of it
/// (0x0161).
struct PowerUpPacketRes {
  std::vector<PowerUpUnit> array;
};

struct PowerUpChangePacketRes {
  std::vector<PowerUpUnit> array;
};

/// What the server adds to this player. Received.
struct ExtraPowerUpPacketRes {
  static constexpr auto id = PI_ExtraPowerUp;
  std::vector<PowerUpUnit> array;
};

struct SkillLevelBoost {
  int32 skillID{};
  int32 value{};  // levels more
};

/// All skills that are better than learnt. Received.
struct SkillLevelBoostPacket {
  static constexpr auto id = PI_SkillLevelBoost;
  std::vector<SkillLevelBoost> array;
};

}  // namespace morva
