/*
 * Keeps the profile card that came last by taking over the shared record instead of copying it.
 */
#include "state/profile.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveRequestCharaProfileAppend(std::shared_ptr<CharaProfileAppendPacket> card) {
  customer().part<ToldProfile>().card = std::move(card);
}
const auto card = on<ReceiveRequestCharaProfileAppend>();

}  // namespace
}  // namespace morva
