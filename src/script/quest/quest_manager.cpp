/*
 * Keeps the player's mission and three quests in four slots, the first of which is the mission's.
 * Creation and each EVENT change rebuild them from the customer's Missions list, which drops what
 * scripts have set since; in between, the setters and the defeats reported through othersSide
 * alter them. Setters look their quest up with find and do nothing when it isn't there, so
 * startQuest has to come first.
 */
#include "script/quest/quest_manager.h"

#include <algorithm>
#include <stdexcept>

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "engine/object/existing.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "script/engine/script_manager.h"
#include "script/quest/missions.h"
#include "skills/others_side.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/master/monster.h"
#include "state/mission.h"
#include "state/monster.h"
#include "state/news.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

const auto placedQuestManager = inScenes<QuestManager>("Game", "Island");

constexpr int32 kMostOfOne = 255;

// An empty place has an empty name, so without the test for None a search for "" would find one.
// Item goals match, too.
QuestGoal* goalNamed(Quest& quest, const std::string& name) {
  const auto found = std::ranges::find_if(quest.goals, [&](const QuestGoal& goal) {
    return goal.type != QuestGoal::None && goal.name == name;
  });
  return found == quest.goals.end() ? nullptr : &*found;
}
const QuestGoal* enemyNamed(const Quest& quest, const std::string& name) {
  const auto* goal = goalNamed(const_cast<Quest&>(quest), name);
  return goal && goal->type == QuestGoal::Enemy ? goal : nullptr;
}
QuestGoal* freeGoal(Quest& quest) {
  const auto found = std::ranges::find(quest.goals, QuestGoal::None, &QuestGoal::type);
  return found == quest.goals.end() ? nullptr : &*found;
}

void clearGoals(Quest& quest) { quest.goals.fill({}); }

std::string nameOf(const MissionCollectItem& item) {
  if (!item.name.empty()) return item.name;
  const auto known = GetItemData(item.itemid);
  return known->isKnown ? known->name : getRString("script_unknown_item");
}

/// What the small map shows of the way goes by it.
AreaMarkers::Mission markedMission() {
  const auto quests = QuestManager::Instance();
  if (!quests) return {};
  const auto& mission = quests->mission();
  AreaMarkers::Mission marked{mission.number | (mission.isCleared ? AreaMarkers::kCleared : 0), {}};
  // Only the low byte of a flag gets through: 300 arrives as 44.
  std::ranges::transform(mission.flags, marked.flags.begin(),
                         [](int16 flag) { return uint8(flag); });
  return marked;
}

}  // namespace

void QuestManager::onCreate() {
  Singleton::onCreate();
  loadMissionData();
  // Captures nothing and asks for the Instance at each defeat, so it doesn't hold on to this
  // manager.
  othersSide().monsterDefeated = [](int32 uuid) {
    const auto kind = customer().part<NativeMonsterManager>().formerKind(uuid);
    if (auto quests = Instance(); quests && kind) quests->countDefeat(kind->name);
  };
  onChange(CHANGE_FLAG::EVENT).add(_listening, [this] {
    loadMissionData();
    if (auto scripts = ScriptManager::Instance()) scripts->takeFlags();  // tells what is done
    CheckChangeFlagActionQuest();
  });
}

void QuestManager::onStart() {
  if (auto area = AreaManager::Instance()) area->markers.mission = markedMission;
}

