/*
 * Shows needs and price for one work and hands the player's yes or no to the caller's callback.
 */
#include "features/strengthen/window_equip_strength_confirm_material.h"

#include "foundation/localized_text.h"

namespace morva {

void WindowEquipStrengthConfirmMaterial::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  SmithWork work = data.Work;
  // With the real piece in place of the recipe's equipment, both needs and question bear its name.
  if (data.EquipItem) work.equipment = data.EquipItem;
  showRequirements(*_needs, needsOf(work));
  _price(priceText(work.recipe.price));
  _question(
      getRString(data.Question, (work.equipment ? work.equipment : work.product)->getDrawName()));
}

void WindowEquipStrengthConfirmMaterial::answer(bool isSure) {
  // Copied, as the member may go with the window.
  const auto tell = _callBack;
  Destory();
  if (tell) tell(isSure);
}

}  // namespace morva
