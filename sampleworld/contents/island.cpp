// What belongs to a player's island.
#include "sampleworld/models/island.h"

#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto archivesOfIslands = archives<[](const Keys&) { return islandArchives(); }>();

// Attack holds a thing's size and what it does to the ground: x, kind, z, a byte each. Range is
// where one arrives on an island or in a house, Level the archive.
const auto islandItemMaster =
    masterRows("IslandItemMaster",
               R"(ItemID|Name|Type|BuyPrice|Attack|Deffence|Range|Level|Model|Texture|Mode|Comment
1|小さな家|1|500|0|0|0|1|1|1|0|はじめての家。
50001|はじまりの島|0|0|0|0|2097184|1|1|1|0|木立と小道のある島。
50002|ひろびろ島|0|0|0|0|4194368|1|2|2|0|ずっと先まで歩ける島。
51001|木のベンチ|15|50|133377|0|0|2|1|1|0|海をながめてひと休み。
51002|石の橋|15|200|536321|0|0|2|2|2|0|上も下も歩ける。
51003|もこもこ羊|15|300|65537|0|0|2|3|3|2|ときどき散歩する。
51004|オルゴール|16|300|67841|0|0|2|4|4|0|さわると踊りだす。
51030|樫のチェスト|30|400|133377|0|0|2|30|30|0|倉庫につながっている。
51040|小さな家|50|900|264452|0|786440|3|40|40|0|中に入れる。
51051|ペットの家|51|900|264452|0|0|3|51|51|0|ペットが暮らす。
51052|トレーニングハウス|52|900|264452|0|0|3|52|52|0|中でペットがきたえられる。
51061|しっくいの壁|61|80|198913|0|0|3|61|61|0|部屋を仕切る。
51063|かしの扉|63|80|133377|0|0|3|63|63|0|さわると開く。
51064|赤い窓|64|80|65537|0|0|3|64|64|0|壁にかける。
51066|じゅうたん|66|80|262147|0|0|3|66|66|0|床にしく。
57639|貯金箱|53|0|67841|0|0|2|53|53|0|お金を預けておける。
57640|金の貯金箱|53|0|67841|0|0|2|54|54|0|手数料がかからない。)");

/// The same things as they lie in the bag.
const auto things = masterRows("ItemMaster",
                               R"(ItemID|Name|Type|Mode|Comment
11759|マネーチケット|1|64|十億ゴールドの価値がある。
51030|樫のチェスト|2|64|島に置ける。
51001|木のベンチ|2|64|島に置ける。
51002|石の橋|2|64|島に置ける。
51003|もこもこ羊|2|64|島に置ける。
51004|オルゴール|2|64|島に置ける。
51040|小さな家|2|64|島に置ける。
51061|しっくいの壁|2|64|家の中に置ける。
51063|かしの扉|2|64|家の中に置ける。
51064|赤い窓|2|64|壁にかけられる。
51066|じゅうたん|2|64|家の中にしける。)");

const auto expansion = masterRows("ItemMaster",
                                  R"(ItemID|Name|Type|Mode|Comment
210574|貯金箱拡張チケット|10|64|貯金箱が大きくなる。)");

const auto islands = settingLines(SettingsFile::Game,
                                  "isUseStartIsland=1\n"
                                  "isUseIslandObjectTypeFilter=1\n"
                                  "isUseIslandHouse=1\n"
                                  "islandPackNum=33");

const auto chests = settingLines(SettingsFile::Client,
                                 "isIslandMenusubFlg_B=1\n"
                                 "isCelestialSphereObjNotMove=1");

/// By what lists of things can be narrowed down.
const auto thingTypes = archives<[](const Keys&) {
  return Archives{
      {"land/land_obj_type.zip",
       {{"land_obj_type.dat", toShiftJis("land_obj_desk:\n51001\nland_obj_animal:\n51003\n")}}}};
}>();

const auto sealIslandItem = masterRows("SealIslandItem", "ItemID");

}  // namespace
}  // namespace morva::sample
