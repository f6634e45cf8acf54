// What can be sown on the islands, and what it bears.
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/plants.h"

namespace morva::sample {
namespace {

const auto archiveOfPlants =
    archives<[](const Keys&) { return Archives{{"land/pack_33.zip", plants()}}; }>();

const auto planters = masterRows("IslandItemMaster",
                                 R"(ItemID|Name|Type|BuyPrice|Attack|Level|Model|Texture|Comment
55056|プランター|40|300|67841|33|1|1|種をまいて育てる。)");

const auto seeds = masterRows("ItemMaster",
                              R"(ItemID|Name|Type|SellPrice|Range|Mode|Comment
9511|オレンジの種|2|2|16777216|64|木になって、何度も実る。
9512|ハーブの種|2|2|16777216|64|すぐに育つ。
9513|たいひ|2|1|256|64|どんな種にも合う肥料。
9521|オレンジ|0|8|0|64|島で育てたオレンジ。
9522|ハーブ|0|5|0|64|島で育てたハーブ。
55056|プランター|2|0|0|64|島に置いて種をまく。)");

}  // namespace
}  // namespace morva::sample
