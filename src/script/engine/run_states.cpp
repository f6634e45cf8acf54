// What a script waits for, and how it goes on.
#include "characters/player.h"
#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "net/client_socket.h"
#include "presentation/script/script_effect_manager.h"
#include "presentation/script/script_log.h"
#include "script/engine/interpreter.h"
#include "script/engine/messages.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "state/trade.h"
#include "ui/in_app/in_app_create.h"
#include "ui/log/text_log.h"
#include "ui/ui_hierarchy_manager.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

/// False: it goes on waiting.
using Poll = bool (*)(Script& script);

/// What was said stays until more is: a menu keeps its question.
void clearPage() {
  if (auto window = ScriptLog::Instance()) window->clearDrawLog();
}

void closePage(Script& script) {
  closeSpeech();
  script.window.close();
}

/// In the log, between what one and another has said.
void drawLine() {
  if (auto window = ScriptLog::Instance()) window->SetNpcMsg("------------------------------");
}

bool goOn(Script&) { return true; }
bool never(Script&) { return false; }

/// Without a page there is no button, and nothing to confirm.
bool isConfirmed(Script& script) {
  const auto window = ScriptLog::Instance();
  if (!window || !window->isDisplay()) return true;
  window->setNextMode();
  if (!(script.keyPress & Script::KEY_SELECT)) return false;
  script.keyPress &= ~Script::KEY_SELECT;  // else the next page would turn unread
  return true;
}

bool turnPage(Script& script) {
  if (!dravet_mes_next(script)) return false;
  clearPage();
  return true;
}

bool closeWindow(Script& script) {
  if (!dravet_mes_next(script)) return false;
  drawLine();
  closePage(script);
  return true;
}

/// Where the list stood is noted for the server.
bool choose(Script& script, bool isNoted) {
  const int32 answer = dravet_menu(script);
  script.variables.setResult(answer);
  if (answer < 0) return false;
  if (isNoted) script.history.addHistory(script.position, answer);
  drawLine();
  return true;
}

bool chooseInMenu(Script& script) {
  if (!choose(script, true)) return false;
  const auto& targets = script.messages.menuTargets;
  const auto answer = size_t(script.variables.result());
  if (answer < targets.size() && targets[answer]) script.position = targets[answer];
  return true;
}

bool chooseOne(Script& script) {
  if (!choose(script, true)) return false;
  if (auto& type = script.history.run.callType; type == CALL_SERVER || type == CALL_WARP)
    type = CALL_TOUCH;
  closePage(script);
  return true;
}

bool readNotice(Script& script) {
  if (!choose(script, false)) return false;
  closePage(script);
  return true;
}

bool endTalk(Script& script) {
  script.cutOff();
  return false;
}

/// The window goes with its answer.
template <bool isNoted>
bool askWindow(Script& script) {
  const auto answer = script.window.answer();
  if (!answer) return false;
  if (answer == ScriptWindow::kEndsTalk) return endTalk(script);
  if (script.window.isForScript()) script.variables.setResult(*answer);
  if (isNoted) script.history.addHistory(script.position, *answer);
  script.window.close();
  return true;
}

bool waitForServer(Script& script) {
  auto& server = customer().part<ScriptState>();
  if (script.history.hasServerSpoken || server.eventExe != ScriptState::EVENT_EXE_SUCCESS)
    return endTalk(script);
  script.history.setServerValue(server.serverValues);  // the next script may take them again
  script.history.hasServerSpoken = true;
  if (featureConfig().isUseNetWaitSSF == 1 && script.skip == SSF_NET_WAIT) script.skip = SSF_TRUE;
  return true;
}

