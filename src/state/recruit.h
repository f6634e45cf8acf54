// What guilds and players who look for each other have come to. The server alone keeps who has
// asked whom, and is asked for it; so whoever shows that goes by these news, too.
#pragma once
#include "engine/observe/observable.h"

namespace morva {

struct RecruitNews {
  /// The server's answer to what the player, or their guild, wanted of somebody.
  struct Deal {
    int32 number = 0;  // counts them
    uint16 deed = 0;   // what was wanted: the id of the question
    int32 with = 0;    // the other one's uuid
    bool isGranted = false;
    bool operator==(const Deal&) const = default;
  };
  Observable<Deal> last;

  void atLogin() {}
};

}  // namespace morva
