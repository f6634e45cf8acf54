// All monsters of the field: who stands there, who is seen, and whom one may strike next.
#pragma once
#include <map>
#include <memory>
#include <set>

#include "battle/monster.h"
#include "engine/object/singleton.h"
#include "foundation/uuid_table.h"
#include "state/master/monster.h"

namespace morva {

struct NativeMonster;

class MonsterManager : public Singleton<MonsterManager> {
 public:
  using Monsters = UuidTable<Ref<Monster>>;
  /// In the order of their coming. The dead stay until they have faded.
  const Monsters& getMonstarList() const { return _monsters; }
  /// Those whom the player's party fights.
  const std::vector<Ref<Monster>>& getMonopolyList() const { return _fought; }
  /// Where they stand on the ground since the last move: all, and those. Side by side, for who
  /// looks at all in each frame.
  const std::vector<Vector2>& places() const { return _places; }
  const std::vector<Vector2>& foughtPlaces() const { return _foughtPlaces; }
  Ref<Monster> findMonsterByUUID(int32 uuid) const;
  /// The one that grew out of it.
  Ref<Monster> findMonsterByMother(int32 uuid) const;
  /// The first one of that number in the area.
  Ref<Monster> getMonsterData(int32 mobID) const;

  // What the server says
  /// Stands it there; one that is there already only moves, unless the area forbids that. None for
  /// an unknown species.
  Ref<Monster> updateMonsterData(int32 uuid, const NativeMonster& record);
  void add(int32 uuid, Monster& monster);
  void dieMonster(int32 uuid);
  void regrowthMonster(int32 oldUuid, int32 newUuid, int32 monopoly);
  void becomeMotherMonster(int32 uuid);
  /// The player lets go of it.
  void dieMotherMonster(int32 uuid);
  void addBigMobUuidList(int32 uuid);
  // By its number in the area
  /// It fights on the players' side.
  void befriend(int32 mobID);
  /// Its model has the motions of a player's figure, and their pace.
  void playAsAvatar(int32 mobID);

  // How they attack
  /// By the server's number. One that isn't known is a plain blow.
  MonsterAttackDB getMonsterAttack(int32 mobID, int32 serial) const;
  void loadAttacks(int32 area);
  /// The effect that an attack's number stands for.
  int32 GetMonsterSkillId(int32 number) const;

  // Once a frame: before the player moves, and after
  void move();
  void updateMonsterPos();
  void updateVisibility();
  int32 visibilityLimit = 60;  // so many are shown; below 1 all are

  /// Another area begins.
  void initialize();
  /// Scripts may have held up how they fade.
  void ExecuteScriptKillMonster();
  /// The application was paused.
  void countAway(int32 milliseconds);

  // Whom to strike: monster_search.cpp. Friends, and whom others claim, are left out
  struct Search {
    Vector3 around;
    int32 level = 0;         // at least this one; below 0 at most its opposite; 0 is any
    bool onlyAlive = false;  // else also who is dying
  };
  /// Of those whom the party fights, else of all.
  Ref<Monster> getAutoTargetMonster(const Search& search) const;
  Ref<Monster> getAutoTargetFarMonster(const Search& search) const;
  /// The nearest one that is farther than that; -1 is any.
  Ref<Monster> getNearestMonsterMinDistance(Vector3 around, float beyond) const;
  /// The one that hates the player most.
  Ref<Monster> getHatesMeMost() const;
  /// Of those whom the party fights.
  Ref<Monster> getMonsterByHp(bool most) const;
  bool IsMonopolyinTaget(int32 uuid) const;

  SceneObject& monsterTree() const { return *_tree; }
  MEMBERS(MonsterManager, Singleton<MonsterManager>)

 protected:
  void onCreate() override;

 private:
  Ref<Monster> make(int32 uuid, const NativeMonster& record);
  void kill(Monster& monster);
  void clear();
  void readEffects();

  Ref<SceneObject> _tree;
  Monsters _monsters;
  std::vector<Ref<Monster>> _fought;
  std::vector<Vector2> _places, _foughtPlaces;
  bool _hasDead = false;
  std::vector<Monster*> _candidates;  // to be shown, of one frame
  std::shared_ptr<const std::vector<MonsterAttackDB>> _attacks;
  std::map<int32, int32> _effects;     // by the attacks' numbers
  std::set<int32> _friends, _avatars;  // by their numbers in the area
  int32 _area = 0;                     // which that is
  std::set<int32> _big;                // uuids
};

// Where no monsters can be, there are none.
Ref<Monster> monsterOf(int32 uuid);
/// The one that the player has chosen.
Ref<Monster> chosenMonster();
bool isAnyMonsterThere();
bool InCombat();        // somebody of the party fights
bool InCombatPlayer();  // the player does

}  // namespace morva
