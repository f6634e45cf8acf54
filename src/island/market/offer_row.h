// How lists show what lies on stalls: the columns of assets/ui/parts/OfferRow.xml.
#pragma once
#include "state/item.h"
#include "text/amounts.h"
#include "ui/list/list_column.h"

namespace morva {

struct Sprite;

std::shared_ptr<Sprite> offerIcon(const ItemRef& item);
/// With the marks and colours that stalls have for it, where the operators let players search by
/// them.
std::string offerName(const Item& item);
/// In a line: how good equipment is, or how much there is of anything else.
std::string offerFacts(const Item& item);

/// For records that have an `item`; the row of one without it is empty. `isChosen` may be null.
template <class Record>
std::vector<ListColumn<Record>> offerRow(std::function<int32(const Record&)> price,
                                         std::function<bool(const Record&)> isChosen = nullptr) {
  const auto ifThere = [](auto text) {
    return column([=](const Record& one) { return one.item ? text(one) : std::string(); });
  };
  return {column([](const Record& one) { return offerIcon(one.item); }),
          ifThere([](const Record& one) { return offerName(*one.item); }),
          ifThere([](const Record& one) { return offerFacts(*one.item); }),
          ifThere([price](const Record& one) { return priceText(price(one)); }),
          column([isChosen](const Record& one) { return isChosen && isChosen(one); })};
}

}  // namespace morva
