// What the player carries.
#include "state/item.h"

#include "net/on.h"
#include "net/packets/bag.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveItemList(const ItemArray& items) {
  customer().part<ItemBag>().items = items.array;
  customer().raise(CHANGE_FLAG::ITEM);
  customer().raise(CHANGE_FLAG::EQUIP);  // what is worn may be known only now
}
const auto itemList = on<RecieveItemList>();

/// A new one, or one that is another now.
void keepItem(const ItemPacket& item) {
  auto& items = customer().part<ItemBag>().items;
  const auto known = std::ranges::find(items, item.uuid, &ItemPacket::uuid);
  if (known == items.end())
    items.push_back(item);
  else
    *known = item;
  customer().raise(CHANGE_FLAG::ITEM);
}
const auto changedItem = on<keepItem>(PI_ItemAdd, PI_ItemChange);

void RecieveItemDepletion(const ItemUuidPacket& gone) {
  std::erase_if(customer().part<ItemBag>().items,
                [&](const ItemPacket& item) { return item.uuid == gone.itemuuid; });
  customer().raise(CHANGE_FLAG::ITEM);
}
const auto lastOfItem = on<RecieveItemDepletion>(PI_ItemDepletion);

}  // namespace
}  // namespace morva
