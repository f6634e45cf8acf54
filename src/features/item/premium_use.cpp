/*
 * Writes the outcome of using a premium item into the text log. A refusal gives one error line; a
 * success gives one line, and a second when the item held others that have a place to go.
 */
#include "features/item/premium_use.h"

#include "foundation/localized_text.h"
#include "ui/log/text_log.h"

namespace morva {

bool holdsOthers(const Item& item) {
  constexpr int32 kRange = 3;
  return item.kind->range == kRange;
}

void tellPremiumUse(const ResultPacket& answer, const ItemRef& item) {
  if (answer.result != 0)
    return textLog().say(MSG_ERROR, "premium_item_refused"_text, item->getName());
  textLog().say(MSG_ITEM, "format_use_premium_item"_text, item->getName());
  if (!holdsOthers(*item)) return;
  const auto kind = GetItemData(item->kind->model);
  // Contents without known data, or marked in their name as not implemented, get no second line.
  if (!kind->isKnown || kind->name.find("未実装") != kind->name.npos) return;
  const Item content(kind);
  const std::string place = content.getTypeStringForPremiumItem();
  if (!place.empty())
    textLog().say(MSG_ITEM, "format_premium_item_move_to"_text, content.kind->name, place);
}

}  // namespace morva
