/*
 * Checks the numbered text files in which each character keeps its own lines. The first line of a
 * file names the owner, and reading looks for the id, then for the whole name, and makes a new
 * file if neither is found. Writing goes through the same search, so a wrong match would show
 * another player's lines or overwrite them. The tests plant files by hand to get numbers, line
 * ends and damage that the writing functions would not produce.
 */
#include "foundation/character_file.h"

#include "engine/files/folder.h"

namespace morva {
namespace {

using testing::ElementsAre;

struct CharacterFile : testing::Test {
  // File numbers depend on what is already there, so each test begins without the folder.
  CharacterFile() { dataFolder().remove("FixedPhrase"); }
  static void put(int number, const std::string& text) {
    dataFolder().writeText(fmt::format("FixedPhrase/FixedPhrase{}.txt", number), text);
  }
  static auto read(const FileOwner& owner) { return readMySettingFile("FixedPhrase", owner); }
  // The ids carry their leading space because name and id are joined as they are. Al is also the
  // beginning of Alice, so a match by part of a name would be noticed.
  const FileOwner al{"Al", " ID:7"}, alice{"Alice", " ID:12"};
};

TEST_F(CharacterFile, eachCharacterHasItsOwn) {
  EXPECT_THAT(read(alice), ElementsAre("Alice ID:12"));
  writeMySettingFile("FixedPhrase", {"hello"}, al);
  writeMySettingFile("FixedPhrase", {"good day", ""}, alice);
  EXPECT_THAT(read(al), ElementsAre("Al ID:7", "hello"));
  EXPECT_THAT(read(alice), ElementsAre("Alice ID:12", "good day", ""));
  // Alice was read first and took number 0, which leaves 1 for Al. The file begins with a byte
  // order mark.
  EXPECT_EQ(dataFolder().readText("FixedPhrase/FixedPhrase1.txt"), "\uFEFFAl ID:7\nhello\n");
}

TEST_F(CharacterFile, isFoundByIdThenByWholeName) {
  put(0, "Al\r\nold\r\n");
  put(2, "FIXED PHRASE USE WORLD:3\nRenamed ID:7\nnew\n");
  // File 0 has the right name but file 2 the right id, and the id wins even after a renaming and
  // below an extra line.
  EXPECT_EQ(read(al).back(), "new");
  EXPECT_THAT(read({"Al", " ID:9"}), ElementsAre("Al", "old"));
  // Numbers 0, 2 and 3 are taken, the last by an empty file, so Alice gets 1.
  put(3, "");
  read(alice);
  EXPECT_TRUE(dataFolder().has("FixedPhrase/FixedPhrase1.txt")) << "the lowest free number";
}

TEST_F(CharacterFile, isFoundThoughItsFirstLineIsDamaged) {
  constexpr const char* kFile = "FixedPhrase/FixedPhrase0.txt";
  writeMySettingFile("FixedPhrase", {"hello", "good day"}, al);
  writeMySettingFile("FixedPhrase", {"hers"}, alice);
  const auto whole = dataFolder().readText(kFile);
  // Covers the 11 bytes before the text: three of the byte order mark, seven of "Al ID:7" and the
  // line break. One bit is flipped at a time, always in a fresh copy.
  for (size_t i = 0; i < whole.find("hello"); ++i) {
    auto damaged = whole;
    damaged[i] ^= 1;
    dataFolder().writeText(kFile, damaged);
    const auto lines = read(al);
    ASSERT_EQ(lines.size(), 3u) << i;
    EXPECT_EQ(lines[1], "hello") << i;
    // Al's damaged file must not be mistaken for Alice's either.
    EXPECT_EQ(read(alice).back(), "hers") << i;
  }
  writeMySettingFile("FixedPhrase", {"new"}, al);
  // Writing has to replace the damaged file; a third one would mean that it was not recognised.
  EXPECT_EQ(dataFolder().list("FixedPhrase").size(), 2u);
}

TEST_F(CharacterFile, isFoundWhateverTheNameHolds) {
  // Line breaks in a name must not spread the first line over several, with or without an id to
  // search by.
  for (const char* id : {" ID:3", ""}) {
    const FileOwner owner{"Al\nice\r\n", id};
    dataFolder().remove("FixedPhrase");
    writeMySettingFile("FixedPhrase", {"hello"}, owner);
    EXPECT_EQ(read(owner).back(), "hello");
    EXPECT_EQ(read(owner).size(), 2u);
  }
}

/// Numbers of both places may be the same: nobody's file is lost.
TEST_F(CharacterFile, comesAlongFromTheOldPlace) {
  const Folder old(dataFolder().root().parent_path());
  put(0, "Al ID:7\nnew\n");
  old.writeText("FixedPhrase/FixedPhrase0.txt", "Alice ID:12\nold\n");
  old.writeText("FixedPhrase/FixedPhrase4.txt", "Bob ID:3\nold\n");
  takeOldSettingFiles("FixedPhrase");
  takeOldSettingFiles("FamiliarAI");
  // Alice's 0 is already taken by Al here, so her file moves to 1, while Bob's 4 is free and
  // stays.
  EXPECT_THAT(dataFolder().list("FixedPhrase"),
              ElementsAre("FixedPhrase0.txt", "FixedPhrase1.txt", "FixedPhrase4.txt"));
  EXPECT_EQ(read(al).back(), "new");
  EXPECT_EQ(read(alice).back(), "old");
  EXPECT_THAT(old.list("FixedPhrase"), ElementsAre());
}

TEST_F(CharacterFile, removingNeverMakesOne) {
  // Unlike reading, removing must not create the file that it fails to find.
  removeMySettingFile("FixedPhrase", al);
  EXPECT_THAT(dataFolder().list("FixedPhrase"), ElementsAre());
  read(al);
  read(alice);
  removeMySettingFile("FixedPhrase", al);
  EXPECT_THAT(dataFolder().list("FixedPhrase"), ElementsAre("FixedPhrase1.txt"));
}

}  // namespace
}  // namespace morva
