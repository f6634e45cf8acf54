/*
 * Runs fishing from the tap on the button to the way out. startFishing() checks place and guise
 * and opens the menu, whose play() calls prepare() once and then cast() until that answers OVER. A
 * cast waits for outfit, pose and the server's bites, then opens the pages for bite, fight and
 * catch in turn and awaits what each passes to end(). Its waits share a token that leave()
 * cancels, which unwinds them into play(); that calls leave() again, where _isLeaving makes the
 * second call do nothing.
 */
#include "island/fishing/menu_island_fishing_game.h"

#include "audio/se_manager.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "foundation/localized_text.h"
#include "island/fishing/fight.h"
#include "island/fishing/trials.h"
#include "island/fishing/window_fishing_help.h"
#include "island/fishing/window_fishing_tackle.h"
#include "net/client_socket.h"
#include "skills/rules/bonus.h"
#include "state/fishing.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/windows/ask.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

// The longest wait for a change of pose. After it the game goes on, whatever the pose is.
constexpr double kForPose = 5;

/// 0 is none.
int32 pose() {
  const auto player = Player::Instance();
  return player ? player->getAvatar().isFishingEmotion() : 0;
}

/// A pose that can't be taken keeps nobody from fishing.
Task<> takePose(CancelToken token) {
  constexpr int32 kFishing = 9998, kWaits = 2, kSound = 1001;
  // If lose() waited in vain for the last pose to end, the figure is still in one, and neither
  // emotion nor sound is started again.
  if (pose() == 0) {
    Player::Instance()->SetShortcutEmotion({.shortcutID = kFishing});
    playSound(kSound, 10);
  }
  co_await until([] { return pose() == kWaits; }, kForPose, token);
}

Task<> endPose(CancelToken token) {
  constexpr int32 kSound = 1005;
  if (pose() == 0) co_return;
  // pose() is 0 without a player too, so there is one here.
  Player::Instance()->getAvatar().SetForceNextAnim();
  playSound(kSound);
  co_await until([] { return pose() == 0; }, kForPose, token);
}

// Called for each cast, so a bonus that has changed since the last one counts.
FishingOdds oddsOf(const GraftFishingStartPacketResultUnit& fish) {
  return {.difficulty = fish.difficulty,
          .skillPoints = Fishing::skillPoints(),
          .zoneRate = getbStatus(Bonus::bFishLineScaleRate),
          .timeRate = getbStatus(Bonus::bFishBarSpeed),
          .reeling = getbStatus(Bonus::bFishDamage),
          .reelingRate = getbStatus(Bonus::bFishDamageRate)};
}

/// Of a cast that nobody waits for any more.
void logLateBite(const GraftFishingStartPacketResult& bites) {
  const bool isThere = !bites.array.empty();
  textLog().say(isThere ? MSG_INFO : MSG_ERROR,
                isThere ? "fishing_bite_late"_text : "fishing_no_bite"_text);
}

}  // namespace

void playSound(int32 id, int32 delay) {
  if (const auto sounds = SEManager::Instance()) sounds->PlaySystemSE(id, delay);
}

bool startFishing() {
  const auto player = Player::Instance();
  // isAtWater() is false without a player, so the pointer can be used below this line.
  if (!isAtWater()) return false;
  if (player->guise().magicalModel() >= 0) {
    textLog().say(MSG_ERROR, "fishing_magical_cookie"_text);
    return false;
  }
  player->setMoveForcedStop();  // the thumb that led it to the water may still be on the pad
  player->getAvatar().EndEmotion();
  fieldCamera().swingToHorizon(player->m_rotation.y);
  MenuCreater::CreateMenuAsync(MenuIslandFishingGame::TemplateName);
  return true;
}

Task<bool> MenuIslandFishingGame::InitializeAsync() {
  _undisturbed.emplace(object());
  const bool isReady = co_await PagedMenu::InitializeAsync();
  // Not awaited: the game outlasts this call and goes on while the menu is open.
  play();
  co_return isReady;
}

// ---- From cast to cast

/// However it ends, the player gets out.
Task<> MenuIslandFishingGame::play() {
  const CancelToken token(whileAlive(), _playing.token());
  try {
    if (co_await prepare(token))
      while (co_await cast(token) == Cast::AGAIN) {
      }
  } catch (const Cancelled&) {
    // With _isLeaving unset the menu went away by itself rather than through leave(), so the
    // player hasn't given the fish up and is told of it.
    if (hasCatch && !_isLeaving) textLog().say(MSG_ERROR, "fishing_catch_lost"_text);
  }
  leave();
}

MenuIslandFishingGame::Cast MenuIslandFishingGame::fail(const char* message) {
  leaveNote(message);
  return Cast::OVER;
}

/// False when the player has no tackle, or doesn't want to.
Task<bool> MenuIslandFishingGame::prepare(CancelToken token) {
  // With FishingAtOnce off, the window comes once even if the tackle is complete. After that only
  // a missing rod or float brings it back, until the player completes the pair or declines.
  bool isAsked = options().FishingAtOnce == Options::SETTING_OFF;
  while (isAsked || !FishingTackle::chosen().isComplete()) {
    if (!FishingTackle::canBeChosen()) {
      co_await tell("fishing_not_tool"_text, object());
      co_return false;
    }
    if (!co_await ask<WindowFishingTackle>({}, object())) co_return false;
    isAsked = false;
    if (!FishingTackle::chosen().isComplete()) co_await tell("fishing_not_tool"_text, object());
  }
  if (!options().FishingHelpRead) co_await ask<WindowFishingHelp>({}, object());
  options().FishingHelpRead = 1;
  // The windows above don't take the token, so a cancellation during them is noticed here.
  token.throwIfCancelled();
  co_return true;
}

