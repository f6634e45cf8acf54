#include "sampleworld/world/bag.h"

#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellItems(Person& who) { who.send(PI_ItemList, ItemArray{who.part<Bag>().items}); }

/// Everybody begins with the clothes on their body, some herbs and some moss.
void tellClothes(Person& who) {
  auto& bag = who.part<Bag>();
  if (bag.items.empty()) {
    for (size_t slot = 0; slot < who.figure.equip.size(); ++slot)
      if (const int32 id = who.figure.equip[slot])
        bag.worn.itemuuid[slot] = bag.put({.id = id, .slotnum = 1});
    for (auto [id, count] : {std::pair(1, 5), {2, 3}})
      bag.put({.id = id, .slotnum = int16(count), .flag = ItemPacket::STACKABLE});
  }
  who.send(PI_EquipListNew, bag.worn);
}
const auto clothes = whenEntering<tellClothes>(20);
const auto items = whenEntering<tellItems>(30);

void answerItems(Person& who, const ZeroPacket&) { tellItems(who); }
const auto asked = answers<answerItems>(PI_ItemList);

}  // namespace

}  // namespace morva::sample
