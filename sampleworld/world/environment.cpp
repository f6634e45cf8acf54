// What this world has set for all.
#include "net/packets/login.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/status.h"

namespace morva::sample {
namespace {

void tellEnvironment(GameServer&, Guest& guest, const ZeroPacket&) {
  EnvironmentValuePacketRes environment{.array = std::vector<int32>(21)};
  environment.array[3] = 500;  // the highest level
  environment.array[8] = Crafts::kHighest;
  guest.send(PI_EnvironmentValue, environment);
}
const auto environment = answers<tellEnvironment>(PI_EnvironmentValue);

}  // namespace

}  // namespace morva::sample