Task<MenuIslandFishingGame::Cast> MenuIslandFishingGame::cast(CancelToken token) {
  constexpr double kToDress = 2;
  // Looked up anew for each cast, since things may have left the bag. Without bait the cast goes
  // on with id 0, without rod or float it is over.
  const auto tackle = FishingTackle::chosen();
  if (!tackle.isComplete()) co_return Cast::OVER;
  _outfit.putOn(tackle);
  co_await until([this] { return _outfit.isWorn(); }, kToDress, token);  // it will be, in time
  // Set before the request goes out, so that leave() interrupts the cast even while the answer is
  // still awaited.
  _isOnLine = true;
  // Asked before the pose is taken, so that the answer can travel meanwhile.
  auto asking =
      RequestFishingStart(tackle.bait ? tackle.bait->id : 0, token).tellsIfLate(logLateBite);
  if (asking.done()) co_return Cast::OVER;  // nothing went out
  co_await takePose(token);
  const auto told = co_await answeredInTime(std::move(asking));
  if (!told) co_return Cast::OVER;
  if ((*told)->array.empty()) co_return fail("fishing_no_bite"_text);
  const auto& bites = (*told)->array;
  // Bite and fight are about the first alone, while caught takes all of them.
  hooked = bites[0];
  odds = FishingTrials::changed(oddsOf(hooked));
  caught.clear();
  for (const auto& fish : bites) caught.push_back({fish.fishUuid, fish.id, fish.fishSize});

  if (!co_await played("UI_Fishing_Bite", token)) co_return co_await lose(nullptr, token);
  co_await showCutIn("fish_cutin", token);
  SendFishingFight();
  const auto outcome = Fight::Outcome(co_await played("UI_Fishing_Fight", token, "outOfDark"));
  if (outcome != Fight::Outcome::LANDED) co_return co_await lose("fishing_fight_lose"_text, token);
  // From here on leave() has nothing to interrupt.
  _isOnLine = false;
  co_await showCutIn("fish_icon", token);
  // An item or a pet has no catch page and ends the cast at once. For a fish, hasCatch is set
  // before the next wait, so back() asks from then on.
  if (hooked.type == GraftFishingStartPacketResultUnit::FISH) {
    hasCatch = true;
    co_await shown("intoLight", token);
    if (co_await played("UI_Fishing_Catch", token, "outOfLight") != DONE)
      co_return fail("fishing_catch_refused"_text);
  }
  co_return Cast::OVER;
}

/// After a fight the server knows it already.
Task<MenuIslandFishingGame::Cast> MenuIslandFishingGame::lose(const char* message,
                                                              CancelToken token) {
  constexpr double kPause = 1.5;
  if (message) textLog().say(MSG_ERROR, message);
  co_await showCutIn("fish_miss", token);
  // Cleared before the request below, so that leaving during it doesn't send a second
  // interruption.
  _isOnLine = false;
  // No message means a missed bite, which the server has to be told. If that fails, fishing ends
  // instead of casting again.
  if (!message && !co_await RequestFishingInterruption(token))
    co_return fail("timeouted_signal"_text);
  co_await endPose(token);
  co_await seconds(kPause, token);
  co_return Cast::AGAIN;
}

Task<int32> MenuIslandFishingGame::played(const char* page, CancelToken token,
                                          const char* opening) {
  // A result left by the former page would end this one at once.
  _result.reset();
  openPage(page);
  if (opening) co_await shown(opening, token);
  co_await until([this] { return _result.has_value(); }, token);
  co_return *_result;
}

/// Nothing can be touched meanwhile.
Task<> MenuIslandFishingGame::shown(const char* clip, CancelToken token) {
  // Held by the scope, so touch comes back even if the wait is cancelled.
  const auto block = InputBlock::raise();
  _isCovered = true;
  _clips->play(clip);
  co_await until([=, this] { return !_clips->isPlaying(clip); }, token);
  _isCovered = false;
}

/// Over the page, which goes with it.
Task<> MenuIslandFishingGame::showCutIn(const char* picture, CancelToken token) {
  _cutIn->show(picture);
  co_await shown("cutIn", token);
  closePage();
}

// ---- The way out

Task<> MenuIslandFishingGame::back() {
  if (!hasCatch || co_await agrees("fishing_let_go"_text, object(), "")) leave();
}

Task<> MenuIslandFishingGame::leave() {
  // Set before the cancelling below, which may bring play() back here.
  if (std::exchange(_isLeaving, true)) co_return;
  _playing.cancel();
  closePage();
  // The menu's own token is cancelled by now, so the request gets an empty one.
  if (_isOnLine && ClientSocket::Instance()) RequestFishingInterruption({});  // the game may end
  co_await endPose(whileAlive());
  Destory();
}

}  // namespace morva
