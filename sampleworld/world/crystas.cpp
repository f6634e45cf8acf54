// Crystas go into the slots of equipment, and come out of them.
#include "net/packets/bag.h"
#include "net/packets/strengthen.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

/// Null when there is no such slot.
int32* slotOf(Bag& bag, const CristaAttachPacket& wish) {
  // The index must lie below both the item's own number of slots and the size of the array: with
  // slotnum 2, only 0 and 1 pass. The pointer returned leads into the bag's item, so it is good
  // only while that item stays where it is.
  auto* item = bag.find(wish.equipuuid);
  const bool hasSlot = item && !item->IsStackable() && wish.index >= 0 &&
                       wish.index < std::min<int32>(item->slotnum, int32(item->slot.size()));
  return hasSlot ? &item->slot[size_t(wish.index)] : nullptr;
}

/// What was in the slot is lost; no crysta leaves it empty.
void attach(Person& who, const CristaAttachPacket& wish) {
  auto& bag = who.part<Bag>();
  auto* slot = slotOf(bag, wish);
  const auto* crysta = bag.find(wish.cristauuid);
  // A uuid of 0 asks for an empty slot. Any other must be found in the bag.
  const bool may = slot && (crysta || !wish.cristauuid);
  tellResult(who, PI_CristaAttach, may ? 0 : 1);
  if (!may) return;
  *slot = crysta ? crysta->id : 0;
  who.send(PI_ItemChange, *bag.find(wish.equipuuid));
  tellBonuses(who);
  // After the id was copied into the slot, as the pointer leads into the bag that this changes.
  if (crysta) take(who, wish.cristauuid, 1);
}
const auto attaching = answers<attach>(PI_CristaAttach);

int8 takeOut(Person& who, const CristaAttachPacket& wish) {
  auto& bag = who.part<Bag>();
  auto* slot = slotOf(bag, wish);
  // Here cristauuid names the item that is used up for the work, not the crysta in the slot.
  if (!slot || !*slot || !bag.find(wish.cristauuid)) return CristaExtractPacketRes::RET_FAILURE;
  const ItemPacket crysta{.id = *slot, .slotnum = 1, .flag = ItemPacket::STACKABLE};
  // Asked before anything changes, so a full bag costs neither the item nor the crysta. The item
  // to be used up still fills its place at this point.
  if (!bag.fits(crysta)) return CristaExtractPacketRes::RET_ERROR;
  *slot = 0;
  who.send(PI_ItemChange, *bag.find(wish.equipuuid));
  tellBonuses(who);
  take(who, wish.cristauuid, 1);
  give(who, crysta);
  return CristaExtractPacketRes::RET_SUCCESS;
}
void extract(Person& who, const CristaAttachPacket& wish) {
  tellResult(who, PI_CristaExtract, takeOut(who, wish));
}
const auto extracting = answers<extract>(PI_CristaExtract);

}  // namespace
}  // namespace morva::sample
