// What a player tells familiars to do.
#include "battle/familiar_ai.h"

#include "foundation/character_file.h"
#include "state/avatar.h"
#include "state/customer.h"

namespace morva {
namespace {

using namespace FamiliarData;
// Checks that rules for familiars are kept per character and skill, survive a change of character,
// and are read from a settings file line by line. The fixture switches characters by setting both
// name and uuid, and the tests then ask for the list anew.
constexpr int32 kWolf = 7398, kKnight = 7399;

struct FamiliarRules : testing::Test {
  FamiliarRules() { play("Mira", 1001); }
  static void play(const std::string& name, int32 uuid) {
    customer().part<MorvaAvatar>().figure->name = name;
    customer().loginAvatarUuid = uuid;
  }
};

TEST_F(FamiliarRules, outliveTheGameForEachCharacter) {
  auto rules = familiarAIData().getFamiliarAIList(kWolf, true);
  // The former first rule moves to place 1 and the new one takes place 0. Its comma and line break
  // would split the stored line, so each comes back as a space: two after "heal".
  rules[1] = std::exchange(
      rules[0], {"heal, when\nit hurts", {IF_PLAYER, CONDITION_HP_UNDER_10, TARGET_PLAYER, 4}});
  rules[2].parts[0] = IF_MYSELF;  // not finished
  familiarAIData().setFamiliarAIList(kWolf, rules);

  play("Tobin", 1002);
  EXPECT_EQ(familiarAIData().getFamiliarAIList(kWolf, true)[0].at(Part::Action), ACTION_ATTACK);
  familiarAIData().setFamiliarAIList(kKnight, {});

  play("Mira", 1001);
  const auto& again = familiarAIData().getFamiliarAIList(kWolf, true);
  EXPECT_EQ(again[0].name, "heal  when it hurts");
  EXPECT_EQ(again[0].at(Part::Action), 4);
  EXPECT_EQ(again[1].at(Part::ActionTarget), TARGET_ENEMY);
  EXPECT_FALSE(again[2].isValidityAI());
}

TEST_F(FamiliarRules, readOnlyWhatIsARule) {
  writeMySettingFile(
      "FamiliarAI",
      {
          "7399,0,fine,TARGET_MYSELF,CONDITION_FAR,TARGET_ENEMY,ACTION_WAIT",
          "7399,1,by number,1,17,5,7",
          "7399,2,no such number,1,18,5,7",
          "7399,2,no such word,TARGET_MYSELF,CONDITION_WEST,TARGET_ENEMY,ACTION_WAIT",
          "7399,6,no such place,1,1,1,1",
          "7399,3,a,comma,1,1,1,1",
          "x,3,no skill,1,1,1,1",
      },
      {"Mira"});
  // Six entries, places 0 to 5, so place 6 is dropped. Parts may be words or numbers, and a
  // condition of 17 is still valid where 18 is not.
  std::string read;
  for (const auto& rule : familiarAIData().getFamiliarAIList(kKnight, true))
    read += rule.isValidityAI() ? rule.name + ';' : "-;";
  EXPECT_EQ(read, "fine;by number;-;-;-;-;");
}

}  // namespace
}  // namespace morva
