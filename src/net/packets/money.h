// Money in the bank, and tickets for it.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// The player brings money to the bank (0xB400) or takes it out (0xB401).
struct MoneyPacket {
  int64 money{};
};

struct CacheMoneyPacket {
  int32 customeruuid{};
  int64 money{};
};

struct CacheMoneyPacketRes {
  int8 result{};
  int64 money{};
};

struct CacheGetDepositMoneyPacket {
  int32 customeruuid{};
};

/// The player's money in the bank. Received as 0xB402.
struct GetDepositMoneyPacketRes {
  int32 useTicketNum{};  // tickets used for more room
  int64 money{};
};

/// The player uses tickets for more room in the bank. Sent as 0xB403.
struct AddMoneyBankUseTicketPacket {
  int32 addNum{};
};

/// How many tickets for more room in the bank are used now. Received as 0xB403.
struct CacheAddMoneyBankUseTicketPacketRes {
  int8 result{};
  int32 useTicketNum{};
};

/// Money becomes tickets. Sent as 0xB404.
struct ExchangeRezuvToMoneyTicketPacket {
  int8 boxType{};
  int32 exchangeNum{};
};

/// Money in the bank becomes tickets. Sent as 0xB405.
struct ExchangeDepositRezuvToMoneyTicketPacket {
  int8 boxType{};
  int32 exchangeNum{};
};

/// The money in the bank after it became tickets. Received as 0xB405.
struct ExchangeDepositRezuvToMoneyTicketPacketRes {
  int8 result{};
  int64 money{};
};

/// Tickets become money. Sent as 0xB406.
struct ExchangeMoneyTicketToRezuvPacket {
  int8 boxType{};
  int32 exchangeNum{};
};

/// Tickets become money in the bank. Sent as 0xB407.
struct ExchangeMoneyTicketToDepositRezuvPacket {
  int8 boxType{};
  int32 exchangeNum{};
};

/// The money in the bank after tickets became money. Received as 0xB407.
struct ExchangeMoneyTicketToDepositRezuvPacketRes {
  int8 result{};
  int64 money{};
};

}  // namespace morva
