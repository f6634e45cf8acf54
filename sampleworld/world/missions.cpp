// What a character has been asked to do, and the marks that scripts leave on it.
#include "net/packets/mission.h"
#include "net/packets/script.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellFlags(Person& who) { who.send(PI_EventFlagList, who.part<FlagListPacket>()); }
const auto flags = whenEntering<tellFlags>(60);

void tellMissions(Person& who) { who.send(PI_EventList, who.part<MissionArrayPacket>()); }
const auto missionsGreeting = whenEntering<tellMissions>(70);

void countMissions(Person& who) {
  who.send(PI_MissionProgression, PacketInt{int32(who.part<MissionArrayPacket>().array.size())});
}
const auto countingMissions = answers<countMissions>(PI_MissionProgression);

}  // namespace

}  // namespace morva::sample
