// Two players trade.
#pragma once
#include "net/packets/item.h"

namespace morva {

constexpr PacketIdToClient PI_TradeInvite{0x2200, kAnswered};
constexpr PacketIdToClient PI_TradeAccept{0x2201, kUnanswered};
constexpr PacketIdToClient PI_TradeItemList{0x2202, kAnswered};
constexpr PacketIdToClient PI_TradeItemDecide{0x2203, kAnswered};
constexpr PacketIdToClient PI_TradeFinalDecide{0x2204, kSettled};
constexpr PacketIdToClient PI_TradeCancel{0x2205, kAnswered};
constexpr PacketIdToClient PI_TradeRequest{0x2206, kAnswered};
constexpr PacketIdToClient PI_TradeOtherList{0x2207, kAnswered};
constexpr PacketIdToClient PI_TradeOtherItemDecide{0x2208, kAnswered};
constexpr PacketIdToClient PI_TradeOtherFinalDecide{0x2209, kSettled};

/// How the player's invitation went. Received.
struct TradeInvitePacketRes {
  static constexpr auto id = PI_TradeInvite;
  enum eTradeInvite {
    ERR_SUCCESS = 0,
    ERR_FAILURE = 1,
    ERR_BLACKLIST = 2,
    ERR_SYSTEM = 3,
    ERR_BAN = 4,
  };

  ResultPacket result;  // eTradeInvite
};

/// Somebody wants to trade. Received.
struct TradeRequestPacketRes {
  static constexpr auto id = PI_TradeRequest;
  enum eTradeRequest { ERR_SUCCESS = 0, ERR_FAILURE = 1, ERR_BAN = 2 };

  int8 result{};  // eTradeRequest
  int32 playeruuid{};
};

/// What one side offers: the player (0x2203 for good) or the other. Received as 0x2207; sent as
/// 0x2202, 0x2203.
struct TradeItemListPacket {
  int32 money{};
  ItemArray itemArray;
};

/// How the trade ended. Received.
struct TradeFinalDecidePacketRes {
  static constexpr auto id = PI_TradeFinalDecide;
  enum eTradeDecide {
    TRADE_SUCCESS = 0,
    TRADE_FAILURE = 1,
    TRADE_EXCESS_MONEY = 2,
    TRADE_EXCESS_ITEM = 3,
  };

  ResultPacket result;  // eTradeDecide
};

}  // namespace morva
