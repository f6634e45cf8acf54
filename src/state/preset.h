// The sets of clothes that the character changes into at once.
#pragma once
#include "net/packets/preset.h"

namespace morva {

struct ClothesPresets : DressupPreset {
  void atLogin() { *this = {}; }
};

}  // namespace morva
