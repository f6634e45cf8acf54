// How strong and how well the player's character is.
#pragma once
#include "net/packets/status.h"

namespace morva {

struct PlayerStatus {
  AvatarStatus status;
  int16 originalLevel = 1;  // before a seal caps it

  /// The last character's stays until the new one's comes.
  void atLogin() { originalLevel = 1; }
};

}  // namespace morva
