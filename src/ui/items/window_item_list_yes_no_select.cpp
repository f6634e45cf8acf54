/*
 * Shows items under a question and passes the answer on. The rows can't be chosen, as the list
 * gets no callback for them.
 */
#include "ui/items/window_item_list_yes_no_select.h"

#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "ui/windows/second_tap.h"

namespace morva {
namespace {

using Window = WindowItemListYesNoSelect;

ItemText countAs(const Window::WindowTransmitData& data) {
  // The flags are copied, as the list keeps this function and calls it again for rows that come
  // into sight, when `data` may be gone.
  return [isChosen = data.UseItemCountType == Window::UserSelectNum,
          hasUnit = data.DispItemUnitText,
          hasAll = data.DispItemIdAllSlotNumText](const ItemRef& item) {
    const auto inWords = [=](int32 count) {
      return hasUnit ? getRString("storage_integration_confirm_num", count) : std::to_string(count);
    };
    const std::string count = inWords(isChosen ? item->userSelectNum : item->getHaveNum());
    if (!hasAll) return count;
    // With 120 in the bag and 5 of this one, the texts for 120 and 5 are passed in this order.
    return getRString("string_format_value_separator_value_4_digits",
                      inWords(customer().part<ItemBag>().getItemAllSlotNum(item->id)), count);
  };
}

}  // namespace

void WindowItemListYesNoSelect::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  _title(data.WindowTitleText);
  _message(data.WindowMessageText);
  _yesText(data.WindowYesButtonText);
  _noText(data.WindowNoButtonText);
  _list->show(
      data.ItemList,
      itemRow([type = data.UseItemNameColorType](auto& item) { return itemName(*item, type); },
              countAs(data)));
  passOverSecondTap(_yes);
}

void WindowItemListYesNoSelect::OnSelectYesNo(bool yes) {
  // Emptied before the call, so a second press, even during the answer, finds no callback.
  if (auto answer = std::exchange(_callBack, nullptr)) answer(yes);
  Destory();
}

}  // namespace morva
