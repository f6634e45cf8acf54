// What strengthens or weakens a character for a while.
#pragma once
#include "net/packets/buff.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

constexpr int16 kBlindness = 254, kIgnition = 75, kTreasuresAid = 73;  // categories

/// The world ends it by itself.
void addBuff(Person& who, BuffPacket buff);
void endBuff(Person& who, int16 category);
bool hasBuff(Person& who, int16 category);

}  // namespace morva::sample
