/*
 * Brings what is known of the neighbours to the figures on the screen, in two steps.
 * getVicinagePositionFromNative() passes on positions and removes the figures of those who are
 * gone; getPlayerFigureFromNative() dresses the new ones and puts on disguises, the player's too.
 * Between them figurestate tells what is left to do: SET waits to be dressed, CHANGED has been.
 */
#include "characters/neighbour_news.h"

#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/layers.h"
#include "foundation/lifetimes.h"
#include "state/customer.h"
#include "state/position.h"
#include "world/surroundings.h"

namespace morva::NativeConnection {
namespace {

PerScene<std::map<int32, int32>> missed;  // by how many calls in a row, of those who are shown

/// A familiar wears its owner's taste, and shows as what it is.
void showFamiliar(Vicinage& who, const PersonaFigure& look) {
  constexpr int32 kBow = 6001, kSword = 1001;
  // For a familiar the fields for hair mean something else, each counted from 1: a hairColor of 3
  // is model 2 with the bow, and a hairType of 1 is the owner's familiar 0.
  who.SetSummonModel(look.hairColor - 1, !surroundings().isScriptMovie());
  who.changeFigureID(look.hairColor == 3 ? kBow : kSword, look.equip[PersonaFigure::EQ_BODY],
                     look.equip[PersonaFigure::EQ_APPEND], look.equip[PersonaFigure::EQ_ACCESSORY]);
  who.familiarIndex = look.hairType - 1;
}

void show(Vicinage& who, const PersonaFigure& look) {
  const auto& equip = look.equip;
  // A familiar looks the same ever after, and would appear once more.
  if (who.IsSummonedMonster() && !who.m_name.empty()) return;
  who.m_name = look.name;
  who.m_Lv = look.level;
  who.setGender(look.gender);
  who.object().setLayer(int(eLayer::Vicinage), /*wholeTree=*/true);
  if (who.IsSummonedMonster()) return showFamiliar(who, look);
  who.changeFigureID(equip[PersonaFigure::EQ_WEAPON], equip[PersonaFigure::EQ_BODY],
                     equip[PersonaFigure::EQ_APPEND], equip[PersonaFigure::EQ_ACCESSORY]);
  who.changeHair(look.hairType, look.hairColor);
  who.getAvatar().m_faceBmp = look.faceType;
  who.bRebuildFlag = true;
}

void disguiseNeighbour(Vicinage& who, Disguise& disguise) {
  // Reading the flag also clears it, so each change is put on once and not again at every call.
  if (std::exchange(disguise.magicalchangeflg, false)) who.SetMagicalModel(disguise.magicalmodel);
  if (std::exchange(disguise.transformchangeflg, false))
    who.SetRideModel(disguise.transformmodel, disguise.transformlv);
}

void disguisePlayer(Disguise& disguise) {
  auto player = Player::Instance();
  // The flags are still set here, so a disguise waits until there is a player.
  if (!player) return;
  if (std::exchange(disguise.magicalchangeflg, false))
    player->SetMagicalModel(disguise.magicalmodel);
  if (std::exchange(disguise.transformchangeflg, false))
    player->setTransformModel(disguise.transformmodel, disguise.transformlv);
}

}  // namespace

void getVicinagePositionFromNative() {
  auto shown = VicinageManager::Instance();
  if (!shown) return;
  // Everybody's count goes up first, and those still here are set back to 0 below. What remains
  // above 0 is the number of calls that somebody has been missing.
  for (auto& [uuid, calls] : *missed) ++calls;
  for (auto& [uuid, who] : customer().part<Neighbours>().all) {
    // Their count isn't set back, so the figure goes by the same way as for those who are no
    // longer in the list.
    if (who.isLost || who.figurestate == Neighbour::NONE) continue;
    (*missed)[uuid] = 0;
    // Who left and came again between two calls may have changed back meanwhile.
    if (std::exchange(who.hasJustCome, false)) shown->removeVicinage(uuid);
    if (!shown->getVicinage(uuid)) who.showAgain();  // a warp within the area removes all figures
    // The emotion is handed over once; after that -1 stands for none.
    shown->setVicinageData(who.figure, who.position, std::exchange(who.emotion, -1));
  }
  std::erase_if(*missed, [&](auto& one) {
    // One missed call is forgiven: the count is 1 after the first and the figure stays, 2 after
    // the second and it goes.
    const bool isGone = one.second > 1;
    if (isGone) shown->removeVicinage(one.first);
    return isGone;
  });
}

void getPlayerFigureFromNative() {
  auto shown = VicinageManager::Instance();
  if (!shown) return;
  disguisePlayer(customer().part<OwnDisguise>());
  bool hasNew = false;
  for (auto& [uuid, who] : customer().part<Neighbours>().all) {
    const bool isNew = who.figurestate == Neighbour::SET;
    if (who.isLost || !(isNew || who.disguise.isChanged())) continue;
    const auto character = shown->getVicinage(uuid);
    // Neither the state nor the flags have been touched yet, so nothing is lost by waiting.
    if (!character) continue;  // the next call finds it
    // The clothes come before the disguise, which is put on over the finished look.
    if (isNew) show(*character, who.figure), hasNew = true;
    who.figurestate = Neighbour::CHANGED;
    disguiseNeighbour(*character, who.disguise);
  }
  // Told once for all who came in this call, after the last of them is dressed.
  if (hasNew) shown->OnSomebodyCame();
}

}  // namespace morva::NativeConnection
