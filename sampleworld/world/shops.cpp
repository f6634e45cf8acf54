// Who buys and sells: the shops of the field, and the guild's.
#include "net/packets/guild_shop.h"
#include "net/packets/shop.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

int32 inMaster(int32 item, const char* column) { return masterNumber("ItemMaster", item, column); }

/// What the shops themselves ask for, or else the master data.
int32 priceOf(int32 item) {
  // These come before the master data: 9002 costs 12, whatever its BuyPrice is.
  constexpr std::pair<int32, int32> kOwnPrices[] = {{9001, 5},    {9002, 12},   {70001, 300},
                                                    {70002, 300}, {70003, 300}, {9401, 20}};
  for (const auto [own, price] : kOwnPrices)
    if (item == own) return price;
  return inMaster(item, "BuyPrice");
}
int32 pointsOf(int32 item) { return masterNumber("GuildShopMaster", item, "Point"); }

/// All of it or nothing.
template <class Wares>
bool buy(Person& who, const Wares& wares, int32& purse, int32 (*priceOf)(int32 item)) {
  constexpr int32 kMost = 990;
  // A copy is filled, so that a refusal at any later ware leaves the player's own bag and purse
  // untouched.
  Bag bag = who.part<Bag>();
  int64 cost = 0;
  for (const auto& [id, count] : wares) {
    const int32 price = priceOf(id);
    // A price of 0 or less marks what isn't for sale; one such ware refuses the whole purchase.
    if (price <= 0 || count < 1 || count > kMost) return false;
    // In 64 bits, since 990 pieces at 3,000,000 make 2,970,000,000, more than an int32 holds.
    cost += int64(price) * count;
    const auto item = newItem(id, count);
    // Stackable wares go in once with their whole count, others piece by piece.
    for (int32 i = 0; i < (item.IsStackable() ? 1 : count); ++i) bag.add(item);
  }
  // The copy may be overfilled on the way; its places are tested once, at the end.
  if (cost > purse || bag.placesLeft() < 0) return false;
  // The cost is no more than the purse here, so it fits an int32.
  purse -= int32(cost);
  who.part<Bag>() = bag;
  return true;
}

template <class Wish>
void sellTo(Person& who, const Wish& wish) {
  const bool isDone = buy(who, wish.array, who.part<Purse>().coins, priceOf);
  tellResult(who, Wish::id, isDone ? 0 : 1);
}
const auto selling = answers<sellTo<ShopBuyPacket>>();
const auto sellingMany = answers<sellTo<ShopBuyPacket2>>();

bool sell(Person& who, const ShopSellPacket& wish) {
  Bag bag = who.part<Bag>();
  int32 gain = 0;
  // Each sale shrinks the copy, so a uuid named twice finds only the rest: of 5 pieces, 3 and
  // again 3 are refused.
  for (const auto& [uuid, count] : wish.array) {
    const auto* item = bag.find(uuid);
    if (!item || item->IsLock() || bag.wears(uuid) || count < 1 || count > item->GetNum())
      return false;
    // Read before the removal, after which item may point to nothing.
    gain += inMaster(item->id, "SellPrice") * count;
    bag.remove(uuid, count);
  }
  who.part<Purse>().coins += gain;
  who.part<Bag>() = bag;
  return true;
}

void buyFrom(Person& who, const ShopSellPacket& wish) {
  tellResult(who, PI_ShopSell, sell(who, wish) ? 0 : 1);
}
const auto buying = answers<buyFrom>();

// ---- The guild's shop

void sellForPoints(Person& who, const Compressed<BuyGuildShopPacket>& wish) {
  // Without a guild nothing is bought, and the price is taken from the guild points instead of the
  // coins.
  const bool isDone = guildOf(who) && buy(who, wish, who.part<Purse>().guildPoints, pointsOf);
  tellResult(who, PI_BuyGuildShop, isDone ? 0 : 1);
  tellGuildPoints(who);
}
const auto sellingForPoints = answers<sellForPoints>(PI_BuyGuildShop);

}  // namespace
}  // namespace morva::sample
