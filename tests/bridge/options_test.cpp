/*
 * Checks that the options are written to the preferences and read back from there, under keys that
 * may hold the character's number and the world's. Some tests set a preference directly, to stand
 * for what an earlier run left, and others look up the key that an option wrote. resetGlobals()
 * plays the restart, after which only what was stored can be found.
 */
#include "bridge/options.h"

#include "engine/app/application.h"
#include "engine/base/global.h"
#include "state/customer.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

TEST(Options, areThereAfterARestart) {
  EXPECT_EQ(options().OthersPlayerDamageDispType, 2);
  options().OthersPlayerDamageDispType = 15;
  options().ShortCutIconScale = 1.25f;
  resetGlobals();
  EXPECT_EQ(options().OthersPlayerDamageDispType, 15);
  EXPECT_EQ(options().ShortCutIconScale, 1.25f);
}

TEST(Options, whatCantBeReadIsTheDefault) {
  preferences().set("BGM_VOLUME", "loud");
  EXPECT_EQ(options().BgmVolume, 70);
}

TEST(Options, eachCharacterHasItsOwn) {
  options().ShowBuffViewNum = 7;  // nobody is there to keep it for
  EXPECT_FALSE(preferences().has("SETTING_BUFF_VIEW"));
  customer().loginAvatarUuid = 123;
  EXPECT_EQ(options().ShowBuffViewNum, 3);
  options().ShowBuffViewNum = 5;
  options().BuffDrawLayout = 1;
  // The character's number is added to the key, so 124 sees the default 3 again.
  EXPECT_EQ(preferences().get("SETTING_BUFF_VIEW123", 0), 5);
  customer().loginAvatarUuid = 124;
  EXPECT_EQ(options().ShowBuffViewNum, 3);
  options().forgetCharacter(123);
  EXPECT_FALSE(preferences().has("SETTING_BUFF_VIEW123"));
  // Set while 123 was logged in and still 1 for 124: this option is shared by all characters.
  EXPECT_EQ(options().BuffDrawLayout, 1);
}

TEST(Options, tackleIsChosenInEachWorld) {
  customer().loginAvatarUuid = 123;
  preferences().set("FLOAT_ID123", 7);
  // Without a value for this world the old key FLOAT_ID123 is read. Writing makes a key for world
  // 1 alone, so world 2 still falls back to the old 7.
  EXPECT_EQ(options().FishingFloat, 7) << "as it was once kept";
  options().FishingFloat = 8;
  EXPECT_EQ(preferences().get("W1_AUUID123_FLOAT_ID", 0), 8);
  servers().worldNumber = 2;
  EXPECT_EQ(options().FishingFloat, 7);
}

TEST(Options, someDoMoreThanBeingStored) {
  options().setFast(false);
  EXPECT_EQ(application().targetFrameRate(), 30);
  EXPECT_FALSE(options().isFast());

  options().showCharaId(true);
  featureConfig().isUseShowCharaID = 1;
  EXPECT_FALSE(options().showsCharaId()) << "the feature wasn't there when it was asked for";
  options().showCharaId(true);
  EXPECT_TRUE(options().showsCharaId());

  options().keepCameraPlace(false, "1,2,3");
  EXPECT_EQ(options().cameraPlace(false), "1,2,3");
  options().keepCameraPlace(true, "4,5,6");
  featureConfig().isUseSettingSaveCameraPosition = 1;
  // Switching the feature on later doesn't bring back a place that was given while it was off; it
  // has to be kept anew.
  EXPECT_EQ(options().cameraPlace(true), "") << "the operators had that switched off";
  options().keepCameraPlace(true, "4,5,6");
  EXPECT_EQ(options().cameraPlace(true), "4,5,6");
  // Turning the option off hides the place "1,2,3" kept above.
  options().SaveCameraPosFlag = Options::SETTING_OFF;
  EXPECT_EQ(options().cameraPlace(false), "");
}

}  // namespace
}  // namespace morva
