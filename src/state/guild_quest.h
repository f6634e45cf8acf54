// What the player's guild is asked to do, and how far it has come.
#pragma once
#include <vector>

#include "net/packets/guild_quest.h"

namespace morva {

struct GuildQuests {
  std::vector<GuildQuestPacket> all;   // by their numbers; old ones, too
  int32 version = -1;                  // of those that count now
  std::vector<GuildQuestPacket> news;  // that nobody has read yet
  std::vector<int32> prizes;           // likewise

  /// False for a quest that isn't known.
  bool update(const GuildQuestPacket& progress) {
    for (auto& quest : all) {
      if (quest.questId != progress.questId || quest.version != progress.version) continue;
      quest.nowValue = progress.nowValue;
      news.push_back(quest);
      return true;
    }
    return false;
  }

  void atLogin() { *this = {}; }
};

}  // namespace morva
