/*
 * Brings the neighbours in the customer's state to the VicinageManager.
 * getVicinagePositionFromNative hands over positions and removes those who are gone;
 * getPlayerFigureFromNative dresses each character whose figurestate is SET and then marks it
 * CHANGED, so a look is applied once. Both do nothing without a manager.
 */
#include "bridge/position.h"

#include "characters/vicinage_manager.h"
#include "engine/base/global.h"
#include "foundation/layers.h"
#include "state/customer.h"
#include "state/position.h"

namespace morva::NativeConnection {
namespace {

Global<std::map<int32, bool>> missed;  // those who are shown, and whether the last call missed them

void show(Vicinage& who, const PersonaFigure& look) {
  const auto& equip = look.equip;
  who.m_name = look.name;
  who.m_Lv = look.level;
  who.setGender(look.gender);
  who.changeFigureID(equip[PersonaFigure::EQ_WEAPON], equip[PersonaFigure::EQ_BODY],
                     equip[PersonaFigure::EQ_APPEND], equip[PersonaFigure::EQ_ACCESSORY]);
  who.changeHair(look.hairType, look.hairColor);
  who.getAvatar().m_faceBmp = look.faceType;
  who.object().setLayer(int(eLayer::Vicinage), /*wholeTree=*/true);
  who.setFigureFlag(true);
}

}  // namespace

void getVicinagePositionFromNative() {
  auto shown = VicinageManager::Instance();
  if (!shown) return;
  for (auto& [uuid, who] : customer().part<Neighbours>().all) {
    if (who.isLost || who.figurestate == Neighbour::NONE) continue;
    (*missed)[uuid] = false;
    // The emotion is swapped for -1 as it is handed over, so it is passed on once and not with
    // every call.
    shown->setVicinageData(who.figure, who.position, std::exchange(who.emotion, -1));
  }
  // Whoever was met above is false now and becomes true for the next call; whoever is still true
  // wasn't met. Uuid 7, met in one call and absent in the next, is removed in that next call.
  for (auto one = missed->begin(); one != missed->end();) {
    // Must be a copy, as the entry itself is overwritten in the next line.
    const auto [uuid, isMissing] = *one;
    one->second = true;
    if (isMissing) shown->removeVicinage(uuid);
    one = isMissing ? missed->erase(one) : std::next(one);
  }
}

void getPlayerFigureFromNative() {
  auto shown = VicinageManager::Instance();
  if (!shown) return;
  for (auto& [uuid, who] : customer().part<Neighbours>().all) {
    if (who.isLost || who.figurestate != Neighbour::SET) continue;
    const auto character = shown->getVicinage(uuid);
    if (!character) continue;  // the next call finds it
    show(*character, who.figure);
    who.figurestate = Neighbour::CHANGED;
  }
}

}  // namespace morva::NativeConnection
