// What players read of the things that they have been asked to do.
#pragma once
#include "script/quest/quest_manager.h"

namespace morva {

struct QuestEntry {
  bool isMission = false;
  int32 number = 0;
  std::string title, subtitle, message;
  struct Goal {
    std::string key, target;
    QuestGoal::Type type = QuestGoal::None;
    int32 now = 0, max = 0;
  };
  std::array<Goal, 5> goals;

  bool exists() const { return !title.empty(); }
};

/// The mission, and the three places for quests.
std::vector<QuestEntry> readOwnQuests();
/// The mission, and what the player's guild is to do: at least three places if there is a guild.
std::vector<QuestEntry> readGuildQuests();

}  // namespace morva
