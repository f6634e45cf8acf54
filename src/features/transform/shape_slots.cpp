// Slots of the shortcut bar for other shapes. 0 is the character's own.
#include "characters/player.h"
#include "features/transform/transform_item.h"
#include "foundation/localized_text.h"
#include "hud/shortcuts/slot_kind.h"
#include "net/requests/transform.h"
#include "state/customer.h"
#include "state/transform.h"
#include "ui/icons.h"

namespace morva {
namespace {

using Slot = SlotKind::Slot;
using Slots = std::vector<ShortCutSaveDataUnit>;

std::shared_ptr<Sprite> iconOfShape(Slot slot) {
  // There may be no manager, and then there is no icon.
  const auto icons = ShortCutIconResourceManager::Instance();
  return icons ? icons->GetTransformIdIcon(slot.Id) : nullptr;
}

// A slot keeps a shape's number in Id and its level in Value; together they are the key.
TransformItemKeyPacket shapeOf(Slot slot) { return {int16(slot.Id), int8(slot.Value)}; }
bool isShapeThere(Slot slot) {
  // The level is part of the key, so a slot for level 3 is empty once that piece has become level
  // 4.
  return slot.Id == 0 || customer().part<TransformItemList>().count(shapeOf(slot)) > 0;
}

void useShape(Slot slot) {
  // Slot 0 turns the player back, and only if there is something to turn back from. The others
  // leave it to useTransformItem(), which also turns back when the shape is worn.
  if (slot.Id != 0 && isShapeThere(slot))
    useTransformItem(shapeOf(slot));
  else if (slot.Id == 0 && Player::Instance()->isTransformMode())
    SendTransformOff();
}

SlotKind::Caption speedOfShape(Slot slot) {
  if (slot.Id == 0) return {getRString("transform_release"_text)};
  return {getRString("transform_shortcut_icon"_text, transformKind(slot.Id)->speed + slot.Value)};
}

SlotKind::Words describeShape(Slot slot) {
  if (slot.Id == 0)
    return {getRString("transform_release"_text), getRString("transform_release_info"_text)};
  const auto kind = transformKind(slot.Id);
  // A kind without a model gets no words.
  if (kind->model == 0) return {};
  return {getRString("transform_shortcut_name"_text, kind->name(), kind->speed + slot.Value),
          kind->description()};
}

Slots offersShapes() {
  // The own shape comes first. Then there is one slot for each key, however many pieces there are,
  // without those of rank 0.
  Slots slots{{TYPE_TRANS, 0, -1}};
  for (const auto& [key, count, favorites] : customer().part<TransformItemList>().all())
    if (transformKind(key.transformItemID)->rank != 0)
      slots.push_back({TYPE_TRANS, key.transformItemID, key.lv});
  return slots;
}

const auto inShortcuts = slotKinds({{TYPE_TRANS,
                                     {"transform_item_menu"_text, iconOfShape, speedOfShape,
                                      useShape, isShapeThere, describeShape, offersShapes}}});

}  // namespace
}  // namespace morva
