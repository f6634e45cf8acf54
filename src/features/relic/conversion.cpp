/*
 * Works out what breaking a crystal may bring, puts it into words, and lets the player choose an
 * item that helps. conversionText() gets its numbers from conversionValues(). What chooseSupport()
 * returns is a copy with words of its own but the same id, by which the table of supports finds it
 * again.
 */
#include "features/relic/conversion.h"

#include "features/relic/glass_tables.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "skills/rules/bonus.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/items/window_item_list_select.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// As the list tells of it: with words of its own.
ItemRef described(Item item, const std::string& name, const std::string& comment) {
  // The kind is copied first: items share it, and new words written into it would show on others
  // too.
  auto kind = std::make_shared<ItemDB>(*item.kind);
  kind->name = name, kind->comment = comment;
  item.kind = std::move(kind);
  return std::make_shared<Item>(std::move(item));
}

}  // namespace

ConversionValues conversionValues(const RelicCrystalPacket& crystal, const ItemRef& support) {
  constexpr int32 kChance = 3;
  const auto [chance, gain, comment] =
      support ? get(glassTables().supports, support->id) : GlassTables::Support{};
  ConversionValues values;
  if (featureConfig().isUseRelicConvertRate == 1) {
    const int32 rate = 100 + conversionRate(glassTables().crystal(crystal.crystId));
    // Each step rounds down and is held at 1. With a rate of 150 and a gain of 20, a most of 6
    // becomes 9, then 10, while a least of 1 stays 1.
    for (int32* points : {&values.least, &values.most})
      *points = std::max(std::max(*points * rate / 100, 1) * (100 + gain) / 100, 1);
  }
  // Summed and then held within 0 to 100, as conversionText() also shows the rest up to 100.
  values.greatChance =
      std::clamp(getbStatus(Bonus::bRelicCrystaDisAddSuccessRate) + kChance + chance, 0, 100);
  values.bonus = getbStatus(Bonus::bRelicCrystaDisAddPoint);
  return values;
}

std::string conversionText(const RelicCrystalPacket& crystal, const ItemRef& support) {
  const auto values = conversionValues(crystal, support);
  // The bonus is added after the doubling: with 1 to 6 points and a bonus of 2, a success reads 3
  // to 8 and a great one 4 to 14.
  return getRString("relic_glass_disassembly_info"_text, crystalName(crystal),
                    100 - values.greatChance, values.least + values.bonus,
                    values.most + values.bonus, values.greatChance, values.bonus + 2 * values.least,
                    values.mostOfGreat());
}

Task<ItemRef> chooseSupport(ItemRef chosen, Ref<SceneObject> owner) {
  // The entry that takes the support away. It stands on an empty ItemDB, and the last line knows
  // it by its id of zero.
  const auto nothing = described(Item(std::make_shared<const ItemDB>()),
                                 getRString("relic_glass_support_item_remove"_text),
                                 getRString("relic_glass_support_item_remove_comment"_text));
  std::vector<ItemRef> items{nothing};
  // Only what the table of supports knows and no seal holds is offered.
  for (const auto& item : customer().part<ItemBag>().itemBag())
    if (const auto support = glassTables().supports.find(item->id);
        support != glassTables().supports.end() && !item->isSeal())
      items.push_back(described(*item, item->kind->name, getRString(support->second.comment)));
  const auto item = co_await askIfWanted<WindowItemListSelect>(
      {.TitleText = "relic_glass_disassembly_support_item"_text,
       .CloseButtonText = "back"_text,
       .BeginningSelectItem = chosen ? chosen : nothing,
       .ItemList = std::move(items),
       .UseDispStackText = true},
      owner);
  // A closed window keeps the former choice; choosing the empty entry gives none.
  if (!item) co_return chosen;
  co_return (*item)->id ? *item : nullptr;
}

}  // namespace morva
