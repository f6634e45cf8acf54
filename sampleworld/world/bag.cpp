#include "sampleworld/world/bag.h"

#include "net/packets/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

constexpr int32 kHealthPotion = 9001, kManaPotion = 9002;
constexpr int8 kNoUse = 26;  // it does nothing

const auto rememberedBag = remembers<Bag>("bag");

void tellItems(Person& who) { who.send(PI_ItemList, ItemArray{who.part<Bag>().items}); }

/// Everybody begins with the clothes on their body, two more hats, some herbs and some moss, and
/// finds new potions whenever there are none left.
void tellClothes(Person& who) {
  auto& bag = who.part<Bag>();
  const auto stack = [&](int32 id, int16 count) {
    bag.put({.id = id, .slotnum = count, .flag = ItemPacket::STACKABLE});
  };
  if (bag.items.empty()) {
    for (size_t slot = 0; slot < who.figure.equip.size(); ++slot)
      if (const int32 id = who.figure.equip[slot])
        bag.worn.itemuuid[slot] = bag.put({.id = id, .slotnum = 1});
    for (int32 hat : {3101, 3103}) bag.put({.id = hat, .slotnum = 1});
    stack(1, 5), stack(2, 3);
  }
  for (int32 potion : {kHealthPotion, kManaPotion})
    if (std::ranges::find(bag.items, potion, &ItemPacket::id) == bag.items.end()) stack(potion, 5);
  who.send(PI_EquipListNew, bag.worn);
}
const auto clothes = whenEntering<tellClothes>(20);
const auto items = whenEntering<tellItems>(30);

const auto itemList = answers<tellItems>(PI_ItemList);

/// What the bag lacks can't be worn. Whoever is near sees the new clothes.
void dress(Person& who, const EquipChangePacket& wish) {
  auto& bag = who.part<Bag>();
  const auto itemOf = [&](int32 uuid) {
    const auto found = std::ranges::find(bag.items, uuid, &ItemPacket::uuid);
    return found == bag.items.end() ? 0 : found->id;
  };
  const bool isThere = std::ranges::all_of(
      wish.itemuuid, [&](int32 uuid) { return uuid == 0 || itemOf(uuid) != 0; });
  who.send(PI_EquipChange, ResultPacket{int8(isThere ? 0 : 1)});
  if (!isThere) return;
  bag.worn = wish;
  for (size_t slot = 0; slot < who.figure.equip.size(); ++slot)
    who.figure.equip[slot] = itemOf(wish.itemuuid[slot]);
  who.send(PI_EquipListNew, bag.worn);
  who.world().tellArea(who.place.area, who.figure);
}
const auto dressing = answers<dress>(PI_EquipChange);

/// Potions give a part of the whole, and are used up.
void drink(Person& who, const ItemUuidPacket& wish) {
  constexpr int kPart = 100;  // of 255
  auto& items = who.part<Bag>().items;
  const auto item = std::ranges::find(items, wish.itemuuid, &ItemPacket::uuid);
  const bool givesHp = item != items.end() && item->id == kHealthPotion,
             givesMp = item != items.end() && item->id == kManaPotion;
  if (!givesHp && !givesMp) return who.send(PI_ItemUse, ResultPacket{kNoUse});
  auto& share = givesHp ? who.hp : who.mp;
  const int before = std::exchange(share, uint8(std::min(share + kPart, 255)));
  const int32 points = (givesHp ? maxHp(who) : maxMp(who)) * (share - before) / 255;
  who.send(PI_ItemUse, ResultPacket{0});
  who.send(ItemHealPacket{givesHp ? points : 0, givesMp ? points : 0});
  tellHpMp(who);
  if (--item->slotnum > 0) return who.send(PI_ItemChange, *item);
  items.erase(item);
  who.send(PI_ItemDepletion, wish);
}
const auto drinking = answers<drink>(PI_ItemUse);

}  // namespace

}  // namespace morva::sample
