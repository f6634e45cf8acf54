// The missions of the account's characters.
#pragma once

namespace morva::NativeConnection {

/// Customer::missions is busy until Customer::missionList has come.
void sendCustomerMissionList();

}  // namespace morva::NativeConnection
