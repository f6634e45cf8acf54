// What can be sown on the islands, and what it bears.
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/plants.h"

namespace morva::sample {
namespace {

const auto archiveOfPlants =
    archives<[](const Keys&) { return Archives{{"land/pack_33.zip", plants()}}; }>();

const auto planters = masterRows("IslandItemMaster",
                                 R"(ItemID|Name|Type|BuyPrice|Attack|Level|Model|Texture|Comment
55056|プランター~Planter|40|300|67841|33|1|1|種をまいて育てる。~Sow, and watch it grow.)");

// A range as food has it makes both food and fertiliser of a thing. Compost has none: the game
// knows it by its number.
const auto seeds = masterRows("ItemMaster",
                              R"(ItemID|Name|Type|SellPrice|Range|Mode|Comment
9511|オレンジの種~Orange seed|2|2|16777216|64|木になって、何度も実る。~Becomes a tree that bears again and again.
9512|ハーブの種~Herb seed|2|2|16777216|64|すぐに育つ。~Grows quickly.
9306|たいひ~Compost|2|1|0|64|どんな種にも合う肥料。~Good for all seeds.
9521|オレンジ~Orange|0|8|256|64|島で育てたオレンジ。~An orange grown on the island.
9522|ハーブ~Garden herb|0|5|0|64|島で育てたハーブ。~A herb grown on the island.
55056|プランター~Planter|2|0|0|64|島に置いて種をまく。~Put it on the island, and sow.)");

}  // namespace
}  // namespace morva::sample
