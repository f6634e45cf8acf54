// What the player carries.
#include "state/bag.h"

#include "net/on.h"
#include "net/packets/bag.h"
#include "state/chat_log.h"
#include "state/customer.h"

namespace morva {
namespace {

ItemBag& bag() { return customer().part<ItemBag>(); }

/// While something is held back, nothing else of the bag changes for the player.
void show(bool wasHeld) {
  if (wasHeld || !bag().isAnyHeld()) customer().raise(CHANGE_FLAG::ITEM);
}

void RecieveItemList(const ItemArray& items) {
  bag().set(items.array);
  customer().raise(CHANGE_FLAG::ITEM);
  customer().raise(CHANGE_FLAG::EQUIP);  // what is worn may be known only now
}
const auto itemList = on<RecieveItemList>();

void RecieveItemChange(const ItemPacket& item) {
  const bool wasHeld = bag().isHeld(item.uuid);
  bag().add(item);
  show(wasHeld);
}
const auto changedItem = on<RecieveItemChange>(PI_ItemAdd, PI_ItemChange);

void RecieveItemCram(const ItemPacket& item) {
  bag().hold(item);
  customer().raise(CHANGE_FLAG::ITEM);
}
const auto itemThatDoesNotFit = on<RecieveItemCram>(PI_ItemCram);

void RecieveItemDepletion(const ItemUuidPacket& gone) {
  const bool wasHeld = bag().isHeld(gone.itemuuid);
  if (bag().remove(gone.itemuuid)) show(wasHeld);
}
const auto lastOfItem = on<RecieveItemDepletion>(PI_ItemDepletion);

void RecieveItemDispose(const ResultPacket& answer) {
  if (answer.result == 0) return;
  if (bag().isAnyHeld()) customer().raise(CHANGE_FLAG::ITEM);
  customer().part<ChatLog>().error(IDIOM_ITEM_DIS_FAIL);
}
const auto disposeAnswer = on<RecieveItemDispose>(PI_ItemDispose);

}  // namespace
}  // namespace morva
