/*
 * Feeds messages to a TextLog, lets its time pass in steps of 100 and compares which lines came
 * out at which step. SetLog and AddLogAddWait put lines in a queue, pass moves those that are due
 * to the visible list, and ticks writes down the growth of that list as a string. Other tests
 * cover line breaks, filters, and what is kept when the log is full or disposed.
 */
#include "ui/log/text_log.h"

#include <gmock/gmock.h>

#include "bridge/options.h"
#include "foundation/text.h"
#include "state/customer.h"
#include "tests/foundation/frames.h"
#include "ui/log/log_lines.h"

namespace morva {
namespace {

struct TextLogTest : Frames {
  TextLog log;
  /// The text of each tick that brought lines: "10: a b".
  std::string ticks(int count) {
    std::string told;
    for (int tick = 1; tick <= count; ++tick) {
      const size_t before = log.GetLogList().size();
      log.pass(100);
      // Ticks are numbered from 1 in each call, and those after which the list is as long as
      // before are left out.
      if (log.GetLogList().size() == before) continue;
      told += fmt::format("{}:", tick);
      for (size_t i = before; i < log.GetLogList().size(); ++i)
        told += " " + log.GetLogList()[i].m_str;
      told += "; ";
    }
    return told;
  }
};

TEST_F(TextLogTest, linesWaitTheirTimeAndHoldBackThoseBehind) {
  log.SetLog(MSG_ERROR, "a");
  // Without a wait of its own a line takes ten ticks of 100, that is 1000.
  EXPECT_EQ(ticks(12), "10: a; ");
  log.SetLog(MSG_BLOG, "late", 500);
  log.SetLog(MSG_BLOG, "behind");
  log.SetLog(MSG_GM, "all", 0, {1, "GM"});
  EXPECT_EQ(log.GetLogList().back().m_str, ":all") << "a game master waits for nobody";
  // "late" is due at 1000 + 500, tick 15. "behind" would be due at 10 but keeps its place in the
  // queue and follows one tick later.
  EXPECT_EQ(ticks(20), "15: late; 16: behind; ");
  log.AddLogAddWait(MSG_ITEM, "found", 500);
  // The same 500 led to tick 15 with SetLog; here the line comes ten ticks later.
  EXPECT_EQ(ticks(30), "25: found; ");
}

TEST_F(TextLogTest, aGameMastersLinesAllHaveTheSameColour) {
  std::string whole;
  for (int i = 0; i < 20; ++i) whole += "長い話";
  log.SetLog(MSG_SAY, whole, 0, {1, "[GM]Tobin"});
  ticks(20);
  ASSERT_GT(log.GetLogList().size(), 1u);
  for (const auto& line : log.GetLogList()) EXPECT_EQ(line.GetColor(), 0xFFFFAAFF);
}

TEST_F(TextLogTest, aCrowdLeavesByTenths) {
  for (int i = 0; i < 25; ++i) log.SetLog(MSG_INFO, std::to_string(i % 10), 0);
  // A tenth of those waiting leaves per tick, rounded up: 25 give 3, the remaining 22 give 3, and
  // 19 give 2.
  EXPECT_EQ(ticks(12), "10: 0 1 2; 11: 3 4 5; 12: 6 7; ");
}

TEST_F(TextLogTest, aWhisperOutlastsACrowd) {
  const auto count = [&](int32 type) {
    return std::ranges::count(log.GetLogList(), type, &TextLogData::m_type);
  };
  const auto hear = [&](int32 type, int lines) {
    for (int i = 0; i < lines; ++i) log.SetLog(type, "psst", 0, {1, "Ada"});
    // Leaving by tenths, 300 lines are through after some fifty ticks, so nothing is left waiting
    // when the lines are counted.
    ticks(100);
  };
  hear(MSG_TELL, 1);
  hear(MSG_SAY, 300);
  EXPECT_EQ(count(MSG_TELL), 1);
  hear(MSG_TELL, 300);
  EXPECT_EQ(count(MSG_TELL), 200) << "a long talk displaces what is older";
  hear(MSG_SAY, 300);
  // Newer talk may push whispers out, but only down to 50 of the 200.
  EXPECT_EQ(count(MSG_TELL), 50);
}

TEST_F(TextLogTest, linesBreakBetweenTheLastWordsThatFit) {
  const std::string words = "I sell a sword and/or two very nice shields! Who wants them now?";
  // As people of the story say it, and as players type it
  for (const auto& text : {words + " " + words, replaced(words + " " + words, " ", "\u00A0")}) {
    const auto lines = cutLogLines("Ada Lee", ":" + text, true);
    ASSERT_EQ(lines.size(), 3u);
    for (size_t i = 0; i < 2; ++i) EXPECT_GT(lines[i].size(), 40u) << lines[i];
    // Each break swallows exactly one space, and non-breaking spaces come out as ordinary ones, so
    // joining the lines restores the sentence.
    EXPECT_EQ(fmt::format("{}", fmt::join(lines, " ")), ":" + words + " " + words);
  }
  // A word too long for any line is cut inside instead of being moved whole to the next one.
  EXPECT_GT(cutLogLines("Ada Lee", ":" + std::string(90, 'w'), true)[0].size(), 20u)
      << "it begins beside the name";
}

TEST_F(TextLogTest, whatThePlayerFiltersNeverShows) {
  std::string whole;
  for (int i = 0; i < 60; ++i) whole += "長い話";
  log.isBlocked = [](int32 uuid) { return uuid == 7 || uuid == 9; };
  customer().loginAvatarUuid = 5;  // whose filter it is
  options().ChatFilterFlag = 1 << 1 | 1 << 6;
  log.SetLog(MSG_SAY, whole, 0, {7, "Pest"});
  // Speaker 8 isn't blocked, as his "tell" below shows, so it isn't the speaker that hides this
  // line.
  log.SetLog(MSG_SHOUT, "shout", 0, {8, "Robin"});
  log.SetLog(MSG_BLOG, "blow");
  log.SetLog(MSG_TELL, "news", 0, {9, "Gossip"});
  log.SetLog(MSG_TELL, "tell", 0, {8, "Robin"});
  EXPECT_THAT(ticks(60), testing::HasSubstr(": :tell; "));
  EXPECT_EQ(log.GetLogList().size(), 1) << "not even the later lines of a long message";
}

TEST_F(TextLogTest, aLongMessageFillsSeveralLinesOfWhichTheFirstNamesItsSpeaker) {
  log.SetLog(MSG_SAY, "むかしむかし、あるところにおじいさんとおばあさんがいました。", 0,
             {5, "ミナ"});
  ticks(20);
  auto& lines = log.GetLogList();
  ASSERT_EQ(lines.size(), 2);
  EXPECT_EQ(lines[0].m_playerName + std::to_string(lines[0].m_playerId), "ミナ5");
  // Later lines carry an empty name and the id 0.
  EXPECT_EQ(lines[1].m_playerName + std::to_string(lines[1].m_playerId), "0");
  EXPECT_EQ(lines[0].m_str + lines[1].m_str,
            ":むかしむかし、あるところにおじいさんとおばあさんがいました。");
}

TEST_F(TextLogTest, whatPeopleOfTheStorySayIsCutToTheWindow) {
  log.SetLog(MSG_NPC, "むかしむかし、あるところにおじいさんとおばあさんがいました。");
  EXPECT_EQ(log.GetNpcLogList().size(), 2);
}

TEST_F(TextLogTest, whatWasSaidLastIsReadInTheNextScene) {
  log.SetLog(MSG_INFO, "read");
  ticks(12);
  log.SetLog(MSG_ERROR, "said");
  log.AddLogAddWait(MSG_ITEM, "found", 500);
  log.Dispose();
  EXPECT_TRUE(log.GetLogList().empty());
  // Disposing empties the visible list, so "read" is gone, but lines still waiting survive with
  // their times.
  EXPECT_EQ(ticks(30), "10: said; 25: found; ");
}

TEST_F(TextLogTest, keepsTheNewest200Lines) {
  // The -1000 cancels the usual wait of 1000.
  for (int i = 0; i < 230; ++i) log.SetLog(MSG_INFO, std::to_string(i), -1000);
  ticks(100);
  EXPECT_EQ(log.GetLogList().size(), 200);
  // 230 lines less the 200 that are kept: 0 to 29 were dropped, though the total still counts
  // them.
  EXPECT_EQ(log.GetLogList().front().m_str, "30");
  EXPECT_EQ(log.GetlogListAddTotalCount(), 230);
}

}  // namespace
}  // namespace morva
