// What guilds buy, and what they are asked to do.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Supplies the guild switches, the shop's prices in points and the quests. Both tables go through
// masterRows, so a row needs as many values as its header has columns.
const auto switches = settingLines(SettingsFile::Game,
                                   "isUseGuildHome=1\n"
                                   "isUseGuildRename=1\n"
                                   "isUseGuildSearchAppend=1\n"
                                   " isUseGuildQuestAuto=1");

// The ItemIDs are those of items.cpp: a blue potion for 5 points, a wizard's hat for 40.
const auto guildShopMaster = masterRows("GuildShopMaster", "ItemID|Point\n9002|5\n3102|40");

// StrData holds title, counted thing and words between semicolons, once per language. EndValue 5
// means five mushrooms.
const auto guildQuestMaster = masterRows("GuildQuestMaster", R"(QuestID|Rank|EndValue|StrData
1|2|5|きのこ狩り;ころころ茸;畑を守ろう。~Mushroom hunt;Rolling mushroom;Let's save the fields.
2|1|50|海の幸;釣った魚;港の食堂が魚をほしがっている。~Gifts of the sea;Fish caught;The harbour's inn wants fish.
19|1|60|にぎやかな村;すごした時間（分）;だれかがいるだけで、村は明るくなる。~A lively village;Minutes spent;Just being there cheers the village up.)");

}  // namespace
}  // namespace morva::sample
