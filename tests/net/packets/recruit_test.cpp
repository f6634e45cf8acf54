/*
 * Checks how typed text becomes an SQL LIKE pattern: wildcards and backslashes are escaped, and
 * false puts a % at both ends.
 */
#include "net/packets/recruit.h"

namespace morva {
namespace {

TEST(Recruit, looksForAGuildsNameAsItIsTyped) {
  // Nothing typed finds every name, even with true.
  EXPECT_EQ(guildNamePattern("", true), "%");
  EXPECT_EQ(guildNamePattern("", false), "%");
  EXPECT_EQ(guildNamePattern("a_b%", false), R"(%a\_b\%%)");
  EXPECT_EQ(guildNamePattern(R"(a\%)", true), R"(a\\\%)");
}

}  // namespace
}  // namespace morva
