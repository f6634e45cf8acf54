// The motions that people know: sets of actions, and how long each lasts.
#pragma once
#include <map>
#include <set>
#include <vector>

#include "characters/emotions.h"

namespace morva {

/// Those from SWORD to THROW are also the kinds of weapons. Sets from EMOTION2 on come from the
/// motion archive alone.
enum MTRA : int32 { EMOTION, NORMAL, SWORD, ARROW, CLUB, CLOW, THROW, EMOTION2, COUNT };

/// Actions that mean the same in all sets from NORMAL to THROW. KEEP leaves set or action as it is.
namespace action {
enum : int32 { KEEP = -1, STAND = 0, WALK, ATTACK, LIE_DOWN, CAST, REFUSED = 6 };
}

struct MotionManager {
  std::map<int32, std::vector<int32>> motionFrame;  // of each set's actions
  EmotionTable emotions;
  std::set<EmotionFileAndIDPair> motionsThatShowWeapon;

  /// -1 for an action that doesn't exist.
  int32 GetMotionFrame(int32 set, int32 action) const;
  int32 GetMtraIndexNum(int32 set) const;
  bool CheckIsEmotionFile(int32 set) const { return emotions.emotionFileList.contains(set); }
  bool CheckIsMotionShowWeapon(int32 set, int32 action) const {
    return motionsThatShowWeapon.contains({set, action});
  }

  /// Starts anew from what the archive holds.
  void ReadPlayerMotionData();

 private:
  void ReadEmotionData();
};
MotionManager& motionManager();

}  // namespace morva