struct Wait {
  Poll isOver;
  // What it is to a player who doesn't want to look
  bool endsSkip;    // the script stops here all the same
  bool allowsSkip;  // the script has stopped for the player, who may skip from now on
  bool refusesKey;  // one can't begin to skip here
  bool hidesButton;
  bool holdsRequests;  // no other script takes this one's place
};
constexpr bool o = false, X = true;
constexpr Wait kWaits[] = {
    // clang-format off
    //                                                ends allows refuses hides holds
    /* EXE */         {goOn,                              o, o, o, o, X},
    /* NEXT */        {turnPage,                          o, X, o, o, o},
    /* CLOSE */       {closeWindow,                       o, X, o, o, o},
    /* MENU */        {chooseInMenu,                      X, o, X, X, o},
    /* STORE */       {goOn,                              X, X, X, o, o},
    /* WARP */        {goOn,                              X, o, X, o, o},
    /* HEAL */        {isConfirmed,                       o, o, o, o, o},
    /* INPUT */       {isConfirmed,                       o, X, o, o, o},
    /* END */         {never,                             X, o, X, o, o},
    /* SELECT */      {chooseOne,                         X, X, X, X, o},
    /* BOSS */        {never,                             o, X, o, o, o},
    /* SHOP */        {askWindow<false>,                  X, X, X, X, o},
    /* NETWORK1 */    {never,                             X, o, X, o, o},
    /* GETCT */       {askWindow<true>,                   X, X, X, X, o},
    /* FORTUNE */     {askWindow<false>,                  X, X, X, X, o},
    /* NET_WAIT */    {waitForServer,                     o, o, X, o, X},
    /* MES_DEF */     {readNotice,                        X, X, X, X, o},
    /* SELECT_WARP */ {askWindow<false>,                  X, X, X, X, o},
    /* DAILYRAID */   {askWindow<true>,                   X, X, X, X, o},
    /* DEF_MENU */    {askWindow<false>,                  X, X, X, X, X},
    // clang-format on
};
static_assert(std::size(kWaits) == PHASE_SC_DEF_MENU + 1);
const Wait& waitOf(PHASE_SC phase) { return kWaits[size_t(phase)]; }

/// What moves gets to its end at once.
void finishMoves(Script& script) {
  auto& camera = fieldCamera();
  const auto& [time, isStill] = script.cameraMove;
  constexpr int32 kForever = 255;
  if (!camera.getLockCamera() && camera.GetScriptCameraFlg() && time && time != kForever)
    isStill || camera.GetCameraAutoReset() ? camera.useScriptCamera(false) : camera.Skip();
  if (auto effects = ScriptEffectManager::Instance()) effects->Skip();
  if (auto& shakes = camera.script.shakeTime; shakes > 0 && shakes < kForever) --shakes;
  script.messages.nextWait = 0;
}

}  // namespace

bool refusesSkipKey(PHASE_SC phase) { return waitOf(phase).refusesKey; }

void Script::setRunning(bool running) {
  if (std::exchange(_isRunning, running) == running) return;
  auto& state = customer().part<ScriptState>();
  state.isRunning = running;
  if (auto menus = UIHierarchyManager::Instance())
    menus->OnChangedScriptManagerExeFlagAction(running);
}

bool Script::checkScriptSkip() const {
  return ScriptSkipEnable && _isRunning && skip == SSF_FALSE && !waitOf(phase).hidesButton;
}

/// A second tap on somebody who speaks already turns no page.
void Script::setSelected() {
  const auto player = Player::Instance();
  if (player && !player->IsCasting() && !_isRunning) keyPress |= KEY_SELECT;
}

void Script::endDisplay() {
  closePage(*this);
  if (auto player = Player::Instance()) player->reSetScriptMove();
}

/// On the way to another place nothing has to go yet: it is dark.
void Script::cutOff() {
  if (phase != PHASE_SC_END) {
    history.sendServerProcess();
    if (!isWarpExe()) stage.clear();
    if (phase != PHASE_SC_WARP) {
      if (isFollowed) next = {};
      _begunAt.reset();
    }
    endDisplay();
    static_cast<ScriptRun&>(*this) = {.stage = std::move(stage)};
  }
  setRunning(false);
}

