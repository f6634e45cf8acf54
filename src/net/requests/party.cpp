/*
 * Sends the player's wishes about the party. All but the kick go through want(), which marks the
 * party as asked, so that an end the player may have caused isn't told as news.
 */
#include "net/requests/party.h"

#include "net/packets/friend.h"
#include "net/packets/party.h"
#include "state/customer.h"
#include "state/party.h"

namespace morva {
namespace {

/// Its end is no news while the player has asked for something that may bring it.
template <class Wish>
PartyAnswer want(Settled<ResultPacket> id, const Wish& wish, CancelToken token) {
  // Raised before the request leaves, so that it stands already when the party's end comes in.
  customer().part<Party>().isAsked = true;
  // The last argument runs when no answer comes, and takes the mark back.
  return askAndSettle<ResultPacket>(id, wish, kPatience, std::move(token), kStoredAlready,
                                    [] { customer().part<Party>().isAsked = false; });
}

}  // namespace

PartyAnswer PartyInvite(int32 user, CancelToken token) {
  return want(PI_PartyInvite, PlayerUuidPacket{user}, std::move(token));
}

PartyAnswer PartyKick(int32 user, CancelToken token) {
  // A kick leaves isAsked alone: should the party end meanwhile, that is still news.
  return askAndSettle<ResultPacket>(PI_PartyKick, PlayerUuidPacket{user}, kPatience,
                                    std::move(token), kStoredAlready, kToldOnlyOnce);
}

PartyAnswer PartyRemove(CancelToken token) {
  return want(PI_PartyRemove, ZeroPacket{}, std::move(token));
}

PartyAnswer PartyDissolution(CancelToken token) {
  return want(PI_PartyDissolution, ZeroPacket{}, std::move(token));
}

PartyAnswer PartyJoin(int32 leader, CancelToken token) {
  return want(PI_PartyJoin, PartyLeaderPacket{leader}, std::move(token));
}

}  // namespace morva
