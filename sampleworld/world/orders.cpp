/*
 * Turns a typed line into a call: the first word picks an entry from one map, and the rest becomes
 * the stream that its function reads. Both kinds of addOrder wrap their function into the same
 * shape, one to run for each person whom tellAll visits, the other once within change.
 */
#include "sampleworld/world/orders.h"

#include <functional>
#include <ranges>
#include <sstream>

#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

struct Known {
  std::string usage;
  std::function<void(GameServer& world, const std::string& words)> act;
};
// Made at the first call, as orders add themselves while other files' globals are still being set
// up.
std::map<std::string, Known>& orders() {
  static std::map<std::string, Known> all;
  return all;
}

std::string firstWord(const std::string& line) { return line.substr(0, line.find(' ')); }

void add(const Known& order) {
  if (!orders().emplace(firstWord(order.usage), order).second)
    throw std::logic_error("the sample world has two orders " + firstWord(order.usage));
}

}  // namespace

void detail::addOrder(const char* usage, void (*order)(Person&, std::istream&)) {
  // Each person gets a fresh stream, since reading the words uses them up.
  add({usage, [order](GameServer& world, const std::string& rest) {
         world.tellAll([&](Person& who) {
           std::istringstream words(rest);
           order(who, words);
         });
       }});
}
void detail::addOrder(const char* usage, void (*order)(GameServer&, std::istream&)) {
  add({usage, [order](GameServer& world, const std::string& rest) {
         world.change([&](GameServer&) {
           std::istringstream words(rest);
           order(world, words);
         });
       }});
}

void obey(GameServer& world, const std::string& line) {
  const std::string name = firstWord(line);
  const auto known = orders().find(name);
  if (known == orders().end()) {
    std::string usages = "the world knows: outdate, cut, close, mend";
    for (auto& order : std::views::values(orders())) usages += ", " + order.usage;
    throw std::runtime_error(usages);
  }
  // For "blind 10" this hands on " 10"; formatted reading skips the space.
  known->second.act(world, line.substr(name.size()));
  world.awaitRound();  // what follows from it is on its way
}

}  // namespace morva::sample
