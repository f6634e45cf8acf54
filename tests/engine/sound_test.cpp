/*
 * Plays generated tones and measures the samples that the sound device mixed in each frame. The
 * clock stands still between frames, so sounds end after an exact number of them. After a change
 * of volume or place a test lets one frame pass and measures the next, because the first may still
 * hold the old loudness. One test opens SDL's dummy loudspeaker instead and lets frames run in
 * real time.
 */
#include <SDL.h>

#include <cmath>
#include <numbers>

#include "engine/app/frame.h"
#include "engine/base/bytes.h"
#include "engine/base/clock.h"
#include "engine/object/scene_object.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/sound_device.h"

namespace morva {
namespace {

std::shared_ptr<SoundClip> tone(double seconds, int32 channels = 1) {
  std::vector<int16> samples(size_t(seconds * 8000) * size_t(channels));
  // Channels lie side by side, so dividing the index by their number gives the moment, and all
  // channels of a moment get the same value of the 440 Hz sine.
  for (size_t i = 0; i < samples.size(); ++i)
    samples[i] =
        int16(std::sin(double(i / size_t(channels)) * 440 / 8000 * 2 * std::numbers::pi) * 32767);
  return std::make_shared<SoundClip>("tone", channels, 8000, samples);
}

struct Loudness {
  float left = 0, right = 0;
};

struct SoundTest : testing::Test {
  SoundTest() { clock().stop(); }

