// Two people swap things and money. Who lives here gives a crysta for whatever is offered.
#include "sampleworld/world/trades.h"

#include "net/packets/friend.h"
#include "net/packets/trade.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

struct Deal {
  int32 with = 0;  // 0 is nobody
  TradeItemListPacket offer;
  bool isOpen = false, isFixed = false, isAgreed = false;
};

Deal& dealOf(Person& who) { return who.part<Deal>(); }

/// Null when the other has gone, or trades with somebody else by now.
std::shared_ptr<Person> partnerOf(Person& who) {
  const auto other = who.world().find(dealOf(who).with);
  return other && dealOf(*other).with == who.uuid() ? other : nullptr;
}

void endTrade(Person& who) {
  const auto other = partnerOf(who);
  for (auto* one : {&who, other.get()}) {
    if (!one) continue;
    dealOf(*one) = {};
    tellResult(*one, PI_TradeCancel);
  }
}
const auto tradeFarewell = whenLeaving<endTrade>();

void beginTrade(Person& who, Person& other) {
  for (auto* one : {&who, &other}) {
    dealOf(*one).isOpen = true;
    one->send(PI_TradeOtherList, TradeItemListPacket{});
  }
}

// ---- Invitations

void inviteToTrade(Person& who, const PlayerUuidPacket& whom) {
  const auto other = who.world().find(whom.playeruuid);
  const bool may = other && other.get() != &who && other->place.area == who.place.area &&
                   dealOf(*other).with == 0 && dealOf(who).with == 0;
  who.send(TradeInvitePacketRes{{int8(may ? 0 : 1)}});
  if (!may) return;
  dealOf(who).with = other->uuid(), dealOf(*other).with = who.uuid();
  other->send(TradeRequestPacketRes{0, who.uuid()});
  if (!other->isPlayed()) beginTrade(who, *other);
}
const auto invitingToTrade = answers<inviteToTrade>(PI_TradeInvite);

void acceptTrade(Person& who, const PlayerUuidPacket& whom) {
  const auto other = partnerOf(who);
  if (other && other->uuid() == whom.playeruuid) beginTrade(who, *other);
}
const auto acceptingTrade = answers<acceptTrade>(PI_TradeAccept);

void barter(Person& who, std::istream&) { beAskedToTrade(who); }
const auto bartering = order<barter>("barter");

// ---- Offers

void offerItems(Person& who, const TradeItemListPacket& wish) {
  tellResult(who, PI_TradeItemList);
  if (const auto other = partnerOf(who)) other->send(PI_TradeOtherList, wish);
}
const auto offeringItems = answers<offerItems>(PI_TradeItemList);

TradeItemListPacket crysta() {
  return {.itemArray = {{{.id = 8101, .slotnum = 1, .flag = ItemPacket::STACKABLE, .uuid = 1}}}};
}

void decide(Person& who, const TradeItemListPacket& wish) {
  const auto other = partnerOf(who);
  tellResult(who, PI_TradeItemDecide, other ? 0 : 1);
  if (!other) return;
  dealOf(who).offer = wish, dealOf(who).isFixed = true;
  other->send(PI_TradeOtherList, wish);
  other->send(PI_TradeOtherItemDecide, ZeroPacket{});
  if (!other->isPlayed() && !dealOf(*other).isFixed) decide(*other, crysta());
}
const auto deciding = answers<decide>(PI_TradeItemDecide);

// ---- The end

/// Whoever lives here has all that they offer.
bool give(Person& from, Person& to) {
  const auto& offer = dealOf(from).offer;
  auto &own = from.part<Bag>(), &others = to.part<Bag>();
  from.part<Purse>().coins -= offer.money, to.part<Purse>().coins += offer.money;
  for (const auto& item : offer.itemArray.array) {
    const auto* held = own.find(item.uuid);
    if (from.isPlayed() && (!held || held->IsLock() || held->GetNum() < item.GetNum()))
      return false;
    own.remove(item.uuid, item.GetNum());
    others.add(item);
  }
  return from.part<Purse>().coins >= 0 || !from.isPlayed();
}

void swap(Person& who, Person& other) {
  const auto before =
      std::tuple(who.part<Bag>(), other.part<Bag>(), who.part<Purse>(), other.part<Purse>());
  const bool isDone = give(who, other) && give(other, who) && who.part<Bag>().placesLeft() >= 0 &&
                      other.part<Bag>().placesLeft() >= 0;
  if (!isDone)
    std::tie(who.part<Bag>(), other.part<Bag>(), who.part<Purse>(), other.part<Purse>()) = before;
  for (auto* one : {&who, &other}) {
    dealOf(*one) = isDone ? Deal{} : dealOf(*one);
    tellResult(*one, PI_TradeOtherFinalDecide,
               isDone ? 0 : TradeFinalDecidePacketRes::TRADE_EXCESS_ITEM);
  }
}

void agreeToTrade(Person& who) {
  const auto other = partnerOf(who);
  const bool may = other && dealOf(who).isFixed && dealOf(*other).isFixed;
  who.send(TradeFinalDecidePacketRes{{int8(may ? 0 : 1)}});
  if (!may) return;
  dealOf(who).isAgreed = true;
  if (dealOf(*other).isAgreed || !other->isPlayed()) swap(who, *other);
}
const auto agreeingToTrade = answers<agreeToTrade>(PI_TradeFinalDecide);

const auto cancellingTrade = answers<endTrade>(PI_TradeCancel);

}  // namespace

void beAskedToTrade(Person& who) {
  const auto& people = who.world().people();
  const auto other = std::find_if(people.rbegin(), people.rend(), [&](const auto& one) {
    return !one->isPlayed() && one->place.area == who.place.area;
  });
  if (other != people.rend()) inviteToTrade(**other, {who.uuid()});
}

}  // namespace morva::sample
