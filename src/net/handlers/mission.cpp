// The missions of the account's characters.
#include "net/packets/mission.h"

#include "net/on.h"
#include "state/customer.h"
#include "state/mission.h"

namespace morva {
namespace {

void ReceiveCustomerMissionList(std::shared_ptr<CustomerMissionListPacketResVec> missions) {
  customer().part<AccountMissions>().list = std::move(missions);
}
const auto customerMissionList = on<ReceiveCustomerMissionList>();

}  // namespace
}  // namespace morva
