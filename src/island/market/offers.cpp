/*
 * Turns the goods that a search found into offers and puts them in order. offersOf drops what
 * yields no item and what the player's own avatars sell, and works out each sound key once, so
 * that sorting by name compares ready strings. The entries of OfferOrder::all each bring a
 * comparison, to which sort adds the rules for equipment and ties.
 */
#include "island/market/offers.h"

#include <algorithm>
#include <compare>
#include <tuple>

#include "foundation/localized_text.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/master/item_reading.h"
#include "text/conversions.h"

namespace morva {
namespace {

std::weak_ordering byName(const Offer& one, const Offer& other) {
  const auto name = [](const Offer& offer) {
    return std::tie(offer.place, offer.item->id, offer.item->refine);
  };
  return name(one) <=> name(other);
}

std::weak_ordering byPrice(const Offer& one, const Offer& other) {
  return one.goods.price <=> other.goods.price;
}

// Taking the member as a template argument makes each instance a plain function, which the table's
// function pointer can hold.
template <auto quality>
std::weak_ordering by(const Offer& one, const Offer& other) {
  return (*one.item).*quality <=> (*other.item).*quality;
}

}  // namespace

std::vector<Offer> offersOf(std::span<const SearchItemUnit> found) {
  const auto& own = customer().part<AccountAvatars>().uuids;
  std::vector<Offer> offers;
  for (const auto& unit : found) {
    const auto item = MakeItemFromItemPacket(unit.item);
    if (item && !std::ranges::count(own, unit.avataruuid))
      offers.push_back({unit, item, sortKey(soundOf(*item))});
  }
  return offers;
}

std::span<const OfferOrder> OfferOrder::all() {
  static constexpr OfferOrder kAll[] = {
      {"vendor_search_sort_name"_text, true, false, byName},
      {"vendor_search_sort_atk"_text, false, true, by<&Item::attack>},
      {"vendor_search_sort_def"_text, false, true, by<&Item::defence>},
      {"vendor_search_sort_slot"_text, false, true, by<&Item::slotnum>},
      {"vendor_search_sort_ref"_text, false, true, by<&Item::refine>},
      {"vendor_search_sort_star"_text, true, true, by<&Item::star>},
      {"vendor_search_sort_sell"_text, true, false, byPrice},
  };
  return kAll;
}

void OfferOrder::sort(std::vector<Offer>& offers, bool ascending) const {
  std::ranges::stable_sort(offers, [&](const Offer& one, const Offer& other) {
    if (isForEquipment && one.item->isEquipItem() != other.item->isEquipItem())
      return one.item->isEquipItem();
    // Attack 50 against 80 compares as less, so 50 comes first when ascending is true and last
    // when it is false.
    if (const auto order = compare(one, other); order != 0) return (order < 0) == ascending;
    // The swapped arguments put greater slots first in both directions; full ties keep the order
    // in which they were found.
    return std::ranges::lexicographical_compare(other.item->slots(), one.item->slots());
  });
}

}  // namespace morva
