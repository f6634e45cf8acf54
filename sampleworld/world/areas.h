// Where characters are, and how the world moves them.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

constexpr int32 kMeadow = 260, kWood = 300, kVillage = 400, kMaze = 500, kMazeDepth = 505;
/// Islands that are open to guests have numbers above this one. Who lives on the islands is in this
/// one, and so on all of them, but in nobody's house.
constexpr int32 kOpenIslands = 1'000'000;
/// The number of an island's place is the last digit; this much is added inside a house.
constexpr int32 kIndoors = 5;
/// Where characters begin: shops and monsters are at hand.
constexpr Place kArrival{kMeadow, 50, 140};
constexpr Place kHarbour{kVillage, 80.5, 25};

/// A party's own area, as the client calls any of them.
constexpr int32 kOwnArea = 700000;
inline int32 shownArea(const Person& who) { return who.place.area < 0 ? kOwnArea : who.place.area; }

/// Whether they may see and hear each other.
inline bool areTogether(const Person& one, const Person& other) {
  const auto [first, last] = std::minmax(one.place.area, other.place.area);
  return first == last || (first == kOpenIslands && last % 10 < kIndoors);
}

/// Tells the client to go there. The client asks for the area then, and the character is there with
/// the answer.
void warp(Person& who, Place to);
/// To the village or the meadow, wherever they were last.
void warpToTown(Person& who);

}  // namespace morva::sample