void QuestManager::loadMissionData() {
  _slots.fill({});
  for (const auto& mission : customer().part<Missions>().list.array) {
    // One id holds type and number: 100007 is quest 7, and 42 is mission 42.
    const int32 number = mission.id % QUEST_GIVEUP_ADD_ID;
    const int32 type = mission.id >= QUEST_GIVEUP_ADD_ID ? TYPE_QUEST : TYPE_MISSION;
    // Number 0 marks a free slot, so nothing may be stored under it.
    if (number == 0) continue;
    // The result isn't looked at: a fourth quest gets -1, and the setters below then find no quest
    // and change nothing.
    startQuest(type, number);
    setQuestTitle(type, number, mission.title);
    if (type == TYPE_MISSION) setQuestTitle(TYPE_SUBTITLE, number, mission.titlesub);
    setQuestMes(type, number, mission.mes.empty() ? "//@////" : mission.mes);
    for (size_t i = 0; i < mission.flag.size(); ++i)
      setQuestFlag(type, number, int32(i), mission.flag[i]);
    for (const auto& item : mission.item)
      setQuestItem(type, number, item.itemid, nameOf(item), item.num);
    for (const auto& enemy : mission.enemy) {
      // Starts the goal at 0 so that the server's count can be added to it, where it is cut to
      // max: 7 of 5 becomes 5.
      setQuestkillMonster(type, number, enemy.name, enemy.max, false);
      addQuestkillMonster(type, number, enemy.name, enemy.now);
    }
  }
  // Needed although startQuest tells, too: with an empty list nothing starts, and the player would
  // keep the old number.
  tellPlayer();
}

void QuestManager::tellPlayer() const {
  if (auto player = Player::Instance()) player->missionsCleared = getMissionClearNum();
}

// Types other than TYPE_MISSION search the three quests, where alsoCleared has no effect. Number 0
// finds the first free slot, which isFull and startQuest rely on.
const Quest* QuestManager::find(int32 type, int32 number, bool alsoCleared) const {
  if (type == TYPE_MISSION)
    return mission().number == number && (alsoCleared || !mission().isCleared) ? &mission()
                                                                               : nullptr;
  const auto found = std::ranges::find(quests(), number, &Quest::number);
  return found == quests().end() ? nullptr : &*found;
}

// Missions count in order: with 7 under way 6 are done, with 7 cleared it is 7, and without a
// mission 0.
int32 QuestManager::getMissionClearNum() const {
  const auto& [number, isCleared] = std::tie(mission().number, mission().isCleared);
  return isCleared ? number : std::max(0, number - 1);
}

bool QuestManager::isFull() const { return !find(TYPE_QUEST, 0); }

int32 QuestManager::startQuest(int32 type, int32 number) {
  // A cleared mission isn't found here, so the same number can begin again.
  if (find(type, number)) return -2;
  auto* place = type == TYPE_MISSION ? &_slots[0] : find(TYPE_QUEST, 0);
  if (!place) return -1;
  place->number = number;
  place->isCleared = false;
  tellPlayer();
  return 0;
}

// A mission keeps its slot and number, marked as cleared, for getMissionClearNum to count. Quests
// are emptied whole, which frees their slots; they don't count, so the player isn't told.
void QuestManager::endQuest(int32 type, int32 number) {
  if (type == TYPE_MISSION) {
    auto& mission = _slots[0];
    if (mission.number == number) clearGoals(mission);
    mission.number = number;
    mission.isCleared = true;
    mission.flags = {};
    mission.subtitle.clear();
    return tellPlayer();
  }
  for (size_t i = 1; i < _slots.size(); ++i)
    if (number == -1 || _slots[i].number == number) _slots[i] = {};
}

void QuestManager::setQuestTitle(int32 type, int32 number, std::string title) {
  auto* quest = find(type == TYPE_SUBTITLE ? TYPE_MISSION : type, number, true);
  if (!quest) return;
  (type == TYPE_SUBTITLE ? quest->subtitle : quest->title) = std::move(title);
}

void QuestManager::setQuestMes(int32 type, int32 number, std::string message) {
  if (auto* quest = find(type, number, true)) quest->message = std::move(message);
}

int32 QuestManager::setQuestFlag(int32 type, int32 number, int32 flag, int32 value) {
  auto* quest = find(type, number);
  if (!quest) return -1;
  // A negative flag turns into a huge size_t, so at() throws for it, too. The value keeps its low
  // 16 bits, and getQuestFlag reads them unsigned: -1 comes back as 65535.
  quest->flags.at(size_t(flag)) = int16(value);
  return 0;
}

