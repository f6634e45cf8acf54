/*
 * Explicitly instantiates Wire for the records of bank money and tickets.
 */
#include "net/packets/money.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<MoneyPacket>;
template struct Wire<CacheMoneyPacket>;
template struct Wire<CacheMoneyPacketRes>;
template struct Wire<CacheGetDepositMoneyPacket>;
template struct Wire<GetDepositMoneyPacketRes>;
template struct Wire<AddMoneyBankUseTicketPacket>;
template struct Wire<CacheAddMoneyBankUseTicketPacketRes>;
// The four exchange requests have the same fields but stay separate types, because each carries
// its own packet number in id.
template struct Wire<ExchangeRezuvToMoneyTicketPacket>;
template struct Wire<ExchangeDepositRezuvToMoneyTicketPacket>;
template struct Wire<ExchangeDepositRezuvToMoneyTicketPacketRes>;
template struct Wire<ExchangeMoneyTicketToRezuvPacket>;
template struct Wire<ExchangeMoneyTicketToDepositRezuvPacket>;
template struct Wire<ExchangeMoneyTicketToDepositRezuvPacketRes>;

}  // namespace morva
