/*
 * Turns the recipes of a smith into works to choose from, and sets what each takes against what
 * the player has. smithWorks reads the recipes of one registerID, pairs them with items made for
 * display, marks the newest and keeps what suits the mode. needsOf and priceText look at the bag
 * and the money at the moment of the call, so callers must ask again after a change.
 */
#include "features/strengthen/smith_work.h"

#include <algorithm>

#include "characters/player.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/master/item_number.h"
#include "state/preset.h"
#include "state/settings/feature_config.h"
#include "state/status.h"

namespace morva {
namespace {

using Date = std::vector<int32>;

/// Recipes without one are as old as any.
Date dateOf(const std::string& text) {
  // "2021/3/4 10:30" becomes {2021, 3, 4, 10, 30}. Vectors compare part by part, so the later date
  // is the greater one. A part that is no number counts as 0, and nothing comes out older than
  // 2000/1/1.
  Date date;
  for (const auto& part : splitAtAny(text, "-/ :")) date.push_back(parseInt(part).value_or(0));
  return std::max(date, Date{2000, 1, 1});
}

ItemRef itemNamed(int32 id, int32 number) {
  auto kind = GetItemData(id);
  if (number > 0) {
    // The kind is copied before it gets its number, so that the name in the data looked up by id
    // stays as it is.
    auto named = std::make_shared<ItemDB>(*kind);
    named->name += "(" + getRString("upgrade") + std::to_string(number) + ")";
    kind = named;
  }
  return std::make_shared<Item>(kind);
}

bool isNeverTaken(const Item& item) {
  return isDressupPreset(item.uuid) ||
         Player::Instance()->m_equipUUID[Player::Slot::ISLAND_WEAPON] == item.uuid;
}

Requirement need(const Item& item, int32 held, int32 needed) {
  return {item.getDrawName(), fmt::format("{}/{}", held, needed), held >= needed};
}

}  // namespace

ItemRef SmithWork::preview() const {
  auto item = std::make_shared<Item>(*product);
  if (!equipment) return item;
  item->slotnum = int16(recipe.slot);
  // Attack 40 with an addAttack of 5 shows as 45. The base is the work's equipment, not a piece
  // from the bag.
  item->attack = int16(equipment->attack + recipe.addAttack);
  item->defence = int16(equipment->defence + recipe.addDefence);
  return item;
}

std::vector<SmithWork> smithWorks(int32 registerID, SmithMode mode) {
  const bool strengthens = mode == SmithMode::STRENGTH;
  const bool alsoSealed = featureConfig().SealStrengthAndCreateViewMode != 0;
  const auto numbers = strengthens ? GetItemNumbers() : std::unordered_map<int32, int32>();
  const auto item = [&](int32 id) { return itemNamed(id, get(numbers, id)); };
  std::vector<SmithWork> works;
  for (auto& recipe :
       (strengthens ? GetStrengthItemAll : GetDBCreateItemAll)(registerID, alsoSealed)) {
    auto& work = works.emplace_back(SmithWork{.product = item(recipe.product)});
    if (strengthens)
      work.equipment = item(recipe.itemID);
    else
      work.product->slotnum = int16(recipe.slot);
    // Moved last, because the lines above still read the recipe.
    work.recipe = std::move(recipe);
  }
  // Every work with the latest date is new, also when several share it. That date is sought before
  // ores are parted from the rest, so both are measured against the same one. The partition is
  // stable: new and older works each keep the order of the recipes.
  Date newest;
  for (const auto& work : works) newest = std::max(newest, dateOf(work.recipe.time));
  for (auto& work : works) work.isNew = dateOf(work.recipe.time) == newest;
  std::ranges::stable_partition(works, &SmithWork::isNew);
  if (!strengthens)
    std::erase_if(works, [=](const SmithWork& work) {
      // REFINE keeps only ores, CREATE everything but ores.
      return (work.product->type() == ItemDB::TYPE_ORE) != (mode == SmithMode::REFINE);
    });
  return works;
}

std::vector<ItemRef> piecesOf(int32 itemID) {
  auto pieces = customer().part<ItemBag>().findItemsByID(itemID);
  std::erase_if(pieces, [](const ItemRef& item) { return isNeverTaken(*item); });
  return pieces;
}

std::vector<Requirement> needsOf(const SmithWork& work) {
  std::vector<Requirement> needs;
  if (work.equipment)
    needs.push_back(need(*work.equipment, int32(piecesOf(work.recipe.itemID).size()), 1));
  for (const auto& [id, count] : work.recipe.needed) {
    int32 held = 0;
    for (const auto& item : piecesOf(id)) {
      // Materials that are locked don't count. Worn ones are left out only when equipment is
      // strengthened. Stacks count with their number, so 20 and 5 are 25 held.
      const bool isWorn = work.equipment && Player::Instance()->isEquipItem(item->uuid);
      if (!item->isLock() && !isWorn) held += item->getHaveNum();
    }
    needs.push_back(need(*itemNamed(id, 0), held, count));
  }
  return needs;
}

std::string priceText(int32 price) {
  const std::string text = getRString("draw_rezuv", price);
  const bool isPayable = customer().part<PlayerStatus>().status.bMoney >= price;
  return isPayable ? text : AddTextColorTag(text, COLOR_RED);
}

}  // namespace morva
