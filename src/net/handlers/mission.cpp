// The missions of the account's characters.
#include "net/packets/mission.h"

#include "net/on.h"
#include "state/customer.h"
#include "state/mission.h"

namespace morva {
namespace {

// Takes over the shared packet instead of copying it, and raises no flag.
void ReceiveCustomerMissionList(std::shared_ptr<CustomerMissionListPacketResVec> missions) {
  customer().part<AccountMissions>().list = std::move(missions);
}
const auto customerMissionList = on<ReceiveCustomerMissionList>();

// The packet comes by value so that its contents can be moved. The list is in place before EVENT
// is raised, so a reader of the flag finds the new missions.
void RecieveEventList(MissionArrayPacket missions) {
  customer().part<Missions>().list = std::move(missions);
  customer().raise(CHANGE_FLAG::EVENT);
}
const auto eventList = on<RecieveEventList>(PI_EventList);

// Nothing is stored here; noteMission() gets the bare number.
void ReceiveMaxMissionNumber(const PacketInt& number) { noteMission(number.value); }
const auto maxMissionNumber = on<ReceiveMaxMissionNumber>(PI_MissionProgression);

}  // namespace
}  // namespace morva
