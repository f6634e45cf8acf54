// How strong and how well a character is.
#pragma once
#include "net/packets/status.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// In points, as the client reckons them, too, for who has no job.
int32 maxHp(Person& who);
int32 maxMp(Person& who);
/// What is left of them.
int32 mpOf(Person& who);
/// False takes nothing: there isn't enough.
bool payMp(Person& who, int32 points);
/// What a blow and a spell come to, and the percents of one that clothes keep off.
int32 attackOf(Person& who);
int32 magicOf(Person& who);
int32 armourOf(Person& who);
/// One of those who have seen it all.
inline bool isVeteran(const Person& who) { return who.figure.level >= 100; }

struct Purse {
  int32 coins = 1000, guildPoints = 100;
};
struct Experience {
  int32 points = 0;
};
/// Everybody is an adventurer until they are told otherwise.
struct Occupation {
  int16 job = 0;
};
/// A craft's level a hundred times, and how far it is to the next.
struct Crafts {
  std::array<int16, 6> values{105, 105, 105, 105, 105, 105};  // from smithing to cooking
  static constexpr int32 kHighest = 20;                       // level that counts
};

/// As its player is told.
AvatarStatus wholeStatusOf(Person& who);
void tellStatus(Person& who);
/// What its faith, its guild, its gear with the crystas in it, the relic glass, and lines between
/// its arucristas give: the client reckons with that.
void tellBonuses(Person& who);
/// What is left of its strength.
void tellHpMp(Person& who);
/// In points, as its player was told last.
struct Health {
  int32 most = 100;
};

}  // namespace morva::sample