int32 QuestManager::getQuestFlag(int32 type, int32 number, int32 flag) const {
  const auto* quest = find(type, number);
  return quest ? uint16(quest->flags.at(size_t(flag))) : 0;
}

void QuestManager::setQuestItem(int32 type, int32 number, int32 item, std::string name, int32 max) {
  auto* quest = find(type, number);
  if (!quest) return;
  const auto known = std::ranges::find_if(quest->goals, [&](const QuestGoal& goal) {
    return goal.type == QuestGoal::Item && goal.item == item;
  });
  const bool isNew = known == quest->goals.end();
  auto* goal = isNew ? freeGoal(*quest) : &*known;
  if (!goal) return;
  if (!isNew && uint8(max) == 0)
    *goal = {};
  else
    *goal = {QuestGoal::Item, std::move(name), item, 0, uint8(max)};
}

void QuestManager::setQuestkillMonster(int32 type, int32 number, std::string name, int32 max,
                                       bool keepsCount) {
  auto* quest = find(type, number);
  if (!quest) return;
  max = uint8(max);
  auto* goal = goalNamed(*quest, name);
  if (goal) {
    // A kept count can't pass the new need: 8 defeated with a max of 5 give 5 of 5.
    const int32 now = keepsCount ? std::min(goal->now, max) : 0;
    *goal = max ? QuestGoal{QuestGoal::Enemy, std::move(name), 0, now, max} : QuestGoal{};
    return;
  }
  if (type == TYPE_MISSION && max == 0) return;
  if ((goal = freeGoal(*quest))) *goal = {QuestGoal::Enemy, std::move(name), 0, 0, max};
}

int32 QuestManager::addQuestkillMonster(int32 type, int32 number, const std::string& name,
                                        int32 count) {
  auto* quest = find(type, number);
  auto* goal = quest ? goalNamed(*quest, name) : nullptr;
  if (!goal || goal->type != QuestGoal::Enemy) return 0;
  // One call moves the count by 255 at most, which also keeps the sum from overflowing; then it is
  // held between 0 and max. At 3 of 5, 4 more give 5, and -10 gives 0.
  goal->now = std::clamp(goal->now + std::clamp(count, -kMostOfOne, kMostOfOne), 0, goal->max);
  return goal->now;
}

bool QuestManager::checkQuestkillMonster(int32 type, int32 number, const std::string& name) const {
  const auto* quest = find(type, number);
  const auto* goal = quest ? enemyNamed(*quest, name) : nullptr;
  return goal && goal->now >= goal->max;
}

void QuestManager::countDefeat(const std::string& name) {
  for (auto& quest : _slots)
    for (auto& goal : quest.goals) {
      // One defeat counts for the mission and the quests alike. A goal that is full is passed
      // over, so its line isn't logged again.
      if (goal.type != QuestGoal::Enemy || goal.name != name || goal.now >= goal.max) continue;
      ++goal.now;
      textLog().SetLog(MSG_LOG,
                       fmt::format("{}{} {}/{}", getRString("format_quest_menu_mission_slay"),
                                   shownMonsterName(name), goal.now, goal.max));
    }
  NativeConnection::AddMissionKillMonster(name, 1);
}

bool isTutorialMenuMode() {
  const auto quests = existing<QuestManager>();
  const int32 last = featureConfig().TutorialMoveRestrictionClearMission;
  // The mode ends once mission `last` is under way, before it is cleared. With last at 5, mission
  // 4 gives 3 < 5 and 4 != 5, so true; mission 5 gives 4 < 5 but equals last, so false.
  return quests && quests->getMissionClearNum() < last &&
         (quests->mission().number & 0x7FFF) != last;
}

}  // namespace morva
