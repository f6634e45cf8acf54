// What a new character may look like, as the operators set it.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct CreationChoices {
  std::vector<int32> hairTypes{1, 2, 3, 4}, hairColors{1, 2, 3, 4}, faces{0};

  struct Outfit {
    std::string name;
    int32 body = 1001, hat = 3001, decoration = 0;  // items
  };
  std::vector<Outfit> outfits{{}};
};

CreationChoices creationChoices();

}  // namespace morva
