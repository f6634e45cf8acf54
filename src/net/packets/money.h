// Money in the bank, and tickets for it.
#pragma once
#include "net/packets/basic.h"

namespace morva {

/// Into the bank (0xB400) or out of it (0xB401).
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

/// What is in the bank. Received as 0xB402.
struct GetDepositMoneyPacketRes {
  int32 useTicketNum{};  // tickets used for more room
  int64 money{};
};

/// Tickets for more room in the bank. Sent as 0xB403.
struct AddMoneyBankUseTicketPacket {
  int32 addNum{};
};

/// How many are used now. Received as 0xB403.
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

/// What is left in the bank. Received as 0xB405.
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

/// What is in the bank now. Received as 0xB407.
struct ExchangeMoneyTicketToDepositRezuvPacketRes {
  int8 result{};
  int64 money{};
};

}  // namespace morva
