#include "island/things/island_tools.h"

#include <set>

#include "characters/player.h"
#include "engine/task/waits.h"
#include "features/items/item_manager.h"
#include "features/items/window_item_list_select.h"
#include "foundation/localized_text.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_move_object.h"
#include "island/things/island_object_manager.h"
#include "island/things/words.h"
#include "state/customer.h"
#include "state/island.h"
#include "ui/windows/ask.h"
#include "world/camera/morva_camera.h"

namespace morva::IslandTools {
namespace {

IslandObjectManager& things() { return *IslandObjectManager::Instance(); }

bool isPlaceable(const ItemDB& kind) {
  return kind.model >= 0 && !IslandAreaManager::isLand(kind.id) &&
         ThingType::mayStand(kind, IslandAreaManager::Instance()->isInHouse());
}

/// From the bag, then what was paid for.
std::vector<ItemRef> placeable() {
  std::vector<ItemRef> found;
  const auto add = [&](int32 item, int32 count) {
    const auto kind = GetIslandItemData(item);
    if (count < 1 || !kind || !isPlaceable(*kind)) return;
    const auto& thing = found.emplace_back(std::make_shared<Item>(kind));
    thing->flag |= ItemPacket::STACKABLE;
    thing->slotnum = int16(count);
  };
  std::set<int32> seen;
  for (const auto& item : ItemManager::Instance()->itemBag)
    if (item->type() == ItemDB::TYPE_TROVE && seen.insert(item->id).second)
      add(item->id, ItemManager::Instance()->getItemAllSlotNum(item->id));
  for (const auto& item : customer().part<IslandState>().paidItems) add(item.itemID, item.num);
  return found;
}

Task<bool> agrees(const char* question) {
  return IslandWords::agrees(getRString(question), things().object());
}

Task<> tell(const char* key) { return IslandWords::tell(key, things().object()); }

Task<> takeOut() {
  const auto item =
      co_await ask<WindowItemListSelect>({.TitleText = "island_t_put",
                                          .ListElementEmptyText = "island_nothing_to_put",
                                          .ItemList = placeable(),
                                          .UseDispStackText = true},
                                         things().object());
  const Vector3 at = Player::Instance()->m_position;
  const auto thing = things().CreateObj(item->id, {at.x, at.z});
  if (thing)
    IslandMoveObject::hold(thing, /*isNew=*/true);
  else
    co_await tell("island_not_seting_obj"_text);
}

Task<> pack(Ref<IslandObject> thing) {
  using enum IslandObjectManager::Packed;
  if (co_await agrees("format_island_select_obj_pick"_text) &&
      co_await things().pack(thing) == BAG_IS_FULL)
    co_await tell("island_not_pick_obj"_text);
}

Task<> packAll() {
  using enum IslandObjectManager::Packed;
  if (!co_await agrees("island_dialog_all_pickup"_text)) co_return;
  const auto result = co_await things().packAll();
  if (result != REFUSED)  // else the message log says what stays
    co_await tell(result == YES ? "island_dialog_end_all_pickup"_text : "island_not_pick_obj"_text);
}

}  // namespace

void put() {
  if (auto near = things().getNearObj())
    IslandMoveObject::hold(near, /*isNew=*/false);
  else
    takeOut();
}

void pickUp() {
  if (auto near = things().getNearObj()) pack(near);
}

void pickUpAll() {
  if (things().getObjnum() > 0) packAll();
}

void look() {
  if (!Player::Instance()->IsMove()) things().ChangeNearObject();
}

}  // namespace morva::IslandTools
