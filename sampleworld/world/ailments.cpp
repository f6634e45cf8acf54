// What people suffer from, and for how long.
#include "net/packets/abnormal.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

struct Ailments {
  std::map<int32, double> ends;  // by condition, in the world's time
};

MesPlayerAbnormalTimeVector timesOf(Person& who) {
  MesPlayerAbnormalTimeVector times;
  for (auto [condition, end] : who.part<Ailments>().ends)
    times.array.push_back({who.uuid(), condition, int32(std::ceil(end - who.world().time()))});
  return times;
}

void tellTimes(Person& who, const GetAbnormalTimePacket& whom) {
  if (auto found = who.world().find(whom.uuid)) who.send(timesOf(*found));
}
const auto timesAsked = answers<tellTimes>(PI_GetVicinageAbnormalTime);

void heal(GameServer& world) {
  for (auto& who : world.people())
    std::erase_if(who->part<Ailments>().ends, [&](auto& ailment) {
      const bool isOver = ailment.second <= world.time();
      if (isOver) who->condition &= ~ailment.first;
      return isOver;
    });
}
const auto healing = every<heal>(.5);

void ail(Person& who, std::istream& words) {
  int32 condition = PacketUuidPosition::Poison, seconds = 10;
  words >> condition >> seconds;
  who.condition |= condition;
  who.part<Ailments>().ends[condition] = who.world().time() + seconds;
  who.world().tellArea(who.place.area, timesOf(who));
}
const auto ailing = order<ail>("ail CONDITION SECONDS");

}  // namespace
}  // namespace morva::sample
