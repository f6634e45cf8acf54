/*
 * Asks the server for the mission list, after marking the missions as busy.
 */
#include "bridge/mission.h"

#include "net/client_socket.h"
#include "state/customer.h"

namespace morva::NativeConnection {

void sendCustomerMissionList() {
  customer().missions = Customer::BUSY;
  clientSocket().SendZeroPacket(PI_CustomerMissionList);
}

}  // namespace morva::NativeConnection
