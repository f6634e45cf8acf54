// The relic glass as the server has it: which crystals lie on it, and which beside it.
#pragma once
#include <vector>

#include "net/packets/relic.h"

namespace morva {

struct RelicGlass {
  static constexpr int32 STACK_MAX = 32767;

  std::vector<RelicCrystalItemPacket> bag;  // what isn't on the glass; like ones are one stack
  std::vector<RelicCrystalSettingItemPacket> placed;
  int32 size = 16;  // how many cells are open
  int32 points = 0;

  void set(const RelicInfoPacketRes& all);
  void add(const RelicCrystalPacket& crystal, int32 count = 1);
  /// One of them. False when there is none.
  bool remove(const RelicCrystalPacket& crystal);
  /// From the bag onto the glass, and back.
  void put(const RelicCrystalSettingItemPacket& crystal);
  void take(const RelicCrystalSettingItemPacket& crystal);
  void takeAll();
  /// Never above what fits.
  void gain(int32 more);

  void atLogin() { *this = {}; }
};

/// Whose panels the glass has: 1 is fighters', 2 casters', and 0 that of all others. What the
/// player chose is 0 while it is the job's own.
int32 glassTypeFor(int32 job, int32 chosen);

/// What like crystals have in common: all but their number and their place.
template <class Crystal>
RelicCrystalPacket kindOf(const Crystal& crystal) {
  return {crystal.crystId, crystal.type, crystal.color};
}

}  // namespace morva
