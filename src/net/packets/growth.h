// What a character gains beyond its base status.
#pragma once
#include "net/packets/basic.h"

namespace morva {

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

/// A released status gains experience. Received.
struct ReleaseExpChangePacketRes {
  static constexpr auto id = PI_ReleaseExpChange;
  int16 mode{};  // ReleaseStatus::Mode
  int32 addexp{};
};

/// Which status the experience goes to. Sent.
struct QuotaExperiencePacket {
  static constexpr auto id = PI_QuotaExperience;
  int16 expmode{};  // ReleaseStatus::Mode
};

/// The released statuses. Received.
struct ReleaseStatus {
  static constexpr auto id = PI_ReleaseStatus;
  enum Mode { M_NONE, M_STR, M_INT, M_VIT, M_AGI, M_DEX, M_LUK, M_MAX };

  int16 expmode{};  // Mode: where the experience goes
  int16 exStr{};    // levels
  int16 exInt{};
  int16 exVit{};
  int16 exAgi{};
  int16 exDex{};
  int16 exLuk{};
  int32 exStrExp{};  // experience
  int32 exIntExp{};
  int32 exVitExp{};
  int32 exAgiExp{};
  int32 exDexExp{};
  int32 exLukExp{};
};

struct ExtraStatusUnit {
  int16 index{};  // ExtraStatus::eExtra
  int16 value{};
};

/// Extra points, or the player's new totals of them. Received as 0x8110; sent as 0x8111.
struct ExtraStatus {
  enum eExtra {
    EXPUP = 1,
    IG_CHARGE = 2,
    IG_TIME = 3,
    ARU_RED = 4,
    ARU_GREEN = 5,
    ARU_BLUE = 6,
  };

  std::vector<ExtraStatusUnit> exstatus;
};

/// How far the character is from igniting. Received.
struct IgniteStatusPacket {
  static constexpr auto id = PI_Ignite;
  int8 type{};
  int8 point{};
  int32 usemax{};
  int32 remaintime{};
};

struct PowerUpUnit {
  int32 index{};  // which
  int32 value{};
};

/// What the server adds to all players (0x0160), or what changed of it (0x0161).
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
