// The server keeps numbers for scripts with each character. Some of them are the game's own, too.
#include "script/engine/script_manager.h"
#include "script/quest/quest_manager.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/mascot.h"
#include "state/mission.h"
#include "state/raid.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

/// The server has seen the end of the mission that the player is on.
void clearMission(int32 number) {
  if (featureConfig().isUseMaxMissionNumber == 1) noteMission(number);
  const auto quests = QuestManager::Instance();
  if (quests && number == quests->getMissionClearNum() + 1 &&
      quests->checkQuestNum(QuestManager::TYPE_MISSION, number))
    quests->endQuest(QuestManager::TYPE_MISSION, number);
}

void enlargeBag(int32 more) {
  constexpr int32 kLeast = 50;
  auto& size = customer().part<ItemBag>().size;
  if (std::exchange(size, kLeast + more) != size) customer().raise(CHANGE_FLAG::ITEM);
}

void hideWinner(int32 isHidden) { customer().part<DailyRaid>().isAnonymous = isHidden == 1; }

void allowMascots(int32 more) { customer().part<OwnMascots>().mostInPlace = 10 + more; }

struct OwnFlag {
  int32 id;
  void (*take)(int32 value);
};
constexpr OwnFlag kOwn[] = {
    {FlagListPacket::FLAG_MISSIONCLEAR, clearMission},
    {2005, enlargeBag},
    {FlagListPacket::FLAG_DAILYRAID_ANONYMOUS, hideWinner},
    {FlagListPacket::FLAG_MASCOT_EXTEND, allowMascots},
};

}  // namespace

void ScriptManager::takeFlags() {
  auto& flags = _script->variables.flags;
  flags.clear();
  for (const auto& [id, value] : customer().part<ScriptState>().flags) {
    flags[id] = value;
    for (const auto& own : kOwn)
      if (own.id == id) own.take(value);
  }
}

}  // namespace morva
