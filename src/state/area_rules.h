// Small exceptions for single areas, which the operators switch without a new client.
#pragma once
#include <string_view>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Areas one by one and in ranges. In a setting they stand as `300,400-450`.
class AreaSet {
 public:
  bool contains(int32 area) const;
  void clear() { _ranges.clear(); }

  /// Adds a setting's areas and ranges; an element that is neither is left out.
  void addRanges(std::string_view value);
  /// What a setting's element that is no number does.
  enum class Fault { IsLeftOut, EndsTheList, EmptiesTheSet };
  /// Adds areas one by one.
  void addAreas(std::string_view value, Fault fault);
  /// Adds areas and ranges. Throws std::invalid_argument at an element that is neither.
  void addExceptions(std::string_view value);

 private:
  struct Range {
    int32 first, last;
  };
  std::vector<Range> _ranges;
};

/// An accessory whose use runs an event on the server.
struct AccesoriesExecuteScript {
  int32 itemID, serverEventID;
};

struct AreaRules {
  // Which areas a player may enter
  int32 releaseAreaCap = 5200;  // the first one that is closed
  AreaSet opened, closed;       // whatever the cap says
  bool isEnterable(int32 area) const;

  AreaSet updatePosServerMonster;  // monsters go where the server says
  AreaSet waitKillMonsterArea;     // dead monsters wait for the script
  AreaSet setObjectAlphaArea;      // script objects are as clear as they were set
  AreaSet drawMonsterAfterFieldB;  // monsters show above the map's second part
  AreaSet drawPetBeforeFieldB;     // pets show below it
  AreaSet enabledStanArea;         // stuns count during scripts
  AreaSet dontExecuteScriptWhileStunned;
  AreaSet fixHmapBoxArea, fixSetHmapArea;
  AreaSet adjustScriptSetPlayerPositionArea;
  AreaSet drawNoDepthField;

  // Where the map is drawn at its adjusted position
  int32 adjustMapDrawPositionArea = 100000;  // from this area on
  AreaSet exceptionalAdjustMapDrawPositionArea, specifyAdjustMapDrawPositionArea;
  bool adjustsMapDrawPosition(int32 area) const;

  std::vector<AccesoriesExecuteScript> accessoryScripts;
  void addAccessoryScripts(std::string_view value);

  /// Forgets what the settings file says anew each time.
  void beginSettings();
};

AreaRules& areaRules();

}  // namespace morva
