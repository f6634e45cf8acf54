// The player, as far as skills ask and act. The player's own class says here how; where there is
// none, all is 0 and nothing happens.
#pragma once
#include <functional>

#include "engine/base/types.h"

namespace morva {

/// The player at the moment of a question.
struct Caster {
  int32 avatarUUID = 0;
  int32 m_Hp = 0, m_Mp = 0, m_MaxHp = 0, m_MaxMp = 0;
  int32 bLevel = 0, bStr = 0, bAgi = 0, bVit = 0, bInt = 0, bDex = 0, bLuk = 0;
  int32 bJobs = 0;
  int32 useSspd = 0;
  int32 prevSkillID = 0;
  int32 weaponType = 0;  // ItemDB::Type
  int32 refine = 0;      // of the weapon
  bool aimsAtSelf = false;
  int32 regenerations = 0;  // items in the bag that pay for one skill

  /// With what the server adds.
  int32 dexterity() const;
  /// These weapons cast faster.
  bool hasStaffOrMissile() const;
};

struct PlayerSide {
  template <class... Args>
  using Deed = std::function<void(Args...)>;

  std::function<Caster()> now = [] { return Caster{}; };

  // Items can't be used for a while, in 100 ms; one skill has a rule of its own
  Deed<int32> delayItems = [](int32) {};
  Deed<> delayItemsByCrossFire = [] {};
  /// How long the player will wait after great magic that another cast prepares, in milliseconds.
  Deed<int32> prepareGreatMagic = [](int32) {};

  /// What the stone skin still bears, and bore when it was new. Twice 0 ends it.
  Deed<int32, int32> setStoneSkin = [](int32, int32) {};
  std::function<int32()> stoneSkin = [] { return 0; };
  Deed<bool> showExceed = [](bool) {};
  Deed<int32> setShintoumekkyaku = [](int32) {};

  /// To whom the player's soul is connected; -1 is nobody.
  std::function<int32()> soulConnectTarget = [] { return -1; };
  Deed<int32, int32, int32> connectSoul = [](int32, int32, int32) {};  // user, target, milliseconds
  Deed<> endSoulConnection = [] {};

  std::function<bool()> isSitting = [] { return false; };
  Deed<> calculateStatus = [] {};  // anew
};
PlayerSide& playerSide();

inline Caster caster() { return playerSide().now(); }

}  // namespace morva
