// The quests of the player's guild, as players read them.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva::NativeConnection {

struct GuildQuestData {
  enum : int32 { GQ_PLAYING = 19 };  // the one that asks to play for so many minutes

  int32 id = 0;
  std::string title, target, comment;
  int32 nowValue = 0, endValue = 0;
  int32 rank = 0, version = 0;
  int32 getReward() const { return rank * 10; }  // guild points
};
/// Those that count now. None while one of them isn't known to the master data.
std::vector<GuildQuestData> getGuildQuestDataFromNative();

}  // namespace morva::NativeConnection
