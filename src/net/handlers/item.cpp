// What the player carries.
#include "state/item.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void RecieveItemList(const ItemArray& items) {
  customer().part<ItemBag>().items = items.array;
  customer().raise(CHANGE_FLAG::ITEM);
  customer().raise(CHANGE_FLAG::EQUIP);  // what is worn may be known only now
}
const auto itemList = on<RecieveItemList>();

}  // namespace
}  // namespace morva
