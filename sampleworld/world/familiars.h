// Familiars stay at their owner's side, unless the owner's client sends them somewhere.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

constexpr int32 kFamiliar = 0x40000000;  // the bit of their uuids
inline bool isFamiliar(const Person& who) { return who.uuid() & kFamiliar; }

/// It comes if it isn't there.
void callWolf(Person& owner);
/// Meanwhile its owner's MP doesn't come back.
bool hasWolf(Person& owner);
void sendWolfHome(Person& owner);

}  // namespace morva::sample
