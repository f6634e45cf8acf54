// Counts what happens in a battle, for those who balance them. It hears everything from outside,
// and says each battle's reports as text.
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

enum BattleEntry : int32 {
  NORMAL_DAMAGE = 1,
  STATUS_AILMENT_DAMAGE = 2,
  AUTO_SKILL_DAMAGE = 3,
  SKILL_DAMAGE = 4,
  STATUS_AILMENT_RECOVERY = 6,  // by items
  SKILL_RECOVERY = 8,
  SUMMONS_NORMAL_DAMAGE = 9,
  SUMMONS_SKILL_DAMAGE = 10,
  SUMMONS_SKILL_RECOVERY = 11,
  REFLECTION_DAMAGE = 12,
};

/// How often something hit or healed, and how much.
struct HitCount {
  int32 count = 0, most = 0, least = 0;
  int64 total = 0;
  void add(int32 value);
  int64 average() const { return count ? total / count : 0; }
};

/// All of one kind: of a skill, of an ailment.
struct BattleTally {
  int32 type = 0, id = 0, level = 0;
  HitCount normal, critical;
  int32 misses = 0;
  int32 mp = 0;  // spent on it

  void add(int32 value, bool isCritical);
};

class BattleRecorder {
 public:
  /// Who fights, and when.
  struct World {
    std::function<int64()> time;                         // milliseconds
    std::function<std::string(int32 uuid)> monsterName;  // empty: there is no such monster
    std::function<bool(int32 uuid)> isClaimed;           // by the player's party
    std::function<bool()> isInCombat;
    std::function<int32()> playerHp;
  } world;
  /// Each report, line by line.
  std::function<void(std::vector<std::string> lines)> publish = [](auto) {};

  struct Hit {
    int32 uuid = -1;  // the monster's
    BattleEntry type = NORMAL_DAMAGE;
    int32 id = -1;  // of the skill, the ailment, the attack
    int32 value = 0;
    bool isCritical = false;
    int32 level = 0;
  };
  void AddDamage(Hit dealt);
  /// Ailments and what skills cost belong to no monster.
  void AddTakeDamage(Hit taken);
  void AddRecovery(BattleEntry type, int32 id, int32 amount, int32 level = 0);
  void UseItem(int32 item);
  void ConsumeMP(int32 target, int32 mp, int32 skill);
  void MonsterDead(int32 uuid);
  void PlayerDead();
  /// Of everyone who is recorded now.
  void BattleLogAllOut();

  bool isFighting() const { return _fights; }

 private:
  struct Enemy {
    std::string name;
    int64 start = 0, end = 0;
    std::vector<BattleTally> dealt, taken;
    bool isDead = false;
  };
  void begin();
  void finish();
  Enemy* enemy(int32 uuid);
  void sampleHp();
  void recount();
  void report(int32 uuid, const Enemy& enemy) const;
  void reportBattle() const;

  std::map<int32, Enemy> _enemies;
  std::vector<BattleTally> _recoveries, _ailments;
  std::vector<std::pair<int32, int32>> _items;  // and how often each was used
  bool _fights = false, _playerIsDead = false;
  int64 _start = 0, _end = 0, _dealt = 0, _taken = 0;
  int32 _deaths = 0, _mp = 0, _mpBefore = 0, _leastHp = 0;
};

}  // namespace morva
