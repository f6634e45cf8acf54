// Who wants something done, and what they want and give.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Rows for four people who stand in three areas, for their names and for four items. AreaID and
// MonsterID together tell people apart, since 21 occurs in each of the areas.
const auto people = masterRows("Monster", R"(AreaID|MonsterID|Name|Model
260|21|農夫~Farmer|906
300|21|木こり~Woodcutter|909
400|21|薬師~Healer|907
400|22|灯守り~Lamplighter|908)");

// The same four as above; JName repeats the part before the ~ in Name letter for letter.
const auto names = masterRows("NPCName", R"(JName|EName|THName
農夫|Farmer|ชาวนา
木こり|Woodcutter|คนตัดไม้
薬師|Healer|หมอยา
灯守り|Lamplighter|คนเฝ้าตะเกียง)");

const auto things = masterRows(
    "ItemMaster", R"(ItemID|Name|Type|SellPrice|Attack|Slot|Level|Model|Texture|Mode|Comment
31|もみの樹脂~Fir resin|2|0|0|0|1|0|0|64|よく燃え、いい香りがする。~It burns well, and smells even better.
32|迷宮の火種~Old spark|2|0|0|0|1|0|0|64|小さいのに、けっして消えない。~As small as it is, it never goes out.
4011|灯守りの剣~Lamplighter's sword|19|400|30|2|8|2|2|0|刃が夜にほのかに光る。~Its blade glows at night.
8210|巨岩のかけら~Piece of the colossus|1|5000|0|0|0|0|0|64|まだ温かい。~It is still warm.)");

}  // namespace
}  // namespace morva::sample
