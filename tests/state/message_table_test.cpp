/*
 * Packs a message file into a locked archive in the data folder and asks for its messages by
 * number.
 */
#include "state/message_table.h"

#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "sampleworld/models/archive.h"

namespace morva {
namespace {

TEST(MessageTable, readsOneMessageALine) {
  // The mark and the blanks around 101 don't matter, its text keeps its leading blank, and the
  // later 101 loses to the first.
  constexpr std::string_view file =
      "\xEF\xBB\xBF 101 , is sealed\r\n0,never\r\n206,a,b\r\nx,y\r\n101,later\r\n\r\n300,last";
  settings().set("ZIP_PASSWORD", "open");
  sample::writeArchive(dataFolder().root() / "bin.zip",
                       {{"bin/Idiom.csv", Bytes(file.begin(), file.end())}}, "open");
  EXPECT_EQ(GetIdiom(IDIOM_ITEM_SEAL), " is sealed");
  EXPECT_EQ(GetIdiom(IDIOM_PARTY_INV), "last");
  for (int32 none : {0, int32(IDIOM_FRIEND_ADDED), int32(IDIOM_NONE)})
    EXPECT_EQ(GetIdiom(none), "") << none;
}

}  // namespace
}  // namespace morva