  /// What one frame of a tenth of a second lets hear.
  Loudness hear() {
    stepFrame(0.1);
    Loudness loudness;
    const auto& heard = soundDevice().heard();
    // Samples alternate between left and right. Only positive peaks are taken, which is enough for
    // a tone that swings both ways many times in a frame.
    for (size_t i = 0; i + 1 < heard.size(); i += 2) {
      loudness.left = std::max(loudness.left, heard[i]);
      loudness.right = std::max(loudness.right, heard[i + 1]);
    }
    return loudness;
  }
  AudioSource& source(double seconds, Vector3 place = {}) {
    auto& source = SceneObject::create("source").add<AudioSource>();
    source.object().setPosition(place);
    source.setClip(tone(seconds));
    return source;
  }
};

TEST_F(SoundTest, aSoundEndsByTheClock) {
  auto& once = source(0.25);
  auto& loop = source(0.25);
  loop.loop = true;
  once.play(), loop.play();
  // After two frames 0.2 of the 0.25 seconds are over; the third passes the end, and only the
  // looping one goes on.
  hear(), hear();
  EXPECT_TRUE(once.playing());
  hear();
  EXPECT_FALSE(once.playing());
  EXPECT_TRUE(loop.playing());

  once.play();
  hear();
  once.pause();
  for (int i = 0; i < 5; ++i) hear();
  EXPECT_FALSE(once.playing());
  // Goes on from 0.1 second, where it was paused. One frame later it is at 0.2 and still playing,
  // after two it is over; from the beginning it would have lasted longer.
  once.play();
  hear();
  EXPECT_TRUE(once.playing());
  hear();
  EXPECT_FALSE(once.playing());

  loop.object().setActive(false);
  EXPECT_EQ(hear().left, 0);
}

TEST_F(SoundTest, volumeAndPlaceAreHeard) {
  // Far to the side on purpose: without spatial blend the place makes no difference.
  auto& flat = source(10, {100, 0, 0});
  flat.play();
  hear();
  float full = hear().left;
  EXPECT_GT(full, 0.3f);
  flat.volume = 0.5f;
  hear();
  EXPECT_NEAR(hear().left, full / 2, 0.02f);
  flat.stop();

  auto& placed = source(10, {10, 0, 0});
  placed.spatialBlend = 1;
  // Loudness falls in a straight line between the two distances: full at 4, half at 10, as (10 -
  // 5) / (15 - 5) is 0.5, and nothing at 16.
  placed.minDistance = 5, placed.maxDistance = 15;
  placed.play();
  hear();
  auto aside = hear();
  EXPECT_GT(aside.right, aside.left * 2);
  placed.object().setPosition({0, 0, 4});
  hear();
  float near = hear().left;
  placed.object().setPosition({0, 0, 10});
  hear();
  EXPECT_NEAR(hear().left, near / 2, 0.02f);
  placed.object().setPosition({0, 0, 16});
  hear();
  EXPECT_NEAR(hear().left, 0, 0.001f);

  // The ear goes there, and the source stands at its left.
  auto& ear = SceneObject::create("ear").add<AudioListener>();
  // The source is now 3 away, within the least distance, so only the direction tells the sides
  // apart.
  ear.object().setPosition({3, 0, 16});
  hear();
  auto left = hear();
  EXPECT_GT(left.left, left.right * 2);
}

TEST_F(SoundTest, aSoundIsBrokenOffWithoutAClick) {
  auto& broken = source(10);
  broken.play();
  float last = 0, widest = 0;
  for (int frame = 0; frame < 20; ++frame) {
    // At 0.31 seconds the tone is in the middle of a swing, so cutting it off there would leave a
    // jump.
    if (frame == 10) broken.stop();
    stepFrame(0.031);
    const auto& heard = soundDevice().heard();
    for (size_t i = 0; i < heard.size(); i += 2) {
      // The last sample is carried over from frame to frame, so a jump at the seam between two
      // frames is measured too.
      widest = std::max(widest, std::abs(heard[i] - last));
      last = heard[i];
    }
  }
  EXPECT_LT(widest, 0.05f);  // from one moment to the next; the tone itself has 0.04
  EXPECT_EQ(last, 0);
  EXPECT_EQ(hear().left, 0);
}

TEST_F(SoundTest, theLeastImportantSoundGivesWay) {
  std::vector<AudioSource*> all;
  auto playing = [&] {
    return std::ranges::count_if(all, [](auto* one) { return one->playing(); });
  };
  for (int i = 0; i < 300; ++i) {
    all.push_back(&source(0.1));
    // A higher number means less important. The eighth sound with its 200 must give way to those
    // with 100, though it began before most of them.
    all.back()->priority = i == 7 ? 200 : 100;
    all.back()->play();
  }
  auto most = playing();
  EXPECT_LT(most, 300);
  EXPECT_FALSE(all[7]->playing());
  auto& idle = source(0.1);
  // Just less important than everything that plays, so it finds no room.
  idle.priority = 101;
  idle.play();
  EXPECT_FALSE(idle.playing());
}

TEST_F(SoundTest, halfAMomentAtTheEndIsLeftOut) {
  auto& source = SceneObject::create("source").add<AudioSource>();
  // With two channels, 8001 samples make 4000 moments and one sample without a partner, which must
  // not be read as a pair.
  source.setClip(std::make_shared<SoundClip>("a", 2, 8000, std::vector<int16>(8001, 16384)));
  source.play();
  EXPECT_GT(hear().left, 0.3f);
}

TEST(SoundDevice, replacesALoudspeakerThatIsLost) {
  setenv("SDL_AUDIODRIVER", "dummy", true);
  soundDevice().openSpeaker();
  auto& source = SceneObject::create("source").add<AudioSource>();
  source.setClip(tone(0.1));
  source.loop = true;
  source.play();
  constexpr SDL_AudioDeviceID kFirst = 2;  // the number of the first one that is opened
  ASSERT_EQ(SDL_GetAudioDeviceStatus(kFirst), SDL_AUDIO_PLAYING);
  // Closed without telling the sound device, which has to notice during the next frame and open
  // another. SDL gives that one the same number again.
  SDL_CloseAudioDevice(kFirst);
  runFrame();
  EXPECT_EQ(SDL_GetAudioDeviceStatus(kFirst), SDL_AUDIO_PLAYING);
  EXPECT_TRUE(source.playing());
  source.loop = false;
  // A limit in real time, so that a sound that never ends fails the test and doesn't hang it.
  const double patience = clock().realTime() + 30;
  while (source.playing() && clock().realTime() < patience) runFrame();
  EXPECT_FALSE(source.playing()) << "it goes on to its end";
}

TEST(SoundClip, refusesWhatCannotSound) {
  EXPECT_THROW(SoundClip("a", 0, 44100, {}), DataError);
  EXPECT_THROW(SoundClip("a", 1, 0, {}), DataError);
  // Length counts moments, not samples: 12000 samples in 3 channels are 4000 moments, or half a
  // second at 8000 a second.
  EXPECT_NEAR(tone(0.5, 3)->seconds(), 0.5, 1e-6);
}

}  // namespace
}  // namespace morva
