/*
 * Tries which names the data folder takes as paths, and what it holds after writes, appends,
 * removals and a write that was broken off.
 */
#include "engine/files/folder.h"

namespace morva {
namespace {

TEST(Folder, namesFromOutsideCannotLeadOutOfIt) {
  const auto& data = dataFolder();
  for (const char* name : {"../x", "a/../../x", "..", "a/..", "//etc/passwd", "C:\\x", "a//b"})
    EXPECT_THROW(data.path(name), DataError) << name;
  // The length is given because a plain string would end at the null byte and leave the valid name
  // "a".
  EXPECT_THROW(data.path(std::string_view("a\0b", 3)), DataError);
  EXPECT_EQ(data.path("/etc/passwd"), data.root() / "etc/passwd");
  EXPECT_THROW(data.remove("."), DataError);
  EXPECT_EQ(data.path(data.root().string() + "/land/objTmp"), data.path("land/objTmp"));
}

TEST(Folder, aFileIsReplacedWholeOrNotAtAll) {
  const auto& data = dataFolder();
  data.writeText("a/b.txt", "old");
  {
    // Leaves its block without being completed, so the old text must survive.
    NewFile cut(data.path("a/b.txt"));
    cut.write(Bytes{1, 2});
  }
  EXPECT_EQ(data.readText("a/b.txt"), "old");
  data.writeText("a/b.txt", "new");
  EXPECT_EQ(data.readText("a/b.txt"), "new");
  // The broken-off write must leave no second file behind either.
  EXPECT_THAT(data.list("a"), testing::ElementsAre("b.txt"));
  EXPECT_THROW(data.read("a"), std::system_error) << "a folder";
  EXPECT_TRUE(data.remove("a"));
  EXPECT_FALSE(data.has("a/b.txt"));
  EXPECT_THROW(data.read("a/b.txt"), std::system_error);
}

TEST(Folder, aFileGrowsAtItsEnd) {
  const auto& data = dataFolder();
  for (auto* text : {"a\n", "b\n"}) data.appendText("logs/a.txt", text);
  EXPECT_EQ(data.readText("logs/a.txt"), "a\nb\n");
  EXPECT_THROW(data.appendText("logs", "a folder"), std::system_error);
}

}  // namespace
}  // namespace morva
