// The game's tunes, by the areas that play them.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct Tune {
  std::string name;
  int32 number = 0;
};
/// Those of areas whose names have that word in them. A tune that several areas play belongs to the
/// first of them, unless all are wanted.
std::vector<Tune> listTunes(const std::string& word, bool withRepeats);

}  // namespace morva
