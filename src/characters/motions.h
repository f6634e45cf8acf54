// The motions that people know: sets of actions, and how long each lasts.
#pragma once
#include <map>
#include <set>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Those from SWORD to THROW are also the kinds of weapons. Sets from EMOTION2 on come from the
/// motion archive alone.
enum MTRA : int32 { EMOTION, NORMAL, SWORD, ARROW, CLUB, CLOW, THROW, EMOTION2, COUNT };

struct MotionManager {
  std::map<int32, std::vector<int32>> motionFrame;  // of each set's actions

  /// What the table of emotions says.
  std::set<int32> emotionFileList;                          // sets that hold emotions
  std::set<std::pair<int32, int32>> motionsThatShowWeapon;  // sets and actions

  /// -1 for an action that doesn't exist.
  int32 GetMotionFrame(int32 set, int32 action) const;
  int32 GetMtraIndexNum(int32 set) const;
  bool CheckIsEmotionFile(int32 set) const { return emotionFileList.contains(set); }
  bool CheckIsMotionShowWeapon(int32 set, int32 action) const {
    return motionsThatShowWeapon.contains({set, action});
  }

  /// Starts anew from what the archive holds.
  void ReadPlayerMotionData();
};
MotionManager& motionManager();

}  // namespace morva
