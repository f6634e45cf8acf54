/*
 * Checks how settings are read from text and how preferences last in a JSON file in the data
 * folder. Resetting the globals plays the restart of the process: unsaved values must be written
 * by then, and the next access reads the file anew. The later tests put a directory or broken text
 * in the place of that file and check what is kept.
 */
#include "engine/settings/settings.h"

#include "engine/base/global.h"
#include "engine/files/folder.h"
#include "engine/settings/preferences.h"

namespace morva {
namespace {

TEST(Settings, areLinesOfKeyAndValue) {
  Settings settings;
  // Only the first equals sign divides, spaces around both parts are dropped, and the later of two
  // equal keys wins. A number too large for its type, or no number at all, gives the fallback.
  settings.read("# hosts\r\nHOST = a=b \r\nPORT=7001\nPORT=7002\n\nnothing\nBIG=99999999999");
  EXPECT_EQ(settings.text("HOST"), "a=b");
  EXPECT_EQ(settings.number("PORT"), 7002);
  EXPECT_EQ(settings.number("BIG", 5), 5);
  EXPECT_EQ(settings.number("HOST", 5), 5);
  EXPECT_THROW(settings.needed("nothing"), std::runtime_error);
}

TEST(Preferences, outliveTheProcess) {
  preferences().set("volume", 50);
  preferences().set("scale", 1.0f);
  preferences().set("token", "\xE3\x81\x82 \"quoted\"");
  preferences().set("gone", 1);
  preferences().remove("gone");
  resetGlobals();
  EXPECT_EQ(preferences().get("volume", 7), 50);
  // A whole value such as 1.0 may look like an integer in JSON, but must still answer a request
  // for a float.
  EXPECT_EQ(preferences().get("scale", 0.5f), 1.0f);
  EXPECT_EQ(preferences().get("token", ""), "\xE3\x81\x82 \"quoted\"");
  EXPECT_FALSE(preferences().has("gone"));
  // A value stored as another type counts as absent and gives the fallback.
  EXPECT_EQ(preferences().get("volume", "another kind"), "another kind");

  auto rights = std::filesystem::status(dataFolder().path("preferences.json")).permissions();
  // The mask covers the rights of group and others; only the owner may have access.
  EXPECT_EQ(int(rights) & 0077, 0);
}

TEST(Preferences, theLastOfManySavesCounts) {
  for (int value = 1; value <= 50; ++value) {
    preferences().set("VOLUME", value);
    preferences().save();
  }
  resetGlobals();
  EXPECT_EQ(preferences().get("VOLUME", 0), 50);
}

TEST(Preferences, aFailedSaveIsTriedAgain) {
  preferences().set("volume", 8);
  auto inTheWay = dataFolder().path("preferences.json");
  // A directory with the file's name makes the save fail. The value must stay marked as unsaved,
  // so that the reset writes it once the directory is gone.
  std::filesystem::create_directory(inTheWay);
  EXPECT_NO_THROW(preferences().save());
  std::filesystem::remove(inTheWay);
  resetGlobals();
  EXPECT_EQ(preferences().get("volume", 7), 8);
}

TEST(Preferences, aFileThatCannotBeReadCountsAsNone) {
  ExpectError error("preferences.json can't be read");
  std::filesystem::create_directory(dataFolder().path("preferences.json"));
  EXPECT_EQ(preferences().get("volume", 7), 7);
}

TEST(Preferences, aDamagedFileCostsTheLastSaveAlone) {
  // The second save keeps the first as the previous state. With the newest file broken, 5 is read
  // and 6 is lost.
  for (int volume : {5, 6}) {
    preferences().set("volume", volume);
    preferences().saveNow();
  }
  const std::string damaged = "{\"volume\": 7";
  dataFolder().writeText("preferences.json", damaged);
  ExpectError error("preferences.json can't be read");
  for (const char* when : {"damaged", "missing"}) {  // it has been set aside by then
    resetGlobals();
    EXPECT_EQ(preferences().get("volume", 0), 5) << when;
  }
  EXPECT_EQ(dataFolder().readText("preferences.damaged.json"), damaged);
  preferences().set("volume", 8);
  resetGlobals();
  EXPECT_EQ(preferences().get("volume", 0), 8);
}

TEST(Preferences, whatIsClearedStandsInNoFile) {
  // Two saves, so that a token also stands in the copy of the previous state. With the damaged
  // file below, clearing has three places to empty.
  for (const char* token : {"first", "second"}) {
    preferences().set("token", std::string(token));
    preferences().saveNow();
  }
  dataFolder().writeText("preferences.damaged.json", "{\"token\": \"second\"");
  preferences().clear();
  preferences().set("volume", 5);
  preferences().saveNow();
  for (const auto& file : std::filesystem::directory_iterator(dataFolder().root()))
    if (file.is_regular_file())
      EXPECT_EQ(dataFolder().readText(file.path().filename().string()).find("token"),
                std::string::npos)
          << file.path();
}

}  // namespace
}  // namespace morva
