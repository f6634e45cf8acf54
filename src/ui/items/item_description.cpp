/*
 * Turns one item into the icon and texts of its sheet, passing each on through an event.
 */
#include "ui/items/item_description.h"

#include "ui/icons.h"

namespace morva {
namespace {

/// What an item doesn't have leaves no gap.
std::string joined(std::vector<std::string> words, std::string_view parting) {
  std::erase(words, "");
  return fmt::format("{}", fmt::join(words, parting));
}

}  // namespace

void ItemDescription::show(const Item& item) {
  constexpr std::string_view kBeside = "　", kBelow = "\n";
  _icon(itemIcon(*item.kind));
  _name(item.getDrawName());
  _type(joined(item.getItemString({Item::TYPE}), kBeside));
  // A group without words comes out of the inner joined() as an empty string, which the outer one
  // erases, so no blank line stands for it.
  _facts(joined({joined(item.getItemString({Item::ATK, Item::DEF, Item::SLOT_NUM}), kBeside),
                 joined(item.getItemString({Item::SLOT_ONE, Item::SLOT_TWO, Item::STAR}), kBelow),
                 joined(item.getItemString({Item::SELL_PRICE, Item::TRADE}), kBeside)},
                kBelow));
  _comment(item.getDisplayCommentText());
}

}  // namespace morva
