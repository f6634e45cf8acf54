// Into whom a character can turn.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

const auto transformItemMaster = masterRows(
    "TransformItemMaster", R"(TransformItemID|Rank|InitialMoveSpeed|NextRankTransformItemID
1|1|10|0)");

const auto transformItemRankMaster = masterRows("TransformItemRankMaster", R"(Rank|MaxMoveSpeed
1|20)");

}  // namespace
}  // namespace morva::sample
