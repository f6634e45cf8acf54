// One of the player's pets: how it is, and what it does at its master's side. The server counts
// hits and HP; the pet goes where it wants to by itself.
#pragma once
#include "characters/player.h"
#include "features/pet/pet_base.h"
#include "state/pet.h"

namespace morva {

class Monster;

class PetMonster : public PetBase {
 public:
  /// Who it is from now on.
  void learn(const PetBaseStatusPacket& news);

  // How it is
  /// With what strengthens its master's pets.
  int32 getStatus(PetStatus which) const;
  PetStatuses getStatuses() const;
  /// Of its maximum: its own part, and what it owes to its master.
  int32 ownHp() const;
  int32 bonusHp() const;
  int32 getMaxHp() const { return ownHp() + bonusHp(); }
  int32 getMaxMp() const;
  /// Of somebody who is down, below 1: it rises to its feet from 1 on.
  int32 getHp() const { return std::min(_hp, getMaxHp()); }
  int32 getMp() const { return std::min(_mp, getMaxMp()); }
  bool isDead() const { return _isDead; }
  /// Tells the player when it falls or rises. True when it has just fallen.
  bool setHp(int32 hp);
  void setMp(int32 mp) { _mp = mp; }

  // Until it can strike, and until it can heal or cast. All pets of a player rest from what the one
  // at the player's side has done.
  Player::Wait attackDelay, magicDelay;
  void passDelays(int32 milliseconds);

  // At the player's side
  void appear();
  /// How its kind of orders has it fight, once a frame. `rests`: it waits to be sent home.
  void step(const PetInstructData& orders, bool rests);
  /// It has just been called, and can't be seen well yet.
  bool isAppearing() const { return !_isDead && _alpha < 1; }
  /// A little more. True once nothing of it is to be seen.
  bool fadeAway();
  void vanish() { object().setActive(false); }
  int32 target = -1;          // the monster that it fights
  bool hasCastMagic = false;  // and will have to rest after the blow

  MEMBERS(PetMonster, PetBase)

 private:
  struct Mind;
  static const Mind& mindOf(const PetInstructData& orders);

  Vector3 startPosition() const;
  void fade(float towards);
  void act(const PetInstructData& orders);
  bool heal(const PetInstructData& orders);
  void follow(const Mind& mind);
  Ref<Monster> chooseFoe(const Mind& mind);
  void fight(const Monster& foe, const Mind& mind);
  void endBlow(const Mind& mind);
  bool approach(Vector3 goal, float distance);
  bool isStriking() const { return McModel && getAnimIndex() == ATTACK && m_repeatFlag == ONCE; }
  void restFromBlow(const Mind& mind);
  void restFromMagic(float tenths);

  PetStatuses _base{};
  int32 _hp = 0, _mp = 0;
  bool _isDead = false, _isHpKnown = false;
  float _alpha = 0;
  bool _hasStruck = false;
};

}  // namespace morva
