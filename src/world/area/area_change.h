// Goes where the server wants the player to be.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/task/task.h"
#include "world/area/warp.h"

namespace morva::NativeConnection {

/// What others do about it. Until they stand, nothing happens.
struct AreaHooks {
  /// Begins a warp of the field. Positions are in 1/256, as they come.
  std::function<void(int32 area, int32 x, int32 z)> setWarp = morva::setWarp;
  /// The player stands in an area that they have just entered: it begins.
  std::function<Task<>(int32 area, float x, float z, CancelToken token)> firstExeScript;
};
AreaHooks& areaHooks();

/// Tells the server that the player goes to another area, unless such a change is under way.
/// Positions are in 1/256.
void areaChange(int32 area, int32 x, int32 z);
void partyOnlyAreaChange(int32 area, int32 x, int32 z, int32 returnArea);

/// Where a character begins that enters the field, and readies that place. `newcomers` is the area
/// of those whom the server hasn't put anywhere. False when the server is to find a better place.
/// Throws when the area can't be had: the player would stand in nothing.
Task<bool> downloadAreaResource(int32 newcomers, CancelToken token = {});

/// The server has put the player somewhere. The field and the island ask ten times a second, and
/// who is on the way elsewhere goes on from there.
void getWarpPositionFromNative();

struct LoginPoint {
  int32 area = 0;
  float x = 0, z = 0;
  /// Off where the server has let the player in. Else the area has to be open, and to have a place
  /// to walk to. It needn't be this one: that may lie on a bridge.
  bool isChecked = true;
  /// The server's, where it isn't the area's: a party may have a copy to itself.
  std::optional<int32> number = {};
};
/// Changes the area and stands the player there. False when that can't be.
Task<bool> setLoginPointAsync(LoginPoint point, CancelToken token = {});

/// To where the server said last, its archives being fetched if need be. When it has put the player
/// elsewhere before this change begins, nothing happens.
Task<> clientOnlyChangeAreaAsync(CancelToken token = {});

}  // namespace morva::NativeConnection
