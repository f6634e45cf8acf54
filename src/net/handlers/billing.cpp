// The player's box of premium items.
#include "state/billing.h"

#include "net/client_socket.h"
#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveChargeItemList(BillingItemArray box) {
  customer().part<PremiumBox>().items = std::move(box.array);
  customer().raise(CHANGE_FLAG::ITEM);
}
const auto box = on<RecieveChargeItemList>();

/// Whoever asked for the box has it with its last page.
void RecieveChargeMultipleItemList(const BillingItemPage& page) {
  auto& items = customer().part<PremiumBox>().items;
  if (page.nowpage == 0) items.clear();
  items.insert(items.end(), page.itemarray.array.begin(), page.itemarray.array.end());
  if (!page.isEnd()) return;
  customer().raise(CHANGE_FLAG::ITEM);
  clientSocket().Tcp().answer(BillingItemArray{items});
}
const auto pageOfBox = on<RecieveChargeMultipleItemList>();

}  // namespace
}  // namespace morva
