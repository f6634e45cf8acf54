// The missions of the account's characters.
#include "net/packets/mission.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceiveCustomerMissionList(std::shared_ptr<CustomerMissionListPacketResVec> missions) {
  customer().missionList = std::move(missions);
  customer().missions = Customer::IDLE;
}
const auto customerMissionList = on<ReceiveCustomerMissionList>(PI_CustomerMissionList);

}  // namespace
}  // namespace morva
