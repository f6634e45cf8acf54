// What belongs to a player's island: things, pets and fish.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto islandItemMaster =
    masterRows("IslandItemMaster",
               R"(ItemID|Name|Type|BuyPrice|Attack|Deffence|Range|Level|Model|Texture|Mode|Comment
1|小さな家|1|500|0|0|0|1|1|1|0|はじめての家。)");

const auto sealIslandItem = masterRows("SealIslandItem", "ItemID");

const auto islandMonster = masterRows(
    "IslandMonster",
    R"(MonsterId|Name|Str|Agi|Vit|Int|Dex|Luk|Element|Size|Move|VeryFavoriteFood|FavoriteFood|NormalFood|HateFood|Flag
1|もこもこ|3|4|3|2|3|5|0|1|40|1|2|0|0|0)");

const auto petSkill = masterRows("PetSkill", R"(SkillID|Name
1|たいあたり)");

const auto islandFishMaster = masterRows(
    "IslandFishMaster",
    R"(FishID|FishName|GetIslandPoint|MinRandSize|MaxRandSize|AdventElement|BaseMinDifficulty|BaseMaxDifficulty|Model|Comment
1|小川の鮎|10|8|20|0|1|3|1|すばしこい。)");

}  // namespace
}  // namespace morva::sample
