// The missions of the account's characters.
#pragma once
#include <memory>

namespace morva {

struct CustomerMissionListPacketResVec;

struct AccountMissions {
  std::shared_ptr<CustomerMissionListPacketResVec> list;  // none until it was asked for

  void atLogin() {}
};

}  // namespace morva
