/*
 * Joins the guild's stored progress with the master data of each quest that has the current
 * version.
 */
#include "script/quest/guild_quest.h"

#include "foundation/text.h"
#include "state/customer.h"
#include "state/guild_quest.h"
#include "state/master/guild.h"

namespace morva::NativeConnection {

std::vector<GuildQuestData> getGuildQuestDataFromNative() {
  const auto& quests = customer().part<GuildQuests>();
  std::vector<GuildQuestData> current;
  for (const auto& [id, now, version] : quests.all) {
    if (version != quests.version) continue;
    const auto unit = FindGuildQuestUnit(id);
    if (!unit) return {};
    auto words = splitAt(unit->strData, ";");
    // Title, target and comment come from one text split at semicolons. Parts that are missing
    // become empty, so the three indexes below are valid.
    words.resize(3);
    current.push_back({id, words[0], words[1], words[2], now, unit->endValue, unit->rank, version});
  }
  return current;
}

}  // namespace morva::NativeConnection
