// What the sample world lets hear.
#pragma once
#include <map>

#include "sampleworld/sounds/sound.h"

namespace morva::sample {

/// 16 seconds that can go on forever: 0 greets at the title, 1 is for towns, 2 for woods and
/// places under the ground, 3 for meadows.
Sound tune(int number);

/// By the numbers that the game knows them by; each is shorter than a second.
std::map<int, Sound> soundEffects();

}  // namespace morva::sample
