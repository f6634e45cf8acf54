/*
 * Reads the guild shop's goods and single guild quests from the master database. Nothing is
 * remembered here, so each call asks again.
 */
#include "state/master/guild.h"

#include "state/master/query.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kShopItems{"GuildShopMaster", Column{"ItemID", &GuildShopItemData::itemID},
                           Column{"Point", &GuildShopItemData::point}};
constexpr Table kQuests{"GuildQuestMaster", Column{"QuestID", &QuestUnit::questId},
                        Column{"Rank", &QuestUnit::rank}, Column{"EndValue", &QuestUnit::endValue},
                        Column{"StrData", &QuestUnit::strData}};

}  // namespace

// The empty condition takes the whole table, in whatever order the database gives its rows.
std::vector<GuildShopItemData> GetAllGuildShopData() { return all(kShopItems, ""); }

std::shared_ptr<const QuestUnit> FindGuildQuestUnit(int32 questId) {
  return one(kQuests, "WHERE QuestID = ?", questId);
}

}  // namespace morva
