/*
 * Kills reported by name raise the counts of that name across the whole mission list, up to what
 * is wanted, and listeners are told when something has counted.
 */
#include "script/quest/missions.h"

#include "engine/object/world.h"
#include "script/quest/quest_manager.h"
#include "state/customer.h"
#include "state/mission.h"

namespace morva {
namespace {

TEST(Missions, countDefeatedMonstersUpToWhatIsWanted) {
  // Nine of ten plus five is cut to ten; the second entry takes the same five from zero.
  customer().part<Missions>().list.array = {{.enemy = {{"a", 9, 10}}},
                                            {.enemy = {{"a", 0, 7}, {"b", 0, 7}}}};
  int told = 0;
  auto& quests = SceneObject::create("quests").add<QuestManager>();
  quests.CheckChangeFlagActionQuest.add([&] { ++told; });
  NativeConnection::AddMissionKillMonster("a", 5);
  NativeConnection::AddMissionKillMonster("c", 5);
  EXPECT_EQ(told, 1);
  const auto& missions = customer().part<Missions>().list.array;
  EXPECT_EQ(missions[0].enemy[0].now, 10);
  EXPECT_EQ(missions[1].enemy[0].now, 5);
  EXPECT_EQ(missions[1].enemy[1].now, 0);
}

}  // namespace
}  // namespace morva
