/*
 * Takes the game from one area into the next. Owners of single steps enter a function each in a
 * table through onMapChange; MapChangeAsync first has loadMap replace models, air, ground and
 * music, and then calls those functions in a fixed order. Changes wait for their turn, so two
 * never mix their steps. OnChangedAreaAction comes last, when the steps have been told.
 */
#include "world/area/map_change.h"

#include <array>

#include "audio/bgm_manager.h"
#include "audio/se_manager.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/task/worker.h"
#include "foundation/layers.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/model_cache.h"
#include "state/area_rules.h"
#include "state/master/db_access.h"
#include "state/resource_files.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"
#include "world/area/fog.h"
#include "world/area/place_files.h"

namespace morva {
namespace {

using Step = void (*)(AreaManager&);
// Set up at compile time, because onMapChange is called while the constants of other files are
// initialized, in no order that one could rely on. A null entry is a step without an owner.
constinit std::array<Step, size_t(MapChange::COUNT)> steps{};

}  // namespace

bool onMapChange(MapChange step, Step task) {
  auto& place = steps.at(size_t(step));
  if (place) {
    fmt::print(stderr, "two tasks want step {} of the map change\n", int(step));
    std::abort();
  }
  // The result is there only so that a constant can be initialized with the call.
  place = task;
  return true;
}

void tellMapChange(MapChange step, AreaManager& area) {
  if (auto task = steps.at(size_t(step))) task(area);
}

Task<> AreaManager::MapChangeAsync(int32 mapID, int32 areaID, CancelToken caller) {
  const CancelToken token(caller, whileAlive());
  token.throwIfCancelled();
  // The turn is held until this coroutine ends. Waiting for it can take as long as another change,
  // so the token is looked at again afterwards.
  auto turn = co_await _changes.turn();
  token.throwIfCancelled();
  const auto tell = [this](MapChange step) { tellMapChange(step, *this); };

  NativeGraphics::RefreshCaches();  // what was missing may have been downloaded
  co_await loadMap(mapID, areaID, token);
  tell(MapChange::PLACE_PLAYER);
  tell(MapChange::CENTER_CAMERA);
  tell(MapChange::REMOVE_MONSTERS);
  tell(MapChange::CLEAR_SCRIPT_FADE);
  tell(MapChange::REMOVE_EVENT_BOARD);
  tell(MapChange::REMOVE_PEOPLE);
  tell(MapChange::REMOVE_EFFECTS);
  // This needs the old number, so m_nowAreaID may be set only further down. loadMap compares with
  // the old one too.
  if (areaID != m_nowAreaID) tell(MapChange::CLEAR_GROUND), tell(MapChange::REMOVE_TREASURES);
  NativeGraphics::RefreshCaches();
  tell(MapChange::RESET_SCRIPT_OBJECTS);
  DBAccess::Instance().ClearCache();
  tell(MapChange::LOAD_MONSTER_ATTACKS);
  m_nowAreaID = areaID;
  tell(MapChange::CHOOSE_MARKERS);
  tell(MapChange::CLEAR_NPC_MARKS);
  if (featureConfig().isUseBackGroundResourcesDownload == 1) downloadAreaInfo(mapID);
  tell(MapChange::REMOVE_AREA_ATTACKS);
  if (featureConfig().isUseOnlineStatus == 1) tell(MapChange::ASK_ONLINE_STATUS);
  if (auto models = ModelFactory::Instance()) models->ClearCache();
  OnChangedAreaAction();
}

Task<> AreaManager::loadMap(int32 map, int32 areaID, CancelToken token) {
  ++_areasEntered;
  look.ClearMap();
  // Areas of one group share a lock on the music: going from 2501 to 2503 stays within 2500 and
  // keeps it.
  if (AreaData::group(m_nowAreaID) != AreaData::group(map))
    if (auto music = BGMManager::Instance()) music->UnLock();
  // Set before the models are loaded, since addModel asks for the area's number. The mode goes by
  // areaID, the rest by the map that is shown; the air follows once the files are read.
  _area = {.m_areaNum = map, .m_areaMode = GetAreaMode(areaID), .music = AreaData::readMusic(map)};

  const auto zipPath = AreaData::getFieldZipName(map);
  co_await loadModels(zipPath, token);
  const bool keepsWalls = areaRules().fixSetHmapArea.contains(map);
  // The worker gets copies and gives back a value, so it doesn't touch the manager while frames go
  // on. When the change is cancelled meanwhile, nothing of the result is taken over.
  auto files = co_await onWorker([=] { return PlaceFiles::read(map, keepsWalls); });
  token.throwIfCancelled();
  // Comes before the air is handed on, so that _area and look both get the replaced fog.
  fogConfig().CheckAreaFogParams(map, files.air);
  _area.air = files.air;
  look.setAir(files.air);
  _startPoint = AreaData::kEntry;
  _startRotation = AreaData::kEntryYaw;
  ground = Ground(std::move(files.floors));
  _exclusions = std::move(files.exclusions);
  // It was made from the ground that has just been replaced; the next search has to take a new
  // one.
  _routePlace = nullptr;
  checkGround(zipPath);
  _miniMap = std::move(files.miniMap);
  startMusic();
}

Task<> AreaManager::loadModels(std::string zipPath, CancelToken token) {
  struct Model {
    AreaLook::Kind kind;
    std::string name;
    Task<> reading;
  };
  std::vector<Model> models;
  // With a maximum of 2 this looks for field_0.d4d, field_0_obj.d4d, field_1.d4d and
  // field_1_obj.d4d, and passes over those that the archive lacks. Preload is called for all of
  // them before the first is awaited; the models are still added in this order.
  for (int32 i = 0; i < featureConfig().loadFieldModelMax; ++i)
    for (auto [kind, name] : {std::pair(AreaLook::MAIN, fmt::format("field_{}.d4d", i)),
                              {AreaLook::OBJECTS, fmt::format("field_{}_obj.d4d", i)}})
      if (NativeUnzip::checkZipedFile(zipPath, name))
        models.push_back({kind, name, NativeGraphics::Preload(zipPath, name)});
  for (auto& [kind, name, reading] : models) {
    co_await reading;
    token.throwIfCancelled();
    addModel(kind, zipPath, name);
    // One model a frame, so that setting them up doesn't hold up a single frame for long.
    co_await nextFrame(token);
  }
  for (auto kind : {AreaLook::MAIN, AreaLook::OBJECTS})
    if (!look.models(kind).empty()) look.show(kind, 0);
}

void AreaManager::addModel(AreaLook::Kind kind, const std::string& zipPath,
                           const std::string& fileName) {
  auto& model = ModelFactory::Instantiate<ObjectD4D>(&fieldTree());
  model.initialize();
  model.m_animeSpeed = 16;
  // Anything but 0 is a failure: the model goes away again and look never hears of it.
  if (model.loadZip(zipPath, fileName, &fieldTree()) != 0) return model.Dispose();
  const int32 group = AreaData::group(_area.m_areaNum);
  if (areaRules().adjustsMapDrawPosition(group)) {
    model.setPosition({-0.5f, 0, -0.5f});
    model.update();
  }
  model.SetRenderType(kind == AreaLook::MAIN ? RenderType::FIELD_A : RenderType::FIELD_B);
  // The rule lists groups without their last two digits: area 2503 has group 2500 and is looked up
  // as 25.
  if (kind == AreaLook::OBJECTS && areaRules().drawNoDepthField.contains(group / 100))
    model.SetDepthWrite(m3g::DepthWrite::DEPTH_FALSE);
  model.object().setLayer(int32(eLayer::Field), true);
  model.playAnim();
  look.add(kind, &model);
}

/// An archive whose ground can't be read is fetched again, before the player comes here next.
void AreaManager::checkGround(const std::string& zipPath) {
  if (ground.size() > 0) return;
  logError("AID:{} file DL error", _area.m_areaNum);
  // The data folder is asked without the path's first character.
  const auto file = zipPath.substr(1);
  if (dataFolder().has(file)) DeleteFile(file);
}

void AreaManager::startMusic() {
  if (auto effects = SEManager::Instance()) effects->CastSEStop();
  auto music = BGMManager::Instance();
  if (!music) return;
  // A negative number means silence, also for a guild home as long as nobody has replaced
  // guildHomeBgm.
  const int32 tune =
      AreaData::isGuildHomeAreaRange(_area.m_areaNum) ? guildHomeBgm() : _area.music[0];
  if (tune < 0)
    music->Stop();
  else
    music->WaitPlayBGM(std::to_string(tune), true);
}

}  // namespace morva
