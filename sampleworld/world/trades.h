// Who wants to trade with whom.
#pragma once
#include "net/packets/trade.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// Of those who live near, the last one, whom everybody always sees, wants to trade with the
/// player.
void beAskedToTrade(Person& who);
/// Whoever goes away trades no more.
void leaveTrade(Person& who);

enum class Swapped { Yes, Lacking, Worn, Locked, PurseFull, BagFull };

/// Both give all that they offer, or nobody anything. What a player holds has to be what the offer
/// says; who lives here has whatever they offer. The players' games reckon their purses by
/// themselves, and ask for their bags.
Swapped swap(Person& one, TradeItemListPacket ones, Person& other, TradeItemListPacket others);

}  // namespace morva::sample
