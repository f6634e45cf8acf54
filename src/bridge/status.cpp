/*
 * Hands the customer's status on to the Player and has its figure and equipment brought up to
 * date; without a Player those steps are skipped.
 */
#include "bridge/status.h"

#include "characters/player.h"
#include "skills/rules/bonus.h"
#include "state/customer.h"
#include "state/growth.h"
#include "state/status.h"

namespace morva::NativeConnection {

void getUserStatusFromNative() {
  const auto& [status, originalLevel] = customer().part<PlayerStatus>();
  if (auto player = Player::Instance()) player->setStatus(status, originalLevel);
}

void GetServerBonusStatus() {
  auto& totals = serverBStatus();
  totals = {};
  // Starts from cleared totals, so a bonus that is no longer sent disappears. Indexes outside the
  // totals are skipped.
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
