// Scripts that the server takes part in, and the flags that they read.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_ScriptMonster{0x3000, kUnanswered};
constexpr PacketIdToClient PI_ScriptKillMonster{0x3001, kUnanswered};
constexpr PacketIdToClient PI_EventStart{0x3002, kAnswered};
constexpr PacketIdToClient PI_EventFlagList{0x3003, kAnswered};
constexpr PacketIdToClient PI_EventExecuteRequest{0x3004, kAnswered};
constexpr PacketIdToClient PI_QuestGiveup{0x3005, kSettled};
constexpr PacketIdToClient PI_EventPause{0x3006, kUnanswered};
constexpr PacketIdToClient PI_ScriptUpdateServerVal{0x3007, kAnswered};
constexpr PacketIdToClient PI_SpecialProcessing{0x9000, kAnswered};

/// A script's next step. Sent.
struct EventStartPacket {
  static constexpr auto id = PI_EventStart;
  enum eEventStart { FIRST_REQUEST = 1, AREANO = 16 };

  int8 flag{};                  // eEventStart
  int32 no{};                   // the script
  std::vector<int8> selection;  // what the player chose since the last step
  int32 areano{};
};

/// The server's answer to a script's step. Received.
struct EventStartPacketRes {
  static constexpr auto id = PI_EventStart;
  int8 result{};
  std::vector<int32> servervalue;
};

/// The server starts a script. Received.
struct EventExecuteRequestPacketRes {
  static constexpr auto id = PI_EventExecuteRequest;
  int32 areano{};  // only there
  int32 mode{};    // the script
};

/// A script starts or stops. Sent.
struct EventPausePacket {
  static constexpr auto id = PI_EventPause;
  enum ePause { PAUSE_OFF = 0, PAUSE_ON = 1 };

  int8 pause{};  // ePause
};

/// A script sets one of the server's values. Sent.
struct ScriptUpdateServerValPacket {
  static constexpr auto id = PI_ScriptUpdateServerVal;
  int32 valID{};
  int32 value{};
};

/// The player gives up a quest. Sent.
struct QuestGiveupPacket {
  static constexpr auto id = PI_QuestGiveup;
  int32 questid{};
};

struct ScriptMonsterPacket {
  int32 species{};
  int32 scriptMobID{};
  int32 x{};
  int32 y{};
  int32 killSCID{};
  int32 deadSCID{};
};

struct ScriptKillMonsterPacket {
  int32 scriptMobID{};
};

struct FlagUnit {
  int16 flagID{};
  int16 value{};
};

/// The character's flags. Received.
struct FlagListPacket {
  static constexpr auto id = PI_EventFlagList;
  enum eFlag {
    FLAG_MISSIONCLEAR = 2000,
    FLAG_ADMINISTRATOR = 2001,
    FLAG_BILLING = 2002,
    FLAG_ISLAND_EQUIP = 2003,
    FLAG_ARUCRISTAPAGE = 2004,
    FLAG_DAILYRAID_ANONYMOUS = 2006,
    FLAG_EXTEND_FISHBOX = 2007,
    FLAG_FISHING_SKILL_POINTS = 2008,
    FLAG_MASCOT_EXTEND = 2009,
  };
  enum eValue {
    BAN_GM = 1,
    BAN_NO_SAY = 2,
    BAN_NO_TRADE = 4,
    BILL_300 = 1,
    BILL_400 = 2,
    BILL_500 = 4,
    BILL_FREE = 8,
  };

  std::vector<FlagUnit> array;
};

/// A command to the client, as text. Received.
struct SpecialProcessingPacket {
  static constexpr auto id = PI_SpecialProcessing;
  enum TYPE {
    MONSTER_ANGLE = 0,  // uuid_1/angle_90
    FLASH = 1,          // alpha_1/add_1/color_1
    SOUND_EFFECT = 2,
    CLIENT_VAL = 3,  // a script's value: number_value
  };

  int16 type{};  // TYPE
  EndedText<256> str;
};

}  // namespace morva
