#include "sampleworld/world/bag.h"

#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

const auto rememberedBag = remembers<Bag>("bag");

void tellItems(Person& who) { who.send(PI_ItemList, ItemArray{who.part<Bag>().items}); }

/// Everybody begins with the clothes on their body, two more hats, some herbs and some moss.
void tellClothes(Person& who) {
  auto& bag = who.part<Bag>();
  if (bag.items.empty()) {
    for (size_t slot = 0; slot < who.figure.equip.size(); ++slot)
      if (const int32 id = who.figure.equip[slot])
        bag.worn.itemuuid[slot] = bag.put({.id = id, .slotnum = 1});
    for (int32 hat : {3101, 3103}) bag.put({.id = hat, .slotnum = 1});
    for (auto [id, count] : {std::pair(1, 5), {2, 3}})
      bag.put({.id = id, .slotnum = int16(count), .flag = ItemPacket::STACKABLE});
  }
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

}  // namespace

}  // namespace morva::sample
