// What the people of the sample world have to say.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// The files of a group of fields, which its hundred names: 200 or 300.
const Entries& scriptsOf(int32 group);
/// What a thing adds to a value of who wears it: 10 is their attack, say.
int32 bonusOf(int32 item, int32 value);

}  // namespace morva::sample
