// What comes with playing every day.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_PointStamp{0x5003, kAnswered};

/// The player's stamp card. Received.
struct StampSeat {
  static constexpr auto id = PI_PointStamp;
  int16 cardlevel{};
  int16 stampnum{};
  int8 stampflag{};  // 1 if there is one
};

struct StampGift {
  int16 id{};
  std::string quilmarid;
  int16 cardlevel{};
  int16 stampnum{};
  int16 gift{};
};

struct StampGetGift {
  int16 id{};
  std::string quilmarid;
  int8 error{};
  int16 gift{};
};

struct CampaignBonusUnit {
  std::string name;
  int32 value{};
};

struct CampainBonusArray {
  std::vector<CampaignBonusUnit> array;
};

struct DailyBonusDays {
  int32 days{};
};

struct DailyBonusGift {
  int32 exp{};
  ItemPacket giftitem;
};

}  // namespace morva
