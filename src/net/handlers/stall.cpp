// What players sell to each other.
#include "state/stall.h"

#include "net/on.h"
#include "net/packets/stall.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveSealSearchItem(const Compressed<SealSearchItemListPacket>& items) {
  auto& sealed = customer().part<Stalls>().sealedItems;
  sealed.clear();
  for (const auto& item : items) sealed.push_back(item.itemID);
}
const auto sealedItems = on<RecieveSealSearchItem>(PI_SealSearchItem);

}  // namespace
}  // namespace morva
