// What monsters are and how they attack, area by area.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// What players read: a mark behind it tells monsters of the same name apart.
inline std::string shownMonsterName(const std::string& name) {
  return name.substr(0, name.find('#'));
}

struct MonsterDB {
  int32 areaID = 0, monsterID = 0;
  std::string name;
  int32 model = 0, level = 0, maxHp = 0, experience = 0;
  int32 defence = 0, magicDifence = 0;
  int32 bStr = 0, bAgi = 0, bVit = 0, bInt = 0, bDex = 0, bLuk = 0;
  int32 element = 0, size = 0, movespeed = 0, saliency = 0;

  /// How many attacks can follow each other, from 0 to 10. `id` counts from the defence on.
  int32 getContinuousNum(int32 id) const;
};

struct MonsterAttackDB {
  enum : int32 { CAST_AROUND = 8, CAST_RANGE = 16, CAST_CONTINUOUS = 32, CAST_SPECIAL = 128 };

  int32 AreaID = 0, MonsterID = 0, Serial = 0, Probability = 0;
  int32 Range = 0, Min = 0, Max = 0, Speed = 0, Debuff = 0;
  int32 Sound = 0, SoundTiming = 0, Effect = 0, EffectTiming = 0, HitSound = 0;
  int32 Casting = 0;

  bool isAttackAround() const { return Casting & CAST_AROUND; }
  bool isRangeAttack() const { return Casting & CAST_RANGE; }
  bool isContinuousAttack() const { return Casting & CAST_CONTINUOUS; }
  bool isSpecialAttack() const { return Casting & CAST_SPECIAL; }
};

/// A monster that can be kept as a pet.
struct IslandMonsterData {
  std::string name;
  int32 Str = 0, Agi = 0, Vit = 0, Int = 0, Dex = 0, Luk = 0;
  int32 element = 0, size = 0, move = 0;
  int32 veryFavoriteFood = 0, favoriteFood = 0, normalFood = 0, hateFood = 0;
  int32 flag = 0;
};

/// None when there is no such monster in the area.
std::shared_ptr<const MonsterDB> FindDBMonster(int32 monsterID, int32 areaID);
/// Scripts count an area's monsters from 0, those that look alike once.
std::shared_ptr<const MonsterDB> FindScriptObjectData(int32 monsterIndex, int32 areaID);
/// By monster, then by serial. Never null.
std::shared_ptr<const std::vector<MonsterAttackDB>> GetMonsterAttackData(int32 areaID);

std::shared_ptr<const IslandMonsterData> FindIslandMonsterData(int32 id);

}  // namespace morva
