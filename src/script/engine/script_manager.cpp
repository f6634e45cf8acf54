/*
 * Drives the field's one Script from the frame loop and ties it to the rest of the game. onCreate
 * makes the Script and hands out callbacks through which others ask about it or start scripts.
 * run_script turns frame time into steps for moves, scales and the script itself, unless setPause
 * holds them. When the player enters a field, FirstExeScriptAsync loads its scripts and then calls
 * FirstExe, which runs script 0 and places the player; script 0 comes from what was just loaded,
 * so the order matters.
 */
#include "script/engine/script_manager.h"

#include <algorithm>

#include "audio/bgm_manager.h"
#include "battle/monster_news.h"
#include "battle/target_ring.h"
#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/object/existing.h"
#include "engine/object/scene.h"
#include "features/mascot/mascot_manager.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "net/requests/script.h"
#include "presentation/effects/env_effect_manager.h"
#include "presentation/overlay/name_plate.h"
#include "presentation/screen/screen_fade.h"
#include "presentation/script/script_effect_manager.h"
#include "presentation/script/script_log.h"
#include "presentation/script/script_pictures.h"
#include "script/engine/script_timer.h"
#include "script/quest/quest_manager.h"
#include "skills/player_side.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/news.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "world/area/area_change.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"
#include "world/event_bulletin_board.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {

namespace {

const auto placedScriptManager = inScenes<ScriptManager>("Game", "Island");

/// In an area that is the player's alone.
bool isWatched(const Script& script) {
  const auto area = AreaManager::Instance();
  return script.isRunning() && area && area->isPrivateField() && !area->IsInNoncombatArea();
}

}  // namespace

void ScriptManager::onCreate() {
  Singleton::onCreate();
  _script = std::make_unique<Script>();
  const auto running = [this] { return _script->isRunning(); };
  surroundings().isScriptRunning = running;
  surroundings().isScriptPaused = [this] { return _isPaused; };
  // Menus stay open during a pause, and also while the script's own window is a menu, which would
  // otherwise close itself.
  surroundings().closesMenus = [this] {
    return surroundings().isScriptRunning() && !_isPaused && !_script->window.isMenu();
  };
  surroundings().isScriptMovie = [this] { return isWatched(*_script); };
  surroundings().isSkipping = [this] { return _script->skip == SSF_TRUE; };
  uiSurroundings().scriptRunning = running;
  NativeConnection::areaHooks().firstExeScript = [this](int32 area, float x, float z,
                                                        CancelToken token) {
    return FirstExeScriptAsync(area, x, z, std::move(token));
  };
  // The field is read when the area asks, not here, so the ways follow whatever loadFieldDB has
  // read last.
  if (auto area = AreaManager::Instance())
    area->scriptedWays = [this] {
      ScriptedWays ways{.platforms = _script->getHMapBox()};
      for (const auto& [cells, floor] : _script->field.links)
        ways.warps.push_back({cells.x, cells.y, cells.endX, cells.endY, floor});
      return ways;
    };
  NativeConnection::scriptModelFile() = [this](int32 number) {
    return _script->field.modelFile(number);
  };
  // These two look the manager up at each call instead of holding on to this one, and do nothing
  // when there is none.
  playerSide().runBonus = [](ByteView program, int32 equipPosition) {
    if (const auto scripts = Instance()) scripts->script().runBonus(program, equipPosition);
  };
  playerSide().runScript = [](int32 number) {
    if (const auto scripts = Instance()) scripts->script().executeScriptID(number);
  };
  onChange(CHANGE_FLAG::EVENT_FLAG).add(_listening, [this] { takeFlags(); });
  onChange(CHANGE_FLAG::EVENT_EXECUTE).add(_listening, [this] {
    // The list is emptied as it is read, so a wish is queued once. Nothing runs here:
    // executeServerRequest only queues, and a later step() picks the request up. If the pause
    // below sets in, run_script doesn't reach step(), and the requests wait with it.
    for (const auto& wish : std::exchange(customer().part<ScriptState>().requests, {}))
      _script->executeServerRequest(wish.mode, wish.areano);
    // The player first settles what didn't fit into the bag.
    if (customer().part<ItemBag>().isAnyWaiting() && !_script->isRunning()) setPause(true);
  });
}

void ScriptManager::onStart() {
  const auto window = ScriptLog::Instance();
  if (!window) return;
  window->canSkip = [this] { return _script->checkScriptSkip(); };
  window->onNameTapped = [this] {
    const auto board = findAny<EventBulletinBoard>();
    // A panel of -1 means nobody stands before the player. Only then can the tap be for the board;
    // otherwise it counts as speaking to the person.
    if (_script->person.panel == -1 && board && board->isTarget())
      board->Selected();
    else
      _script->setSelected();
  };
}

