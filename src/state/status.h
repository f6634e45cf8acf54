// How strong and how well the player's character is.
#pragma once
#include "net/packets/status.h"

namespace morva {

struct PlayerStatus {
  AvatarStatus status;
  int16 originalLevel = 1;  // before a seal caps it

  /// The purse holds so much less now, or more when it is below 0, and whoever shows it hears.
  void pay(int32 money);
  int32 getbMoneySpace() const { return status.bMoney ^ 0x7FFFFFFF; }

  /// The last character's stays until the new one's comes.
  void atLogin() { originalLevel = 1; }
};

}  // namespace morva
