// The account that is signed in, as the servers are told it.
#pragma once
#include <string>

namespace morva {

struct AccountData {
  std::string QuilmarID, QuilmarPass, QuilmarToken;
  std::string GoogleID;  // at the shop that the game came from

  /// Of another device's player: the shop's account stays.
  void Reset() { QuilmarID = QuilmarPass = QuilmarToken = ""; }
};
AccountData& accountData();

}  // namespace morva
