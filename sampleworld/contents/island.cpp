// What belongs to a player's island.
#include "sampleworld/models/island.h"

#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Registers the island archives, the tables of what can stand on an island or in a house, and the
// settings and groups that go with them. islandArchives() takes no keys, so a lambda drops that
// argument. A thing that can also lie in the bag has a row in both IslandItemMaster and ItemMaster
// under one ItemID, as the bench 51001 has, so change the two together. Some numbers are packed:
// the bench's Attack 133377 is 2*65536 + 9*256 + 1, the bytes 2, 9 and 1, and the first island's
// Range 2097184 is 32*65536 + 32.
const auto archivesOfIslands = archives<[](const Keys&) { return islandArchives(); }>();

// Attack holds a thing's size and what it does to the ground: x, kind, z, a byte each. Range is
// where one arrives on an island or in a house, Level the archive.
const auto islandItemMaster =
    masterRows("IslandItemMaster",
               R"(ItemID|Name|Type|BuyPrice|Attack|Deffence|Range|Level|Model|Texture|Mode|Comment
1|小さな家~Small house|1|500|0|0|0|1|1|1|0|はじめての家。~A first house.
50001|はじまりの島~First island|0|0|0|0|2097184|1|1|1|0|木立と小道のある島。~An island with trees and a path.
50002|ひろびろ島~Wide island|0|0|0|0|4194368|1|2|2|0|ずっと先まで歩ける島。~An island for long walks.
51001|木のベンチ~Wooden bench|15|50|133377|0|0|2|1|1|0|海をながめてひと休み。~Rest, and look at the sea.
51002|石の橋~Stone bridge|15|200|536321|0|0|2|2|2|0|上も下も歩ける。~Walk over it, or under it.
51003|もこもこ羊~Woolly sheep|15|300|65537|0|0|2|3|3|2|ときどき散歩する。~Goes for a walk now and then.
51004|オルゴール~Music box|16|300|67841|0|0|2|4|4|0|さわると踊りだす。~Dances when touched.
51030|樫のチェスト~Oak chest|30|400|133377|0|0|2|30|30|0|倉庫につながっている。~Opens your storage.
51040|小さな家~Small house|50|900|264452|0|786440|3|40|40|0|中に入れる。~You can go in.
51051|ペットの家~Pet house|51|900|264452|0|0|3|51|51|0|ペットが暮らす。~Pets live in it.
51052|トレーニングハウス~Training house|52|900|264452|0|0|3|52|52|0|中でペットがきたえられる。~Pets train in it.
51061|しっくいの壁~Plaster wall|61|80|198913|0|0|3|61|61|0|部屋を仕切る。~Divides a room.
51063|かしの扉~Oak door|63|80|133377|0|0|3|63|63|0|さわると開く。~Opens when touched.
51064|赤い窓~Red window|64|80|65537|0|0|3|64|64|0|壁にかける。~Hangs on a wall.
51066|じゅうたん~Carpet|66|80|262147|0|0|3|66|66|0|床にしく。~Lies on the floor.
57639|貯金箱~Money box|53|0|67841|0|0|2|53|53|0|お金を預けておける。~Keeps your money.
57640|金の貯金箱~Golden money box|53|0|67841|0|0|2|54|54|0|手数料がかからない。~Takes no fee.)");

/// The same things as they lie in the bag.
const auto things = masterRows("ItemMaster",
                               R"(ItemID|Name|Type|Mode|Comment
11759|マネーチケット~Money ticket|1|64|10億sの価値がある。~Worth 1,000,000,000s.
51030|樫のチェスト~Oak chest|2|64|島に置ける。~For the island.
51001|木のベンチ~Wooden bench|2|64|島に置ける。~For the island.
51002|石の橋~Stone bridge|2|64|島に置ける。~For the island.
51003|もこもこ羊~Woolly sheep|2|64|島に置ける。~For the island.
51004|オルゴール~Music box|2|64|島に置ける。~For the island.
51040|小さな家~Small house|2|64|島に置ける。~For the island.
51061|しっくいの壁~Plaster wall|2|64|家の中に置ける。~For the house.
51063|かしの扉~Oak door|2|64|家の中に置ける。~For the house.
51064|赤い窓~Red window|2|64|壁にかけられる。~Can hang on a wall.
51066|じゅうたん~Carpet|2|64|家の中に敷ける。~For the floor of a house.)");

// A call of its own, yet the row lands in the same ItemMaster, for tableOf joins the pieces by
// table name. Columns left out here, such as BuyPrice, become 0.
const auto expansion = masterRows("ItemMaster",
                                  R"(ItemID|Name|Type|Mode|Comment
210574|貯金箱拡張チケット~Money box extension|10|64|貯金箱が大きくなる。~Makes the money box larger.)");

// These lines go to the Game file, those of the chests to the Client file, so the two calls can't
// be merged. islandPackNum is a number among switches.
const auto islands = settingLines(SettingsFile::Game,
                                  "isUseStartIsland=1\n"
                                  "isUseIslandObjectTypeFilter=1\n"
                                  "isUseIslandHouse=1\n"
                                  "isUseSettingSaveCameraPosition=1\n"
                                  "islandPackNum=33");

const auto chests = settingLines(SettingsFile::Client,
                                 "isIslandMenusubFlg_B=1\n"
                                 "isCelestialSphereObjNotMove=1");

/// By what lists of things can be narrowed down.
const auto thingTypes = archives<[](const Keys&) {
  // The type is written out because a lambda can't deduce its return type from bare braces. A
  // heading ends in a colon and the ItemIDs of its group follow, one a line: the bench under desk,
  // the sheep under animal. The bridge 51002 is in neither group.
  return Archives{
      {"land/land_obj_type.zip",
       {{"land_obj_type.dat", toShiftJis("land_obj_desk:\n51001\nland_obj_animal:\n51003\n")}}}};
}>();

// Only a header, which makes a table without rows.
const auto sealIslandItem = masterRows("SealIslandItem", "ItemID");

}  // namespace
}  // namespace morva::sample
