// The place that the player is in: what the rest of the game asks of it, and the way into the next.
#pragma once
#include <functional>

#include "engine/base/callback_list.h"
#include "engine/draw/fog.h"
#include "engine/object/singleton.h"
#include "engine/task/queue.h"
#include "engine/task/task.h"
#include "state/master/area.h"
#include "world/area/area_look.h"
#include "world/area/markers.h"
#include "world/area/towns.h"
#include "world/ground/route.h"
#include "world/ground/thing_blocks.h"

namespace morva {

class AreaManager : public Singleton<AreaManager> {
 public:
  // What a place is made of. These don't know each other.
  Ground ground;
  ThingBlocks blocks;
  AreaLook look;
  AreaMarkers markers;

  /// The whole way into an area: its archives have to be there. Changes asked for at the same time
  /// follow one another. `areaID` is another one than the map's where a party has a map to itself.
  Task<> MapChangeAsync(int32 mapID, int32 areaID, CancelToken token = {});
  Task<> MapChangeAsync(int32 areaID, CancelToken token = {}) {
    return MapChangeAsync(areaID, areaID, std::move(token));
  }
  CallbackList<> OnChangedAreaAction;  // at its end
  /// The tune of the guild home that one enters; -1 is none.
  std::function<int32()> guildHomeBgm = [] { return -1; };

  // Which place it is
  /// The number of the map that is shown; -1 before the first one.
  int32 getAreaID() const { return _area.m_areaNum; }
  /// The number that the server knows the place by.
  int32 m_nowAreaID = 0;
  const AreaData& area() const { return _area; }
  void SetAreaMode(int32 mode) { _area.m_areaMode = mode; }
  bool isNormalField() const;
  bool isPrivateField() const { return _area.m_areaMode == AREA_MODE_PRIVATE; }
  bool isPartyField() const { return _area.m_areaMode == AREA_MODE_PARTY; }
  bool isGuildField() const { return _area.m_areaMode == AREA_MODE_GUILD; }
  bool isGroupField() const { return _area.m_areaMode == AREA_MODE_GROUP; }
  bool isChannelField() const { return _area.m_areaMode == AREA_MODE_CHANNEL; }
  bool isPartyOnlyArea() const { return _area.m_areaMode == AREA_MODE_PT_ONLY; }
  bool isGuildHomeArea() const { return _area.m_areaMode == AREA_MODE_GUILD_HOME; }
  bool isBattleField() const;
  bool IsInTown() const { return towns().isTown(getAreaID()); }
  bool IsInNoncombatArea() const { return towns().isSafe(getAreaID()); }

  enum : int32 {
    PARTY_ONLY_AREA_ID = 700000,
    PARTY_ONLY_AREA_RETURN_ID = 700001,
    PARTY_ONLY_AREA_MOVE_ID = 700002,
  };
  /// The map that is shown there is that of another area.
  static bool isPartyOnlyAreaID(int32 area) {
    return area >= PARTY_ONLY_AREA_ID && area <= PARTY_ONLY_AREA_MOVE_ID;
  }
  int32 m_partyOnlyAreaRetAreaID = 0;  // where a party-only area leads back to

  /// Of the world that one is connected to.
  const std::string& getServerName();
  void setServname(std::string name) { _serverName = std::move(name); }

  // Where one arrives
  Vector2 getStartPoint() const { return _startPoint; }
  void setStartPoint(float x, float z) { _startPoint = {x, z}; }
  float getStartRotation() const { return _startRotation; }
  void setStartRotation(float yaw) { _startRotation = yaw; }

  /// A piece of ground that the area's archive holds, turned by so many degrees. False when there
  /// is none, or it is damaged.
  bool addScriptHeight(int32 centerX, int32 centerZ, int32 degrees, int32 id);

  /// The way from one point to another, found on a worker while the frames go on. One search at a
  /// time: the next one waits. None, without a failure, when the area has changed meanwhile.
  Task<RouteFinder::Found> findRoute(Vector2 from, Vector2 to);
  bool isSearchingRoute() const { return _searches.busy(); }
  /// What the running script adds; asked at each search.
  std::function<ScriptedWays()> scriptedWays = [] { return ScriptedWays(); };

  // The small map
  std::shared_ptr<Texture> MiniMapTextrue() const { return _miniMap; }
  /// In cells: it shows the whole first floor.
  float MiniMapSizeWidth() const { return float(ground.size()); }
  float MiniMapSizeHeight() const { return float(ground.size()); }

  // The point that the player picks on the big map to be led there
  void setAutoMovePos(float x, float z) { _autoMovePos = {x, z}; }
  Vector2 getAutoMoveTargetPos() const { return _autoMovePos; }

  /// What stands in the place goes below this object.
  SceneObject& fieldTree();
  /// Models that came or went change what is drawn first.
  void UpdateRenderQueues();
  /// Asks the server to lead the player out of a place that can't be used.
  void ReturnToSavePoint();
  /// Has the archives of the areas around fetched while the player walks.
  Task<> downloadAreaInfo(int32 area);

 protected:
  void onCreate() override;
  void onStep() override { look.update(); }
  void onDestroy() override { fog() = {}; }  // it belongs to the place

 private:
  Task<> loadMap(int32 map, int32 areaID, CancelToken token);
  Task<> loadModels(std::string zipPath, CancelToken token);
  void addModel(AreaLook::Kind kind, const std::string& zipPath, const std::string& fileName);
  void checkGround(const std::string& zipPath);
  void startMusic();

  TaskQueue _changes;
  AreaData _area;
  Vector2 _startPoint, _autoMovePos;
  float _startRotation = 0;
  std::shared_ptr<Texture> _miniMap;
  std::string _serverName;

  std::shared_ptr<const RoutePlace> routePlace();
  TaskQueue _searches;
  std::shared_ptr<RouteFinder> _finder = std::make_shared<RouteFinder>();
  std::shared_ptr<const RoutePlace> _routePlace;  // none once the area changes
  uint64 _routeChanges = 0;                       // of the ground, when it was taken
  std::vector<RouteExclusion> _exclusions;
  uint32 _areasEntered = 0;
  Ref<SceneObject> _fieldTree;
  MEMBERS(AreaManager, Singleton<AreaManager>, _fieldTree)
};

}  // namespace morva