void Script::skipOn() {
  while (phase == PHASE_SC_EXE && skip == SSF_TRUE) {
    phase = runScript(field.code());
    if (auto player = Player::Instance()) player->SkipScriptMove();
    if (waitOf(phase).endsSkip) {
      skip = SSF_FALSE;
    } else if (phase == PHASE_SC_NET_WAIT) {
      skip = featureConfig().isUseNetWaitSSF == 1 ? SSF_NET_WAIT : SSF_FALSE;
    } else if (skip == SSF_TRUE) {
      if (phase == PHASE_SC_NEXT) clearPage();
      if (phase == PHASE_SC_CLOSE) closePage(*this);
      phase = PHASE_SC_EXE;
      finishMoves(*this);
    }
  }
  messages.isTouchWait = messages.isTouched = false;
}

bool Script::scriptMain() {
  commands = 0;
  if (!isInBetween) script_checkExtraKey(*this);
  if (phase == PHASE_SC_EXE) {
    if (skip == SSF_TRUE && !isInBetween) {
      skipOn();
    } else {
      phase = runScript(field.code());
      if (skip == SSF_NOT_SKIP && waitOf(phase).allowsSkip) skip = SSF_FALSE;
    }
  } else if (waitOf(phase).isOver(*this)) {
    phase = PHASE_SC_EXE;
  }
  if (phase != PHASE_SC_END) return false;
  if (!isInBetween) _begunAt.reset();
  skip = SSF_NOT_SKIP;
  return true;
}

/// What is to run at once only comes in between. All else takes the place of one that waits for the
/// player; it would end a trade, too, and waits for that.
bool Script::mayTake(const Request& request) const {
  if (request.isAtOnce()) return !_isRunning || !history.isSentInPart();
  return !customer().part<Trade>().isOpen() && (!_isRunning || !waitOf(phase).holdsRequests);
}

bool Script::takeRequest() {
  const auto area = AreaManager::Instance();
  std::erase_if(_requests,
                [&](const Request& request) { return !area || request.area != area->getAreaID(); });
  const auto next =
      std::ranges::find_if(_requests, [this](const Request& request) { return mayTake(request); });
  if (next == _requests.end()) return false;
  const Request request = *next;
  _requests.erase(next);
  const int32 entry = request.script & 0x7FFFFFFF;
  if (request.isAtOnce())
    executeScriptID(entry, CALL_MASTER);
  else if (scriptStart(entry, CALL_SERVER, fieldID))
    setRunning(true);
  return true;
}

/// Till the server has repeated the last run, no script goes on. Where it says nothing at all, the
/// link is given up.
bool Script::isHeldByServer() {
  constexpr int32 kPatience = 300;  // steps
  const bool isHeld = customer().part<ScriptState>().eventExe == ScriptState::EVENT_EXE_WAIT;
  _held = isHeld ? _held + 1 : 0;
  if (_held == kPatience) {
    textLog().say(MSG_ERROR, "quest_unheard"_text);
    clientSocket().SetError();
  }
  return isHeld;
}

void Script::step() {
  checkTouched(*this);
  const bool isOnWay = isWarpExe();
  if (std::exchange(_isOnWay, isOnWay) && !isOnWay) turnBack();
  if (!isOnWay && (isHeldByServer() || takeRequest())) return;
  const auto stop = [this] { cutOff(), closePage(*this); };
  if (isOnWay || _isRefused || customer().part<Trade>().isOpen()) return stop();
  if (customer().part<ScriptState>().eventExe == ScriptState::EVENT_EXE_FAIL) {
    _isRefused = true;
    InAppCreateSystemConfirmWindow("quest_unheard"_text, "ok",
                                   [] { SceneController::Instance()->ChangeScene(eScene::Title); });
    return;
  }
  const auto type = history.run.callType;
  const bool isServers = _isRunning && (type == CALL_SERVER || type == CALL_WARP);
  if (!Player::Instance()->isAlive() && !isServers && featureConfig().isUseDeathStopScript == 1)
    return stop();

  if (_isRunning) {
    forgetPerson();
    if (scriptMain())
      setRunning(false);
    else if ((_isOnWay = isWarpExe()))
      cutOff();
  } else {
    if (const auto follows = std::exchange(next, {}); !follows.field)
      walkPath();
    else if (follows.type == 0 && follows.field == fieldID)
      setRunning(scriptStart(follows.script, CALL_TOUCH, follows.field));
  }
  backScriptWork();
}

}  // namespace morva
