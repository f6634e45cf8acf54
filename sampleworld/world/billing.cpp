/*
 * Hands out what is in a character's premium box. A wish for one is turned into a wish for
 * several, so both go through takeOut, which checks it, answers, lowers the count and lets open
 * bring about the effect. The box is a part of the person and is remembered with it.
 */
#include "sampleworld/world/billing.h"

#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

const auto remembered = remembers<PremiumBox>("premium box");

void tellBox(Person& who) {
  BillingItemArray box{who.part<PremiumBox>().items};
  // Only the copy that is sent loses its used up entries. The box keeps them at 0, so
  // PremiumBox::entry can still find them.
  std::erase_if(box.array, [](const BillingItem& item) { return item.num <= 0; });
  who.send(box);
}
const auto box = answers<tellBox>(PI_BillingList);

constexpr int16 kBlack = 3;

ItemPacket potions(int32 times) {
  return {.id = 9001, .slotnum = int16(5 * times), .flag = ItemPacket::STACKABLE};
}

void open(Person& who, int32 item, int32 times) {
  constexpr int32 kPlaces = 5;  // more in the bag
  // Taking 2 at once adds 10 places.
  if (item == PremiumBox::BIGGER_BAG) resizeBag(who, who.part<Bag>().size + kPlaces * times);
  if (item == PremiumBox::POTIONS) give(who, potions(times));
  if (item != PremiumBox::HAIR_DYE) return;
  who.figure.hairColor = kBlack;
  who.world().tellArea(who.place.area, who.figure);
}

void takeOut(Person& who, const BillingItem& wish) {
  auto& items = who.part<PremiumBox>().items;
  const auto entry = std::ranges::find(items, wish.billingid, &BillingItem::billingid);
  // Whatever could make the effect come to nothing is checked here, because the count goes down
  // before open runs and open doesn't look at what give returns.
  const bool may =
      entry != items.end() && wish.num > 0 && wish.num <= entry->num &&
      (entry->itemid != PremiumBox::POTIONS || who.part<Bag>().fits(potions(wish.num))) &&
      (entry->itemid != PremiumBox::HAIR_DYE || who.figure.hairColor != kBlack);
  tellResult(who, PI_BillingWithdraw, may ? 0 : 1);
  if (!may) return;
  entry->num = int16(entry->num - wish.num);
  open(who, entry->itemid, wish.num);
}
const auto takingMany = answers<takeOut>();

// The 0 stands where the item's id would be. takeOut reads that from the box's own entry instead.
void takeOne(Person& who, const Primal& wish) { takeOut(who, {wish.billingid, 0, 1}); }
const auto takingOne = answers<takeOne>(PI_BillingWithdraw);

}  // namespace
}  // namespace morva::sample
