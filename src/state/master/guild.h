// What guilds can buy, and what they are asked to do.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct GuildShopItemData {
  int32 itemID = 0;
  int32 point = 0;  // its price
};
std::vector<GuildShopItemData> GetAllGuildShopData();

struct QuestUnit {
  int32 questId = 0, rank = 0;
  int32 endValue = 0;   // the goal
  std::string strData;  // title, target and comment, with ";" between them
};
/// None when there is no such quest.
std::shared_ptr<const QuestUnit> FindGuildQuestUnit(int32 questId);

}  // namespace morva
