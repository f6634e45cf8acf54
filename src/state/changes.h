// What has changed since the frame loop last looked.
#pragma once
#include <type_traits>
#include <utility>

#include "engine/base/types.h"

namespace morva {

/// A set of bits of the enumeration Flag.
template <class Flag>
class Changes {
 public:
  using Mask = std::make_unsigned_t<std::underlying_type_t<Flag>>;

  void raise(Flag change) { _mask |= Mask(change); }
  /// Everything raised since the last call; from now on nothing is.
  Mask take() { return std::exchange(_mask, Mask{}); }
  Mask look() const { return _mask; }

  void atLogin() {}

 private:
  Mask _mask = 0;
};

enum class CHANGE_FLAG : uint64 {  // the protocol's; a feature's own news are an Observable
  STATUS = 1 << 0,
  SKILL = 1 << 1,
  ITEM = 1 << 2,
  SHOP = 1 << 3,
  EVENT = 1 << 4,
  MONSTER = 1 << 5,
  EVENT_EXECUTE = 1 << 6,
  FRIEND = 1 << 7,
  PARTY = 1 << 8,
  BUFF = 1 << 9,
  EVENT_FLAG = 1 << 10,
  REFINE = 1 << 11,
  EQUIP = 1 << 12,
  GUILD = 1 << 13,
  GUILD_INFO = 1 << 14,
  MAIL_NEW = 1 << 15,
  BAN = 1 << 16,
  BLACKLIST = 1 << 17,
  LOGOUTTIMER = 1 << 18,
  STAMP = 1 << 19,
  RECEIVE_STATUS_LIST = 1 << 20,
  OUT_ISLAND = 1 << 21,
  RESET_SKILL_DELAY = 1 << 22,
  EQP_CHANGE_FAILED = 1 << 23,
  GROUP_CHAT = 1 << 24,
  DEBUG_STATUS = 1 << 25,
  SERVER_BONUS_STATUS = 1 << 26,
  ZURIDODUR = 1 << 27,
  CHANGEWILDPET = 1 << 28,
  RECYCLE = 1 << 29,
  UPDATE_BLACKLIST = 1 << 30,
  PLAYER_ONLINE_STATUS = 1ull << 31,
  GUILD_HOME_UPDATE = 1ull << 32,
  GUILD_QUSET_UPDATE = 1ull << 33,
  CHANGE_FLAG_BEGIN_PARTY_LOTTERY = 1ull << 34,
  CHANGE_FLAG_PARTY_LOTTERY_RESULT = 1ull << 35,
  FAITH_STATUS_INFO = 1ull << 37,
  FAITH_LEVEL_INFO = 1ull << 38,
};

/// Received data that the frame loop reads one by one, in the order in which they came.
enum class RECIEVED {
  DATA_FROM_SERVER_SERVER_EVENT_LIST,
  DATA_FROM_SERVER_FISH_BOX,
  DATA_FROM_SERVER_FISH_RECORD,
  DATA_FROM_SERVER_FISH_SUCCESS,
  DATA_FROM_SERVER_MASCOT_LIST,
  DATA_FROM_SERVER_MASCOT_EQUIP_LIST,
  DATA_FROM_SERVER_MASCOT_EQUIP_RESPONSE,
  DATA_FROM_SERVER_FAMILIAR_UNSUMMON,
  DATA_FROM_SERVER_TRANSFORM_ITEM_LIST,
  DATA_FROM_SERVER_SERVER_FLAG_LIST,
  DATA_FROM_SERVER_GUILD_EXTEND_AUTHORITY,
  DATA_FROM_SERVER_MISSION_MAX_NUMBER,
  DATA_FROM_SERVER_FAMILIAR_STOP,
  DATA_FROM_SERVER_FORCECHANGE_AREA,
  DATA_FROM_BIG_MOB,
  DATA_PARTY_ONLY_AREA_NOTICE,
  CLIENT_ONLY_CHANGE_AREA,
  DATA_FROM_SERVER_FAMILIAR_INFO,
};

}  // namespace morva
