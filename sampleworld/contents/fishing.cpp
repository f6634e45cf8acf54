// What swims around the islands, and what it is caught with.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto fishing = settingLines(SettingsFile::Game,
                                  "isIslandFishing=1\n"
                                  "isFishResultMessage=1");

const auto fish = masterRows(
    "IslandFishMaster",
    R"(FishID|FishName|GetIslandPoint|MinRandSize|MaxRandSize|AdventElement|BaseMinDifficulty|BaseMaxDifficulty|Model|Comment
1|小川の鮎|10|80|300|0|0|30|1|すばしこい。
2|縞あじ|16|200|600|0|10|50|2|@しまもようの魚。@朝によく釣れる。
3|大まぐろ|40|500|1200|0|20|60|3|力がつよい。)");

const auto tackle = masterRows("ItemMaster",
                               R"(ItemID|Name|Type|Attack|Slot|Model|Texture|Mode|Comment
4101|竹の釣り竿|19|1|0|2|2|262144|島の岸で使う。
5201|赤いうき|52|0|0|0|0|262144|魚がかかると沈む。
9501|みみず|2|0|0|0|0|262208|魚がよく食いつく。)");

}  // namespace
}  // namespace morva::sample
