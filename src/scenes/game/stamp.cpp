#include "scenes/game/stamp.h"

#include "engine/task/waits.h"
#include "net/requests/bonus.h"
#include "presentation/script/script_log.h"
#include "presentation/script/stamp_card.h"
#include "scenes/game/game_scene.h"
#include "scenes/game/login_bonus.h"
#include "state/account_ban.h"
#include "state/bonus.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"

namespace morva {
namespace {

Task<> open(StampSeat card, CancelToken token) {
  co_await until([] { return !isLoginBonusDue(); }, token);
  co_await seconds(.5, token);
  StampManager::open(card.cardlevel, card.stampnum);
}

/// Other news doesn't wait for a server that says nothing.
Task<> request(CancelToken token) {
  const auto card = co_await requestStamp(token);
  if (card.ending == Ending::TimedOut) StampManager::state().isOver = true;
}

}  // namespace

void prepareStampCard() {
  auto& state = StampManager::state();
  state.isAsked = state.isOver;
}

void askForStampCard() {
  auto& state = StampManager::state();
  if (state.isAsked || featureConfig().isUseStamp < 1 || isWarpExe() || isHeldByScript() ||
      customer().part<Ban>().dialog != Ban::STATE_END || !AreaManager::Instance()->isNormalField())
    return;
  state.isAsked = true;
  request(GameScene::Instance()->whileAlive());
}

void showStampCard() {
  const auto& card = customer().part<StampCard>().card;
  if (card.stampflag == 1)
    open(card, GameScene::Instance()->whileAlive());
  else
    StampManager::state().isOver = true;
}

}  // namespace morva
