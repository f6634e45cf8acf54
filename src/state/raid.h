// The day's raid.
#pragma once

namespace morva {

struct DailyRaid {
  bool hasNews = false;  // since the player has looked

  void atLogin() { hasNews = false; }
};

}  // namespace morva
