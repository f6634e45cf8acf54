// What people suffer from, and for how long.
#include "net/packets/abnormal.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

/// How a position tells of it.
constexpr std::pair<int32, int32> kConditions[] = {
    {Abnormal::Poison, PacketUuidPosition::Poison},
    {Abnormal::Paralysis, PacketUuidPosition::Paralysis},
    {Abnormal::Stun, PacketUuidPosition::Stan},
    {Abnormal::Darkness, PacketUuidPosition::Dark},
    {Abnormal::Burn, PacketUuidPosition::Ignition},
    {Abnormal::Freeze, PacketUuidPosition::Frozen},
    {Abnormal::Enervation, PacketUuidPosition::Enervation},
    {Abnormal::Dizziness, PacketUuidPosition::Dizziness},
    {Abnormal::Bleeding, PacketUuidPosition::Bleed},
    {Abnormal::Terror, PacketUuidPosition::Terror},
};
// An ailment without a row gives 0. Setting or clearing 0 leaves the condition as it is, so such
// an ailment still has its time but doesn't show in positions.
int32 conditionOf(int32 ailment) {
  const auto* known = std::ranges::find(kConditions, ailment, &std::pair<int32, int32>::first);
  return known == std::end(kConditions) ? 0 : known->second;
}

struct Ailments {
  std::map<int32, double> ends;  // by Abnormal::State, in the world's time
};

// Time left is rounded up: with an end at 12 and the clock at 9.5, 2.5 becomes 3. An ailment that
// still has a moment to go is thus told as 1 and not as 0.
MesPlayerAbnormalTimeVector timesOf(Person& who) {
  MesPlayerAbnormalTimeVector times;
  for (auto [ailment, end] : who.part<Ailments>().ends)
    times.array.push_back({who.uuid(), ailment, int32(std::ceil(end - who.world().time()))});
  return times;
}

// A uuid that isn't in the world gets no answer.
void tellTimes(Person& who, const GetAbnormalTimePacket& whom) {
  if (auto found = who.world().find(whom.uuid)) who.send(timesOf(*found));
}
const auto timesAsked = answers<tellTimes>(PI_GetVicinageAbnormalTime);

// The test that picks what to erase also clears the condition's bit, so the two go together. An
// entry whose end has passed stays until the next run.
void heal(GameServer& world) {
  for (auto& who : world.people())
    std::erase_if(who->part<Ailments>().ends, [&](auto& ailment) {
      const bool isOver = ailment.second <= world.time();
      if (isOver) who->condition &= ~conditionOf(ailment.first);
      return isOver;
    });
}
const auto healing = every<heal>(.5);

void ail(Person& who, std::istream& words) {
  // A word left out keeps its default, as reading at the end of the stream doesn't touch the
  // variable: "ail" alone is poison for 10 seconds. A word that is no number writes 0.
  int32 ailment = Abnormal::Poison, seconds = 10;
  words >> ailment >> seconds;
  who.condition |= conditionOf(ailment);
  // One end for each ailment: a new one replaces the old, even when it is sooner.
  who.part<Ailments>().ends[ailment] = who.world().time() + seconds;
  who.world().tellArea(who.place.area, timesOf(who));
}
const auto ailing = order<ail>("ail AILMENT SECONDS");

}  // namespace
}  // namespace morva::sample
