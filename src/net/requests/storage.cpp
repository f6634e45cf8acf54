#include "net/requests/storage.h"

#include "net/follow.h"
#include "net/requests/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "state/storage.h"

namespace morva {
namespace {

Storage& boxes() { return customer().part<Storage>(); }

void readAnew() {
  boxes().isWhole = false;
  SendItemList();
}

/// The answer names no items but the new uuids alone.
template <class Wish>
Task<Reply<NewStrageResultPacket>> move(Wish wish, Patience patience, CancelToken token,
                                        bool (Storage::*follow)(const Wish&,
                                                                const std::vector<int32>&,
                                                                ItemBag&)) {
  const auto settle = [=](const NewStrageResultPacket& answer) {
    if (answer.result != 0) return;
    auto& bag = customer().part<ItemBag>();
    if (!(boxes().*follow)(wish, answer.itemuuids, bag)) readAnew();
    if (!bag.isAnyHeld()) customer().raise(CHANGE_FLAG::ITEM);
  };
  return askAndSettle<NewStrageResultPacket>(wish, patience, token, settle, readAnew);
}

}  // namespace

Task<Reply<StrageListPacketRes>> RequestStorageList(Patience patience, CancelToken token) {
  return ask<StrageListPacketRes>(PI_StrageList, patience, std::move(token));
}

Task<Reply<StrageItemListPacketRes>> RequestStorageBox(int32 box, Patience patience,
                                                       CancelToken token) {
  boxes().openBox = box;
  return ask<StrageItemListPacketRes>(StrageItemListPacket{int16(box)}, patience, std::move(token));
}

Task<bool> RequestAllStoredItems(Patience patience, CancelToken token) {
  using Page = NewStrageItemListPacketPageNoticePacketRes;
  boxes().forgetAll();
  if (featureConfig().isUseStoragePacketCompression == 1)
    co_return bool(co_await ask<Compressed<NewStrageItemPacket>>(PI_NewStrageItemListCompress,
                                                                 patience, token));
  auto ending = (co_await ask<Page>(PI_NewStrageItemList, patience, token)).ending;
  while (ending == Ending::Answered && !boxes().isWhole)
    ending = co_await told<Page>(patience, token);
  co_return boxes().isWhole;
}

Task<Reply<ResultPacket>> RequestStorageDeposit(StrageDepositPacket what, Patience patience,
                                                CancelToken token) {
  boxes().openBox = what.strageindex;
  return ask<ResultPacket>(what, patience, std::move(token));
}

Task<Reply<ResultPacket>> RequestStorageWithdraw(StrageWithdrawPacket what, Patience patience,
                                                 CancelToken token) {
  boxes().openBox = what.strageindex;
  return ask<ResultPacket>(what, patience, std::move(token));
}

Task<Reply<ResultPacket>> RequestStorageName(int32 box, std::string name, Patience patience,
                                             CancelToken token) {
  const auto follow = [=] {
    if (auto* renamed = boxes().find(box)) renamed->name = name;
  };
  return askAndSettle<ResultPacket>(StrageNamePacket{int16(box), name}, patience, std::move(token),
                                    ifGranted(follow), [] { send(PI_StrageList); });
}

Task<Reply<NewStrageResultPacket>> RequestStorageDeposits(NewStrageDepositPacket what,
                                                          Patience patience, CancelToken token) {
  return move(std::move(what), patience, std::move(token), &Storage::deposited);
}

Task<Reply<NewStrageResultPacket>> RequestStorageWithdrawals(NewStrageWithdrawPacket what,
                                                             Patience patience, CancelToken token) {
  return move(std::move(what), patience, std::move(token), &Storage::withdrawn);
}

Task<Reply<ResultPacket>> RequestStorageExpansion(Patience patience, CancelToken token) {
  return ask<ResultPacket>(PI_UseBillingItemExpandStorage, patience, std::move(token));
}

}  // namespace morva
