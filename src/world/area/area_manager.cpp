/*
 * Connects the current area to the rest of the game. onCreate gives others functions for heights,
 * ground and tunes, which ask the manager anew at each call. Route searches take turns on a
 * worker, using a place that is built from the ground and kept while it still holds.
 * downloadAreaInfo also uses a worker, to find which neighbouring archives are out of date, and
 * leaves them to the background download.
 */
#include "world/area/area_manager.h"

#include "audio/bgm_manager.h"
#include "bridge/background_download.h"
#include "bridge/options.h"
#include "engine/base/log.h"
#include "engine/object/scene.h"
#include "engine/task/worker.h"
#include "foundation/setting.h"
#include "gfx/archives/native_unzip.h"
#include "net/requests/area.h"
#include "state/settings/feature_config.h"
#include "world/surroundings.h"

namespace morva {
namespace {

const auto placedAreaManager = inScenes<AreaManager>("Game");

}  // namespace

void AreaManager::onCreate() {
  Singleton::onCreate();
  // The surroundings' and the music's functions test this at each call and have an answer for when
  // the area is gone: height 0, ground everywhere, no tunes.
  const Ref<AreaManager> area = this;
  blocks.ground = [this](float x, float z) { return ground.getHeight(x, z); };
  surroundings().groundHeight = [area](float x, float z) {
    return area ? area->ground.getHeight(x, z) : 0;
  };
  surroundings().isGround = [area](float x, float z) {
    return !area || area->ground.isGround(x, z);
  };
  surroundings().walkHeight = [area](float x, float z) {
    if (!area) return 0.f;
    return featureConfig().isHeightPositionLevel == 1
               ? area->ground.getHeight_Level(x, z, Object3D::MOVE_HIT_AROUND)
               : area->ground.getHeightAround(x, z, Object3D::MOVE_HIT_AROUND);
  };
  if (auto music = BGMManager::Instance())
    music->tunesOfArea = [area] {
      const auto& tunes = area ? area->area().music : AreaData::kSilence;
      return std::vector(tunes.begin(), tunes.end());
    };
}

bool AreaManager::isNormalField() const {
  return _area.m_areaMode == AREA_MODE_NORMAL ||
         (isGuildHomeArea() && featureConfig().isUseGuildHomeAsNormalField == 1);
}

bool AreaManager::isBattleField() const {
  return isPartyField() || isGuildField() || isGroupField() || isChannelField() ||
         isPartyOnlyArea();
}

const std::string& AreaManager::getServerName() {
  // Looked up once and then kept; while the stored name is empty, each call looks again.
  if (_serverName.empty()) _serverName = preferences().get(Setting::PREV_LOGIN_SERVER_NAME, "");
  return _serverName;
}

// The block is read and turned before it joins the ground, so one that can't be read leaves the
// ground unchanged. A missing or empty file gives false without a log entry, broken data gives
// false with one.
bool AreaManager::addScriptHeight(int32 centerX, int32 centerZ, int32 degrees, int32 id) try {
  auto file = NativeUnzip::getZipedFile(AreaData::getFieldZipName(getAreaID()),
                                        fmt::format("map_{}.bin", id));
  if (!file || file->empty()) return false;
  auto block = ScriptHeight::read(*file);
  block.m_id = id;
  block.m_centerX = centerX, block.m_centerY = centerZ;
  block.rotate(degrees);
  ground.addScriptHeight(std::move(block));
  return true;
} catch (const DataError& error) {
  logError("map_{}.bin: {}", id, error.what());
  return false;
}

std::shared_ptr<const RoutePlace> AreaManager::routePlace() {
  auto scripted = scriptedWays();
  // The last place serves again while the ground's change count, the floor and the scripted ways
  // are the same. Otherwise a new one is made, and a search that still runs keeps the old one
  // alive through its own pointer.
  const bool holds = _routePlace && _routeChanges == ground.changes() &&
                     _routePlace->ground.currentFloor() == ground.currentFloor() &&
                     _routePlace->scripted == scripted;
  if (!holds) {
    _routePlace = std::make_shared<const RoutePlace>(ground, std::move(scripted), _exclusions);
    _routeChanges = ground.changes();
  }
  return _routePlace;
}

Task<RouteFinder::Found> AreaManager::findRoute(Vector2 from, Vector2 to) {
  auto turn = co_await _searches.turn();
  // Compared again after the search: when it has changed meanwhile, the route belongs to an area
  // already left, and an empty one is returned.
  const uint32 area = _areasEntered;
  // The captures are filled before the worker starts, so routePlace runs on the caller's side and
  // the search itself doesn't touch the manager.
  auto found = co_await onWorker(
      [finder = _finder, place = routePlace(), from, to] { return finder->find(place, from, to); });
  co_return destroyed() || area != _areasEntered ? RouteFinder::Found{} : std::move(found);
}

SceneObject& AreaManager::fieldTree() {
  if (!_fieldTree) {
    _fieldTree = &SceneObject::create("Field");
    _fieldTree->add<M3GBehaviourController>();
  }
  return *_fieldTree;
}

void AreaManager::UpdateRenderQueues() {
  // Asks the member rather than fieldTree(), which would create the tree.
  if (!_fieldTree) return;
  if (auto models = _fieldTree->findBelow<M3GBehaviourController>())
    models->UpdateM3GBehaviourRenderQueues();
}

void AreaManager::ReturnToSavePoint() { SendGetSavePoint(); }

Task<> AreaManager::downloadAreaInfo(int32 area) {
  constexpr int32 kNeighbours = 500;  // as far as their numbers lie apart
  auto old = co_await onWorker([area, versions = NativeUnzip::serverVersions()] {
    std::vector<std::string> files;
    // Only groups that the music index lists are considered.
    for (const auto& music : readMusicIndex()) {
      const int32 group = music.group;
      // For area 1000 this keeps the groups from 500 to 1500, without 1000 itself.
      if (group == area || std::abs(group - area) > kNeighbours) continue;
      for (int32 tune : music.tunes())
        if (tune != -1) files.push_back(fmt::format("bgm/{}.zip", tune));
      files.push_back(fmt::format("mapinfo/map{}.zip", AreaData::group(group)));
      files.push_back(AreaData::getFieldZipName_ignore_slash(group));
    }
    return NativeUnzip::CheckZipVersionFiles(files, NativeUnzip::SHORT_PASSWORD, versions);
  });
  // Without a background download the list is dropped and nothing is fetched.
  if (auto downloads = BackGroundResourcesDownload::Instance())
    for (auto& file : old) downloads->downloadResources("", file);
}

}  // namespace morva
