// What players sell to each other.
#include "state/stall.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

Stalls& stalls() { return customer().part<Stalls>(); }

void RecieveSealSearchItem(const Compressed<SealSearchItemListPacket>& items) {
  // Cleared first, because each answer is the full list; an empty one leaves no item sealed.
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
  constexpr bool isLong = std::is_same_v<Told, Infomation2LongLongPacket>;
  const auto& [takings, words, figures] = told.info;
  // Read before `keeping` is overwritten below, as it may have to be put back.
  const int64 known = stalls().keeping.takings;
  // Once a long record has come, the takings of a short one no longer count. If the long one told
  // 5000000000 and a short one follows, 5000000000 stays, while words, figures and peddler are
  // still taken from the short one.
  const bool isCut = !isLong && stalls().tellsAllTakings;
  stalls().keeping = {isCut ? known : takings, words, figures.array, told.peddler};
  stalls().isKeepingTold = true;
  if (isLong) stalls().tellsAllTakings = true;
}
const auto stallInfo = on<ReceiveStallInfo<Infomation2Packet>>();
const auto stallInfoLong = on<ReceiveStallInfo<Infomation2LongLongPacket>>();

}  // namespace
}  // namespace morva
