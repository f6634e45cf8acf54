// Attacks of monsters on the ground: circles warn, and then strike whoever still stands in them.
#pragma once
#include <map>

#include "battle/attack_circles.h"
#include "world/objectmbac.h"

namespace morva {

struct MonsterExtendRangeAttackStartNoticeExtendParamPacket;

class ExtendRangeAttackManager {
 public:
  using Notice = MonsterExtendRangeAttackStartNoticeExtendParamPacket;
  /// False when nothing comes of it. The first attack of an area only has its table read.
  bool AddExtendRangeAttack(const Notice& notice);
  /// Once a frame.
  void Update(int32 milliseconds);
  /// A monster goes on under another uuid, and so does what it has begun.
  void follow(int32 oldUuid, int32 newUuid);
  /// Another area begins.
  void ClearExtendRangeAttack();
  size_t count() const { return _attacks.size(); }

 private:
  struct Area {
    AttackCircle circle;
    Ref<Objectmbac> warning, strike;
    bool hasHit = false, isOver = false;
  };
  struct Attack {
    enum State { WAIT, FUNCTION, FUNCTION_FINISH, FUNCTION_END } state = WAIT;
    ExtendRangeAttackData kind;
    int32 monster = 0;  // its uuid
    float time = 0;     // milliseconds of this state
    std::vector<Area> areas;
  };

  const ExtendRangeAttackData* find(int32 species, uint8 attack);
  void LoadInformation();
  static Area makeArea(const AttackCircle& circle, int32 effect);
  static void step(Attack& attack, int32 milliseconds);
  static void begin(Attack& attack);
  static int32 strike(Attack& attack, float time);
  static bool updateArea(Area& area, float time);
  static void throwBack(const Area& area, Vector3 from);
  static void dispose(Attack& attack);

  std::map<int32, std::vector<ExtendRangeAttackData>> _table;  // by area
  std::vector<Attack> _attacks;
};
ExtendRangeAttackManager& extendRangeAttacks();

}  // namespace morva
