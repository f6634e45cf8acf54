// Into whom a character can turn.
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {
namespace {

const auto transformItemMaster = masterRows(
    "TransformItemMaster", R"(TransformItemID|Rank|InitialMoveSpeed|NextRankTransformItemID
1|1|10|0)");

const auto transformItemRankMaster = masterRows("TransformItemRankMaster", R"(Rank|MaxMoveSpeed
1|20)");

/// An item turns into a mushroom.
Archives transformModels(const Keys& keys) {
  const auto hidden = [&](const char* text) { return scrambled(text, keys.scramble); };
  return {
      {"transform/transform_setting.zip", {{"transform_model_master.bin", hidden("1,1\n")}}},
      {"transform/transform_model_1.zip",
       {{"transform_model_1.d4d", mushroom().file()},
        {"transform_model_1.bin", hidden("1,1,1,1,2\n-1\n-1\n-1\n0\n20\n0,0,0\n")}}},
  };
}
const auto transformArchives = archives<transformModels>();

}  // namespace
}  // namespace morva::sample
