/*
 * Reads the towns and safe areas from both of their sources: enciphered lines in a
 * password-protected archive, and a database table once the feature flag is 1. Settings, tables
 * and archive must be in place before the lists are created. The second creation replaces the
 * towns of the first, so 1200 has no name any more.
 */
#include "world/area/towns.h"

#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "foundation/aes_cipher.h"
#include "sampleworld/models/archive.h"
#include "state/master/db_access.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

Bytes enciphered(std::initializer_list<const char*> lines) {
  std::string text;
  for (auto line : lines) text += AESCipher().encrypt(line) + "\r\n";
  return {text.begin(), text.end()};
}

TEST(Towns, areReadLineByLine) {
  settings().set("ZIP_PASSWORD", "key");
  settings().set("CIPHER_KEY", "sample-text-key1");
  settings().set("DATA_KEY", "abc");
  DBAccess::Instance().OpenDB();
  DBAccess::Instance().ExecSQL(
      asBytes("CREATE TABLE Area (AreaID INTEGER, Name TEXT, Mode INTEGER);\n"
              "INSERT INTO Area VALUES (1200, 'Town/East Gate', 1);\n"
              "CREATE TABLE PortalArea (AreaID INTEGER);\n"
              "INSERT INTO PortalArea VALUES (1234);\n"));
  // 265 is kept once despite its blanks, its note and its repetition, and the lines without a
  // number add nothing.
  auto safe = enciphered({"  265 //plaza", "265", "//note", "abc", "266"});
  safe.insert(safe.begin(), {'?', '\n'});
  sample::writeArchive(dataFolder().root() / "bin.zip",
                       {{"bin/SafeArea.dat", safe},
                        {"bin/GuildPortal.dat",
                         enciphered({"1200,town_a", "1200,town_b", "1300", "1400,town_c,x"})}},
                       "key");
  featureConfig().isUsePortalAreaSql = 0;
  towns().CreateTownAndSafeAreaList();
  EXPECT_EQ(towns().safeAreaList, (std::vector<int32>{265, 266}));
  EXPECT_EQ(towns().townAreaList.size(), 1u);
  EXPECT_TRUE(towns().isSafe(1200));
  EXPECT_TRUE(towns().isSafe(265));
  EXPECT_FALSE(towns().isTown(265));

  featureConfig().isUsePortalAreaSql = 1;
  towns().CreateTownAndSafeAreaList();
  // 1234 has no row in Area: its name comes from the row of 1200, cut at the slash.
  EXPECT_EQ(towns().GetTownName(1234), "Town");
  EXPECT_EQ(towns().GetTownName(1200), "");
}

}  // namespace
}  // namespace morva
