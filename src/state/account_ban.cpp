/*
 * Answers what a ban forbids from the bits of the customer's Ban::type.
 */
#include "state/account_ban.h"

#include "net/packets/account.h"
#include "state/customer.h"

namespace morva {
namespace {

using enum BanNoticePacketRes::eBan;
constexpr int32 kAll = BAN_TRADEABLE | BAN_CHAT | BAN_INVISIBLE;

int32 bans() { return customer().part<Ban>().type; }

}  // namespace

// Needs all three bits; hasAnyBan() is content with one.
bool isBanned() { return (bans() & kAll) == kAll; }
bool hasAnyBan() { return bans() & kAll; }
bool mayTrade() { return !(bans() & BAN_TRADE); }
bool mayShout() { return !(bans() & BAN_SHOUT); }

}  // namespace morva
