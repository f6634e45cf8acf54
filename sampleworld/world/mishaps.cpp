// What befalls the world's answers, for trying by hand how the game bears it.
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

constexpr std::pair<std::string_view, Mishap> kWays[] = {{"refused", Mishap::Refused},
                                                         {"silent", Mishap::Silence},
                                                         {"late", Mishap::Late},
                                                         {"held", Mishap::Held}};

/// `answer PI_Production2 refused`; anything else mends it. What is held has been done: its answer
/// alone is late.
void hamper(GameServer& world, std::istream& words) {
  std::string message, way;
  words >> message >> way;
  const auto known = std::ranges::find(gameIds(), message, &NamedId<PacketIdToClient>::name);
  if (known == gameIds().end()) throw std::runtime_error("there is no message " + message);
  const auto mishap = std::ranges::find(kWays, way, [](const auto& row) { return row.first; });
  world.beginMishap(known->id, mishap == std::end(kWays) ? Mishap::None : mishap->second);
}
const auto hampering = order<hamper>("answer MESSAGE refused|silent|late|held|well");

/// `lag 0.3`: on an ordinary line 0.05 to 0.5 s pass until an answer is there.
void slowDown(GameServer& world, std::istream& words) {
  double seconds = 0;
  words >> seconds;
  world.setLag(seconds);
}
const auto slowing = order<slowDown>("lag SECONDS");

}  // namespace
}  // namespace morva::sample
