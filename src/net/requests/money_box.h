// What the player does with the money that is kept apart from the purse. The purse and the bag
// follow by themselves.
#pragma once
#include "net/deed.h"
#include "net/packets/money.h"

namespace morva {

/// 0 is done.
using BoxAnswer = Deed<int32>;

/// How much is in it.
Task<Reply<GetDepositMoneyPacketRes>> RequestDepositMoney(CancelToken token);
BoxAnswer RequestMoneyIntoBox(int64 amount, CancelToken token);
BoxAnswer RequestMoneyOutOfBox(int64 amount, CancelToken token);

// Tickets, at a box of that kind
BoxAnswer RequestTicketsForPurse(int8 boxType, int32 count, CancelToken token);
BoxAnswer RequestTicketsForBox(int8 boxType, int32 count, CancelToken token);
BoxAnswer RequestPurseForTickets(int8 boxType, int32 count, CancelToken token);
BoxAnswer RequestBoxForTickets(int8 boxType, int32 count, CancelToken token);

}  // namespace morva
