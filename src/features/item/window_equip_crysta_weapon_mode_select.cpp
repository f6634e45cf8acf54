/*
 * Asks in which mode to wear the named weapon and gives the opener the answer.
 */
#include "features/item/window_equip_crysta_weapon_mode_select.h"

#include "foundation/localized_text.h"

namespace morva {

void WindowEquipCrystaWeaponModeSelect::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  _message("＜" + data.EquipItem->getName() + "＞\n" + getRString("itemmenu_dialog_wepttl1"));
}

void WindowEquipCrystaWeaponModeSelect::OnSelectMode(int32 mode) {
  // Emptied before the call, so a second tap can't answer again.
  if (auto answer = std::exchange(_callBack, nullptr)) answer(eResult(mode));
  Destory();
}

}  // namespace morva
