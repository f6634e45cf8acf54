/*
 * Turns an item into the icon, name and facts of a list row. Only offerIcon accepts a null item,
 * so offerRow tests the record before it asks for the texts.
 */
#include "island/market/offer_row.h"

#include "foundation/localized_text.h"
#include "state/settings/feature_config.h"
#include "ui/icons.h"

namespace morva {

std::shared_ptr<Sprite> offerIcon(const ItemRef& item) {
  return item ? itemIcon(*item->kind) : nullptr;
}

std::string offerName(const Item& item) {
  return featureConfig().isSecondVendorSearch == 1 ? item.getStallName() : item.getDrawName();
}

std::string offerFacts(const Item& item) {
  return item.isEquipItem() ? item.getItemString({Item::ATK_AND_DEF})[0]
                            : getRString("stall_num"_text, item.slotnum);
}

}  // namespace morva
