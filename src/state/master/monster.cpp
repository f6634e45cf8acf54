/*
 * Answers questions about monsters, their attacks and the island's monsters from the master
 * database. Monsters and attacks pass through Remembered, so a repeated question costs no query
 * until the database's edition changes. Callers share the constant records, and one they still
 * hold outlives that clearing. Island monsters are asked for anew at each call.
 */
#include "state/master/monster.h"

#include <algorithm>

#include "engine/base/global.h"
#include "state/master/query.h"
#include "state/master/remembered.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kMonsters{"Monster",
                          Column{"AreaID", &MonsterDB::areaID},
                          Column{"MonsterID", &MonsterDB::monsterID},
                          Column{"Name", &MonsterDB::name},
                          Column{"Model", &MonsterDB::model},
                          Column{"Level", &MonsterDB::level},
                          Column{"MaxHP", &MonsterDB::maxHp},
                          Column{"Experience", &MonsterDB::experience},
                          Column{"Defence", &MonsterDB::defence},
                          Column{"MDefence", &MonsterDB::magicDifence},
                          Column{"bStr", &MonsterDB::bStr},
                          Column{"bAgi", &MonsterDB::bAgi},
                          Column{"bVit", &MonsterDB::bVit},
                          Column{"bInt", &MonsterDB::bInt},
                          Column{"bDex", &MonsterDB::bDex},
                          Column{"bLuk", &MonsterDB::bLuk},
                          Column{"Element", &MonsterDB::element},
                          Column{"Size", &MonsterDB::size},
                          Column{"MoveSpeed", &MonsterDB::movespeed},
                          Column{"Saliency", &MonsterDB::saliency}};

constexpr Table kAttacks{"MonsterAttack",
                         Column{"AreaID", &MonsterAttackDB::AreaID},
                         Column{"MonsterID", &MonsterAttackDB::MonsterID},
                         Column{"Serial", &MonsterAttackDB::Serial},
                         Column{"Probability", &MonsterAttackDB::Probability},
                         Column{"Range", &MonsterAttackDB::Range},
                         Column{"Min", &MonsterAttackDB::Min},
                         Column{"Max", &MonsterAttackDB::Max},
                         Column{"Speed", &MonsterAttackDB::Speed},
                         Column{"Debuff", &MonsterAttackDB::Debuff},
                         Column{"Sound", &MonsterAttackDB::Sound},
                         Column{"SoundTiming", &MonsterAttackDB::SoundTiming},
                         Column{"Effect", &MonsterAttackDB::Effect},
                         Column{"EffectTiming", &MonsterAttackDB::EffectTiming},
                         Column{"HitSound", &MonsterAttackDB::HitSound},
                         Column{"Casting", &MonsterAttackDB::Casting}};

using Monster = std::shared_ptr<const MonsterDB>;
// Two stores, because the same pair of numbers means different things: a monster's id in one, its
// position in the area's list in the other.
Global<Remembered<uint64, Monster>> monsters, scriptObjects;
using Attacks = std::shared_ptr<const std::vector<MonsterAttackDB>>;
Global<Remembered<int32, Attacks>> attacks;
// The area fills the upper 32 bits and the number the lower: area 2 and number 5 give 8589934597.
// Going through uint32 keeps a negative number from spreading its sign over the area's half.
uint64 inArea(int32 area, int32 number) { return uint64(uint32(area)) << 32 | uint32(number); }

}  // namespace

// The order of the array is the meaning of id: 0 is defence, 1 magicDifence, 2 bStr, up to 7 for
// bLuk. A stored 25 comes out as 10 and a negative value as 0; an id outside the array gives 0.
int32 MonsterDB::getContinuousNum(int32 id) const {
  constexpr int32 MAX_CONTINUOUS_NUM = 10;
  const int32 numbers[] = {defence, magicDifence, bStr, bAgi, bVit, bInt, bDex, bLuk};
  if (id < 0 || id >= int32(std::size(numbers))) return 0;
  return std::clamp(numbers[id], 0, MAX_CONTINUOUS_NUM);
}

Monster FindDBMonster(int32 monsterID, int32 areaID) {
  // The key and the question take the area first, the parameters the monster. All are int32, so
  // the compiler won't notice a swap.
  return monsters->get(inArea(areaID, monsterID), [=] {
    return one(kMonsters, "WHERE AreaID = ? AND MonsterID = ?", areaID, monsterID);
  });
}

Monster FindScriptObjectData(int32 monsterIndex, int32 areaID) {
  // SQLite takes a negative OFFSET for 0, which would hand out the area's first monster.
  if (monsterIndex < 0) return nullptr;
  return scriptObjects->get(inArea(areaID, monsterIndex), [=] {
    // Of the monsters that share a Model in the area, the one with the lowest MonsterID stays.
    // With ids 1, 2, 3 and models 7, 7, 9, index 0 gives monster 1, index 1 gives monster 3 and
    // index 2 none. ?1 is bound once and used twice.
    return one(kMonsters,
               "WHERE AreaID = ?1 AND NOT EXISTS (SELECT 1 FROM Monster AS other "
               "WHERE other.AreaID = ?1 AND other.Model = Monster.Model "
               "AND other.MonsterID < Monster.MonsterID) "
               "ORDER BY MonsterID LIMIT 1 OFFSET ?2",
               areaID, monsterIndex);
  });
}

Attacks GetMonsterAttackData(int32 areaID) {
  // An area without attacks gives an empty list, which is remembered like any other.
  return attacks->get(areaID, [=] {
    return std::make_shared<const std::vector<MonsterAttackDB>>(
        all(kAttacks, "WHERE AreaID = ? ORDER BY MonsterID, Serial", areaID));
  });
}

std::shared_ptr<const IslandMonsterData> FindIslandMonsterData(int32 id) {
  // The table's own order counts: behind its id and its name come these.
  constexpr int32 IslandMonsterData::* kNumbers[] = {
      &IslandMonsterData::Str,          &IslandMonsterData::Agi,
      &IslandMonsterData::Vit,          &IslandMonsterData::Int,
      &IslandMonsterData::Dex,          &IslandMonsterData::Luk,
      &IslandMonsterData::element,      &IslandMonsterData::size,
      &IslandMonsterData::move,         &IslandMonsterData::veryFavoriteFood,
      &IslandMonsterData::favoriteFood, &IslandMonsterData::normalFood,
      &IslandMonsterData::hateFood,     &IslandMonsterData::flag};
  Answer row("SELECT * FROM IslandMonster WHERE MonsterId = ?", id);
  if (!row.next()) return nullptr;
  auto monster = std::make_shared<IslandMonsterData>();
  monster->name = row.get<std::string>(1);
  // Column 0 is the id and 1 the name, so Str is read from 2 and flag from 15. A new number has to
  // go into kNumbers at its column's place, wherever it stands in the struct.
  for (int column = 2; auto number : kNumbers) (*monster).*number = row.get<int32>(column++);
  return monster;
}

}  // namespace morva
