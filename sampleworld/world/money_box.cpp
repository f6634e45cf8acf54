/*
 * Moves money between a character's purse and its box, and turns it into tickets and back, as the
 * client asks. payFromPurse and payBox each add a signed amount and refuse whatever would leave
 * their range, changing nothing then. The ticket templates take one of the two as a parameter, so
 * purse and box share the same code. Replies carry 0 for success and 1 for failure.
 */
#include "sampleworld/world/money_box.h"

#include "net/packets/money.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

constexpr int32 kMoneyTicket = 11759;
constexpr int64 kWorth = 1'000'000'000, kCommission = 1'000'000;

struct MoneyBox {
  int32 expansions = 1;
  int64 money = 1'500'000'000;
  // With one expansion that is 2 * 1,000,000,000.
  int64 most() const { return (expansions + 1) * kWorth; }
};
const auto rememberedBox = remembers<MoneyBox>("money box");

void tellMoneyBox(Person& who) {
  const auto& box = who.part<MoneyBox>();
  who.send(GetDepositMoneyPacketRes{box.expansions, box.money});
}
const auto tellingBox = answers<tellMoneyBox>(PI_GetDepositMoneyInfo);

template <int side, PacketIdToClient id>
void carry(Person& who, const MoneyPacket& wish) {
  // Positive goes into the box and negative comes out of it; the purse gets the opposite.
  const int64 amount = side * wish.money;
  const bool isMoved = wish.money > 0 && payBox(who, amount) &&
                       (payFromPurse(who, -amount) || !payBox(who, -amount));  // it goes back
  tellResult(who, id, !isMoved);
}
const auto bringing = answers<carry<1, PI_DepositMoney>>(PI_DepositMoney);
const auto fetching = answers<carry<-1, PI_PickupMoney>>(PI_PickupMoney);

int64 commission(int8 boxType) { return boxType == 1 ? kCommission : 0; }

/// Money becomes tickets. False when there is too little of it.
template <auto from, class Wish>
bool buyTickets(Person& who, const Wish& wish) {
  // A count below 1 has to stop here, as a negative one would turn the price into income. Two
  // tickets with boxType 1 cost 2 * 1,001,000,000.
  if (wish.exchangeNum < 1 || who.part<Bag>().placesLeft() < 1 ||
      !from(who, -wish.exchangeNum * (kWorth + commission(wish.boxType))))
    return false;
  return give(
      who, {.id = kMoneyTicket, .slotnum = int16(wish.exchangeNum), .flag = ItemPacket::STACKABLE});
}
template <auto to, class Wish>
bool sellTickets(Person& who, const Wish& wish) {
  const auto* tickets =
      who.part<Bag>().stackOf({.id = kMoneyTicket, .flag = ItemPacket::STACKABLE});
  // Pays before the tickets go, so a full purse or box leaves them in the bag: with 1,500,000,000
  // in a box for 2,000,000,000, even one ticket is refused. The commission is taken off here,
  // where buying adds it.
  if (!tickets || wish.exchangeNum < 1 || tickets->slotnum < wish.exchangeNum ||
      !to(who, wish.exchangeNum * (kWorth - commission(wish.boxType))))
    return false;
  take(who, tickets->uuid, wish.exchangeNum);
  return true;
}

void buyFromPurse(Person& who, const ExchangeRezuvToMoneyTicketPacket& wish) {
  tellResult(who, PI_ExchangeRezuvToMoneyTicket, !buyTickets<payFromPurse>(who, wish));
}
const auto buyingFromPurse = answers<buyFromPurse>();

void buyFromBox(Person& who, const ExchangeDepositRezuvToMoneyTicketPacket& wish) {
  const int8 result = !buyTickets<payBox>(who, wish);
  who.send(ExchangeDepositRezuvToMoneyTicketPacketRes{result, who.part<MoneyBox>().money});
}
const auto buyingFromBox = answers<buyFromBox>();

void sellToPurse(Person& who, const ExchangeMoneyTicketToRezuvPacket& wish) {
  tellResult(who, PI_ExchangeMoneyTicketToRezuv, !sellTickets<payFromPurse>(who, wish));
}
const auto sellingToPurse = answers<sellToPurse>();

void sellToBox(Person& who, const ExchangeMoneyTicketToDepositRezuvPacket& wish) {
  const int8 result = !sellTickets<payBox>(who, wish);
  who.send(ExchangeMoneyTicketToDepositRezuvPacketRes{result, who.part<MoneyBox>().money});
}
const auto sellingToBox = answers<sellToBox>();

}  // namespace

bool payFromPurse(Person& who, int64 amount) {
  auto& coins = who.part<Purse>().coins;
  // Added up in 64 bits, so that the sum can't overflow before it is compared with what 32 bits
  // hold.
  const int64 rest = coins + amount;
  if (rest < 0 || rest > INT32_MAX) return false;
  coins = int32(rest);
  tellStatus(who);
  return true;
}
bool payBox(Person& who, int64 amount) {
  auto& box = who.part<MoneyBox>();
  const int64 rest = box.money + amount;
  if (rest < 0 || rest > box.most()) return false;
  box.money = rest;
  return true;
}

}  // namespace morva::sample
