// The fight of many that goes on each day.
#pragma once

namespace morva {

struct DailyRaid {
  bool isAnonymous = false;  // the player, should they win a prize
  bool hasNews = false;      // since its results were read last

  void atLogin() { *this = {}; }
};

}  // namespace morva
