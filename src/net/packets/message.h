// What the server has written into the player's message log.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_MesLevelUp{0x4000, kUnanswered};
constexpr PacketIdToClient PI_MesSkillItemUse{0x4001, kAnswered};
constexpr PacketIdToClient PI_MesItemAdd{0x4002, kAnswered};
constexpr PacketIdToClient PI_MesItemUse{0x4003, kAnswered};
constexpr PacketIdToClient PI_MesItemDispose{0x4004, kAnswered};
constexpr PacketIdToClient PI_MesDie{0x4005, kUnanswered};
constexpr PacketIdToClient PI_MesRefineResult{0x4006, kAnswered};
constexpr PacketIdToClient PI_MesItemFull{0x4007, kAnswered};
constexpr PacketIdToClient PI_MesSkillMaster{0x4008, kAnswered};
constexpr PacketIdToClient PI_MesEventFieldTimeOut{0x400F, kAnswered};
constexpr PacketIdToClient PI_MesPremiumItemUse{0x4010, kAnswered};
constexpr PacketIdToClient PI_MesRareItemAdd{0x4011, kAnswered};
constexpr PacketIdToClient PI_MesScript{0x4012, kAnswered};
constexpr PacketIdToClient PI_MesFrozenDeath{0x4014, kAnswered};
constexpr PacketIdToClient PI_MesRareSlotStarItemAdd{0x4017, kAnswered};
constexpr PacketIdToClient PI_MesItemAdd2{0x4018, kAnswered};
constexpr PacketIdToClient PI_DisplayMessage{0x40FF, kAnswered};

/// A line of a script. Received.
struct MesScriptPacketRes {
  static constexpr auto id = PI_MesScript;
  int16 color{};
  std::string message;
};

/// A line of the message table. Received.
struct DisplayMessagePacketRes {
  static constexpr auto id = PI_DisplayMessage;
  int16 mesid{};
  std::vector<int32> parameter;  // for its numbered places
};

/// An item gained.
struct MesItemaAddUnitPacket {
  int32 itemid{};
  int8 num{};
};

/// The player gains items. Received.
struct MesItemAddPacketRes {
  static constexpr auto id = PI_MesItemAdd;
  std::vector<MesItemaAddUnitPacket> array;
};

/// An item gained, as its name shows it.
struct MesItemaAddUnit2Packet {
  int32 itemid{};
  int8 num{};
  int8 slotnum{};  // as many ◇
  uint8 star{};    // not 0 is a ☆
};

/// The player gains items. Received.
struct MesItemAdd2PacketRes {
  static constexpr auto id = PI_MesItemAdd2;
  std::vector<MesItemaAddUnit2Packet> array;
};

/// An item is used, thrown away, or doesn't fit into the bag. Received as 0x4003, 0x4004, 0x4007.
struct MesItemPacket {
  int32 itemId{};

  /// A full bag may name none.
  void fields(auto& codec) {
    if (codec.goesOn()) codec(itemId);
  }
};

/// A rare item, for the banner. Received.
struct MesRareItemAddPacketRes {
  static constexpr auto id = PI_MesRareItemAdd;
  int32 itemid{};
};

/// A rare item, for the banner. Received.
struct MesRareSlotStarItemAddPacketRes {
  static constexpr auto id = PI_MesRareSlotStarItemAdd;
  int32 itemid{};
  int8 slotnum{};
  uint8 star{};
};

/// How a refinement went. Received.
struct MesRefineResultPacketRes {
  static constexpr auto id = PI_MesRefineResult;
  int8 result{};
  ItemPacket item;  // as it now is
};

/// How using an item went. Received as 0x0121, 0x4010.
struct ItemUsePacketRes {
  enum eItemUse {
    MES_FAILURE = -1,
    MES_SUCCESS = 0,
    MES_HP_MAX = 1,
    MES_MP_MAX = 2,
    MES_HP_MP_MAX = 3,
    MES_ITEM_RANDOM_ADD = 4,
    MES_SKILL_JOB = 5,
    MES_SKILL_LV = 6,
    MES_SKILL_MASTER = 7,
    MES_SKILL_UNKNOWN = 8,
    MES_SKILL_AVATAR_LV = 9,
    MES_NO_POISON = 10,
    MES_NO_PARALYSIS = 11,
    MES_NO_DARK = 12,
    MES_FIGHTING = 13,
    MES_MAP = 14,
    MES_ISLANDCARD = 15,
    MES_PREMIUM = 18,
    MES_MAINTENANCE = 19,
    MES_EQUIP_SLOT = 20,
    MES_MAGIC_BOTTLE = 21,
    MES_FORTUNE = 22,
    MES_NO_FORTUNE = 23,
    MES_RESET_FORTUNR = 24,
    MES_SEALD = 25,
    MES_NO_USE = 26,
    MES_W_SLOT_1 = 27,
    MES_W_SLOT_2 = 28,
    MES_B_SLOT_1 = 29,
    MES_A_SLOT_1 = 30,
    MES_EQUIP_ERROR = 31,
    MES_EQUIP_BS = 32,
    MES_EQUIP_A = 33,
    MES_NO_IGNITION = 34,
    MES_NO_FROZEN = 35,
    MES_NO_ENERVATION = 36,
    MES_NO_DIZZINESS = 37,
    MES_NO_BLEED = 38,
    MES_NO_TERROR = 39,
    MES_STAR_CHANGE_ARMOR = 40,
    MES_STAR_CHANGE_ADDITIONAL = 41,
    MES_STAR_CHANGE_WEAPON = 42,
    MES_STAR_CHANGE_SPECIAL = 43,
  };

  ResultPacket result;  // eItemUse
};

/// How using a skill's item went. Received.
struct MesSkillPacketRes {
  static constexpr auto id = PI_MesSkillItemUse;
  enum eMesSkill { MES_REGENERATE = 1, MES_SNIPING = 2, MES_LENGTH = 3 };

  ResultPacket result;  // eMesSkill
};

/// How learning a skill went. Received.
struct MesSkillMasterPacket {
  static constexpr auto id = PI_MesSkillMaster;
  enum eSkillMaster {
    MASTER = 0,
    JOB_ERROR = 1,
    LV_ERROR = 2,
    ACQUIRED = 3,
    UNKNOWN = 4,
    AVATAR_LV = 5,
  };

  int32 skillID{};
  int8 skillLv{};
  int8 flag{};  // eSkillMaster
};

}  // namespace morva
