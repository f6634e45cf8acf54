// The sets of clothes that the character changes into at once.
#pragma once
#include "net/packets/preset.h"

namespace morva {

struct ClothesPresets {
  std::vector<DressupPresetSettingPacket> settings;
  bool loaded = false;  // the server has told them

  void atLogin() { *this = {}; }
};

/// A character's set of clothes has need of it.
bool isDressupPreset(int32 uuid);

}  // namespace morva
