// What the operators give to all: a stronger world, notices.
#include "net/packets/bonus.h"
#include "net/packets/growth.h"
#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

void tellPowerUps(Person& who) { who.send(PI_PowerUp, PowerUpPacketRes{}); }
const auto powerUps = answers<tellPowerUps>(PI_PowerUp);

}  // namespace
}  // namespace morva::sample
