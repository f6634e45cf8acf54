// What craftspeople make of what.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Five recipes split over tables joined by RecipeIndex: goods, materials, skills and odds. A
// recipe needs its row in each of these four.
const auto productionGoods = masterRows("ProductionGoods", R"(RecipeIndex|ItemId
1|1
2|3102
3|4001
4|5001
5|9001)");

// One row per material: recipe 2 turns one 3101 and one 2 into a 3102.
const auto productionMaterial = masterRows("ProductionMaterial", R"(RecipeIndex|ItemId|ItemNum
1|2|2
2|3101|1
2|2|1
3|4001|1
3|11|2
4|13|5
5|1|2)");

const auto productionSkill = masterRows("ProductionSkill", R"(RecipeIndex|Technic|Level|Grade|SortID
1|5|1|0|1
2|3|4|0|1
2|1|2|1|2
3|1|1|0|1
4|2|1|0|1
5|6|1|0|1)");

const auto productionType =
    masterRows("ProductionType", R"(RecipeIndex|MultiFlag|Type|Difficulty|Success
1|1|0|1|90
2|1|0|3|90
3|0|1|2|90
4|1|0|1|90
5|1|0|1|90)");

const auto sealProduction = masterRows("SealProduction", "RecipeIndex");

}  // namespace
}  // namespace morva::sample
