// Neighbours, as far as fights ask and move them. Whoever keeps them says here how;
// until then nobody stirs.
#pragma once
#include <functional>

#include "engine/base/global.h"
#include "world/object3d.h"

namespace morva {

/// A blow, as the server tells it.
struct Blow {
  int32 user = 0, target = 0;  // uuids
  int32 damage = 0, skill = 0, flag = 0;
  bool showsWeapon = true;  // and sounds it
};

struct OthersSide {
  template <class... Args>
  using Deed = std::function<void(Args...)>;

  // Neighbours
  std::function<bool()> showsPartyOnly = [] { return false; };
  /// Blocked, and therefore not to be seen.
  std::function<bool(int32 uuid)> isHidden = [](int32) { return false; };
  /// Of the party, the guild, a chat room, or a friend.
  std::function<bool(int32 uuid)> isAcquaintance = [](int32) { return false; };
  std::function<void(int32 uuid, int32 skill, int32 level, Ref<Object3D> at)> animateSkill =
      [](int32, int32, int32, Ref<Object3D>) {};
  Deed<const Blow&> animateBlow = [](const Blow&) {};
  /// Of the player, too: a familiar's look, by its number from 0; below that it ends.
  Deed<int32, int32> takeFamiliarShape = [](int32, int32) {};
  /// Its weapon flashes there.
  Deed<int32, Vector3> flashWeapon = [](int32, Vector3) {};

  /// A monster's death counts for quests.
  Deed<int32> monsterDefeated = [](int32) {};

  /// How long an ailment lasts, of anybody. By condition, in milliseconds.
  Deed<int32, int32, int32> setAbnormalTime = [](int32, int32, int32) {};
};
inline Global<OthersSide> theOthers;
inline OthersSide& othersSide() { return *theOthers; }

}  // namespace morva
