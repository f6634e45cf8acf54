/*
 * Reads the player's boxes and moves things between them and the bag. A single deposit or
 * withdrawal notes its box as the open one before it is sent. Many at once go through move(),
 * which lets Storage work out the change from the wish and the uuids in the answer. If Storage
 * can't, its copy is marked as not whole.
 */
#include "net/requests/storage.h"

#include "net/deed.h"
#include "net/requests/bag.h"
#include "net/requests/billing.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "state/storage.h"

namespace morva {
namespace {

constexpr Patience kForMany = 30;

Storage& boxes() { return customer().part<Storage>(); }

void readAnew() {
  // The boxes aren't asked for here, only marked; RequestAllStoredItems reads them in full.
  boxes().isWhole = false;
  SendItemList();
}

/// What comes and goes names no box, so what comes late is taken for the open one's.
void readOpenBox() {
  send(StrageItemListPacket{int16(boxes().openBox)});
  SendItemList();
}

/// The answer names no items but the new uuids alone.
template <class Wish>
Settling<NewStrageResultPacket> move(Wish wish, CancelToken token,
                                     bool (Storage::*follow)(const Wish&, const std::vector<int32>&,
                                                             ItemBag&)) {
  // Copies the wish, so it has to be made before the wish is moved into the request below.
  const auto settle = [=](const NewStrageResultPacket& answer) {
    if (answer.result != 0) return;
    auto& bag = customer().part<ItemBag>();
    // A false from follow means that the copy couldn't be brought up to date from this answer.
    if (!(boxes().*follow)(wish, answer.itemuuids, bag)) readAnew();
    if (!bag.isAnyHeld()) customer().raise(CHANGE_FLAG::ITEM);
  };
  return askAndSettle<NewStrageResultPacket>(wish, kForMany, std::move(token), settle, readAnew);
}

}  // namespace

Task<Reply<StrageListPacketRes>> RequestStorageList(CancelToken token) {
  return ask<StrageListPacketRes>(PI_StrageList, kPatience, std::move(token));
}

Task<Reply<StrageItemListPacketRes>> RequestStorageBox(int32 box, CancelToken token) {
  boxes().openBox = box;
  return ask<StrageItemListPacketRes>(StrageItemListPacket{int16(box)}, kPatience,
                                      std::move(token));
}

Task<bool> RequestAllStoredItems(CancelToken token) {
  using Page = NewStrageItemListPacketPageNoticePacketRes;
  // The loop below counts on isWhole being false from here until all pages are stored.
  boxes().forgetAll();
  // In the compressed form one answer is awaited, and whether it came is the result.
  if (featureConfig().isUseStoragePacketCompression == 1)
    co_return bool(co_await ask<Compressed<NewStrageItemPacket>>(PI_NewStrageItemListCompress,
                                                                 kForMany, token));
  // Asks once; the further pages are awaited without another request. Each has its own 30 seconds,
  // so three pages may take up to 90.
  auto ending = (co_await ask<Page>(PI_NewStrageItemList, kForMany, token)).ending;
  while (ending == Ending::Answered && !boxes().isWhole)
    ending = co_await told<Page>(kForMany, token);
  co_return boxes().isWhole;
}

Settling<ResultPacket> RequestStorageDeposit(StrageDepositPacket what, CancelToken token) {
  // The server tells the change before it answers, so the box must be noted before the request
  // goes out.
  boxes().openBox = what.strageindex;
  return askAndSettle<ResultPacket>(what, kPatience, std::move(token), kStoredAlready, readOpenBox);
}

Settling<ResultPacket> RequestStorageWithdraw(StrageWithdrawPacket what, CancelToken token) {
  boxes().openBox = what.strageindex;
  return askAndSettle<ResultPacket>(what, kPatience, std::move(token), kStoredAlready, readOpenBox);
}

Settling<ResultPacket> RequestStorageName(int32 box, std::string name, CancelToken token) {
  const auto follow = [=] {
    // Looked up when the answer comes, not held by pointer from before, since the boxes may have
    // been emptied meanwhile.
    if (auto* renamed = boxes().find(box)) renamed->name = name;
  };
  return askAndSettle<ResultPacket>(StrageNamePacket{int16(box), name}, kPatience, std::move(token),
                                    ifGranted(follow), [] {
                                      // The list has to go first: asked for afterwards, it would
                                      // empty the open box just read.
                                      send(PI_StrageList);  // which empties the boxes
                                      readOpenBox();
                                    });
}

Settling<NewStrageResultPacket> RequestStorageDeposits(NewStrageDepositPacket what,
                                                       CancelToken token) {
  return move(std::move(what), std::move(token), &Storage::deposited);
}

Settling<NewStrageResultPacket> RequestStorageWithdrawals(NewStrageWithdrawPacket what,
                                                          CancelToken token) {
  return move(std::move(what), std::move(token), &Storage::withdrawn);
}

Settling<ResultPacket> RequestStorageExpansion(CancelToken token) {
  // Both the boxes and the premium item that is used up change, so both are read.
  const auto readBoxes = [] { send(PI_StrageList), SendPremiumBox(); };
  return askAndSettle<ResultPacket>(PI_UseBillingItemExpandStorage, ZeroPacket{}, kPatience,
                                    std::move(token), kStoredAlready, readBoxes);
}

}  // namespace morva
