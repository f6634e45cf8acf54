/*
 * Checks how sounds get the sources of a controller and how loud they come out. The fixture enters
 * the same ten-second tone as clips 1 to 5 of both types, and play() starts effects on controller
 * 1, the object Jingle. What volume() reads from a source is the product of the controller's
 * volume, the master volume and the fade.
 */
#include "engine/files/folder.h"
#include "tests/audio/audio_test.h"

namespace morva {
namespace {

constexpr AudioType kMusic = AudioType::BGM, kEffects = AudioType::SE;

struct AudioLibraryTest : AudioTest {
  AudioLibraryTest() {
    for (auto type : {kMusic, kEffects}) {
      auto clip = tone(10);
      for (int id = 1; id <= 5; ++id) audio().EntryAudioClip(type, id, clip);
    }
    controller = audio().object().at("Jingle")->find<AudioController>();
  }
  /// On the two sources of Jingle.
  bool play(int32 id, int32 priority = 128, AudioEffect effect = AudioEffect::NONE) {
    return audio().Play(kEffects, 1,
                        {.id = id, .priority = priority, .effect = effect, .receiver = receiver});
  }
  float volume(int source = 0) { return controller->infos()[source].source->volume; }

  Ref<AudioController> controller;
  std::shared_ptr<AudioPlayReceiver> receiver = std::make_shared<AudioPlayReceiver>();
};

TEST_F(AudioLibraryTest, aSourceIsReusedFreeOrTakenFromTheLessImportant) {
  EXPECT_FALSE(play(10)) << "no such clip";
  EXPECT_TRUE(play(1));
  EXPECT_FALSE(play(1)) << "it has just begun";
  pass(0.2);
  // Takes the source that clip 1 has already, so the other is still free for clip 2 below.
  EXPECT_TRUE(play(1));
  EXPECT_TRUE(play(2)) << "the first wasn't begun twice";
  pass(0.2);
  EXPECT_FALSE(play(3));
  // A lower number is more important: 100 takes a source from one of the two at 128, here from
  // clip 1, which began first. At 128 clip 3 was refused, as an equal takes nothing.
  EXPECT_TRUE(play(3, 100));
  EXPECT_FALSE(audio().IsPlaying({.id = 1}));

  audio().Stop({.id = 2}, AudioEffect::FADE_OUT);
  EXPECT_FALSE(audio().IsPlaying({.id = 2}));
  EXPECT_TRUE(audio().IsHeard({.id = 2}));
  EXPECT_TRUE(play(4)) << "in place of one that fades out";
  EXPECT_FALSE(audio().IsHeard({.id = 2}));
}

TEST_F(AudioLibraryTest, fadesFollowTheVolumes) {
  controller->volume = 0.5f;
  play(1, 128, AudioEffect::FADE_IN);
  EXPECT_EQ(volume(), 0);
  // The fade takes two seconds, so after one it stands at half: 0.5 * 0.5 = 0.25. The master
  // volume below halves that to 0.125.
  pass(1);
  EXPECT_NEAR(volume(), 0.25f, 1e-3f);
  audio().SetMasterVolume({}, 0.5f);
  EXPECT_NEAR(volume(), 0.125f, 1e-3f);

  // A fade-out begins where the fade-in stands, and isn't begun anew.
  audio().Stop({}, AudioEffect::FADE_OUT);
  pass(1);
  audio().Stop({}, AudioEffect::FADE_OUT);
  // Half of 0.125, since the fade-out is half over. Had the second Stop begun it anew, the sound
  // would still be heard a second later.
  EXPECT_NEAR(volume(), 0.0625f, 1e-3f);
  pass(1);
  EXPECT_FALSE(audio().IsHeard({}));
}

TEST_F(AudioLibraryTest, aFadeWithoutLengthIsOverAtOnce) {
  controller->effectTime = 0;
  play(1, 128, AudioEffect::FADE_IN);
  EXPECT_EQ(volume(), 1);
  audio().Stop({}, AudioEffect::FADE_OUT);
  EXPECT_FALSE(audio().IsHeard({}));
  play(1, 128, AudioEffect::FADE_OUT);
  EXPECT_EQ(volume(), 0);
  pass(0.1);
  EXPECT_FALSE(audio().IsHeard({}));
}

TEST_F(AudioLibraryTest, aPausedSoundCountsAsOver) {
  play(1);
  EXPECT_FALSE(audio().Pause({.id = 1})) << "as always";
  EXPECT_FALSE(audio().IsPlaying({}));
  // A clip that has just begun is refused while it plays; a paused one doesn't play, so nothing
  // bars it.
  EXPECT_TRUE(play(1)) << "at once, though it has just begun";
  audio().Seek({.id = 1}, 5);
  EXPECT_EQ(audio().GetSeek({.id = 1}), 5);
}

TEST_F(AudioLibraryTest, volumesReachWhatPlaysAtOnce) {
  audio().Play(kEffects, 1, {.id = 5, .volume = 0.8f});
  audio().Play(kMusic, 0, {.id = 1});
  audio().SetMasterVolume({.type = kEffects}, 0.5f);
  EXPECT_FLOAT_EQ(volume(), 0.4f);
  EXPECT_FLOAT_EQ(audio().object().at("Music")->find<AudioController>()->infos()[0].source->volume,
                  1);
  // Takes the place of the 0.8 given to Play: 0.3 * 0.5 = 0.15, where keeping both would give
  // 0.12.
  audio().SetVolume({.type = kEffects, .controller = 1}, 0.3f);
  EXPECT_FLOAT_EQ(volume(), 0.15f);
}

TEST_F(AudioLibraryTest, aRemovedClipFallsSilent) {
  play(1);
  audio().Play(kMusic, 0, {.id = 1});
  // Given a type and no number, it stops the effects that sound and leaves the music alone.
  audio().RemoveAudioClip(kEffects);
  EXPECT_FALSE(audio().IsHeard({.type = kEffects}));
  EXPECT_TRUE(audio().IsPlaying({.type = kMusic}));
  EXPECT_EQ(audio().GetAudioClip(kEffects, 1), nullptr);
}

TEST_F(AudioLibraryTest, aClipMayComeWithTheGame) {
  // Lets the data folder serve as the game's assets, with clip 12 at the path that its type and
  // number make.
  setAssets(dataFolder().root());
  dataFolder().write("sound/se/se_12.ogg", toneFile(1, 0.5f, 0));
  auto one = audio().LoadAudioClipAsync(kEffects, 12);
  auto same = audio().LoadAudioClipAsync(kEffects, 12);
  auto none = audio().LoadAudioClipAsync(kEffects, 13);
  pass(0.1);
  ASSERT_TRUE(one.done() && same.done() && none.done());
  auto clip = one.result();
  ASSERT_NE(clip, nullptr);
  EXPECT_EQ(clip->name(), "se_12");
  EXPECT_EQ(clip, same.result()) << "it is read once";
  EXPECT_EQ(clip, audio().GetAudioClip(kEffects, 12));
  EXPECT_EQ(none.result(), nullptr);
}

TEST_F(AudioLibraryTest, aSecondManagerGoesAway) {
  auto& first = audio();
  instantiate(*loadTemplate("parts/Audio"));
  pass(0.1);
  EXPECT_EQ(&audio(), &first);
  EXPECT_EQ(findAll<AudioManager>().size(), 1u);
  EXPECT_EQ(findAll<AudioListener>().size(), 1u);
}

TEST_F(AudioLibraryTest, clipsAreNamedByTypeAndNumber) {
  EXPECT_EQ(AudioManager::GetAudioClipPath(AudioType::BGM, 7), "sound/bgm/bgm_7");
  EXPECT_EQ(AudioManager::GetAudioClipName(AudioType::VOICE, 3), "voice_3");
  EXPECT_EQ(AudioManager::GetAudioClipPath(AudioType(3), 3), "");
}

}  // namespace
}  // namespace morva
