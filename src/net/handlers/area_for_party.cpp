#include "state/area_for_party.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

auto& partyOnlyArea() { return customer().part<PartyOnlyArea>(); }

void RecieveRequestOriginalAreaID(const PartyOnlyAreaIDPacket& area) {
  partyOnlyArea().originalArea = area.areaID;
}
const auto original = on<RecieveRequestOriginalAreaID>(PI_RequestOriginalAreaID);

void RecieveRequestPartyOnlyAreaInfo(std::shared_ptr<PartyOnlyAreaInfomationPacket> information) {
  partyOnlyArea().information = std::move(information);
}
const auto information = on<RecieveRequestPartyOnlyAreaInfo>();

void RecievePartyOnlyAreaBonusJob(std::shared_ptr<GetPartyOnlyAreaBonusJobPacket> jobs) {
  partyOnlyArea().bonusJobs = std::move(jobs);
}
const auto bonusJobs = on<RecievePartyOnlyAreaBonusJob>();

void ReceiveBonusJobRemainingTime(const BonusJobRemainingTimePacket& time) {
  partyOnlyArea().bonusJobSeconds = time.seconds;
}
const auto bonusTime = on<ReceiveBonusJobRemainingTime>();

void ReceiveCreatePartyOnlyAreaRes(const ResultPacket& answer) {
  partyOnlyArea().createResult = answer.result;
}
const auto created = on<ReceiveCreatePartyOnlyAreaRes>(PI_CreatePartyOnlyAreaRes);

void ReceiveRequestReturnAreaID(std::shared_ptr<PartyOnlyReturnAreaIDPacket> area) {
  partyOnlyArea().returnArea = std::move(area);
}
const auto returnArea = on<ReceiveRequestReturnAreaID>();

void ReceivePartyOnlyAreaNotice(const PartyOnlyAreaNoticePacket& notice) {
  partyOnlyArea().notices.push_back(notice);
  customer().raise(RECIEVED::DATA_PARTY_ONLY_AREA_NOTICE);
}
const auto notice = on<ReceivePartyOnlyAreaNotice>();

}  // namespace
}  // namespace morva
