/*
 * Tells whether an item belongs to one of the clothes presets, by its uuid. The answer is no while
 * the menu is off, the presets aren't loaded or the bag lacks the item.
 */
#include "state/preset.h"

#include <algorithm>

#include "state/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"

namespace morva {

bool isDressupPreset(int32 uuid) {
  const auto& presets = customer().part<ClothesPresets>();
  if (featureConfig().isUseDressupMenu == 0 || !presets.loaded ||
      !customer().part<ItemBag>().find(uuid))
    return false;
  return std::ranges::any_of(presets.settings, [=](const DressupPresetSettingPacket& set) {
    return std::ranges::find(set.parts, uuid, &DressupPresetPartsPacket::uuid) != set.parts.end();
  });
}

}  // namespace morva
