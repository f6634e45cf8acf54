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
  if (auto window = ScriptLog::Instance()) window->clearDrawLog();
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
    script.variables.call.type = type = CALL_TOUCH;
  closePage(script);
  return true;
}

bool readNotice(Script& script) {
  if (!choose(script, false)) return false;
  closePage(script);
  return true;
}

bool endTalk(Script& script) {
  script.window.close();
  script.endDisplay();
  script.phase = PHASE_SC_END;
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

void Script::stopDisplay() {
  if (!_isRunning) return closePage(*this);
  endDisplay();
  skip = SSF_NOT_SKIP, messages = {};  // else the next one might go by unread
  setRunning(false);
}

void Script::skipOn() {
  while (phase == PHASE_SC_EXE && skip == SSF_TRUE) {
    phase = runScript(RunSlot::Field, field.code(), position);
    if (auto player = Player::Instance()) player->SkipScriptMove();
    if (waitOf(phase).endsSkip) {
      skip = SSF_FALSE;
    } else if (phase == PHASE_SC_NET_WAIT) {
      skip = featureConfig().isUseNetWaitSSF == 1 ? SSF_NET_WAIT : SSF_FALSE;
    } else if (skip == SSF_TRUE) {
      if (phase == PHASE_SC_NEXT || phase == PHASE_SC_CLOSE) closePage(*this);
      phase = PHASE_SC_EXE;
      finishMoves(*this);
    }
  }
  messages.isTouchWait = messages.isTouched = false;
}

bool Script::scriptMain() {
  const bool isNested = history.run.callType == CALL_NESTED;
  _commands = 0;
  if (!isNested) script_checkExtraKey(*this);
  if (phase == PHASE_SC_EXE) {
    if (skip == SSF_TRUE && !isNested) {  // whom one interrupts goes on skipping
      skipOn();
    } else {
      phase = runScript(RunSlot::Field, field.code(), position);
      if (skip == SSF_NOT_SKIP && waitOf(phase).allowsSkip) skip = SSF_FALSE;
    }
  } else if (waitOf(phase).isOver(*this)) {
    phase = PHASE_SC_EXE;
  }
  if (phase != PHASE_SC_END) return false;
  if (!isNested) skip = SSF_NOT_SKIP;
  return true;
}

/// One that the server wants takes the place of one that waits for the player, if there is such a
/// one.
bool Script::takeRequest() {
  const auto area = AreaManager::Instance();
  std::erase_if(_requests,
                [&](const Request& request) { return !area || request.area != area->getAreaID(); });
  if (_requests.empty() || (_isRunning && waitOf(phase).holdsRequests)) return false;
  const int32 number = _requests.front().script;
  _requests.pop_front();
  const int32 entry = number & 0x7FFFFFFF;
  if (!field.hasScript(entry)) return true;
  if (_isRunning) stopDisplay();
  scriptStart(entry, number < 0 ? CALL_MASTER : CALL_SERVER, variables.call.field);
  if (number < 0)
    scriptMain();  // it has to be over then
  else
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
  if (isHeldByServer() || takeRequest()) return;
  const auto server = customer().part<ScriptState>().eventExe;
  if (customer().part<Trade>().isOpen() || _isRefused || isWarpExe()) return stopDisplay();
  if (server == ScriptState::EVENT_EXE_FAIL) {
    _isRefused = true;
    InAppCreateSystemConfirmWindow("quest_unheard"_text, "ok",
                                   [] { SceneController::Instance()->ChangeScene(eScene::Title); });
    return;
  }
  const auto type = history.run.callType;
  if (!Player::Instance()->isAlive() && type != CALL_SERVER && type != CALL_WARP &&
      featureConfig().isUseDeathStopScript == 1)
    return stopDisplay();

  if (!_isRunning) closeSpeech();  // of one that doesn't go on: it would hold the player
  if (_isRunning) {
    forgetPerson();
    if (scriptMain() || isWarpExe()) setRunning(false);
  } else if (const auto follows = std::exchange(next, {}); follows.field) {
    if (follows.type == 0 && follows.field == fieldID)
      setRunning(scriptStart(follows.script, CALL_TOUCH, follows.field));
  } else {
    walkPath();
  }
  backScriptWork();
}

}  // namespace morva
