/*
 * Draws a fortune from a generator seeded with the day and the character's uuid, so nothing needs
 * storing, and lets an order send one with chosen values instead.
 */
#include "sampleworld/world/fortune.h"

#include <random>

#include "foundation/calendar.h"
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
  std::seed_seq dayAndName{today(), who.uuid()};
  std::mt19937 stars(dayAndName);
  // The draws share one generator and run in the order of the fields, so swapping or adding one
  // changes those after it.
  const auto drawn = [&](uint32 count) { return int8(stars() % count); };
  return {.type = FortunePacketRes::SET,
          .drop = drawn(6),
          .exp = drawn(5),
          .status = drawn(6),
          .color = drawn(7)};
}

}  // namespace morva::sample
