// Where guilds are at home: in any world but those of the islands.
#include "sampleworld/world/guilds.h"

namespace morva::sample {
namespace {

struct Worlds {
  // A guild's home keeps an index into this list instead of the port itself, so entries are
  // appended and never removed or reordered.
  std::vector<int32> ports;
};
auto& portsIn(GameServer& world) { return world.characters().part<Worlds>().ports; }

// Repeated calls change nothing, because a port that is already in the list is not added again.
void noteWorld(GameServer& world) {
  auto& ports = portsIn(world);
  if (!world.isIsland() && !std::ranges::count(ports, world.port())) ports.push_back(world.port());
}
const auto worldNoting = every<noteWorld>(1);

void askHome(Person& who) {
  if (const auto* guild = guildOf(who)) tellHome(who, *guild);
}
const auto homeAsking = answers<askHome>(PI_GuildHomeRequest);

void moveHome(Person& who, const GuildHomeDataPacket& wish) {
  constexpr int kNoPlace = 2;
  auto* guild = guildFor(who, PI_GuildHomeEdit, MemberPacket::FG_SUBMASTER);
  if (!guild) return;
  const auto& ports = portsIn(who.world());
  const auto world = std::ranges::find(ports, wish.port);
  const bool isThere = world != ports.end() && wish.areaID > 0;
  tellResult(who, PI_GuildHomeEdit, isThere ? 0 : kNoPlace);
  if (!isThere) return;
  // What is kept is the position of the port: with ports {7001, 7002}, a wish for 7002 is stored
  // as 1, and tellHome turns 1 back into 7002.
  guild->home = {wish.areaID, int32(world - ports.begin()), wish.bgm};
  for (const auto& member : guild->members)
    if (auto other = who.world().findAnywhere(member.uuid)) tellHome(*other, *guild);
}
const auto homeMoving = answers<moveHome>(PI_GuildHomeEdit);

}  // namespace

void tellHome(Person& who, const Guild& guild) {
  if (!who.isPlayed()) return;
  const auto& ports = portsIn(who.world());
  // A negative number becomes a huge one here, so the one comparison below rejects it as well as
  // any index past the end.
  const auto world = size_t(guild.home.port);
  if (guild.home.areaID && world < ports.size())
    who.send(PI_GuildHomeRequest,
             GuildHomeDataPacket{guild.home.areaID, ports[world], guild.home.bgm});
}

}  // namespace morva::sample
