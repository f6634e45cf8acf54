// What craftspeople make of what.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto productionGoods = masterRows("ProductionGoods", R"(RecipeIndex|ItemId
1|1)");

const auto productionMaterial = masterRows("ProductionMaterial", R"(RecipeIndex|ItemId|ItemNum
1|2|2)");

const auto productionSkill = masterRows("ProductionSkill", R"(RecipeIndex|Technic|Level|Grade|SortID
1|1|1|0|1)");

const auto productionType =
    masterRows("ProductionType", R"(RecipeIndex|MultiFlag|Type|Difficulty|Success
1|1|0|10|90)");

const auto sealProduction = masterRows("SealProduction", "RecipeIndex");

}  // namespace
}  // namespace morva::sample
