// Whoever asks the stars hears what the day brings.
#include "net/packets/buff.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

void tellFortune(Person& who, std::istream& words) {
  int32 drop = 4, exp = 3;
  words >> drop >> exp;
  who.send(FortunePacketRes{.drop = int8(drop), .exp = int8(exp), .status = 1, .color = 3});
}
const auto tellingFortune = order<tellFortune>("fortune FINDS EXPERIENCE");

}  // namespace
}  // namespace morva::sample
