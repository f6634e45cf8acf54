#include "net/requests/party.h"

#include "net/packets/friend.h"
#include "net/packets/party.h"
#include "net/send.h"
#include "state/customer.h"
#include "state/party.h"

namespace morva {
namespace {

void expectEnd() { customer().part<Party>().isAsked = true; }

}  // namespace

void PartyInvite(int32 user) {
  expectEnd();
  send(PI_PartyInvite, PlayerUuidPacket{user});
}

void PartyKick(int32 user) { send(PI_PartyKick, PlayerUuidPacket{user}); }

void PartyRemove() {
  expectEnd();
  send(PI_PartyRemove);
}

void PartyDissolution() {
  expectEnd();
  send(PI_PartyDissolution);
}

}  // namespace morva
