/*
 * Copies the mission, the player's quests and those of the guild from their stores into
 * QuestEntry, the one form that the menu shows. The entries are snapshots, so a change in a store
 * needs a new reading.
 */
#include "script/quest/quest_entries.h"

#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "script/quest/guild_quest.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/master/monster.h"

namespace morva {
namespace {

std::string inLines(std::string text) {
  std::ranges::replace(text, '/', '\n');
  return text;
}

// The message holds the text and, after an @, the goals' keys: "Hunt/them@Fur/Claw" gives two
// lines of text, Fur for the first goal, Claw for the second and empty keys for the rest.
QuestEntry entryOf(const Quest& quest, bool isMission) {
  QuestEntry entry{isMission, quest.number, quest.title, quest.subtitle};
  const size_t end = quest.message.find('@');
  entry.message = inLines(quest.message.substr(0, end));
  // The test for npos is needed: npos + 1 is 0, and the whole message would be read as keys.
  const auto keys = end == quest.message.npos ? std::vector<std::string>()
                                              : splitAt(quest.message.substr(end + 1), "/");
  for (size_t i = 0; i < entry.goals.size(); ++i) {
    const auto& goal = quest.goals[i];
    const int32 now = goal.type == QuestGoal::Item
                          ? customer().part<ItemBag>().getItemAllSlotNum(goal.item)
                          : goal.now;
    const auto name = goal.type == QuestGoal::Enemy ? shownMonsterName(goal.name) : goal.name;
    // Whoever has more than is wanted reads the maximum: 12 of 10 shows as 10.
    entry.goals[i] = {i < keys.size() ? keys[i] : "", name, goal.type, std::min(now, goal.max),
                      goal.max};
  }
  return entry;
}

}  // namespace

std::vector<QuestEntry> readOwnQuests() {
  const auto manager = QuestManager::Instance();
  std::vector entries{entryOf(manager->mission(), /*isMission=*/true)};
  for (const auto& quest : manager->quests()) entries.push_back(entryOf(quest, false));
  return entries;
}

std::vector<QuestEntry> readGuildQuests() {
  constexpr size_t kPlaces = 4;
  std::vector entries{entryOf(QuestManager::Instance()->mission(), /*isMission=*/true)};
  for (auto& goal : entries[0].goals) goal.type = QuestGoal::None;
  if (customer().part<Guild>().members.empty()) return entries;
  for (const auto& quest : NativeConnection::getGuildQuestDataFromNative()) {
    QuestEntry entry{.number = quest.id, .message = inLines(quest.comment)};
    // Without a title it stays empty, for exists() goes by the title, and a reward alone would
    // make the entry look real.
    if (!quest.title.empty())
      entry.title =
          fmt::format("{}({})", quest.title, getRString("guildshop_p", quest.getReward()));
    entry.goals[0] = {"", quest.target, QuestGoal::None, quest.nowValue, quest.endValue};
    entries.push_back(std::move(entry));
  }
  // One quest gives the mission, the quest and two blank places; more than three quests are all
  // kept.
  if (entries.size() < kPlaces) entries.resize(kPlaces);
  return entries;
}

}  // namespace morva
