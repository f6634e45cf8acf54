// What swims around the islands, and what it is caught with.
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/fish.h"

namespace morva::sample {
namespace {

const auto fishing = settingLines(SettingsFile::Game,
                                  "isIslandFishing=1\n"
                                  "isFishDataNum=1\n"
                                  "isFishResultMessage=1");

// Model 1 to 3 goes with fish_1.d4d to fish_3.d4d in the archive below, so a new fish needs a row
// here and a figure there.
const auto fish = masterRows(
    "IslandFishMaster",
    R"(FishID|FishName|GetIslandPoint|MinRandSize|MaxRandSize|AdventElement|BaseMinDifficulty|BaseMaxDifficulty|Model|Comment
1|海ます~Sea trout|10|80|300|0|0|30|1|すばしこい。~Quick.
2|縞あじ~Striped jack|16|200|600|0|10|50|2|@しまもようの魚。@朝によく釣れる。~@A fish with stripes.@Bites in the morning.
3|大まぐろ~Great tuna|40|500|1200|0|20|60|3|力がつよい。~Strong.)");

// The farm adds rows to ItemMaster too, under other columns. The ids share one table, so a new one
// must be free in both places.
const auto tackle = masterRows("ItemMaster",
                               R"(ItemID|Name|Type|Attack|Slot|Model|Texture|Mode|Comment
4101|竹の釣り竿~Bamboo rod|19|1|0|9|9|262144|島の岸で使う。~For the island's shore.
5201|赤いうき~Red float|52|0|0|0|0|262144|魚がかかると沈む。~Sinks when a fish bites.
9501|みみず~Worm|2|0|0|0|0|262208|魚がよく食いつく。~Fish like it.)");

// The return type has to be spelled out, since a lambda can't deduce one from a braced list.
const auto swimming = archives<[](const Keys&) -> Archives {
  return {{"land/fish_1.zip",
           {{"fish_1.d4d", fishFigure({.8f, .26f, rgb(0x6E8A5A), rgb(0xE8E2C0)})},
            {"fish_2.d4d", fishFigure({.85f, .38f, rgb(0x3E5E8A), rgb(0xF0D890), 3})},
            {"fish_3.d4d", fishFigure({1, .42f, rgb(0x28405E), rgb(0xD8DEE4)})}}}};
}>();

}  // namespace
}  // namespace morva::sample
