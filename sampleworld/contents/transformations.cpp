// Into whom a character can turn.
#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {
namespace {

const auto transformItemMaster = masterRows(
    "TransformItemMaster", R"(TransformItemID|Rank|InitialMoveSpeed|NextRankTransformItemID
1|1|10|0)");

const auto transformItemRankMaster = masterRows("TransformItemRankMaster", R"(Rank|MaxMoveSpeed
1|20)");

/// As a player leads it, it has other motions than a monster: it stands, walks, sets off, stops and
/// appears.
Creature ledMushroom() {
  Creature creature = mushroom();
  creature.attack = creature.stand;
  creature.stand = {{0, stretched(1)}, {3, stretched(.7f)}, {5, stretched(.84f)}};
  creature.death = {
      {0, stretched(.84f)}, {2, stretched(1.2f)}, {4, stretched(.9f)}, {6, stretched(1)}};
  creature.special = {{0, stretched(.5f)},
                      {5, stretched(1.4f, {0, .4f, 0})},
                      {9, stretched(.8f)},
                      {12, stretched(1)}};
  return creature;
}

/// As a shortcut shows it.
Bytes mushroomIcon() {
  return painted(32, 32, [](int x, int y) {
    const float across = float(x) - 15.5f, down = float(y) - 17;
    const bool isCap = down < 0 && across * across / 196 + down * down / 196 < 1;
    const bool isDot =
        std::hypot(across - 6, down + 5) < 2.5f || std::hypot(across + 5, down + 7) < 3;
    const bool isStem = down >= 0 && down < 11 && std::abs(across) < 5;
    if (!isCap && !isStem) return Color{0, 0, 0, 0};
    return Color::argb(isStem || isDot ? 0xFFFFF3DC : 0xFFD2453C);
  });
}

/// An item turns into a mushroom.
Archives transformModels(const Keys& keys) {
  const auto hidden = [&](const char* text) { return scrambled(text, keys.scramble); };
  return {
      {"transform/transform_icon.zip", {{"transform_shortcuticon_1.png", mushroomIcon()}}},
      {"transform/transform_setting.zip", {{"transform_model_master.bin", hidden("1,1\n")}}},
      {"transform/transform_model_1.zip",
       {{"transform_model_1.d4d", ledMushroom().file()},
        {"transform_model_1.bin", hidden("1,1,1,1,0\n2\n3\n4\n0\n20\n0,0,0\n")}}},
  };
}
const auto transformArchives = archives<transformModels>();

}  // namespace
}  // namespace morva::sample
