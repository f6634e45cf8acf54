/*
 * Checks how the words already read on guild boards are remembered in one preference string. The
 * player is set before a BoardReadings is made, and new objects show what markRead has stored.
 */
#include "features/guild/board_readings.h"

#include "engine/settings/preferences.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/guild.h"

namespace morva {
namespace {

void playIn(int32 guild, int32 avatar) {
  customer().loginAvatarUuid = avatar;
  customer().part<Guild>().about.guilduuid = guild;
}

TEST(BoardReadings, keepEachGuildsApart) {
  // The second line pairs avatars with guilds: 1 with 112, 2 with 12. "12_timestamps" is also the
  // end of "112_timestamps", so a plain search would find the wrong section.
  preferences().set(
      BoardReadings::SP_KEY_TIMESTAMP_GREAT,
      "I_am_part_of\n1,112,2,12,odd\n112_timestamps\n7,old\n12_timestamps\n7,new,8,a\n");
  playIn(12, 2);
  BoardReadings readings;
  EXPECT_TRUE(readings.isRead(7, "new"));
  EXPECT_FALSE(readings.isRead(7, "newer"));
  EXPECT_FALSE(readings.isRead(9, ""));
  readings.markRead(7, {{7, "newer"}});

  EXPECT_TRUE(BoardReadings().isRead(7, "newer"));
  EXPECT_FALSE(BoardReadings().isRead(8, "a")) << "who has no words there any more";
  playIn(112, 1);
  EXPECT_TRUE(BoardReadings().isRead(7, "old"));
}

TEST(BoardReadings, forgetWhatTheAccountHasLeft) {
  // Avatar 1 is no longer in the account, so its pair and the section of guild 112 vanish with the
  // next markRead.
  customer().part<AccountAvatars>().uuids = {2};
  preferences().set(BoardReadings::SP_KEY_TIMESTAMP_GREAT,
                    "I_am_part_of\n1,112\n112_timestamps\n7,old\n");
  playIn(12, 2);
  BoardReadings().markRead(7, {{7, "x"}});
  EXPECT_EQ(preferences().get(BoardReadings::SP_KEY_TIMESTAMP_GREAT, ""),
            "I_am_part_of\n2,12\n12_timestamps\n7,x\n");
}

}  // namespace
}  // namespace morva
