// Whoever asks the stars hears what the day brings.
#pragma once
#include "net/packets/buff.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// The same until tomorrow.
FortunePacketRes fortuneOfTheDay(const Person& who);

}  // namespace morva::sample
