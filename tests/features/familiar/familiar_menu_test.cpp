// A player drills a familiar.
#include "battle/familiar_ai.h"
#include "tests/in_game.h"
#include "tests/no_room.h"

namespace morva {
namespace {

using namespace FamiliarData;

struct FamiliarMenu : InGame {
  static constexpr int32 kWolf = 7398;
  // One entry for each slot, in order: the name of a valid rule, otherwise a dash. So the string
  // shows where a rule lies as well as that it exists.
  static std::string rules() {
    std::string all;
    for (const auto& rule : familiarAIData().getFamiliarAIList(kWolf, false))
      all += rule.isValidityAI() ? rule.name + ';' : "-;";
    return all;
  }
};

TEST_F(FamiliarMenu, movesMakesAndRemovesRules) {
  open("UI_Menu_FamiliarInstructions", "Mira");
  tap("子オオカミ");
  ASSERT_TRUE(shows("近くの敵を攻撃"));
  // The first tap takes the rule up from place 0 and the second puts it down at 2, hence the two
  // dashes before its name.
  tapIn(0, "move");
  tapIn(2, "move");
  EXPECT_EQ(rules(), "-;-;近くの敵を攻撃;-;-;-;");

  tap("未登録", "未登録", "編集", "だれの条件", "召喚者");
  tap("save");
  EXPECT_EQ(rules(), "-;-;近くの敵を攻撃;-;-;-;") << "half a rule isn't kept";
  tap("条件", "HPが10%未満", "だれに", "1体目", "行動", "近づく", "save");
  ASSERT_TRUE(until([] { return !sees("だれの条件") && sees("移動"); }, 5));
  EXPECT_THAT(rules(), testing::EndsWith("近くの敵を攻撃;-;-;指示6;"));

  {
    // Lives until the end of the block: the same removal fails within it and succeeds after it.
    const NoRoom full("FamiliarAI");
    tap("近くの敵を攻撃", "近くの敵を攻撃", "削除", "はい");
    ASSERT_TRUE(shows(NoRoom::kSaid));
    EXPECT_THAT(rules(), testing::EndsWith("近くの敵を攻撃;-;-;指示6;"));
    tap("OK");
  }
  tap("近くの敵を攻撃", "削除", "はい");
  EXPECT_TRUE(until([] { return rules() == "-;-;-;-;-;指示6;"; }, 5));
}

}  // namespace
}  // namespace morva
