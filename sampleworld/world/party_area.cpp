// A party may have a copy of the field that it is in to itself, for ten minutes.
#include "sampleworld/world/party_area.h"

#include "net/packets/area.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/forms.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/monsters.h"
#include "sampleworld/world/neighbours.h"
#include "sampleworld/world/parties.h"

namespace morva::sample {
namespace {

constexpr int32 kWayOut = 700001;
constexpr double kLength = 600;

/// Kept with the party's leader.
struct OwnArea {
  int32 original = 0;  // 0: none was made
  double begin = 0;
  int32 number = 0;  // below 0, and no other's
};
struct OwnAreas {
  int32 last = 0;
};
OwnArea& areaOf(Person& who) { return leaderOf(who).part<OwnArea>(); }
double ageOf(Person& who) { return who.world().time() - areaOf(who).begin; }
bool isOpen(Person& who) { return areaOf(who).original != 0 && ageOf(who) < kLength; }

/// What who is inside knows of the area: the party may end meanwhile.
struct Inside {
  int32 original = 0;  // what it is a copy of
  int32 leader = 0;
  double sentOutAt = 0;  // 0 is not yet
};

void tellPartyArea(Person& who) {
  PartyOnlyAreaInfomationPacket about{.ownerUuid = leaderOf(who).uuid()};
  if (areaOf(who).original != 0) about.createTime = std::max(1, int32(ageOf(who)));
  if (isOpen(who)) {
    about.areaID = areaOf(who).original;
    about.remainingTime = int32((kLength - ageOf(who)) * 10);
    about.expBonus = kMoreExperience, about.dropBonus = kMoreTreasures;
  }
  who.send(about);
}
const auto areaTelling = answers<tellPartyArea>(PI_RequestPartyOnlyAreaInfo);

void makePartyArea(Person& who, const PartyOnlyAreaIDPacket& wish) {
  const bool may = &leaderOf(who) == &who && !isOpen(who) && wish.areaID == who.place.area;
  tellResult(who, PI_CreatePartyOnlyAreaRes, may ? 0 : 1);
  if (!may) return;
  areaOf(who) = {wish.areaID, who.world().time(), --who.world().part<OwnAreas>().last};
  for (const auto& member : wholePartyOf(who))
    member->send(PartyOnlyAreaNoticePacket{PartyOnlyAreaNoticePacket::CREATE});
}
const auto areaMaking = answers<makePartyArea>(PI_CreatePartyOnlyArea);

void tellOriginal(Person& who) {
  who.send(PI_RequestOriginalAreaID, PartyOnlyAreaIDPacket{originalOf(who)});
}
const auto originalAreas = answers<tellOriginal>(PI_RequestOriginalAreaID);

void tellWayOut(Person& who) {
  who.send(PartyOnlyReturnAreaIDPacket{originalOf(who), int32(who.place.x), int32(who.place.z)});
}
const auto waysOut = answers<tellWayOut>(PI_RequestReturnAreaID);

void moveInto(Person& who, Place to) {
  leaveNeighbours(who);
  who.place = to;
  who.send(PI_ChangeAreaAddPosition,
           ChangeAreaPacketResAddPosition{{{0}, shownArea(who)}, int32(to.x), int32(to.z)});
  meetNeighbours(who);
  meetMonsters(who);
}

/// Into the copy, within it, or back out of it. Who goes in or out stays where they stand.
void changePartyArea(Person& who, const ChangePartyOnlyAreaPacket& wish) {
  const bool isInside = who.place.area < 0;
  if (isInside && wish.nextarea != kOwnArea) {
    if (wish.nextarea == kWayOut) return moveInto(who, placeOutside(who));
    return moveInto(who, {who.place.area, wish.x / 256., wish.z / 256.});
  }
  if (wish.nextarea != kOwnArea || !isOpen(who))
    return who.send(PI_ChangeAreaAddPosition,
                    ChangeAreaPacketResAddPosition{{{ChangeAreaPacketRes::FAILED}}});
  const auto& own = areaOf(who);
  const Place from = isInside || who.place.area == own.original ? who.place : kArrival;
  who.part<Inside>() = {own.original, leaderOf(who).uuid()};
  leaveForm(who);  // there nobody may have another
  moveInto(who, {own.number, from.x, from.z});
}
const auto partyAreaChanging = answers<changePartyArea>(PI_ChangePartyOnlyArea);

/// It ends with its time, and for who is in that party no more. A client on its way elsewhere may
/// miss the call.
void sendOut(GameServer& world) {
  constexpr double kAgain = 10;
  using enum PartyOnlyAreaNoticePacket::NOTICE_TYPE;
  for (const auto& who : world.people()) {
    if (!who->isPlayed() || who->place.area >= 0) continue;
    const bool isOwn = who->place.area == areaOf(*who).number;
    auto& [original, leader, sentOutAt] = who->part<Inside>();
    if ((isOwn && isOpen(*who)) || (sentOutAt && world.time() < sentOutAt + kAgain)) continue;
    const auto notice = isOwn                             ? TIME_DISABLE
                        : leader == leaderOf(*who).uuid() ? OVER_WRITE_DISABLE
                                                          : KICK;
    if (!std::exchange(sentOutAt, world.time()))
      who->send(PartyOnlyAreaNoticePacket{int16(notice)});
    who->send(PI_ForceChangeArea, ChangeAreaPacketResAddPosition{{{0}, kWayOut}});
  }
}
const auto sendingOut = every<sendOut>(1);

/// Nobody comes back into one that may have ended.
void leavePartyArea(Person& who) { who.place = placeOutside(who); }
const auto partyAreaFarewell = whenLeaving<leavePartyArea>(55);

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

int32 originalOf(Person& who) {
  return who.place.area < 0 ? who.part<Inside>().original : areaOf(who).original;
}

void endPartyArea(Person& leader) {
  auto& own = areaOf(leader);
  own.begin = std::min(own.begin, leader.world().time() - kLength);
  own.number = 0;
  leader.part<Inside>().leader = 0;  // who is out of the party like the others
}

Place placeOutside(Person& who) {
  return who.place.area < 0 ? Place{originalOf(who), who.place.x, who.place.z} : who.place;
}

}  // namespace morva::sample