void ScriptManager::onDestroy() {
  // The old callbacks reach into _script, so they are replaced before it is freed below. The new
  // ones need no object and simply say no.
  surroundings().isScriptRunning = surroundings().isScriptPaused = surroundings().isScriptMovie =
      surroundings().isSkipping = surroundings().closesMenus = [] { return false; };
  uiSurroundings().scriptRunning = nullptr;
  NativeConnection::areaHooks().firstExeScript = nullptr;
  NativeConnection::scriptModelFile() = nullptr;
  _script = nullptr;
}

/// A name, and a ring to tap. The board of events has a ring of its own, and no name while others
/// speak.
void ScriptManager::showPerson() {
  const auto& [panel, name] = _script->person;
  const bool isForBoard = name.empty() && !_script->isRunning();
  if (auto window = ScriptLog::Instance())
    window->SetNpcName(isForBoard ? target().name.value() : name);
  const auto ring = personRing();
  if (!ring) return;
  const auto& panels = _script->field.panels;
  // Nobody is -1, which as size_t becomes the largest value and so fails the comparison; the ring
  // then gets the zero vector.
  ring->setNPC(size_t(panel) < panels.size() ? panels[size_t(panel)].ring : Vector3{});
  ring->UpdatePositionRotation();
}

/// One reads from afar who has something to say. While a script runs, its people may walk about.
void ScriptManager::showNames() {
  constexpr float kFar = 24, kAboveHead = 2.4f;
  constexpr uint32 kColor = 0xFF7A4A10;
  const auto& panels = _script->field.panels;
  const Vector3 player = surroundings().player();
  // A plate belongs to the panel of the same index. Plates are made when a name is first seen, and
  // after that only hidden, so an entry may be null.
  _names.resize(panels.size());
  for (size_t i = 0; i < panels.size(); ++i) {
    const auto& ring = panels[i].ring;
    const auto name = panels[i].person();
    auto& plate = _names[i];
    const bool isSeen = panels[i].mode == EventPanel::TAPPED && !name.empty() &&
                        !_script->isRunning() && MagnitudeXZ(ring, player) < kFar;
    if (!isSeen && plate) plate->SetVisible(false);
    if (!isSeen) continue;
    if (!plate) plate = std::make_shared<NamePlate>();
    const float height = AreaManager::Instance()->ground.getHeight(ring.x, ring.z) + kAboveHead;
    plate->SetDrawParameter({ring.x, height, ring.z},
                            {.name = name, .color = kColor, .comesFirst = true});
  }
}

void ScriptManager::run_script() {
  constexpr int32 kStep = 100, kMoveStep = 10;
  showPerson();
  showNames();
  if (auto pictures = existing<Script2DManager>())
    pictures->update(!callIfSet(uiSurroundings().menuListShown) &&
                     UIHierarchyManager::Instance()->GetMenuHierarchyCount() == 0);
  const int32 time = clock().frameMilliseconds();
  scriptTimer().pass(AreaManager::Instance()->getAreaID());
  // What stands above goes on during a pause: names, pictures and the script timer. The counters
  // below get no time meanwhile, so nothing is caught up afterwards.
  if (_isPaused) return;
  const auto effects = ScriptEffectManager::Instance();
  // The rest is dropped, not carried over: a frame of 16 ms gives one move step, and the other 6
  // ms are lost. The scales below do the same with their 70 ms.
  if ((_moveTime += time) > kMoveStep) {
    if (effects) effects->UpdateScriptMove(_moveTime / kMoveStep);
    _moveTime = 0;
  }
  if ((_scaleTime += time) >= ScaleAnimations::kStep) {
    _script->scales.pass(_scaleTime / ScaleAnimations::kStep);
    _scaleTime = 0;
  }
  // Here the rest is kept, so the scripts don't fall behind the clock: 250 ms give two steps and
  // leave 50 for the next frame.
  for (_script->stepTime += time; _script->stepTime >= kStep;) {
    _script->stepTime -= kStep;
    const bool isRunning = _script->isRunning();
    // This compares the state before the step with that before the previous one. A script that
    // begins or ends within a step is therefore announced just before the next step.
    if (std::exchange(_wasRunning, isRunning) != isRunning) SendEventPause(isRunning);
    try {
      // The step's time is already taken off, so one that throws is logged and not repeated, and
      // the loop still comes to its end.
      _script->step();
    } catch (const std::exception&) {
      logException(std::current_exception(), "in a step of the scripts");
    }
  }
}

