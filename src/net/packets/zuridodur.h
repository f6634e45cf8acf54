// How characters grow beyond their first missions: arucristas, five on a page; released statuses;
// extra points; and a weapon that ignites.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_ReleaseExpChange{0x0136, kAnswered};
constexpr PacketIdToClient PI_ReleaseStatus{0x8100, kAnswered};
constexpr PacketIdToClient PI_QuotaExperience{0x8101, kAnswered};
constexpr PacketIdToClient PI_ExtraStatus{0x8110, kAnswered};
constexpr PacketIdToClient PI_ExtraStatusAllocation{0x8111, kOneAtATime};
constexpr PacketIdToClient PI_Arucrista{0x8200, kAnswered};
constexpr PacketIdToClient PI_ArucristaAttach{0x8201, kOneAtATime};
constexpr PacketIdToClient PI_ArucristaExtract{0x8202, kOneAtATime};
constexpr PacketIdToClient PI_ArucristaPage{0x8203, kAnswered};
constexpr PacketIdToClient PI_ArucristaChange{0x8204, kOneAtATime};
constexpr PacketIdToClient PI_ArucristaChangeNew{0x8205, kUnanswered};
constexpr PacketIdToClient PI_ArucristaExtractNew{0x8206, kUnanswered};
constexpr PacketIdToClient PI_Ignite{0x8300, kAnswered};
constexpr PacketIdToClient PI_ActiveIgnite{0x8301, kUnanswered};

struct ArucristaUnitPacket {
  int32 itemid{};
  int8 color{};
};

/// One page of arucristas.
struct ArucristaStatusPacket {
  enum Position {
    POS_UP = 0,
    POS_LEFT = 1,
    POS_CENTER = 2,
    POS_RIGHT = 3,
    POS_DOWN = 4,
    POS_NUM = 5,
  };

  std::array<ArucristaUnitPacket, 5> arucrista{};  // by Position
};

/// All pages of arucristas. Received.
struct ArucristaArrayPacket {
  static constexpr auto id = PI_Arucrista;
  std::vector<ArucristaStatusPacket> array;
};

/// The player turns to a page. Sent.
struct ArucristaPagePacket {
  static constexpr auto id = PI_ArucristaPage;
  int16 page{};
};

/// The player sets an arucrista in. Sent.
struct ArucristaAttachPacket {
  static constexpr auto id = PI_ArucristaAttach;
  int32 alcristauuid{};
  int16 index{};
};

/// The player takes an arucrista out. Sent.
struct ArucristaExtractPacket {
  static constexpr auto id = PI_ArucristaExtract;
  int16 index{};
  int32 cristauuid{};
};

/// How taking an arucrista out went. Received.
struct ArucristaExtractPacketRes {
  static constexpr auto id = PI_ArucristaExtract;
  enum ERR { SUCCESS = 0, FAILURE = 1, ITEMFULL = 2 };

  int8 result{};  // ERR
};

struct ArucristaExtractPacketResNew {
  int8 result{};  // ArucristaExtractPacketRes::ERR
  int16 index{};
};

/// The player puts an arucrista in another's place. Sent.
struct ArucristaChangePacket {
  static constexpr auto id = PI_ArucristaChange;
  int16 index{};
  int32 cristauuid{};
};

/// How putting an arucrista in another's place went. Received.
struct ArucristaChangePacketRes {
  static constexpr auto id = PI_ArucristaChange;
  enum ERR { SUCCESS = 0, FAILURE = 1 };

  int8 result{};  // ERR
  int8 color{};
};

struct ArucristaChangePacketResNew {
  int8 result{};  // ArucristaChangePacketRes::ERR
  int8 color{};
  int16 index{};
};

// ---- Statuses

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

}  // namespace morva
