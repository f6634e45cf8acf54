/*
 * Lets the player set a number of bag expansions by buttons or typing. Both ways end in
 * SetSelectValue, which keeps _count between 0 and _most and refreshes what is shown. The opener
 * does the using: it gets the number after a confirmation.
 */
#include "features/item/window_expand_bag.h"

#include "engine/base/numbers.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "ui/windows/ask.h"

namespace morva {

void WindowExpandBag::SetTransmitData(const WindowTransmitData& data) {
  _windowData = data;
  const int32 inBox =
      customer().part<PremiumBox>().count(CHARGE_ITEM_BAG_SIZE_EXPANSION_ID).value_or(0);
  const int32 room = ItemBag::SYSTEM_MAX_BAG_SIZE - customer().part<ItemBag>().size;
  _held = data.ExpandPossessionItemValue.value_or(inBox);
  // With 4 in the box and room for 12 places, 12 / 5 allows 2. A bag already over its limit gives
  // 0. An amount given by the opener changes only _held, not this.
  _most = std::max(std::min(inBox, room / CHARGE_ITEM_BAG_SIZE_EXPANSION_INCREASE_NUM), 0);
  _title(data.TitleText);
  _message(data.MessageText);
  if (data.ItemNotWithdrawSlot)
    _extra(getRString("expand_bag_non_withdraw_items_num_prefix") +
           std::to_string(*data.ItemNotWithdrawSlot) +
           getRString("expand_bag_non_withdraw_items_num_unit"));
  // Set last, so the reason why none can be used replaces the number of things left out.
  if (_most == 0)
    _extra(getRString(inBox > 0 ? "expand_bag_largest"_text : "expand_bag_none"_text));
  _field->integersOnly = true;
  _field->endEdit.add(bind(this, &WindowExpandBag::takeTyped));
  SetSelectValue(1);  // who opens it wants to use one at least
}

void WindowExpandBag::SetSelectValue(int32 value) {
  _count = std::clamp(value, 0, _most);
  // Reads _count, which therefore has to be set first; at 0 nothing changes, so nothing is
  // coloured.
  const auto shown = [this](int32 number, uint32 color) {
    const std::string text = std::to_string(number);
    return _count ? AddTextColorTag(text, color) : text;
  };
  _field->setTextSilently(std::to_string(_count));
  _left(shown(_held - _count, COLOR_RED));
  _capacity(
      shown(customer().part<ItemBag>().size + _count * CHARGE_ITEM_BAG_SIZE_EXPANSION_INCREASE_NUM,
            COLOR_CHECK));
  _canIncrease(_count != _most);
  _canDecrease(_count != 0);
  _isValid(_count > 0);
}

/// An empty text is 0; what is no number changes nothing.
void WindowExpandBag::takeTyped(const std::string& text) {
  char* end = nullptr;
  const double number = std::strtod(text.c_str(), &end);
  // For "12a" the parse stops at the a, and the old count is written back into the field.
  SetSelectValue(*end || _field->cancelled() ? _count : toWhole<int32>(number));
}

Task<> WindowExpandBag::OnSelectExpand() {
  // A number still being typed should reach _count before it is read below.
  _field->endEditing();
  const auto item = GetItemData(CHARGE_ITEM_BAG_SIZE_EXPANSION_ID);
  if (!item->isKnown || _count == 0) co_return;
  if (!co_await agrees(getRString("expand_bag_use_confirm_format", item->name, _count), object()))
    co_return;
  // Callback and count are copied, so the call after Destory needs nothing of the window.
  const auto answer = _windowData.CallBack;
  const int32 count = _count;
  Destory();
  if (answer) answer(count);
}

void WindowExpandBag::OnSelectCancel() {
  if (const auto cancelled = _windowData.CancelCallBack) cancelled();
  Destory();
}

}  // namespace morva
