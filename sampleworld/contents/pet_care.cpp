// What pets hatch from, eat and live by on the islands.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// An egg's range is what hatches from it, a food's its kind.
const auto petItems = masterRows("ItemMaster",
                                 R"(ItemID|Name|Type|Range|Mode|Comment
70001|もこもこの卵|7|1|0|ふわふわの卵。
70002|ちゅうたの卵|7|2|0|ころころ転がる卵。
70003|いしころの卵|7|3|0|ずっしり重い卵。
9401|骨つき肉|2|1|64|ペットの大好物。
9402|焼き魚|2|16|64|香ばしい魚。
9403|あおな|2|256|64|しゃきしゃきの野菜。
9225|特上のペットフード|2|0|64|どのペットも喜ぶ。
9307|むくむくフード|2|0|64|ペットが大きくなる。
9308|みにみにフード|2|0|64|ペットが小さくなる。
19901|力のサプリ|2|0|64|ごはんに混ぜる。
9309|命名カード|1|0|64|ペットの名前を変えられる。
10748|ペット預かり券|1|0|64|ペットを一匹預けられる。)");

const auto islandPets = settingLines(SettingsFile::Client,
                                     "isIslandPetHouse=1\n"
                                     "isCammonPet=1\n"
                                     "isChangeWildPet=1");
const auto hunger = settingLines(SettingsFile::Game, "isGetIslandPetHungryTime=1");

}  // namespace
}  // namespace morva::sample
