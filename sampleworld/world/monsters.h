// The monsters of meadow, wood and maze. Each lives around its home, fights whom it has to, and
// comes back when it is dead:
//   mushrooms stand in herds and harm nobody first; mice bite whoever comes near; pebbles explode
//   when they are nearly dead; among the ruins a giant marks the ground before it strikes; and a
//   ram guards what burns at the end of the maze.
#pragma once
#include <set>

#include "net/packets/monster.h"
#include "sampleworld/contents/monsters.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

struct Monster {
  int32 uuid = 0;
  Kind kind{};
  int32 area = 0;      // below 0 it is a party's own
  int32 original = 0;  // the same, or what that is a copy of
  int32 hp = 0;
  int32 claimedBy = 0;       // a character's uuid; 0 is nobody's
  int32 foe = 0;             // whom it strikes; 0 is nobody
  std::set<int32> strikers;  // who has hurt it
  int32 before = 0;          // its last uuid: a client may still say that

  struct Spot {
    double x = 0, z = 0;
  };
  Spot home;
  struct Way {
    Spot from, to;
    double begin = 0, end = 0;  // of the game's time
  } way;
  Spot at(double time) const;

  // Moments of the game's time
  double nextStep = 0, nextBlow = 0, nextMark = 0;
  double backAt = 0;  // while it is dead
  double blastAt = 0;
  bool isRaging = false;
  bool isDead() const { return backAt > 0; }
};

const Breed& breedOf(const Monster& monster);
int32 speciesOf(const Monster& monster);

/// In the wild, and in the parties' own copies of it.
std::vector<Monster>& monstersOf(GameServer& world);
/// None when nobody bears the uuid, or did before.
Monster* findMonster(GameServer& world, int32 uuid);

/// The character has come into an area: it is told who is around.
void meetMonsters(Person& who);
/// The maze's guard knows only its own way; behind the walls nobody sees it, or fights it.
bool isWalledOff(const Person& who, const Monster& monster);
/// False once somebody else has claimed it, who isn't of their party.
bool mayFight(Person& who, const Monster& monster);
/// Whoever has been told of the monster.
std::vector<Person*> witnesses(GameServer& world, const Monster& monster);
template <class Record>
void tellOf(GameServer& world, const Monster& monster, PacketIdToClient id, const Record& record) {
  for (auto* who : witnesses(world, monster)) who->send(id, record);
}

/// It goes on under a new uuid.
void rename(GameServer& world, Monster& monster, int32 claimedBy);
void walk(GameServer& world, Monster& monster, Monster::Spot to, double speed);

// Fights: monster_fights.cpp
/// Strikes, blasts and marks the ground, as is due.
void fight(GameServer& world, Monster& monster);
/// The character goes for it: from now on it is theirs, unless it is somebody's.
void claim(Person& who, Monster& monster);
/// Somebody strikes it, for themselves or for whom they serve: it is the owner's then.
void attack(Person& who, Monster& monster, Person& owner);
/// The character's blow or skill has hit it.
void wound(Person& who, Monster& monster, int32 damage);

}  // namespace morva::sample
