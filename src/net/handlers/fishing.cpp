// Fishing, and what comes of it.
#include "state/fishing.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

using enum RECIEVED;

Fishing& fishing() { return customer().part<Fishing>(); }

void ReceiveFishBoxList(const GraftFishBoxListPacketArray& box) {
  // The box is stored before the flag goes up, so that whoever reacts to the flag doesn't read the
  // former one.
  fishing().takeBox(box.array);
  customer().raise(DATA_FROM_SERVER_FISH_BOX);
}
const auto fishBox = on<ReceiveFishBoxList>();

void ReceiveFishRecordList(const GraftFishRecordListPacketArray& records) {
  fishing().takeRecords(records.array);
  customer().raise(DATA_FROM_SERVER_FISH_RECORD);
}
const auto fishRecords = on<ReceiveFishRecordList>();

void ReceiveFishingResultMsg(const GraftFishingFightResult& fight) {
  // Replaces the uuids of the fight before. No flag is raised here, so a reader has to look by
  // itself.
  fishing().newRecords = fight.isNewRecordUuidArray;
}
const auto fightResult = on<ReceiveFishingResultMsg>();

void ReceiveFishingOtherResultMsg(const GraftFishingNoticeOtherResult& notice) {
  // Notices pile up in order of arrival, and nothing is dropped here.
  fishing().notices.push_back(notice);
  customer().raise(DATA_FROM_SERVER_FISH_SUCCESS);
}
const auto otherResults = on<ReceiveFishingOtherResultMsg>();

}  // namespace
}  // namespace morva
