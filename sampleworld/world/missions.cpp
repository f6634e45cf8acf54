// What a character has been asked to do, and the marks that scripts leave on it.
#include "net/packets/mission.h"
#include "net/packets/script.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellFlags(Person& who) { who.send(PI_EventFlagList, who.part<FlagListPacket>()); }
const auto flags = whenEntering<tellFlags>(60);

/// Everybody is through with the first missions, which teach the game and keep menus closed.
void tellMissions(Person& who) {
  constexpr int32 kFourth = 4;
  auto& missions = who.part<MissionArrayPacket>();
  if (missions.array.empty())
    missions.array.push_back({.id = kFourth,
                              .title = "港の朝",
                              .titlesub = "桟橋で待つ人",
                              .mes = "桟橋にいる案内人と話そう。@////"});
  who.send(PI_EventList, missions);
}
const auto missionsGreeting = whenEntering<tellMissions>(70);

void countMissions(Person& who) {
  who.send(PI_MissionProgression, PacketInt{int32(who.part<MissionArrayPacket>().array.size())});
}
const auto countingMissions = answers<countMissions>(PI_MissionProgression);

}  // namespace

}  // namespace morva::sample
