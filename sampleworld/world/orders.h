// What a person may have the world do to all who play, by typing: for trying things by hand.
//
//   void blind(Person& who, std::istream& words) { ... }
//   const auto blinding = order<blind>("blind SECONDS");
//
// One that takes a GameServer& is obeyed once, also while nobody is there.
//
// They reach it as `world blind 10` in a game under --drive, and as `blind 10` in a --server.
#pragma once
#include <istream>

#include "sampleworld/world/person.h"

namespace morva::sample {

namespace detail {
void addOrder(const char* usage, void (*order)(Person& who, std::istream& words));
void addOrder(const char* usage, void (*order)(GameServer& world, std::istream& words));
}  // namespace detail

template <auto act>
[[nodiscard]] bool order(const char* usage) {
  detail::addOrder(usage, act);
  return true;
}

/// Throws std::runtime_error, which tells the orders there are, for a line that is none.
void obey(GameServer& world, const std::string& line);

}  // namespace morva::sample
