/*
 * Asks the server for the stamp card, shows it after the day's login page and records when it is
 * over, so that other news can follow. The request's answer arrives through showStampCard, which
 * opens a card or declares the matter over. Progress is kept in StampManager's state; a card not
 * yet seen is kept per login and so outlasts the scene.
 */
#include "scenes/game/stamp.h"

#include "bridge/connection.h"
#include "engine/task/waits.h"
#include "foundation/lifetimes.h"
#include "net/requests/bonus.h"
#include "presentation/script/script_log.h"
#include "presentation/script/stamp_card.h"
#include "scenes/game/game_scene.h"
#include "scenes/game/login_bonus.h"
#include "state/account_ban.h"
#include "state/bonus.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/undisturbed.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"

namespace morva {
namespace {

/// The server tells of a new stamp once. The scene may end before its card is shown.
struct NewStamp {
  std::optional<StampSeat> card;
};
PerLogin<NewStamp> unseen;

Task<> open(StampSeat card, CancelToken token) {
  // Kept before the first wait and cleared only after the card is over: if the scene ends in
  // between, the next showStampCard finds it here.
  unseen->card = card;
  co_await until([] { return !isLoginBonusDue(); }, token);
  co_await seconds(.5, token);
  co_await until([] { return isFieldInSight() && !NativeConnection::IsNetworkError(); }, token);
  StampManager::open(card.cardlevel, card.stampnum);
  co_await until([] { return StampManager::state().isOver; }, token);
  unseen->card.reset();
}

/// Other news doesn't wait for a server that says nothing.
Task<> request(CancelToken token) {
  const auto card = co_await requestStamp(token);
  // Without an answer nothing would call showStampCard, and whoever waits for isOver would wait
  // on.
  if (card.ending == Ending::TimedOut) StampManager::state().isOver = true;
}

}  // namespace

void prepareStampCard() {
  auto& state = StampManager::state();
  if (state.day != today()) state = {};
  // Asked but not over becomes not asked, so the request goes out again; once over, it stays asked
  // for the rest of the day.
  state.isAsked = state.isOver;
}

void askForStampCard() {
  auto& state = StampManager::state();
  if (state.isAsked || featureConfig().isUseStamp < 1 || isWarpExe() || isHeldByScript() ||
      customer().part<Ban>().dialog != Ban::STATE_END || !AreaManager::Instance()->isNormalField())
    return;
  // Set before the request leaves, else each frame until the answer would send another.
  state.isAsked = true;
  request(GameScene::Instance()->whileAlive());
}

// A stamp just told of (stampflag 1) goes before one left over from an earlier scene. With
// neither, nothing opens and the wait of others ends at once.
void showStampCard() {
  const auto& card = customer().part<StampCard>().card;
  if (card.stampflag == 1 || unseen->card)
    open(card.stampflag == 1 ? card : *unseen->card, GameScene::Instance()->whileAlive());
  else
    StampManager::state().isOver = true;
}

}  // namespace morva
