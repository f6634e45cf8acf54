// What this world has set for all.
#include "net/packets/login.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellEnvironment(GameServer&, Guest& guest, const ZeroPacket&) {
  // Nothing is limited: 99 is the highest level.
  guest.send(PI_EnvironmentValue, EnvironmentValuePacketRes{
                                      .array = {0, 0, 0, 99, 0, 0, 0, 0}
  });
}
const auto environment = answers<tellEnvironment>(PI_EnvironmentValue);

}  // namespace
}  // namespace morva::sample
