// The items that cost money.
#include "net/packets/billing.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveRequestBillingItemCount(const RequestBillingItemCountPacketRes& answer) {
  customer().setBillingItemCount(answer.itemId, answer.itemCount);
}
const auto billingItemCount = on<ReceiveRequestBillingItemCount>(PI_BillingItemCount);

}  // namespace
}  // namespace morva
