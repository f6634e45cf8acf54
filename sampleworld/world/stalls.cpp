/*
 * Keeps what players offer for sale: goods go from the owner's bag onto shelves, customers pay,
 * and the money waits in the stall until its owner fetches it. The handlers share one Stall for
 * each owner, reached through stallOf. Customers on the spot are shown the goods first, and
 * hasChanged compares a purchase with that memory before sell does the trade; those from afar send
 * item and price along instead. Each sale, also to the customers whom serveAll brings, ends in
 * sellPiece, where the takings grow.
 */
#include "sampleworld/world/stalls.h"

#include "net/packets/account.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/money_box.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

enum Result : int8 { DONE = 0, SOLD_OUT = 1, BAG_IS_FULL = 2, NO_MONEY = 3, BUSY = 4 };

constexpr int16 kShelves = 3;

const auto rememberedStall = remembers<Stall>("stall");

// ---- The owner

void tellGoods(Person& who) {
  who.send(PI_VendorShelfList, ShelfItemListPacket{.itemlist = {stallOf(who).goods}});
}
const auto tellingGoods = answers<tellGoods>(PI_VendorShelfList);

void tellKeeping(Person& who) {
  const auto& stall = stallOf(who);
  who.send(Infomation2LongLongPacket{{stall.takings, stall.words, {stall.figures}}, kShelves});
}
const auto tellingKeeping = answers<tellKeeping>(PI_VendorInfo2);

/// All that lay on the shelf goes back to the bag, and what shall lie there comes out of it.
int8 fillShelf(Person& who, const ShelfItemListPacket& wish) {
  // Bag and stall are changed as copies, so a refusal halfway leaves the real ones as they were;
  // both are written back together at the end.
  Bag bag = who.part<Bag>();
  Stall stall = stallOf(who);
  std::map<int32, int32> inBag;  // what came off the shelf, by what it was there
  // The hundreds of an index are its shelf: 103 lies on shelf 1.
  for (const auto& good : stall.goods)
    if (good.vendorindex / 100 == wish.shelf) inBag[good.item.uuid] = bag.add(good.item).uuid;
  std::erase_if(stall.goods, [&](auto& good) { return good.vendorindex / 100 == wish.shelf; });
  for (auto good : wish.itemlist.array) {
    const int32 count = good.item.GetNum();
    const auto known = inBag.find(good.item.uuid);
    // The client names a thing from this shelf by the uuid it had there, but add may have given it
    // another in the bag. Everything else goes by its uuid in the bag.
    const auto* item = bag.find(known == inBag.end() ? good.item.uuid : known->second);
    if (!item || item->IsLock() || bag.wears(item->uuid) || item->GetNum() < count || count < 1 ||
        good.unitprice < 1)
      return BUSY;
    // Uuid and item are copied before remove, which may take away what the pointer leads to.
    const int32 uuid = item->uuid;
    good.item = *item;
    // The rest of a stack can stay in the bag under the old uuid, so the part on the shelf needs
    // its own: of 12 with 5 offered, those 5 get a new one.
    if (item->IsStackable()) good.item.slotnum = int16(count), good.item.uuid = ++bag.lastUuid;
    bag.remove(uuid, count);
    stall.goods.push_back(good);
  }
  // Counted only now, because the old goods come back before the new ones leave, and the bag may
  // be overfull in between.
  if (bag.placesLeft() < 0) return BAG_IS_FULL;
  who.part<Bag>() = bag, who.part<Stall>() = stall;
  who.send(PI_ItemList, ItemArray{bag.items});
  return DONE;
}

void changeShelf(Person& who, const ShelfItemListPacket& wish) {
  tellResult(who, PI_VendorShelfUpdate, fillShelf(who, wish));
}
const auto changingShelf = answers<changeShelf>(PI_VendorShelfUpdate);

void changeWords(Person& who, const DialogPacket& words) {
  stallOf(who).words = words;
  tellResult(who, PI_VendorDialogUpdate);
}
const auto changingWords = answers<changeWords>(PI_VendorDialogUpdate);

