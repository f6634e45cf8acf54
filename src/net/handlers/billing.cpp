// The player's box of premium items.
#include "state/billing.h"

#include <utility>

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
  auto& box = customer().part<PremiumBox>();
  if (page.nowpage == 0) box.arriving.clear();
  box.arriving.insert(box.arriving.end(), page.itemarray.array.begin(), page.itemarray.array.end());
  if (!page.isEnd()) return;
  box.items = std::exchange(box.arriving, {});
  customer().raise(CHANGE_FLAG::ITEM);
  clientSocket().Tcp().answer(BillingItemArray{*box.items});
}
const auto pageOfBox = on<RecieveChargeMultipleItemList>();

}  // namespace
}  // namespace morva
