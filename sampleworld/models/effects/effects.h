// What flashes, glows, whirls and falls in the sample world.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// effect_N.d4d for all ids that the game's rules and the master data name.
Entries effectFiles();
Entries skillFigureFiles();
/// One of them is the skill's own; others look like their element.
bool hasSkillFigure(int skill);
/// These two of effect.zip, too.
Entries fieldMarkFiles();
Entries canvasFigureFiles();
/// The first ten of env_effect/.
Entries weatherFiles();
/// A light for a hand.
Bytes handGlow();

}  // namespace morva::sample