void chooseShelf(Person& who, const ShelfAllocationPacket& wish) {
  auto& figures = stallOf(who).figures;
  // An arrangeuuid has one entry at most: the new choice replaces the old.
  std::erase_if(figures, [&](const auto& one) { return one.arrangeuuid == wish.arrangeuuid; });
  figures.push_back(wish);
  tellResult(who, PI_VendorShelfAllocation);
}
const auto choosingShelf = answers<chooseShelf>();

void payTakings(Person& who) {
  auto& takings = stallOf(who).takings;
  // A positive sum goes into the purse. When that is refused the takings stay for another try.
  const bool isPaid = payFromPurse(who, takings);
  if (isPaid) takings = 0;
  tellResult(who, PI_VendorMoney, isPaid ? DONE : NO_MONEY);
}
const auto payingTakings = answers<payTakings>(PI_VendorMoney);

// ---- Its customers

/// What the customer was shown, by the owners.
struct Shown {
  std::map<int32, std::vector<ItemUnitPacket>> goods;
};

void showGoods(Person& who, const CustomerUuidPacket& whose) {
  const auto owner = who.world().findAnywhere(whose.customeruuid);
  // An owner who can't be found leaves an empty list in the memory too, so nothing from an earlier
  // visit counts as seen.
  auto& shown = who.part<Shown>().goods[whose.customeruuid];
  shown = owner ? stallOf(*owner).goods : decltype(Stall::goods){};
  who.send(PI_VendorOtherShelfList, ShelfItemListPacket{.itemlist = {shown}});
}
const auto offeringGoods = answers<showGoods>(PI_VendorOtherShelfList);

void greet(Person& who, const CustomerUuidPacket& whose) {
  const auto owner = who.world().findAnywhere(whose.customeruuid);
  who.send(PI_VendorDialog, owner ? stallOf(*owner).words : DialogPacket{});
}
const auto greeting = answers<greet>(PI_VendorDialog);

// The index must still be on the shelf: what find gives is used without asking for null.
void sellPiece(Stall& stall, const ItemUnitPacket& good, int32 count) {
  // Reckoned in 64 bits: 3 pieces at 800,000,000 come to 2,400,000,000, more than an int32 holds.
  stall.takings += int64(good.unitprice) * count;
  const int16 index = good.vendorindex;
  auto& left = *stall.find(index);
  if (left.item.GetNum() > count)
    left.item.slotnum = int16(left.item.slotnum - count);
  else
    std::erase_if(stall.goods, [=](const auto& one) { return one.vendorindex == index; });
}

// All that can refuse comes before the first change to the stall, and paying is the last of it:
// whoever gets no goods pays nothing.
int8 sell(Person& who, const BuyPacket& wish, bool (*pay)(Person&, int64), int64 fee = 0) {
  const auto owner = who.world().findAnywhere(wish.customeruuid);
  const auto* good = owner ? stallOf(*owner).find(wish.vendorindex) : nullptr;
  if (!good || wish.itemnum < 1) return SOLD_OUT;
  if (good->item.GetNum() < wish.itemnum) return BUSY;  // somebody was quicker
  // A copy, since sellPiece erases the entry when its last piece goes.
  const ItemUnitPacket sold = *good;
  ItemPacket bought = sold.item;
  if (bought.IsStackable()) bought.slotnum = wish.itemnum;
  if (!who.part<Bag>().fits(bought)) return BAG_IS_FULL;
  // Negative takes money. The fee doesn't reach the owner: 2 pieces at 45 from afar cost 10,090,
  // and 90 of that goes to the takings.
  if (!pay(who, -int64(sold.unitprice) * wish.itemnum - fee)) return NO_MONEY;
  sellPiece(stallOf(*owner), sold, wish.itemnum);
  give(who, bought);
  return DONE;
}

/// A purchase bears no price: it is the one that was shown, or none.
bool hasChanged(Person& who, const BuyPacket& wish) {
  const auto owner = who.world().findAnywhere(wish.customeruuid);
  const auto* good = owner ? stallOf(*owner).find(wish.vendorindex) : nullptr;
  const auto& shown = who.part<Shown>().goods[wish.customeruuid];
  const auto seen = std::ranges::find(shown, wish.vendorindex, &ItemUnitPacket::vendorindex);
  // When nothing lies there any more this is false, and sell answers SOLD_OUT. A good that was put
  // there after the visit counts as changed.
  return good && (seen == shown.end() || !isStill(good->item, seen->item) ||
                  seen->unitprice != good->unitprice);
}

