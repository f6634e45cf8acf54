// The list of what a player has been asked to do.
#include "net/packets/script.h"
#include "script/quest/quest_manager.h"
#include "state/customer.h"
#include "state/guild_quest.h"
#include "state/mission.h"
#include "tests/scenes/in_game.h"

namespace morva {
namespace {

struct QuestList : InGame {
  void SetUp() override { open("UI_Menu_MissionAndQuestList", "Tobin"); }
  // A count other than zero becomes true, so one such message among many is enough.
  static bool heard(const std::vector<uint16>& messages) {
    return std::ranges::count(messages, PI_QuestGiveup);
  }
};

TEST_F(QuestList, tellsWhatIsToBeDone) {
  ASSERT_TRUE(shows("畑を守れ", 5));
  EXPECT_FALSE(sees("あきらめる")) << "nothing is chosen yet";
  tap("はじめの一歩");
  EXPECT_TRUE(shows("話しかけてみよう。", 5) && !sees("あきらめる")) << "missions stay";
  tap("畑を守れ");
  EXPECT_TRUE(shows("ころころ茸", 5) && sees("0/3") && sees("あきらめる"));
  // One defeat moves the counter on the open page from 0/3 to 1/3 without another tap.
  QuestManager::Instance()->countDefeat("ころころ茸", "ころころ茸");
  frames(2);
  EXPECT_TRUE(sees("1/3"));
  tap("guilds");
  frames(2);
  EXPECT_FALSE(sees("畑を守れ"));
}

TEST_F(QuestList, tellsMembersWhatTheirGuildIsToDo) {
  tap("guilds");
  EXPECT_TRUE(shows("ギルドに加入していません。", 5));
  world.obey("guildjoin Ada");
  ASSERT_TRUE(until([] { return !customer().part<GuildQuests>().all.empty(); }, 5));
  customer().raise(CHANGE_FLAG::ITEM);
  tap("きのこ狩り(20P)");
  EXPECT_TRUE(shows("0/5", 5) && !sees("あきらめる"));
}

TEST_F(QuestList, letsPlayersGiveUpTheQuestThatTheyWereAskedAbout) {
  tap("畑を守れ", "giveUp");
  ASSERT_TRUE(shows("はい", 5));
  // Drops what the server heard before the answer, so that the check below counts only what is
  // sent after "いいえ".
  world.willow.takeHeard();
  tap("いいえ");
  frames(10);
  EXPECT_FALSE(heard(world.willow.takeHeard()));

  tap("giveUp");
  ASSERT_TRUE(shows("はい", 5));
  // Meanwhile the other one takes its place
  auto& missions = customer().part<Missions>().list.array;
  // The question was opened for 畑を守れ. With the two missions exchanged beneath it, an answer that
  // went by the place in the list would give up the other one.
  std::swap(missions[1], missions[2]);
  customer().raise(CHANGE_FLAG::EVENT);
  frames(10);
  tap("はい");
  EXPECT_TRUE(until([] { return !sees("畑を守れ"); }, 5));
  // The other mission must still stand in the list, and nothing may be chosen in place of the one
  // that is gone.
  EXPECT_TRUE(sees("薬師のたのみ") && !sees("あきらめる"));
}

}  // namespace
}  // namespace morva
