// What players sell to each other.
#include "state/stall.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

Stalls& stalls() { return customer().part<Stalls>(); }

void RecieveSealSearchItem(const Compressed<SealSearchItemListPacket>& items) {
  stalls().sealedItems.clear();
  for (const auto& item : items) stalls().sealedItems.push_back(item.itemID);
}
const auto sealedItems = on<RecieveSealSearchItem>(PI_SealSearchItem);

void ReceiveStallShelfList(const ShelfItemListPacket& shelves) {
  stalls().goods = shelves.itemlist.array;
}
const auto shelfList = on<ReceiveStallShelfList>(PI_VendorShelfList);

template <class Told>
void ReceiveStallInfo(const Told& told) {
  const auto& [takings, words, figures] = told.info;
  stalls().keeping = {takings, words, figures.array, told.peddler};
}
const auto stallInfo = on<ReceiveStallInfo<Infomation2Packet>>();
const auto stallInfoLong = on<ReceiveStallInfo<Infomation2LongLongPacket>>();

}  // namespace
}  // namespace morva
