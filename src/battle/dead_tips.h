// What a fallen player reads while waiting, by the player's level.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/types.h"

namespace morva {

class DeadTips {
 public:
  int32 interval = 10;  // seconds until the next one; 0 keeps it

  /// The operators choose whether there are any, and which.
  void ReadTipsDataFromFile();
  /// Lines "1-10,KEY" and TIPS_INTERVAL_SEC=10. What is neither is left out.
  void AddTipsData(std::string_view lines);
  /// One after another; empty when there is none for this level.
  std::string next(int32 level);

 private:
  struct TipsData {
    int32 showLvMin, showLvMax;
    std::string tipsTxt;  // its key
  };
  std::vector<TipsData> _tips;
  size_t _next = 0;
};
DeadTips& deadTips();

}  // namespace morva
