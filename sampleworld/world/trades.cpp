// Two people swap things and money. Who lives here gives a crysta for whatever is offered.
#include "sampleworld/world/trades.h"

#include "net/packets/friend.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/block.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

// One side of a trade. An invitation sets with on both sides and isAsked on the invited one;
// beginTrade() clears isAsked, decide() stores the offer and sets isFixed, agreeToTrade() sets
// isAgreed. Ending the trade or swapping puts all of it back to the defaults.
struct Deal {
  int32 with = 0;  // 0 is nobody
  TradeItemListPacket offer;
  bool isAsked = false, isFixed = false, isAgreed = false;
};

Deal& dealOf(Person& who) { return who.part<Deal>(); }

/// Null when the other has gone, or trades with somebody else by now.
std::shared_ptr<Person> partnerOf(Person& who) {
  const auto other = who.world().find(dealOf(who).with);
  return other && dealOf(*other).with == who.uuid() ? other : nullptr;
}

void endTrade(Person& who) {
  // Looked up before anything is cleared, since partnerOf() needs both sides to name each other.
  // Without a partner, who is still reset and told.
  const auto other = partnerOf(who);
  for (auto* one : {&who, other.get()}) {
    if (!one) continue;
    dealOf(*one) = {};
    tellResult(*one, PI_TradeCancel);
  }
}
const auto tradeFarewell = whenLeaving<endTrade>(10);

void beginTrade(Person& who, Person& other) {
  for (auto* one : {&who, &other}) {
    // With isAsked gone, a second acceptance does nothing. Each side then starts from an empty
    // list of the other's things.
    dealOf(*one).isAsked = false;
    one->send(PI_TradeOtherList, TradeItemListPacket{});
  }
}

// ---- Invitations

int refusalOfTrade(Person& who, Person* other) {
  using enum TradeInvitePacketRes::eTradeInvite;
  if (!other || other == &who || !areTogether(who, *other)) return ERR_FAILURE;
  if (isBlocked(*other, who)) return ERR_BLACKLIST;
  // An open invitation makes both sides busy as well, because it already sets with.
  return dealOf(*other).with == 0 && dealOf(who).with == 0 ? ERR_SUCCESS : ERR_FAILURE;
}

void inviteToTrade(Person& who, const PlayerUuidPacket& whom) {
  const auto other = who.world().find(whom.playeruuid);
  // Both had the same thought.
  const bool isMutual = other && dealOf(who).isAsked && partnerOf(who) == other;
  // Whoever invites the one that has just invited them accepts by it. The usual check would refuse
  // this, as both are bound to each other already.
  const int refusal = isMutual ? 0 : refusalOfTrade(who, other.get());
  who.send(TradeInvitePacketRes{{int8(refusal)}});
  if (refusal) return;
  if (isMutual) return beginTrade(who, *other);
  dealOf(who).with = other->uuid(), dealOf(*other).with = who.uuid();
  dealOf(*other).isAsked = true;
  other->send(TradeRequestPacketRes{0, who.uuid()});
  // Nobody is there to accept for a resident, so the trade begins at once.
  if (!other->isPlayed()) beginTrade(who, *other);
}
const auto invitingToTrade = answers<inviteToTrade>(PI_TradeInvite);

void acceptTrade(Person& who, const PlayerUuidPacket& whom) {
  const auto other = partnerOf(who);
  // The answer has to name the present partner, so one that comes late, for an earlier invitation,
  // is ignored.
  if (other && other->uuid() == whom.playeruuid && dealOf(who).isAsked) beginTrade(who, *other);
}
const auto acceptingTrade = answers<acceptTrade>(PI_TradeAccept);

void barter(Person& who, std::istream&) { beAskedToTrade(who); }
const auto bartering = order<barter>("barter");

// ---- Offers

void offerItems(Person& who, const TradeItemListPacket& wish) {
  const auto other = partnerOf(who);
  // This list is only shown to the other and not kept; decide() stores the one that counts. Once
  // that is fixed, the other must not be shown anything else.
  const bool may = other && !dealOf(who).isFixed;
  tellResult(who, PI_TradeItemList, may ? 0 : 1);
  if (may) other->send(PI_TradeOtherList, wish);
}
const auto offeringItems = answers<offerItems>(PI_TradeItemList);

TradeItemListPacket crysta() {
  // Residents skip takeFrom(), so nobody looks whether they hold this. For stackable things
  // slotnum is the count, here one.
  return {.itemArray = {{{.id = 8101, .slotnum = 1, .flag = ItemPacket::STACKABLE, .uuid = 1}}}};
}

void decide(Person& who, const TradeItemListPacket& wish) {
  const auto other = partnerOf(who);
  const bool may = other && !dealOf(who).isFixed;  // the other may have agreed to it
  tellResult(who, PI_TradeItemDecide, may ? 0 : 1);
  if (!may) return;
  dealOf(who).offer = wish, dealOf(who).isFixed = true;
  other->send(PI_TradeOtherList, wish);
  other->send(PI_TradeOtherItemDecide, ZeroPacket{});
  // A resident answers a player's fixed offer with their own through this same function. It goes
  // no deeper, since the other side is then a player.
  if (!other->isPlayed() && !dealOf(*other).isFixed) decide(*other, crysta());
}
const auto deciding = answers<decide>(PI_TradeItemDecide);

// ---- The end

