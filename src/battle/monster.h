// A monster in the field: it walks to where the server says, strikes, suffers, and fades when it is
// dead. Its manager makes it and moves it.
#pragma once
#include <map>

#include "battle/monster_steps.h"

namespace morva {

struct BombMonsterTimePacket;
struct MonsterDB;

class Monster : public Objectmbac {
 public:
  enum Motion : int32 { ATTACK = 0, WALK = 1, STOP = 2, BOSS_DEAD = 3, BOSS_ATTACK = 4 };
  enum Saliency : int32 {
    DONT_ROTATE = 0x8,     // towards whom it strikes
    CHANNEL_BOSS = 0x200,  // always seen
  };
  enum Ailment : int32 {
    POISON = 0x1,
    PARALYSIS = 0x2,
    DRAIN = 0x4,
    STAN = 0x8,
    DARK = 0x10,
    IGNITION = 0x20,
    FROZEN = 0x40,
    ENERVATION = 0x1000,
    DIZZINESS = 0x2000,
    BLEED = 0x4000,
    TERROR = 0x8000,
  };

  // Who it is
  int32 uuid = 0;
  int32 species = 0;  // its area times 100, and its number there
  int32 getMobID() const { return species % 100; }
  std::string keyName;
  int32 level = 0, maxHp = 0, element = 0;
  int32 size = 1;      // how far it reaches around itself, in units
  int32 saliency = 0;  // Saliency
  bool isFriendly = false;
  bool playsAsAvatar = false;  // its motions are a player's, which are finer

  // Who fights it
  /// The party, or the player without one, that claims it; 0 is nobody.
  int32 monopoly = 0;
  /// It was claimed, or grew, out of the monster of this uuid; 0 is none.
  int32 regrownFrom = 0;
  /// Others have claimed it under this uuid. Until the player lets go of it, it stays as it was.
  int32 regrownAs = 0;
  bool isMother() const { return regrownAs > 0; }
  /// By the player, or the player's party.
  bool isAttackable() const { return isAlive && isDrawable(); }
  bool isDrawable() const;

  // How it is
  bool isAlive = true;
  int32 hp = 255;                 // of 255
  int32 hate = 0, otherHate = 0;  // of 255: towards the player, and the most towards anybody else
  void setBattleValue(int32 newHp, int32 newHate, int32 newOtherHate);
  /// In points.
  int32 getRoughHP() const { return int32(hp / 255. * maxHp); }
  int32 ailments = 0;                   // Ailment
  std::map<int32, int32> ailmentTimes;  // milliseconds left
  int32 getAbnormalTime(int32 ailment) const;
  /// The one that it struck last.
  bool isTarget(int32 who) const { return _target == who; }
  void setHyperMode(int32 newElement);
  /// Twice as large, from now on.
  void changeBigMob();
  bool isBigMob() const { return _isBig; }

  // Where it goes
  /// It stands there, on the ground.
  void stand(Vector2 at);
  /// Within so many milliseconds. It jumps to the start when it would have to run.
  void setPositionXZ(Vector2 from, Vector2 to, float milliseconds);
  /// From where it is.
  void walkTo(Vector2 to, float milliseconds);
  /// A player's skill keeps it from turning, until the time is up or the player's skill ends.
  void setNotRotationCount(int32 milliseconds, int32 player);
  void endFreeze(int32 player);

  // What it does
  /// Turns to its target and strikes. Returns when it hits, in milliseconds.
  int32 targetPlayer(int32 target, int32 damage, int32 serial, int32 flag);
  /// A skill has hit it: should it die of that, it waits until that shows.
  void setAttackedSkill(int32 skill, int32 milliseconds);
  void setBombClock(const BombMonsterTimePacket& clock);
  /// Its bomb goes off, once.
  void bombProcess();

  // How it ends
  void die();
  bool waitsForScript = false;  // before it fades
  /// Returns whether it can be put away.
  bool lostUpdate(int32 milliseconds);

  // By its manager
  void initialize() override;
  void Dispose() override;
  void setUp(const MonsterDB& kind);
  /// Clocks, motions and the way it goes. Once a frame.
  void update() override;
  /// Goes on while the application is paused, too.
  void countAilments(int32 milliseconds);
  float distance = 0;  // from the player, squared; measured when it may be seen

  MEMBERS(Monster, Objectmbac)

 protected:
  void onDestroy() override { hideBombArea(); }

 private:
  /// Without a figure there is no motion that would end.
  bool isStriking() const {
    return McModel && (getAnimIndex() == ATTACK || getAnimIndex() == BOSS_ATTACK);
  }
  void play(int32 motion);
  void strike(int32 motion);
  void decayHate(int32 milliseconds);
  void go(int32 milliseconds);
  void stepBomb(int32 milliseconds);
  void hideBombArea();

  MonsterWalk _walk;
  bool _isTurned = false;               // to where it walks
  int32 _frozenFor = 0, _frozenBy = 0;  // its turning: milliseconds, and the player
  bool _isBig = false, _isHyper = false;
  int32 _target = 0;
  bool _isLost = false;
  DeathClock _death;
  int32 _skillDelay = 0;  // milliseconds
  int32 _decayTime = 0;
  float _hateRest = 0, _otherHateRest = 0;
  struct Bomb {
    int32 limit = 0, time = 0, shownFrom = 0;  // milliseconds; no limit is no bomb
    float range = 0;
    bool isOff = false;
    Ref<Objectmbac> area;
  } _bomb;
};

}  // namespace morva
