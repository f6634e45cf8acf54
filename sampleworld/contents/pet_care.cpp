// What pets hatch from, eat and live by on the islands.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// An egg's range is what hatches from it, a food's its kind.
const auto petItems = masterRows("ItemMaster",
                                 R"(ItemID|Name|Type|Range|Mode|Comment
70001|もこもこの卵~Woolly's egg|7|1|64|ふわふわの卵。~A fluffy egg.
70002|ちゅうたの卵~Squeaky's egg|7|2|64|ころころ転がる卵。~An egg that rolls about.
70003|いしころの卵~Pebbly's egg|7|3|64|ずっしり重い卵。~A heavy egg.
9401|骨つき肉~Meat on the bone|2|1|64|ペットの大好物。~What pets like best.
9402|焼き魚~Grilled fish|2|16|64|香ばしい魚。~It smells delicious.
9403|あおな~Greens|2|256|64|しゃきしゃきの野菜。~Crisp vegetables.
9225|特上のペットフード~Finest pet food|2|0|64|どのペットも喜ぶ。~Every pet enjoys it.
9307|むくむくフード~Growing food|2|0|64|ペットが大きくなる。~Makes a pet larger.
9308|みにみにフード~Shrinking food|2|0|64|ペットが小さくなる。~Makes a pet smaller.
19901|力のサプリ~Strength powder|2|0|64|ごはんに混ぜる。~Goes into the food.
9309|命名カード~Naming card|1|0|64|ペットの名前を変えられる。~Gives a pet another name.
10748|ペット預かり券~Pet stable ticket|1|0|64|ペットを一匹預けられる。~Stables one more pet.)");

const auto islandPets = settingLines(SettingsFile::Client,
                                     "isIslandPetHouse=1\n"
                                     "isCammonPet=1\n"
                                     "isChangeWildPet=1");
const auto hunger = settingLines(SettingsFile::Game, "isGetIslandPetHungryTime=1");

}  // namespace
}  // namespace morva::sample