void swapOffers(Person& who, Person& other) {
  const auto end = swap(who, dealOf(who).offer, other, dealOf(other).offer);
  const int result = end == Swapped::Yes         ? TradeFinalDecidePacketRes::TRADE_SUCCESS
                     : end == Swapped::PurseFull ? TradeFinalDecidePacketRes::TRADE_EXCESS_MONEY
                     : end == Swapped::BagFull   ? TradeFinalDecidePacketRes::TRADE_EXCESS_ITEM
                                                 : TradeFinalDecidePacketRes::TRADE_FAILURE;
  for (auto* one : {&who, &other}) {
    // After a failure both deals stay as they were, so either side can agree again, which tries
    // the swap anew, or cancel.
    if (result == 0) dealOf(*one) = {};
    tellResult(*one, PI_TradeOtherFinalDecide, result);
  }
}

void agreeToTrade(Person& who) {
  const auto other = partnerOf(who);
  const bool may = other && dealOf(who).isFixed && dealOf(*other).isFixed;
  who.send(TradeFinalDecidePacketRes{{int8(may ? 0 : 1)}});
  if (!may) return;
  dealOf(who).isAgreed = true;
  // The second agreement carries out the swap; a resident's isn't waited for.
  if (dealOf(*other).isAgreed || !other->isPlayed()) swapOffers(who, *other);
}
const auto agreeingToTrade = answers<agreeToTrade>(PI_TradeFinalDecide);

const auto cancellingTrade = answers<endTrade>(PI_TradeCancel);

/// Makes of the offer what the giver really has.
Swapped takeFrom(Person& who, TradeItemListPacket& offer) {
  if (!who.isPlayed()) return Swapped::Yes;
  auto& coins = who.part<Purse>().coins;
  // A negative sum would add coins to the giver. When this function gives up halfway, swap() puts
  // back what was already taken.
  if (offer.money < 0 || offer.money > coins) return Swapped::Lacking;
  coins -= offer.money;
  auto& bag = who.part<Bag>();
  for (auto& item : offer.itemArray.array) {
    const auto* held = bag.find(item.uuid);
    // Kept aside because the item is overwritten below.
    const int16 count = item.slotnum;
    if (!held || !isStill(*held, item) ||
        (held->IsStackable() && (count < 1 || count > held->slotnum)))
      return Swapped::Lacking;
    if (held->IsLock()) return Swapped::Locked;
    if (bag.wears(item.uuid)) return Swapped::Worn;
    // The receiver gets the piece as the bag has it, not as the client described it. Of a stack of
    // 10 with 4 offered, the copy says 10 until the next line makes it 4.
    item = *held;
    if (item.IsStackable()) item.slotnum = count;
    // Removed before the next one is looked up, so a stack that is listed twice is checked against
    // what is left of it.
    bag.remove(item.uuid, count);
  }
  return Swapped::Yes;
}

Swapped giveTo(Person& who, const TradeItemListPacket& offer) {
  if (!who.isPlayed()) return Swapped::Yes;
  auto& coins = who.part<Purse>().coins;
  // Written as a subtraction because the sum could overflow: with 2147483000 coins and 1000
  // offered, the limit is 2147482647 and the purse is full.
  if (coins > INT32_MAX - offer.money) return Swapped::PurseFull;
  coins += offer.money;
  auto& bag = who.part<Bag>();
  for (const auto& item : offer.itemArray.array) bag.add(item);
  return Swapped::Yes;
}

/// Whoever had too much before may still give things away.
bool isOverfull(Person& who, const Bag& before) {
  // With 3 places left before, the limit is 0; with 2 too many before, it is -2, so the bag may
  // stay as overfull as it was but not get worse.
  return who.isPlayed() && who.part<Bag>().placesLeft() < std::min(before.placesLeft(), 0);
}

}  // namespace

// The offers come as copies, since takeFrom() rewrites them with the real pieces; the deals keep
// theirs for another try.
Swapped swap(Person& one, TradeItemListPacket ones, Person& other, TradeItemListPacket others) {
  const auto things = [&] {
    return std::tie(one.part<Bag>(), other.part<Bag>(), one.part<Purse>(), other.part<Purse>());
  };
  // things() ties references and this copies what they refer to, so assigning it back restores
  // both bags and both purses at once.
  const std::tuple<Bag, Bag, Purse, Purse> before = things();
  // Both give before either receives, so that what leaves makes room for what comes. Bags are
  // therefore measured only at the end.
  auto end = takeFrom(one, ones);
  if (end == Swapped::Yes) end = takeFrom(other, others);
  if (end == Swapped::Yes) end = giveTo(one, others);
  if (end == Swapped::Yes) end = giveTo(other, ones);
  if (end == Swapped::Yes &&
      (isOverfull(one, std::get<0>(before)) || isOverfull(other, std::get<1>(before))))
    end = Swapped::BagFull;
  if (end != Swapped::Yes) things() = before;
  return end;
}

void leaveTrade(Person& who) {
  // endTrade() tells of a cancelled trade even where there was none, so it is called only for
  // those who have one.
  if (dealOf(who).with) endTrade(who);
}

void beAskedToTrade(Person& who) {
  const auto& people = who.world().people();
  const auto other = std::find_if(people.rbegin(), people.rend(), [&](const auto& one) {
    return !one->isPlayed() && !isFamiliar(*one) && areTogether(who, *one);
  });
  // The resident is the one who invites here, so the trade begins only when the player accepts.
  if (other != people.rend()) inviteToTrade(**other, {who.uuid()});
}

}  // namespace morva::sample
