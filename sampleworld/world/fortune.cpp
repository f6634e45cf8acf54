#include "sampleworld/world/fortune.h"

#include <chrono>
#include <random>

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

FortunePacketRes fortuneOfTheDay(const Person& who) {
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  const auto day = std::chrono::duration_cast<std::chrono::hours>(now).count() / 24;
  std::mt19937 stars{uint32(day * 1000 + who.uuid())};
  const auto drawn = [&](uint32 count) { return int8(stars() % count); };
  return {.type = FortunePacketRes::SET,
          .drop = drawn(6),
          .exp = drawn(5),
          .status = drawn(6),
          .color = drawn(7)};
}

}  // namespace morva::sample
