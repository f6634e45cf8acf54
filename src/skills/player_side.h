// The player, as far as skills ask and act. The player's own class says here how; where there is
// none, all is 0 and nothing happens.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/math/vector.h"
#include "skills/types.h"

namespace morva {

/// The player at the moment of a question.
struct Caster {
  int32 m_Hp = 0, m_Mp = 0, m_MaxHp = 0, m_MaxMp = 0;
  int32 bLevel = 0, bStr = 0, bAgi = 0, bVit = 0, bInt = 0, bDex = 0, bLuk = 0;
  int32 originalLevel = 0;  // before a seal caps it
  int32 bJobs = 0;
  int32 useSspd = 0;
  int32 prevSkillID = 0;
  int32 weaponType = 0;  // ItemDB::Type
  int32 weaponAttack = 0, refine = 0, weaponRange = 0;
  uint32 weaponFlag = 0;  // ItemDB::Flag
  bool hasShield = false, hasShieldAsHat = false;
  int32 useAspd = 0;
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

  /// What the server says of an item's use: after one, or after a refusal.
  Deed<bool> delayItemsAfterUse = [](bool) {};
  Deed<> reloadEquipment = [] {};
  Deed<uint8> setRelicGlassType = [](uint8) {};
  // Items can't be used for a while, in 100 ms; one skill has a rule of its own
  Deed<int32> delayItems = [](int32) {};
  Deed<> delayItemsByCrossFire = [] {};
  /// How long the player will wait after great magic that another cast prepares, in milliseconds.
  Deed<int32> prepareGreatMagic = [](int32) {};

  /// What the stone skin still bears, and bore when it was new. Twice 0 ends it.
  Deed<int32, int32> setStoneSkin = [](int32, int32) {};
  std::function<int32()> stoneSkin = [] { return 0; };
  Deed<bool> showExceed = [](bool) {};
  Deed<int32> countExceeds = [](int32) {};    // and shows them, once there are enough
  Deed<int32> castGreatMagic = [](int32) {};  // the last one that has hit
  Deed<int32> setShintoumekkyaku = [](int32) {};

  /// A strike beyond that monster.
  Deed<int32> raid = [](int32) {};

  /// To whom the player's soul is connected; -1 is nobody.
  std::function<int32()> soulConnectTarget = [] { return -1; };
  Deed<int32, int32, int32> connectSoul = [](int32, int32, int32) {};  // user, target, milliseconds
  Deed<> endSoulConnection = [] {};

  // Emotions
  /// By the number of its shortcut, for all to see.
  Deed<int32> playEmotion = [](int32) {};
  /// Another player shows an emotion, of the name that its shortcut bears, to somebody.
  std::function<void(int32 uuid, const std::string& emotion, Vector3 to)> playOthersEmotion =
      [](int32, const std::string&, Vector3) {};

  /// Whoever used a skill dashes to another place in a moment.
  struct Dash {
    int32 uuid = 0;
    Vector3 from, towards;  // where the server saw both
    float length = 0;
    float turn = 0;            // degrees, from the way that it faces then
    int32 delay = 0;           // milliseconds; without one it is there at once
    bool keepsFacing = false;  // until then
    bool isRun = false;        // it is seen all the way
    /// Once there it turns, and shows a skill.
    struct Arrival {
      Vector3 face;
      Skill skill;
    };
    std::optional<Arrival> arrival = {};
  };
  Deed<const Dash&> dash = [](const Dash&) {};
  /// Images follow whoever used a skill, as long as it strikes.
  Deed<int32> leaveImages = [](int32) {};

  // In a fight
  Deed<int32> setHP = [](int32) {};
  /// A monster has hit: it may become the player's target.
  Deed<int32> attackedBy = [](int32) {};
  /// The server has answered a blow.
  Deed<> endAttackWait = [] {};
  /// The weapon flashes at the monster, and sounds.
  Deed<int32> flashWeapon = [](int32) {};
  /// The weapon hits.
  Deed<> soundHit = [] {};

  std::function<bool()> isSitting = [] { return false; };
  Deed<> calculateStatus = [] {};  // anew

  // What else strengthens the player
  std::function<int32()> guildLevel = [] { return 0; };
  std::function<std::vector<int32>()> petSkills = [] { return std::vector<int32>(); };
  /// Things and pets have programs that add to bStatus(). The number is where the thing is worn.
  Deed<ByteView, int32> runBonus = [](ByteView, int32) {};
  Deed<int32> runScript = [](int32) {};  // of the area, at once
};
PlayerSide& playerSide();

inline Caster caster() { return playerSide().now(); }

}  // namespace morva
