// A deed that is still under way when the player is asked about another of its kind. Should it be
// answered while they read the question, their yes was meant for that one:
//
//   const EarlierDeed earlier({PI_PetHatchOut});
//   if (!co_await agrees("pet_hatch_hatch"_text, object()) || earlier.isOver()) co_return;
//
// As long as it isn't, a deed that is done one at a time refuses the other by itself.
#pragma once
#include <algorithm>
#include <vector>

#include "net/client_socket.h"

namespace morva {

class EarlierDeed {
 public:
  /// The ids of the answers, of all that would do the same.
  explicit EarlierDeed(std::initializer_list<uint16> ids) {
    std::ranges::copy_if(ids, std::back_inserter(_underway), isUnderway);
  }
  /// The player reads in the log what came of it, and that this isn't done: they may have meant
  /// something else.
  bool isOver() const;

 private:
  static bool isUnderway(uint16 id) { return clientSocket().Tcp().isUnderway(id); }

  std::vector<uint16> _underway;
};

}  // namespace morva
