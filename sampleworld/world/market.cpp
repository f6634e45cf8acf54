// What all stalls offer, and for how much.
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/stalls.h"

namespace morva::sample {
namespace {

constexpr int8 kShortWord = 1;

// Any part of the name will do, and case counts. An empty name would match every item, which the
// length check in searchMarket() keeps from getting here.
bool matches(const VendorSearchPacket& wish, const ItemPacket& item) {
  return masterText("ItemMaster", item.id, "Name").find(wish.name) != std::string::npos;
}
// The count serves as a truth value: an id asked for twice still matches once per good, and an
// empty list matches nothing.
bool matches(const ItemIdArray& wish, const ItemPacket& item) {
  return std::ranges::count(wish.array, item.id);
}
// Both ends belong to the range. An item with star 0 stays out even if the range begins at 0: a
// wish for 0 to 2 finds 1 and 2.
bool matches(const StarSearch& wish, const ItemPacket& item) {
  return item.star && wish.start <= item.star && item.star <= wish.end;
}
// The star test goes first, so the type is looked up just for goods that pass it.
bool matches(const StarSearchAssignType& wish, const ItemPacket& item) {
  return matches(StarSearch{wish.start, wish.end}, item) &&
         masterNumber("ItemMaster", item.id, "Type") == wish.itemType;
}

template <class Wish>
std::vector<SearchItemUnit> found(GameServer& world, const Wish& wish) {
  // Must come before the walk, which sees whoever is among the people by then.
  prepareHosts(world);
  std::vector<SearchItemUnit> found;
  // One unit for each matching good, so an owner may appear several times. The searcher's own
  // stall is searched too.
  for (const auto& owner : world.people())
    for (const auto& good : stallOf(*owner).goods)
      if (matches(wish, good.item))
        found.push_back({.customeruuid = owner->uuid(),
                         .avataruuid = owner->uuid(),
                         .name = owner->figure.name,
                         .title = owner->part<Islands>().title,
                         .item = good.item,
                         .price = good.unitprice});
  return found;
}

template <class Wish, class Answer, PacketIdToClient id>
void searchMarket(Person& who, const Wish& wish) {
  // Wishes without a name have no such member, so the check is compiled for name searches alone. A
  // name of size 1 is answered with kShortWord and no list, without a walk through the stalls;
  // size 2 goes on.
  if constexpr (requires { wish.name; })
    if (wish.name.size() < 2) return who.send(id, Answer{{kShortWord}});
  who.send(id, Answer{{0}, {found(who.world(), wish)}});
}
// The default id fits the star searches; searches by name or by ids pass their own, as they share
// a different answer.
template <class Wish, PacketIdToClient id = PI_VendorSearchStar>
constexpr auto wholeSearch = searchMarket<Wish, VendorSearchPacketRes, id>;
template <class Wish, PacketIdToClient id = PI_VendorSearchStarLimit>
constexpr auto packedSearch = searchMarket<Wish, VendorCompressSearchPacketRes, id>;

// Filling the array is what registers the handlers. The id in the template is that of the answer,
// the one in brackets that of the request: PI_VendorSearchIdArray is answered with
// PI_VendorSearch.
const bool searches[] = {
    answers<wholeSearch<VendorSearchPacket, PI_VendorSearch>>(PI_VendorSearch),
    answers<wholeSearch<ItemIdArray, PI_VendorSearch>>(PI_VendorSearchIdArray),
    answers<wholeSearch<StarSearch>>(PI_VendorSearchStar),
    answers<wholeSearch<StarSearchAssignType>>(PI_VendorSearchStarAssignType),
    answers<packedSearch<VendorSearchPacket, PI_VendorSearchLimit>>(PI_VendorSearchLimit),
    answers<packedSearch<ItemIdArray, PI_VendorSearchLimit>>(PI_VendorSearchIdArrayLimit),
    answers<packedSearch<StarSearch>>(PI_VendorSearchStarLimit),
    answers<packedSearch<StarSearchAssignType>>(PI_VendorSearchStarAssignTypeLimit),
};

/// Of what the player has. Nobody has sold what has no price.
void tellPrices(Person& who, const VendorRequestMarketDataPacket& wish) {
  // A good on the player's own stall goes before the bag, which is asked by uuid if the stall has
  // none at that index.
  const auto* good = stallOf(who).find(wish.vendorindex);
  const auto* item = good ? &good->item : who.part<Bag>().find(wish.itemuuid);
  if (!item) return who.send(VendorReplyMarketDataPacket{.allSellNum = -1});
  // A SellPrice of 5 gives a median of 20, from 15 to 50, with 23.6 on average. A SellPrice of 0
  // makes all four 0, and the number sold as well.
  const double price = 4.0 * masterNumber("ItemMaster", item->id, "SellPrice");
  who.send(VendorReplyMarketDataPacket{.minPrice = price * 0.75,
                                       .maxPrice = price * 2.5,
                                       .averagePrice = price * 1.18,
                                       .medianPrice = price,
                                       .allSellNum = price > 0 ? 1234 : 0,
                                       .itemID = item->id,
                                       .slotNum = item->slotnum,
                                       .attack = item->attack,
                                       .defence = item->defence,
                                       .isStar = item->star != 0});
}
const auto tellingPrices = answers<tellPrices>();

}  // namespace
}  // namespace morva::sample
