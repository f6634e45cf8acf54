/*
 * Adds defeated monsters to the counts of the missions and tells the quest manager's listeners.
 */
#include "script/quest/missions.h"

#include "script/quest/quest_manager.h"
#include "state/customer.h"
#include "state/mission.h"

namespace morva::NativeConnection {

void AddMissionKillMonster(const std::string& name, int32 count) {
  bool isWanted = false;
  for (auto& mission : customer().part<Missions>().list.array)
    for (auto& enemy : mission.enemy)
      if (enemy.name == name) {
        // Stops at what is wanted: 8 of 10 and 5 more make 10.
        enemy.now = int16(std::min<int32>(enemy.max, int16(enemy.now + count)));
        isWanted = true;
      }
  // Called once after all counts, and not at all if no mission names the monster.
  if (auto quests = QuestManager::Instance(); quests && isWanted)
    quests->CheckChangeFlagActionQuest();
}

}  // namespace morva::NativeConnection
