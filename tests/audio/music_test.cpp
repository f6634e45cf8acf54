#include "engine/files/folder.h"
#include "foundation/setting.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/sounds/sound.h"
#include "tests/audio/audio_test.h"

namespace morva {
namespace {

struct MusicTest : AudioTest {
  MusicTest() {
    sample::Sound sound(2, 1, true);
    sound.note({.attack = 0.3f, .decay = 0.3f}, 0, 0, 0.5f);
    file = sound.file();
    for (int tune : {0, 1, 2, 3}) write("bgm", tune);
    music().SetUserVolume(1);
  }
  void write(const std::string& folder, int tune) {
    sample::writeArchive(dataFolder().path(folder + "/" + std::to_string(tune) + ".zip"),
                         {
                             {std::to_string(tune) + ".ogg", file}
    },
                         "short");
  }
  /// Which tunes are heard.
  static std::string heard() {
    std::string tunes;
    for (int tune = 0; tune < 10; ++tune)
      if (audio().IsHeard({.type = AudioType::BGM, .id = tune})) tunes += std::to_string(tune);
    return tunes;
  }
  Bytes file;
};

TEST_F(MusicTest, oneTuneFadesWhileTheNextBegins) {
  music().Play("0", true, true);
  pass(0.2);
  EXPECT_EQ(heard(), "0");
  music().Play("/bgm/1.zip", true, true);
  pass(0.3);
  EXPECT_EQ(heard(), "01");
  pass(1.5);
  EXPECT_EQ(heard(), "01");
  pass(0.4);
  EXPECT_EQ(heard(), "1");
  pass(5);
  EXPECT_EQ(heard(), "1");
}

TEST_F(MusicTest, onlyTheLastWishCounts) {
  music().Play("0", true, false);
  music().Play("1", true, false);
  music().Play("2", true, false);
  music().Play("2", false, false);
  pass(2);
  EXPECT_EQ(heard(), "2") << "as the first wish for it said: again and again";
  music().Play("3", true, false);
  EXPECT_EQ(heard(), "");
  music().Stop();
  pass(1);
  EXPECT_EQ(heard(), "");
  music().Play("7", true, false);
  pass(1);
  EXPECT_EQ(heard(), "");
}

TEST_F(MusicTest, anAreasTuneWaitsForItsScript) {
  music().Play("0", true, true);
  pass(0.2);
  EXPECT_FALSE(music().WaitPlayBGM("0", true));
  EXPECT_TRUE(music().WaitPlayBGM("1", true));
  pass(0.2);
  EXPECT_EQ(heard(), "0");
  music().StartWaitPlayBGM();
  pass(1);
  EXPECT_EQ(heard(), "01") << "its clip is forgotten only after the fade";
  pass(1.5);
  EXPECT_EQ(heard(), "1");
  EXPECT_EQ(audio().GetAudioClip(AudioType::BGM, 0), nullptr);
  EXPECT_NE(audio().GetAudioClip(AudioType::BGM, 1), nullptr);
}

TEST_F(MusicTest, aScriptCanLockItsTune) {
  music().tuneOfArea = [](int32 slot) { return slot == 3 ? 2 : -1; };
  music().SetNextBGM(3, 1, 1, 1);
  pass(1);
  EXPECT_EQ(heard(), "2");
  music().Play("0", true, true);
  EXPECT_FALSE(music().WaitPlayBGM("0", true));
  music().SetNextBGM(4, 1, 0, 0);
  pass(1);
  EXPECT_EQ(heard(), "2") << "there is no tune at that place";
  music().SetNextBGM(-1, 1, 0, 0);
  EXPECT_EQ(heard(), "") << "and this means none";
  music().Play("0", true, true);
  pass(0.5);
  music().SetNextBGM("", 0, 1, 0);
  pass(1);
  EXPECT_EQ(heard(), "0");
  pass(1.5);
  EXPECT_EQ(heard(), "");
}

TEST_F(MusicTest, otherLanguagesMayHaveTunesOfTheirOwn) {
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  EXPECT_EQ(BGMManager::getBGMZipPath("index"), "/bgm_i/index.zip");
  write("bgm_i", 5);
  for (const char* tune : {"5", "1"}) {
    music().Play(tune, true, false);
    pass(0.5);
    EXPECT_EQ(heard(), tune);
  }
  Setting::SetAppLanguage(Setting::LANGUAGE_JAPAN);
}

}  // namespace
}  // namespace morva
