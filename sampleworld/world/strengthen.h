// What becomes of equipment, and how often players succeed who work on things.
#pragma once
#include "net/packets/item.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// By how much equipment is better than others of its kind: a weapon's attack, or its defence.
struct Improvement {
  bool isWeapon;
  int32 better;
};
Improvement improvementOf(const ItemPacket& item);

/// Each hundred tries draw every number below 100 once, in leaps, so that few in a row come close
/// to the rate as well.
bool succeeds(Person& who, int32 rate);

}  // namespace morva::sample
