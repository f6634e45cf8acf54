// A name that no picture has shows only as a gap, so that somebody has to look for it.
#include "ui/icons.h"

#include "engine/ui/sprite.h"
#include "state/master/item_display.h"
#include "ui/menu_rows.h"

namespace morva {
namespace {

// Uses EXPECT and not ASSERT, so one run goes on past a missing picture and lists the others too.
// The name or number after each check tells which one to look for.
TEST(Icons, everyNamedPictureIsThere) {
  // Rows without an icon have a null name and are skipped.
  for (int32 id : allMenuRows())
    if (const char* name = menuRow(id)->icon) EXPECT_TRUE(icon(name)) << name;
  // Ailments count from 1 and 12 is included, while the online statuses below start at 0.
  for (int32 kind = 1; kind <= 12; ++kind) EXPECT_TRUE(ailmentIcon(kind)) << kind;
  for (int32 status = 0; status <= 7; ++status) EXPECT_TRUE(onlineStatusIcon(status)) << status;
  // Stops before ISLAND_OBJECT itself. Each id below it needs an entry of its own, because the
  // result is used without a check for null.
  for (int32 id = 0; id < ItemDisplayType::ISLAND_OBJECT; ++id)
    EXPECT_TRUE(icon(ItemDisplayType::findByDisplayTypeId(id)->icon)) << id;
  // These names are checked because they are written here, not because a table leads to them. A
  // name that is used elsewhere as plain text has to be added by hand to be covered.
  for (const char* name : {"40",
                           "41",
                           "49",
                           "07",
                           "08",
                           "11",
                           "33",
                           "kiri0",
                           "kiri4",
                           "110",
                           "104",
                           "105",
                           "106",
                           "107",
                           "108",
                           "109",
                           "162",
                           "118",
                           "119",
                           "120",
                           "system_0",
                           "101",
                           "102",
                           "103",
                           "148",
                           "158",
                           "159",
                           "7358",
                           "160",
                           "163",
                           "pet_on_off",
                           "pet_kirikae",
                           "pet_meirei",
                           "next_foe",
                           "island_1",
                           "island_4",
                           "island_12",
                           "island_15",
                           "island_16",
                           "island_17",
                           "icon_check0",
                           "guild_2",
                           "guild_3",
                           "guild_4",
                           "mail_open",
                           "mail_normal",
                           "mail_item_0",
                           "mail_item_1",
                           "icon_kanyu_0",
                           "icon_kanyu_1",
                           "guildboard_message",
                           "guildboard_edit",
                           "online_status_shortcut_order",
                           "online_status_party",
                           "157"})
    EXPECT_TRUE(icon(name)) << name;
}

// Covers the choice of a picture by number, where an id without a picture of its own must still
// show something.
TEST(Icons, aSkillWithoutOneOfItsOwnShowsABlow) {
  // The picture "40" stands in for a skill that has none. The test above makes sure that it
  // exists, so this can't hold merely because both sides are empty.
  EXPECT_EQ(skillIcon(7999), icon("40"));
  // A skill with its own picture must not fall back to the common one.
  EXPECT_NE(skillIcon(5002), icon("40"));
  // Pieces of equipment are matched by kind with a fixed picture: 131 shows "115" and 20 shows
  // "11".
  EXPECT_EQ(equipmentIcon(131), icon("115"));
  EXPECT_EQ(equipmentIcon(20), icon("11"));
}

}  // namespace
}  // namespace morva
