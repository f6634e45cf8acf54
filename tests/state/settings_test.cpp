/*
 * Feeds settings texts to their readers and checks what reaches the shared features, area rules
 * and configuration. applySettings changes what its lines name, while applyGameSettings also turns
 * off features its text leaves out. How a damaged value is treated differs from key to key, so the
 * cases pin it down one by one. The last test takes the files from their archives.
 */
#include "engine/settings/settings.h"

#include "engine/files/folder.h"
#include "foundation/scramble.h"
#include "foundation/setting.h"
#include "sampleworld/models/archive.h"
#include "state/area_rules.h"
#include "state/resource_files.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "text/word_check.h"

namespace morva {
namespace {

// Both are references to the shared objects, so a test sees at once what the readers change.
struct SettingsTest : testing::Test {
  FeatureConfig& config = featureConfig();
  AreaRules& rules = areaRules();
};

TEST_F(SettingsTest, theLastLineThatNamesAFeatureDecides) {
  // isUseGuildSkill also stands at the start of a longer key, and its 0 must not reach that one.
  // isUseStamp and StampFlg set the same feature, so the later line wins. IPHONE as a value gives
  // 1 here and ANDROID 0.
  applySettings(
      "isUseGuildSkillGuildStorage=1\r\nisUseGuildSkill=0\nisUseStamp=1\nStampFlg=0\n"
      "xisStallOpen=1\nxisZoomUp_Num=3\nisZoomUp_Near=4=5\nisHateBar=IPHONE\nisShopBack=ANDROID\n");
  EXPECT_EQ(config.isUseGuildSkillGuildStorage, 1);
  EXPECT_EQ(config.isUseGuildSkill, 0);
  EXPECT_EQ(config.isUseStamp, 0);
  EXPECT_EQ(config.isStallOpen, 1);     // this name may stand within a key
  EXPECT_EQ(config.isZoomUp_Num, 25);   // this one begins it
  EXPECT_EQ(config.isZoomUp_Near, 17);  // no value holds an equals sign
  EXPECT_EQ(config.isHateBar, 1);
  EXPECT_EQ(config.isShopBack, 0);
}

TEST_F(SettingsTest, aNumberThatCannotBeReadChangesNothing) {
  // Blanks around a number do no harm. The order of the lines matters: loginMaxPopulation comes
  // before the line that turns its limit on and is passed over, while loginChargedRatio comes
  // after it and counts.
  applySettings(
      "ReleaseAreaCap= 6000 \nReleaseMissionCap=many\nloginMaxPopulation=9\n"
      "isUseNewLoginLimit=1\nloginChargedRatio=80");
  EXPECT_EQ(rules.releaseAreaCap, 6000);
  EXPECT_EQ(configuration().releaseMissionCap, 35);
  EXPECT_EQ(configuration().loginMaxPopulation, 1500);  // the limit wasn't on yet
  EXPECT_EQ(configuration().loginChargedRatio, 80);
}

TEST_F(SettingsTest, aCountThatCannotBeTrueNamesNoEndOfArchives) {
  // Taken at its word, this count would ask for two thousand million archive names.
  applySettings("loadBodyCount=2000000000");
  EXPECT_LT(getResourceFileNames().size(), 2000u);
}

TEST_F(SettingsTest, playersEnterOpenAreasOnly) {
  applySettings(
      "ReleaseOpenAreaExceptional=0,6000\n"
      "ReleaseCloseAreaExceptional=5100-5150,700001,word,7");
  // 5199 is open and 5200 is not, and 6000 is open as an exception. 5120 lies within the closed
  // range. 0 stays shut although it is listed as open, and 700001 stays open although it is listed
  // as closed.
  struct Case {
    int32 area;
    bool open;
  } const cases[] = {
      {5199, true},   {5200, false},  {5120, false},   {6000, true}, {99, false},
      {7, false},     {6, false},     {5, true},       {0, false},   {-1, false},
      {700000, true}, {700001, true}, {700003, false},
  };
  for (auto one : cases) EXPECT_EQ(rules.isEnterable(one.area), one.open) << one.area;
  // A text without the exceptions takes them back.
  applySettings("");
  EXPECT_FALSE(rules.isEnterable(6000));
}

TEST_F(SettingsTest, areaListsBearDamageEachInItsWay) {
  // In fixHmapBoxArea a bad entry is skipped and the rest is kept: the range with three ends and
  // the one running backwards add nothing. In enabledStanArea the first bad entry ends the list,
  // so 3 is lost.
  applySettings(
      "fixHmapBoxArea=100,200-210,word,1-2-3,8-3\nWaitKillMonsterArea=300\n"
      "enabledStanArea=1,2,word,3\nSpecifyAdjustMapDrawPositionArea=500\n"
      "ItemUseScriptAccesories=12:345,13:-1,word");
  EXPECT_TRUE(rules.fixHmapBoxArea.contains(100));
  EXPECT_TRUE(rules.fixHmapBoxArea.contains(205));
  for (int32 area : {1, 2, 3, 5, 8, 101}) EXPECT_FALSE(rules.fixHmapBoxArea.contains(area)) << area;
  EXPECT_TRUE(rules.waitKillMonsterArea.contains(300));
  EXPECT_TRUE(rules.enabledStanArea.contains(2));
  EXPECT_FALSE(rules.enabledStanArea.contains(3));
  EXPECT_TRUE(rules.adjustsMapDrawPosition(500));
  EXPECT_FALSE(rules.adjustsMapDrawPosition(99999));
  // Areas from 100000 on need no entry in the list.
  EXPECT_TRUE(rules.adjustsMapDrawPosition(100000));
  ASSERT_EQ(rules.accessoryScripts.size(), 1);
  EXPECT_EQ(rules.accessoryScripts[0].itemID, 345);

  // A new line replaces the old list and isn't added to it.
  applySettings("WaitKillMonsterArea=400,word");
  EXPECT_FALSE(rules.waitKillMonsterArea.contains(300));
}

TEST_F(SettingsTest, theServersFileNamesNearlyEveryFeature) {
  // Switched on first, so that it shows which of them go off because the text doesn't name them.
  config.isUseAutoMove = config.isUseGuildHome = config.isUseAutoChase = 1;
  config.isDrawNoInformation = 1;
  applyGameSettings(
      "isUseAutoMove_a=0\r\nisUseAutoMove_i=1\nisUseFaith=1\nisUseGuildQuestAuto=1\n"
      "isNoSuchThing=1\ntwitterPageURL=a=b\nNumberDisplayRatio=150\n"
      "isCharcterMakingPattern=1\ncreateCharacterHairType=1,2,x,3\n"
      "chatEvent=Good Day\nchatEventBuff2=Hello\u3000ABC, ,\xE3\x82\xA2\nchatEventBuff1=x");
  EXPECT_EQ(config.isUseAutoMove, 0);   // the line for this platform came last
  EXPECT_EQ(config.isUseAutoChase, 1);  // not named, so kept
  EXPECT_EQ(config.isUseGuildHome, 0);  // not named, so off
  EXPECT_EQ(config.loadFieldModelMax, 10);
  EXPECT_EQ(config.isUseFaith, 1);
  EXPECT_EQ(config.isUseGuildQuestAuto, 0);  // its key begins with a blank
  EXPECT_EQ(config.twitterPageURL, "a=b");
  // The value is in hundredths: 150 gives 1.5.
  EXPECT_EQ(config.NumberDisplayRatio, 1.5f);
  // The list ends at the x, so the 3 behind it is lost.
  EXPECT_EQ(config.createCharacterHairType, (std::vector{1, 2}));
  EXPECT_EQ(config.useAlphaTestIslandPet, (std::vector{5, 33, 66}));
  EXPECT_EQ(config.chatEventWords, (std::vector<FeatureConfig::Phrase>{{"good", "day"}}));
  ASSERT_EQ(config.chatEventWordsNew.size(), 2);
  // Words are made small and parted at wide blanks too, the empty phrase is left out, and the wide
  // kana becomes its half-width form.
  EXPECT_EQ(config.chatEventWordsNew[0], (std::vector<FeatureConfig::Phrase>{
                                             {"hello", "abc"},
                                             {"\xEF\xBD\xB1"},
                                         }));
}

TEST_F(SettingsTest, theServersFileSaysHowTypedTextsAreChecked) {
  applyGameSettings("isUseNGWordPatternMatted=0\nisUseNGWordWithSymbolCharacter=1");
  EXPECT_FALSE(wordCheckRules().patterns);
  // The four characters of ".com" become four stars, while "abc" stays.
  EXPECT_EQ(string_searchNGWord("abc.com"), "abc****");
}

TEST_F(SettingsTest, eachRegionHasItsOwnFeatures) {
  EXPECT_EQ(config.isUseStamp, 0);
  config.InitLanguageSettring(Setting::LANGUAGE_JAPAN);
  EXPECT_EQ(config.isUseStamp, FeatureConfig::STAMP_NORMAL);
  EXPECT_EQ(config.isUseProductionSkill, 2);
  EXPECT_EQ(config.shortCutMaxPage, 5);
  // Sets its features over those of Japan, so a value it doesn't name is carried over; the order
  // of the two calls matters.
  config.InitLanguageSettring(Setting::LANGUAGE_THAILAND);
  EXPECT_EQ(config.isUseStamp, FeatureConfig::STAMP_ENGLISH_NORMAL);
  EXPECT_EQ(config.isUseWorldSelect, 0);
  EXPECT_EQ(config.shortCutMaxPage, 5);  // as it was
}

TEST_F(SettingsTest, comeInArchives) {
  ExpectError missing("common_settings.bin is missing"), empty("setting.txt is null or empty");
  settings().set("ZIP_PASSWORD", "short");
  settings().set("DATA_KEY", "1234567");
  // No archive has been written yet, so both readers must say no and report it.
  EXPECT_FALSE(ReadSettingFile());
  EXPECT_FALSE(ReadCommonSettings());

  const auto put = [](const char* archive, const char* entry, std::string_view text,
                      bool scramble) {
    Bytes bytes(text.begin(), text.end());
    sample::writeArchive(dataFolder().path(archive), {{entry, scramble ? scrambled(bytes) : bytes}},
                         "short");
  };
  put("setting.zip", "setting.txt", "hairModelCount=12", false);
  EXPECT_TRUE(ReadSettingFile());
  EXPECT_EQ(configuration().hairModelCount, 12);

  constexpr const char* kIslands = "settingsDrawBaseIslandSeperate=1, 4\r\nother=5";
  // Both archives need the password, but only this entry is scrambled within its archive as well.
  // The list ends with its line, so the 5 of the next key isn't taken in.
  put("common.zip", "common/common_settings.bin", kIslands, true);
  EXPECT_TRUE(ReadCommonSettings());
  EXPECT_EQ(config.settingsFixDrawBaseIsland, (std::vector{1, 4}));
}

}  // namespace
}  // namespace morva
