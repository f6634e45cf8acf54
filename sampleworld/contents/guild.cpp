// What guilds buy, and what they are asked to do.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto guildShopMaster = masterRows("GuildShopMaster", "ItemID|Point");

const auto guildQuestMaster = masterRows("GuildQuestMaster", "QuestID|Rank|EndValue|StrData");

}  // namespace
}  // namespace morva::sample
