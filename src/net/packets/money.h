// Money in the bank, and tickets for it.
#pragma once
#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_DepositMoney{0xB400, kOneAtATime};
constexpr PacketIdToClient PI_PickupMoney{0xB401, kOneAtATime};
constexpr PacketIdToClient PI_GetDepositMoneyInfo{0xB402, kAnswered};
constexpr PacketIdToClient PI_AddMoneyBankUseTicket{0xB403, kAnswered};
constexpr PacketIdToClient PI_ExchangeRezuvToMoneyTicket{0xB404, kOneAtATime};
constexpr PacketIdToClient PI_ExchangeDepositRezuvToMoneyTicket{0xB405, kOneAtATime};
constexpr PacketIdToClient PI_ExchangeMoneyTicketToRezuv{0xB406, kOneAtATime};
constexpr PacketIdToClient PI_ExchangeMoneyTicketToDepositRezuv{0xB407, kOneAtATime};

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

/// The player's money in the bank. Received.
struct GetDepositMoneyPacketRes {
  static constexpr auto id = PI_GetDepositMoneyInfo;
  int32 useTicketNum{};  // tickets used for more room
  int64 money{};
  bool operator==(const GetDepositMoneyPacketRes&) const = default;
};

/// The player uses tickets for more room in the bank. Sent.
struct AddMoneyBankUseTicketPacket {
  static constexpr auto id = PI_AddMoneyBankUseTicket;
  int32 addNum{};
};

/// How many tickets for more room in the bank are used now. Received.
struct CacheAddMoneyBankUseTicketPacketRes {
  static constexpr auto id = PI_AddMoneyBankUseTicket;
  int8 result{};
  int32 useTicketNum{};
};

/// Money becomes tickets. Sent.
struct ExchangeRezuvToMoneyTicketPacket {
  static constexpr auto id = PI_ExchangeRezuvToMoneyTicket;
  int8 boxType{};
  int32 exchangeNum{};
};

/// Money in the bank becomes tickets. Sent.
struct ExchangeDepositRezuvToMoneyTicketPacket {
  static constexpr auto id = PI_ExchangeDepositRezuvToMoneyTicket;
  int8 boxType{};
  int32 exchangeNum{};
};

/// The money in the bank after it became tickets. Received.
struct ExchangeDepositRezuvToMoneyTicketPacketRes {
  static constexpr auto id = PI_ExchangeDepositRezuvToMoneyTicket;
  int8 result{};
  int64 money{};
};

/// Tickets become money. Sent.
struct ExchangeMoneyTicketToRezuvPacket {
  static constexpr auto id = PI_ExchangeMoneyTicketToRezuv;
  int8 boxType{};
  int32 exchangeNum{};
};

/// Tickets become money in the bank. Sent.
struct ExchangeMoneyTicketToDepositRezuvPacket {
  static constexpr auto id = PI_ExchangeMoneyTicketToDepositRezuv;
  int8 boxType{};
  int32 exchangeNum{};
};

/// The money in the bank after tickets became money. Received.
struct ExchangeMoneyTicketToDepositRezuvPacketRes {
  static constexpr auto id = PI_ExchangeMoneyTicketToDepositRezuv;
  int8 result{};
  int64 money{};
};

}  // namespace morva
