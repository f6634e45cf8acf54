// A fish bites: a mark runs to and fro along a gauge, and the player has to stop it in the middle.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// What makes a fish hard to get, and what helps the player.
struct FishingOdds {
  int32 difficulty = 0;  // 0 to 100
  int32 skillPoints = 0;
  int32 zoneRate = 0, timeRate = 0;    // percent that the bite's zone and time gain
  int32 reeling = 0, reelingRate = 0;  // what the line gains in a fight: length, and percent
  int32 strength = 0;                  // of the fish in a fight; 0: as its difficulty
};

class Bite {
 public:
  /// Of the gauge's length.
  static constexpr float kMark = .03f;

  explicit Bite(const FishingOdds& odds);
  /// Milliseconds that the mark runs from end to end.
  static float timeOf(const FishingOdds& odds);

  /// 1/60 s goes by.
  void step();
  float mark() const { return _mark; }  // 0 to 1
  /// Around the gauge's middle. The mark has to touch it.
  float zone() const { return _zone - kMark; }
  bool isInZone() const { return away() <= _zone / 2; }
  /// On the zone's very border it isn't.
  bool isHit() const { return away() < _zone / 2; }
  /// It ran to and fro too often.
  bool isLost() const;

 private:
  float away() const;

  float _zone, _speed;  // the zone for the mark's middle
  float _mark = 0;
  int32 _rest = 3;  // steps before it begins to run
  int32 _turns = 0;
};

}  // namespace morva
