// Where islanders sell what they have.
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {
namespace {

// Turns on stall switches in both settings files and provides the stallkeeper: a townsman's model,
// a row as an island item and a row as a thing in the bag.
const auto stalls = settingLines(SettingsFile::Client, "isStallOpen=1\nisSecondVendorSearch=1"),
           market = settingLines(SettingsFile::Game,
                                 "isUseVendorSearchLimit=1\n"
                                 "isUseVendorPayDeposit=1\n"
                                 "isUseStalllMarketDataAndEdit=1\n"
                                 "isUseIslandVendorMoreMoney=1");

const auto look = archives<[](const Keys&) {
  return Archives{{"land/pack_33.zip", {{"pack_33/obj_2.d4d", townsman(Trade::Guide).file()}}}};
}>();

const auto figure = masterRows("IslandItemMaster",
                               R"(ItemID|Name|Type|BuyPrice|Attack|Level|Model|Texture|Comment
55061|売り子~Stallkeeper|31|500|65537|33|2|2|留守のあいだも店番をする。~Minds the stall while you are away.)");

// The second row for 55061, with the same name as in IslandItemMaster but a Type and Comment of
// its own; whoever renumbers one must renumber the other.
const auto figureInBag = masterRows("ItemMaster",
                                    R"(ItemID|Name|Type|Mode|Comment
55061|売り子~Stallkeeper|2|64|島に置くと露店が開ける。~Opens a stall on the island.)");

}  // namespace
}  // namespace morva::sample
