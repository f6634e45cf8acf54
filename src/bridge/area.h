// Goes where the server wants the player to be.
#pragma once
#include <functional>
#include <string>

#include "engine/task/task.h"

namespace morva::NativeConnection {

/// What others do about it. Until they stand, nothing happens.
struct AreaHooks {
  /// Begins a warp of the field. Positions are in 1/256, as they come.
  std::function<void(int32 area, int32 x, int32 z)> setWarp = [](int32, int32, int32) {};
  /// Runs the script with which an area begins.
  std::function<Task<>(int32 area, float x, float z, CancelToken token)> firstExeScript;
  /// Writes a line for the player to read.
  std::function<void(std::string text)> inform = [](std::string) {};
};
AreaHooks& areaHooks();

/// The server has put the player somewhere. The field and the island ask ten times a second.
void getWarpPositionFromNative();

struct LoginPoint {
  int32 area = 0;
  float x = 0, z = 0;
  /// There has to be a place to walk to. It needn't be this one: that may lie on a bridge.
  bool needsGround = true;
};
/// Changes the area and stands the player there. False when the area may not be entered, or lacks
/// the ground.
Task<bool> setLoginPointAsync(LoginPoint point, CancelToken token = {});

/// To where the server said last, its archives being fetched if need be. When another such change
/// is wanted before this one begins, only that one takes place.
Task<> clientOnlyChangeAreaAsync(CancelToken token = {});

/// The player gives a quest up.
void QuestGiveUp(int32 quest);
/// Counts monsters that were defeated in all missions that want them. True when one does.
bool AddMissionKillMonster(const std::string& name, int32 count);

}  // namespace morva::NativeConnection
