#include "island/things/trials.h"

#include "engine/base/global.h"
#include "engine/base/random.h"
#include "features/items/item_manager.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_layout.h"
#include "island/things/island_object_manager.h"
#include "presentation/overlay/name_plate.h"
#include "state/customer.h"
#include "state/island.h"

namespace morva::IslandTrials {
namespace {

IslandObjectManager& things() { return *IslandObjectManager::Instance(); }

/// Somewhere within 100 cells of where one arrives.
Vector2 anywhere() {
  constexpr float kFar = 100;
  const auto aside = [] { return std::floor(kFar - randomFraction() * kFar * 2); };
  return AreaManager::Instance()->getStartPoint() + Vector2{aside(), aside()};
}

bool findPlace(IslandObject& thing) {
  constexpr int32 kTries = 1000;
  for (int32 i = 0; i < kTries; ++i) {
    thing.setPose({.at = anywhere()});
    if (AreaManager::Instance()->ground.getHeight(thing.pose().at) <= kHighestGround &&
        things().CheckHeight(thing))
      return true;
  }
  return false;
}

std::vector<int32> itemsOf(From from) {
  std::vector<int32> items;
  if (from == From::PAID)
    for (const auto& item : customer().part<IslandState>().paidItems) items.push_back(item.itemID);
  else
    for (const auto& item : ItemManager::Instance()->itemBag)
      if (item->type() == ItemDB::TYPE_TROVE && GetIslandItemData(item->id))
        items.push_back(item->id);
  return items;
}

Global<Notes> chosenNotes;
Global<std::vector<std::unique_ptr<NamePlate>>> plates;

std::string noteOn(const IslandObject& thing) {
  std::string text;
  if (notes().numbers) text += fmt::format("{} #{} ", thing.item(), thing.uuid());
  if (notes().height)
    text +=
        fmt::format("{:.1f} + {:.1f}", thing.height() - thing.pose().raised, thing.pose().raised);
  return text;
}

}  // namespace

Notes& notes() { return *chosenNotes; }

void showNotes() {
  if (!notes().numbers && !notes().height) return plates->clear();
  plates->resize(size_t(things().getObjnum()));
  auto plate = plates->begin();
  for (const auto& [uuid, thing] : things().getIslandObjList()) {
    if (!*plate) *plate = std::make_unique<NamePlate>();
    (*plate++)->SetDrawParameter(thing->m_position, {.name = noteOn(*thing)});
  }
}

int32 resize(int32 item, int32 width, int32 depth) {
  int32 count = 0;
  for (const auto& [uuid, thing] : things().getIslandObjList()) {
    if (thing->item() != item) continue;
    things().lift(*thing);
    thing->resize(width, depth);
    things().putDown(*thing);
    ++count;
  }
  return count;
}

void scatter(From from, int32 first, int32 end, const Tell& tell) {
  const auto items = itemsOf(from);
  for (int32 i = std::max(first, 0); i < std::min(end, int32(items.size())); ++i) {
    const auto kind = GetIslandItemData(items[size_t(i)]);
    if (!kind) continue;
    if (!ThingType::mayStand(*kind, IslandAreaManager::Instance()->isInHouse())) {
      tell("ランダム配置【無視】:", kind->name);
      continue;
    }
    const auto thing = things().CreateObj(kind->id, {});
    if (!thing) return;
    if (findPlace(*thing)) {
      thing->accept();
      things().putDown(*thing);
      IslandLayout::changed();
      tell("ランダム配置:", kind->name);
    } else {
      things().pack(thing);
      tell("ランダム配置【置き場が無い】:", kind->name);
    }
  }
  things().setNearObj(nullptr);
}

bool toggleCheck() { return things().needsFreeGround = !things().needsFreeGround; }

}  // namespace morva::IslandTrials
