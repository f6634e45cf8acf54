// What the guild keeps together, as the member who has it open sees it.
#pragma once
#include "state/storage.h"

namespace morva {

struct GuildStorage {
  static constexpr int32 kSlotsOfLevel = 10;  // of the guild's skill

  StorageBox box;

  void atLogin() { *this = {}; }
};

}  // namespace morva
