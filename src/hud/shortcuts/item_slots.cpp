// Slots for what is in the player's bag.
#include <set>

#include "battle/targeting.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "features/item/item_manager.h"
#include "foundation/localized_text.h"
#include "hud/shortcuts/slot_kind.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "ui/icons.h"

namespace morva {
namespace {

using Slot = SlotKind::Slot;

const ItemBag& bag() { return customer().part<ItemBag>(); }

/// The player uses something on itself, but in the field the first press only aims.
void useOnOneself(const auto& use) {
  // Outside the island's game scene the action runs at once. Within it, the press ends here unless
  // AutoTarget returns true, so neither the use nor the hiding of the target below happens.
  const bool aims = NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_GAME;
  if (aims && !AutoTarget(Skill::TYPE1_SELF_SUPPORT)) return;
  use();
  target().isShown = false;
}

// ---- By what they are

SlotKind::Caption count(Slot slot) {
  // For these kinds the slot's Id is the item's id, counted over the whole bag. With none left the
  // caption is a red 0, not an empty one.
  const int32 held = bag().getItemAllSlotNum(slot.Id);
  return {std::to_string(held), held > 0 ? COLOR_WHITE : COLOR_RED};
}

std::shared_ptr<Sprite> iconOfItem(Slot slot) {
  constexpr const char* kAnyItem = "08";
  const auto icons = ShortCutIconResourceManager::Instance();
  // Both the icon manager and the item's own icon may be missing; either way the general icon
  // stands in.
  const auto own = icons ? icons->GetItemIdIcon(slot.Id) : nullptr;
  return own ? own : icon(kAnyItem);
}

void use(Slot slot) {
  // Comes before the aiming, so a skill in use is cancelled even by a press that only aims.
  Player::Instance()->cancelUseSkill();
  useOnOneself([&] { ItemManager::Instance()->useItemByID(slot.Id); });
}

bool isHeld(Slot slot) { return bag().getItemAllSlotNum(slot.Id) > 0; }

SlotKind::Words describeItem(Slot slot) {
  if (!isHeld(slot)) return {};
  const auto item = GetItemData(slot.Id);
  return {item->name, item->comment};
}

template <eShortCutType slotType, ItemDB::Type type>
std::vector<ShortCutSaveDataUnit> offers() {
  std::vector<ShortCutSaveDataUnit> slots;
  // One id can fill several places in the bag but is offered once: ids 5, 5, 9 give slots for 5
  // and 9.
  std::set<int32> seen;
  for (const auto& item : bag().items())
    if (GetItemData(item.id)->type == type && seen.insert(item.id).second)
      slots.push_back({slotType, item.id, 0});
  return slots;
}

// ---- Each for itself

constexpr int16 kForIsland = 2;  // a bit of the value: worn as the island's weapon

// From here on the slot's Id is the uuid of a single piece, not an item id, so two pieces of one
// kind can fill two slots. Null once that piece has left the bag.
std::shared_ptr<const ItemDB> kindOfItem(Slot slot) {
  const auto* item = bag().find(slot.Id);
  return item ? GetItemData(item->id) : nullptr;
}

std::shared_ptr<Sprite> iconOfEquipment(Slot slot) {
  const auto item = kindOfItem(slot);
  // Value 3 has the bit 2 and gets the body icon, as does a piece that is gone; 0 and 1 lack the
  // bit and show the piece's own type.
  return equipmentIcon(item && !(slot.Value & kForIsland) ? item->type : int32(ItemDB::TYPE_BODY));
}

bool isForIsland(const ItemDB& item, Slot slot) {
  return item.isIslandWeapon() || (item.isFieldWeapon() && slot.Value & kForIsland);
}

bool canBeWorn(Slot slot) {
  const auto item = kindOfItem(slot);
  if (!item) return false;
  const auto& worn = Player::Instance()->m_equipUUID;
  // What isn't a weapon can be worn whenever it is in the bag; the rules below keep the two weapon
  // places in agreement.
  if (!item->isFieldWeapon() && !item->isIslandWeapon()) return true;
  if (!isForIsland(*item, slot)) return worn[Player::Slot::ISLAND_WEAPON] != slot.Id;
  // The slot's bit isn't enough, the piece itself must pass as it is now. It was found above, so
  // find() gives no null here.
  if (item->isFieldWeapon() && !Item(*bag().find(slot.Id)).IsIslandWeaponItemByCrysta())
    return false;
  // An island weapon must match the main weapon's kind and be another piece than it; with no main
  // weapon there is nothing to match.
  const auto* weapon = bag().find(worn[Player::Slot::WEAPON]);
  return !weapon ||
         (weapon->uuid != slot.Id && GetItemData(weapon->id)->weaponKind() == item->weaponKind());
}

void wear(Slot slot) {
  const auto item = kindOfItem(slot);
  auto player = Player::Instance();
  useOnOneself([&] {
    // Only a field weapon with the bit takes this way; a weapon made for the island goes through
    // EquipItem like other equipment.
    if (item && item->isFieldWeapon() && isForIsland(*item, slot))
      player->EquipItemWeaponAsIslandWeapon(slot.Id);
    else if (item)
      player->EquipItem(slot.Id);
  });
}

/// Players own several of one name.
SlotKind::Words describeEquipment(Slot slot) {
  using enum Item::ITEM_STRING_TYPE;
  const auto* held = bag().find(slot.Id);
  if (!held) return {};
  const Item item(*held);
  auto lines = item.isSeal()
                   ? item.getItemString({TYPE})
                   : item.getItemString({TYPE, ATK, DEF, SLOT_NUM, SLOT_ONE, SLOT_TWO, STAR});
  if (!item.isSeal() && isForIsland(*item.kind, slot))
    std::ranges::move(item.getItemString({ISLAND_WEAPON}), std::back_inserter(lines));
  std::ranges::move(item.comment(), std::back_inserter(lines));
  // Lines without content would leave gaps once joined.
  std::erase(lines, "");
  return {item.getDrawName(), fmt::format("{}", fmt::join(lines, "\n"))};
}

// No check for duplicates, as each uuid is a choice of its own. Value starts at 0; the setting
// menu asks later whether the island bit is wanted.
std::vector<ShortCutSaveDataUnit> offersEquipment() {
  std::vector<ShortCutSaveDataUnit> slots;
  for (const auto& item : bag().items())
    if (GetItemData(item.id)->isEquipment()) slots.push_back({TYPE_ITEM_EQUIP, item.uuid, 0});
  return slots;
}

// The entries go by position, so they must keep the order name, icon, caption, press, isUsable,
// describe, offers.
const auto inShortcuts = slotKinds({
    {TYPE_ITEM_HEAL,
     {"recov_item"_text, iconOfItem, count, use, isHeld, describeItem,
      offers<TYPE_ITEM_HEAL, ItemDB::TYPE_HEAL>}},
    {TYPE_ITEM_USE,
     {"consump_item"_text, iconOfItem, count, use, isHeld, describeItem,
      offers<TYPE_ITEM_USE, ItemDB::TYPE_GOODS>}},
    {TYPE_ITEM_EQUIP,
     {"equip_item"_text, iconOfEquipment, [](Slot) { return SlotKind::Caption(); }, wear, canBeWorn,
      describeEquipment, offersEquipment}},
});

}  // namespace
}  // namespace morva
