#include "sampleworld/world/orders.h"

#include <sstream>

#include "sampleworld/world/game_server.h"

namespace morva::sample {
namespace {

struct Known {
  std::string usage;
  detail::Order act;
};
std::map<std::string, Known>& orders() {
  static std::map<std::string, Known> all;
  return all;
}

std::string firstWord(const std::string& line) { return line.substr(0, line.find(' ')); }

}  // namespace

void detail::addOrder(const char* usage, Order order) {
  if (!orders().emplace(firstWord(usage), Known{usage, order}).second)
    throw std::logic_error("the sample world has two orders " + firstWord(usage));
}

void obey(GameServer& world, const std::string& line) {
  const auto known = orders().find(firstWord(line));
  if (known == orders().end()) {
    std::string usages = "the world knows: outdate, cut, close, mend";
    for (auto& [name, order] : orders()) usages += ", " + order.usage;
    throw std::runtime_error(usages);
  }
  world.tellAll([&](Person& who) {
    std::istringstream words(line);
    std::string name;
    words >> name;
    known->second.act(who, words);
  });
  world.awaitRound();  // what follows from it is on its way
}

}  // namespace morva::sample