void ScriptManager::setPause(bool paused) {
  _isPaused = paused;
  // Otherwise the player could walk on with the last movement given.
  if (paused) Player::Instance()->setMoveValue(0, 0);
}

/// Who would stand within a wall is led out of it.
void ScriptManager::placePlayer() {
  const auto area = AreaManager::Instance();
  const auto player = Player::Instance();
  const Vector3 place = player->m_position;
  if (area->ground.getHeight(place.x, place.z) >= kWallHeight) {
    // A game master is only told, and stays where the ground is too high; everyone else is sent to
    // the save point.
    if (isGameMaster()) {
      textLog().SetLog(
          MSG_ERROR,
          "[デバッグ]スタート位置のハイトが埋まっています。GMは復活位置にワープしません。");
    } else {
      textLog().say(MSG_ERROR, "failed_to_locate_map_error_message");
      // The place becomes part of the code shown to the player: x 120 and z 45 give the prefix
      // followed by 120Y45.
      textLog().SetLog(MSG_ERROR,
                       fmt::format("{}{}Y{}", getRString("failed_to_locate_map_error_code"),
                                   toWhole<int32>(place.x), toWhole<int32>(place.z)));
      area->ReturnToSavePoint();
    }
  }
  fieldCamera().SetFreeCamera(false);
  if (auto mascots = MascotManager::Instance()) mascots->ResetEquipMascot();
  player->UpdatePositionWithHeight(place.x, place.z);
  fieldCamera().SetCenterForce(player->m_position);
}

void ScriptManager::FirstExe() {
  const auto area = AreaManager::Instance();
  try {
    if (auto weather = EnvEffectManager::Instance()) weather->DisposeAll();
    Player::Instance()->walk.passed.clear();
    // Has to be set before script 0 runs, since fieldID says whose scripts these are.
    _script->fieldID = area->getAreaID();
    _script->executeScriptID(0, CALL_ENTRY);
    // Comes after the script, so the place that is checked is the one where script 0 has left the
    // player.
    placePlayer();
  } catch (const std::exception&) {
    logException(std::current_exception(), "where an area begins");
  }
  // Stands behind the catch, so that the area is drawn and its music starts even if its first
  // script fails.
  area->UpdateRenderQueues();
  if (auto music = BGMManager::Instance()) music->StartWaitPlayBGM();
}

// Cancelling counts only at the start: nothing is awaited after that, so the entry runs through in
// one go. What the old field left on the screen is cleared first, then the new scripts are loaded,
// then player and camera are set, and only then may script 0 act on them.
Task<> ScriptManager::FirstExeScriptAsync(int32 area, float x, float z, CancelToken token) {
  token.throwIfCancelled();
  scriptTimer().pass(AreaManager::Instance()->getAreaID());  // this area may start it anew
  scriptFade().setAlpha(0);
  _script->scales.resize(0);
  if (auto window = ScriptLog::Instance()) window->clearDrawLog();
  if (auto effects = ScriptEffectManager::Instance()) effects->clearEffect();
  _script->loadFieldDB(area);
  if (auto quests = QuestManager::Instance()) quests->loadMissionData();
  takeFlags();
  const auto player = Player::Instance();
  player->UpdatePositionWithHeight(x, z);
  player->setRotation(float(_script->nWarpMRotY));
  player->reSetScriptMove();
  auto& camera = fieldCamera();
  camera.useScriptCamera(false);
  camera.cameraReset();
  camera.SetCenterForce(player->m_position);
  camera.SetRotationY(float(_script->nWarpCRotY));
  FirstExe();
  // A turn asked for by a warp holds for one entry. The next one finds the defaults again, 0 for
  // the player and 180 for the camera.
  _script->nWarpMRotY = 0;
  _script->nWarpCRotY = 180;
  co_return;
}

void ScriptManager::D_StartScript(int32 number) {
  _script->fieldID = AreaManager::Instance()->getAreaID();
  if (_script->scriptStart(number, CALL_MASTER, _script->fieldID)) {
    // scriptStart only prepares the run. The first pass is made here, without waiting for the next
    // step; if the script ends in it, a later step() finds PHASE_SC_END and clears the running
    // state.
    _script->setRunning(true);
    _script->scriptMain();
    return;
  }
  textLog().SetLog(MSG_ERROR, fmt::format("scid が不正な値です　scid = {}", number));
}

namespace {

// The word at index 1 is read as the script's number; D_StartScript reports it in the log when
// there is no such script.
void start(const GameMasterCommand::Words& words) {
  ScriptManager::Instance()->D_StartScript(valueOf(words[1]));
}
const auto starting = gameMasterCommands({{"/startsc", 2, 2, start}});

}  // namespace
}  // namespace morva
