/*
 * Plays archives of music through BGMManager and listens to which tunes sound and how loudly. Each
 * tune is one steady tone, and 0 to 3 lie an octave apart, so that loudness() can tell two of them
 * from each other in the middle of a fade. A tune has to be read first, so the tests pass some
 * frames after Play() before they expect to hear it.
 */
#include "engine/files/folder.h"
#include "foundation/setting.h"
#include "sampleworld/models/archive.h"
#include "tests/audio/audio_test.h"

namespace morva {
namespace {

struct MusicTest : AudioTest {
  MusicTest() {
    for (int tune : {0, 1, 2, 3}) write("bgm", tune);
    music().SetUserVolume(1);
  }
  void write(const std::string& folder, int tune) {
    sample::writeArchive(dataFolder().path(folder + "/" + std::to_string(tune) + ".zip"),
                         {{std::to_string(tune) + ".ogg", toneFile(2, 5, tune % 4)}}, "short");
  }
  /// Which tunes are heard.
  static std::string heard() {
    std::string tunes;
    for (int tune = 0; tune < 10; ++tune)
      if (audio().IsHeard({.type = AudioType::BGM, .id = tune})) tunes += std::to_string(tune);
    return tunes;
  }
  // Holds for tunes 0 to 3, as tune 2 is 440 << 2 = 1760 Hertz; with 4, write() begins again at
  // 440.
  static double loudness(int tune) { return AudioTest::loudness(440 << tune); }
};

TEST_F(MusicTest, oneTuneFadesWhileTheNextBegins) {
  music().Play("0", true, true);
  pass(0.5);
  const double full = loudness(0);
  EXPECT_GT(full, 0.1);
  music().Play("/bgm/1.zip", true, true);
  for (int tenths = 1; tenths < 20; ++tenths) {
    pass(0.1);
    // The fade takes 20 tenths: after 5 the old tune is at 1 - 5 / 20 = 0.75 of its loudness. The
    // new one is at its full loudness from the second tenth on.
    EXPECT_NEAR(loudness(0), full * (1 - tenths / 20.0), full * 0.06) << tenths;
    if (tenths > 1) EXPECT_NEAR(loudness(1), full, full * 0.06) << tenths;
  }
  pass(0.2);
  EXPECT_NEAR(loudness(0), 0, 1e-3);
  EXPECT_NEAR(loudness(1), full, full * 0.06);
  EXPECT_EQ(heard(), "1");

  music().SetNextBGM("2", 1, 1, 0);
  pass(1);
  EXPECT_NEAR(loudness(1), 0, 1e-3) << "it ends at once";
  EXPECT_NEAR(loudness(2), full / 2, full * 0.1) << "and the next one rises from silence";
}

TEST_F(MusicTest, goesOnOnceAsManyPausesHaveEnded) {
  music().Play("0", true, false);
  pass(0.5);
  music().Pause();
  music().Pause();
  pass(0.5);
  EXPECT_EQ(heard(), "");
  music().Restart();
  pass(0.5);
  EXPECT_EQ(heard(), "");
  music().Restart();
  // The Restart before this matched the second Pause; this one has no pause left to end.
  music().Restart();
  pass(0.5);
  EXPECT_EQ(heard(), "0");
  music().Seek(99000);
  EXPECT_EQ(music().GetNowPlayingTime(), 5000) << "the tune is no longer";
}

TEST_F(MusicTest, onlyTheLastWishCounts) {
  music().Play("0", true, false);
  music().Play("1", true, false);
  music().Play("2", true, false);
  music().Play("2", false, false);
  pass(2);
  EXPECT_EQ(heard(), "2") << "as the first wish for it said: again and again";
  music().Play("3", true, false);
  // Tune 2 ends as soon as 3 is wished for, before 3 is heard; the Stop then cancels that too.
  EXPECT_EQ(heard(), "");
  music().Stop();
  pass(1);
  EXPECT_EQ(heard(), "");
  write("bgm", 4);
  music().Play("4", true, false);
  music().SetNextBGM("", 0, 1, 0);
  pass(1);
  EXPECT_EQ(heard(), "") << "it was to fade out before it had been read";
  music().Play("7", true, false);
  pass(1);
  EXPECT_EQ(heard(), "");
}

TEST_F(MusicTest, anAreasTuneWaitsForItsScript) {
  music().Play("0", true, true);
  pass(0.2);
  EXPECT_FALSE(music().WaitPlayBGM("0", true));
  // A tune other than the one that plays is noted, and waits for StartWaitPlayBGM().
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
  // The places that SetNextBGM() picks from by number: 0 finds tune 2, and -1 marks a place
  // without one.
  music().tunesOfArea = [] { return std::vector<int32>{2, -1, -1}; };
  music().SetNextBGM(0, 1, 1, 1);
  pass(1);
  EXPECT_EQ(heard(), "2");
  // Without effect, as tune 2 is locked; after the SetNextBGM() with 255 the same call plays.
  music().Play("0", true, true);
  EXPECT_FALSE(music().WaitPlayBGM("0", true));
  music().SetNextBGM(1, 1, 0, 0);
  pass(1);
  EXPECT_EQ(heard(), "2") << "there is no tune at that place";
  music().SetNextBGM(255, 1, 0, 0);
  EXPECT_EQ(heard(), "") << "a script's way to say none";
  music().Play("0", true, true);
  pass(0.5);
  music().SetNextBGM("", 0, 1, 0);
  pass(1);
  EXPECT_EQ(heard(), "0");
  pass(1.5);
  EXPECT_EQ(heard(), "");
}

TEST_F(MusicTest, aTuneThatAnUpdateReplacedIsPlayedAnew) {
  music().Play("0", true, true);
  pass(0.5);
  // The same number with a tone three octaves higher, so loudness(3) hears the new tune and
  // loudness(0) the old one.
  sample::writeArchive(dataFolder().path("bgm/0.zip"), {{"0.ogg", toneFile(2, 5, 3)}}, "short");
  music().Play("0", true, true);
  pass(2.5);
  EXPECT_NEAR(loudness(0), 0, 1e-3);
  EXPECT_GT(loudness(3), 0.1);
}

TEST_F(MusicTest, otherLanguagesMayHaveTunesOfTheirOwn) {
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  EXPECT_EQ(BGMManager::getBGMZipPath("index"), "/bgm_i/index.zip");
  write("bgm_i", 5);
  // Tune 5 was written to bgm_i and 1 to bgm alone, so a tune without an English version comes
  // from the common folder.
  for (const char* tune : {"5", "1"}) {
    music().Play(tune, true, false);
    pass(0.5);
    EXPECT_EQ(heard(), tune);
  }
}

}  // namespace
}  // namespace morva
