/*
 * Lets characters fall and rise again: in town on request, on the spot for a ticket, or by the
 * orders "fall" and "heal". All of these go through setHp, which keeps hp and the Dead condition
 * in step and then tells the new state. Tickets come out of the PremiumBox, and their uses are
 * counted by the area shown to the player.
 */
#include "sampleworld/world/resurrection.h"

#include "net/packets/billing.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/billing.h"
#include "sampleworld/world/forms.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

/// How often a character came back with a ticket, by area.
struct Returns {
  std::map<int32, int32> uses;
};

/// Who has risen meanwhile stays, and hears of it.
void returnToTown(Person& who) {
  if (!(who.condition & PacketUuidPosition::Dead)) return tellHpMp(who);
  warpToTown(who);
  setHp(who, 255);
}
const auto returning = answers<returnToTown>(PI_Respawn);

void tellUses(Person& who) {
  const int32 area = shownArea(who);
  who.send(ResurrectionTicketUseCountPacketRes{area, who.part<Returns>().uses[area]});
}
const auto uses = answers<tellUses>(PI_ResurrectionTicketUseCount);

void rise(Person& who, const Primal& ticket) {
  using enum ResurrectionTicketUsePacketRes::RESULT;
  auto& tickets = who.part<PremiumBox>().entry(PremiumBox::REVIVAL);
  // Since hp has to be 0, a request repeated after rising gets NO_TICKET and costs no second
  // ticket.
  const bool isOne = ticket.billingid == tickets.billingid && tickets.num > 0 && who.hp == 0;
  who.send(ResurrectionTicketUsePacketRes{int8(isOne ? USE_SUCCESS : NO_TICKET)});
  if (!isOne) return;
  --tickets.num;
  ++who.part<Returns>().uses[shownArea(who)];
  setHp(who, 255);
}
const auto rising = answers<rise>(PI_ResurrectionTicketUse);
const auto staysDown =
    refuses(PI_ResurrectionTicketUse,
            ResurrectionTicketUsePacketRes{int8(ResurrectionTicketUsePacketRes::CACHE_ERROR)});

void fallByHand(Person& who, std::istream&) { setHp(who, 0); }
const auto falling = order<fallByHand>("fall");

void healByHand(Person& who, std::istream&) { setHp(who, 255); }
const auto healingByHand = order<healByHand>("heal");

}  // namespace

void setHp(Person& who, uint8 hp) {
  who.hp = hp;
  // Above 0 only Dead goes and other conditions stay; at 0 fall then replaces them all with Dead.
  who.condition &= ~PacketUuidPosition::Dead;
  if (hp == 0) fall(who);
  tellHpMp(who);
}

void fall(Person& who) {
  who.condition = PacketUuidPosition::Dead;
  leaveForm(who);
}

}  // namespace morva::sample
