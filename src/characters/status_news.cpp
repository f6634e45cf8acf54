/*
 * Brings the player's character up to date after its status, server bonuses or equipment change.
 * The bonus totals are shared: GetServerBonusStatus refills them and then has
 * getUserStatusFromNative calculate with them. Without a Player nothing is handed on.
 */
#include "characters/status_news.h"

#include "battle/calc_status.h"
#include "battle/own_status.h"
#include "characters/player.h"
#include "skills/rules/bonus.h"
#include "skills/rules/equipment_bonus.h"
#include "state/customer.h"
#include "state/growth.h"
#include "state/status.h"

namespace morva::NativeConnection {

void getUserStatusFromNative() {
  auto& [status, originalLevel] = customer().part<PlayerStatus>();
  auto player = Player::Instance();
  if (!player) return;
  calcOwnStatus(status, serverBStatus());
  // A copy, so that the changed attack interval reaches the player object but not the stored
  // status.
  auto now = status;
  // Who masters the katana strikes as fast as the weapon allows.
  if (getbStatus(Bonus::bKatanaTraining) > 0) now.useAspd = weaponInterval(player->getWeaponType());
  player->setStatus(now, originalLevel);
}

void GetServerBonusStatus() {
  auto& totals = serverBStatus();
  // Cleared first, so that a bonus missing from the new values doesn't live on.
  totals = {};
  InitializeFirstEquipData();
  // An index outside the totals is skipped.
  for (const auto& [index, value] : customer().part<ServerBonus>().values)
    if (index >= 0 && size_t(index) < totals.size()) totals[size_t(index)] = value;
  getUserStatusFromNative();
}

void getPlayerFigureOnly() {
  auto player = Player::Instance();
  if (!player) return;
  player->SetFigure();
  player->CheckEquipmentAndFix();
}

}  // namespace morva::NativeConnection
