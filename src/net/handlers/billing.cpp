// The player's box of premium items.
#include "state/billing.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveChargeItemList(BillingItemArray box) {
  customer().part<PremiumBox>().items = std::move(box.array);
}
const auto box = on<RecieveChargeItemList>();

}  // namespace
}  // namespace morva
