// A party may have a copy of the field that it is in to itself, for ten minutes.
#include "net/packets/area.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/neighbours.h"
#include "sampleworld/world/parties.h"

namespace morva::sample {
namespace {

constexpr int32 kCopy = 700000;
constexpr double kLength = 600;

/// Kept with the party's leader.
struct OwnArea {
  int32 original = 0;  // 0: none was made
  double begin = 0;
};
OwnArea& areaOf(Person& who) { return leaderOf(who).part<OwnArea>(); }
double ageOf(Person& who) { return who.world().time() - areaOf(who).begin; }
bool isOpen(Person& who) { return areaOf(who).original != 0 && ageOf(who) < kLength; }

void tellPartyArea(Person& who) {
  PartyOnlyAreaInfomationPacket about{.ownerUuid = leaderOf(who).uuid()};
  if (areaOf(who).original != 0) about.createTime = std::max(1, int32(ageOf(who)));
  if (isOpen(who)) {
    about.areaID = areaOf(who).original;
    about.remainingTime = int32((kLength - ageOf(who)) * 10);
    about.expBonus = 20, about.dropBonus = 10;
  }
  who.send(about);
}
const auto areaTelling = answers<tellPartyArea>(PI_RequestPartyOnlyAreaInfo);

void makePartyArea(Person& who, const PartyOnlyAreaIDPacket& wish) {
  areaOf(who) = {wish.areaID, who.world().time()};
  tellResult(who, PI_CreatePartyOnlyAreaRes);
  who.send(PartyOnlyAreaNoticePacket{PartyOnlyAreaNoticePacket::CREATE});
}
const auto areaMaking = answers<makePartyArea>(PI_CreatePartyOnlyArea);

void tellOriginal(Person& who) {
  who.send(PI_RequestOriginalAreaID, PartyOnlyAreaIDPacket{areaOf(who).original});
}
const auto originalAreas = answers<tellOriginal>(PI_RequestOriginalAreaID);

void tellWayOut(Person& who) {
  who.send(
      PartyOnlyReturnAreaIDPacket{areaOf(who).original, int32(who.place.x), int32(who.place.z)});
}
const auto waysOut = answers<tellWayOut>(PI_RequestReturnAreaID);

/// Into the copy, or back out of it, to the same place.
void changePartyArea(Person& who, const ChangePartyOnlyAreaPacket& wish) {
  const bool enters = wish.nextarea == kCopy;
  ChangeAreaPacketResAddPosition answer{{.result = {0}}, int32(who.place.x), int32(who.place.z)};
  if (enters && !isOpen(who)) {
    answer.result.result.result = ChangeAreaPacketRes::FAILED;
    return who.send(PI_ChangeAreaAddPosition, answer);
  }
  leaveNeighbours(who);
  who.place.area = enters ? kCopy : wish.retAreaID;
  answer.result.nextarea = who.place.area;
  who.send(PI_ChangeAreaAddPosition, answer);
  meetNeighbours(who);
}
const auto partyAreaChanging = answers<changePartyArea>(PI_ChangePartyOnlyArea);

void tellBonusJobs(Person& who) {
  who.send(GetPartyOnlyAreaBonusJobPacket{{0, 1, 2, 5, 6, 7, 13, 14, 15}});
}
const auto bonusJobs = answers<tellBonusJobs>(PI_PartyOnlyAreaBonusJob);

void tellBonusTime(Person& who) {
  constexpr int32 kHour = 3600;
  who.send(BonusJobRemainingTimePacket{kHour - int32(who.world().time()) % kHour});
}
const auto bonusTimes = answers<tellBonusTime>(PI_BonusJobRemainingTime);

}  // namespace
}  // namespace morva::sample