template <PacketIdToClient id, auto pay>
void sellHere(Person& who, const BuyPacket& wish) {
  tellResult(who, id, hasChanged(who, wish) ? BUSY : sell(who, wish, pay));
}
const auto sellingHere = answers<sellHere<PI_VendorItemBuy, payFromPurse>>(PI_VendorItemBuy);
const auto sellingHereForBox =
    answers<sellHere<PI_VendorItemBuyDeposit, payBox>>(PI_VendorItemBuyDeposit);

/// Only what the customer has seen, at its price.
template <class Wish, auto pay>
void sellAfar(Person& who, const Wish& wish) {
  constexpr int64 kFee = 10'000;
  const auto owner = who.world().findAnywhere(wish.buy.customeruuid);
  const auto* good = owner ? stallOf(*owner).find(wish.buy.vendorindex) : nullptr;
  // The wish itself says what was seen, so no earlier visit is needed. Any difference is answered
  // with SOLD_OUT, not with BUSY as on the spot.
  const bool isSame = good && isStill(good->item, wish.item) && good->unitprice == wish.price;
  tellResult(who, PacketIdToClient(Wish::id), isSame ? sell(who, wish.buy, pay, kFee) : SOLD_OUT);
}
const auto sellingAfar = answers<sellAfar<VendorItemBuyRemotePacket, payFromPurse>>();
const auto sellingAfarForBox = answers<sellAfar<VendorItemBuyRemoteDepositPacket, payBox>>();

// ---- Now and then somebody buys a piece of what players sell

bool isFair(const ItemUnitPacket& offer) {
  // What a shop takes for 3 finds a buyer at up to 30, but not at 31.
  constexpr int64 kDear = 10;  // times what a shop gives
  return offer.unitprice <= kDear * masterNumber("ItemMaster", offer.item.id, "SellPrice");
}
void serve(Person& who) {
  // Taken without stallOf, so an empty stall isn't filled just for this. The first fair offer
  // loses one piece; dear ones before it are passed over.
  auto& stall = who.part<Stall>();
  const auto bought = std::ranges::find_if(stall.goods, isFair);
  if (bought != stall.goods.end()) sellPiece(stall, ItemUnitPacket(*bought), 1);
}
void serveAll(GameServer& world) {
  if (!world.isIsland()) return;
  for (const auto& who : world.people())
    if (who->isPlayed()) serve(*who);
}
const auto serving = every<serveAll>(120);

void serveNow(Person& who, std::istream&) { serve(who); }
const auto servingNow = order<serveNow>("customer");

}  // namespace

// The pointer leads into goods and holds only until something is added or erased there.
ItemUnitPacket* Stall::find(int32 vendorIndex) {
  const auto found = std::ranges::find(goods, vendorIndex, &ItemUnitPacket::vendorindex);
  return found == goods.end() ? nullptr : &*found;
}

Stall& stallOf(Person& owner) {
  constexpr int32 kNils = 2105;
  constexpr uint8 kStack = ItemPacket::STACKABLE;
  auto& stall = owner.part<Stall>();
  // This is also how the first goods get there. The words are set again along with them.
  if (owner.uuid() == kNils && stall.goods.empty()) {
    stall.goods = {{100, {.id = 9521, .slotnum = 12, .flag = kStack, .uuid = 1}, 30},
                   {101, {.id = 9001, .slotnum = 5, .flag = kStack, .uuid = 2}, 45},
                   {102, {.id = 3103, .slotnum = 1, .defence = 1, .uuid = 3}, 250},
                   {103, {.id = 4001, .slotnum = 1, .attack = 7, .star = 3, .uuid = 4}, 600},
                   {104, {.id = 8101, .slotnum = 2, .flag = kStack, .uuid = 5}, 800'000'000}};
    stall.words = {spoken("浜辺のお店へようこそ！~Welcome to the shop on the beach!"),
                   spoken("まいどあり。~Thank you!"), spoken("また来てね。~Come again.")};
  }
  return stall;
}

}  // namespace morva::sample
