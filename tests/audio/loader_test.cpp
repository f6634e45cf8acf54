/*
 * Feeds the WAV and Ogg loaders with files built in memory and compares what they decode. join(),
 * little(), format() and chunk() put a WAV file together piece by piece; the Ogg files come from
 * sample::Sound. Loading takes two steps, Load() and then CreateAudioClip(), and either can
 * refuse.
 */
#include <ogg/ogg.h>

#include <cmath>

#include "audio/library/audio_clip_loader.h"
#include "sampleworld/sounds/sound.h"

namespace morva {
namespace {

Bytes join(std::initializer_list<std::string> pieces) {
  Bytes bytes;
  for (auto& piece : pieces) bytes.insert(bytes.end(), piece.begin(), piece.end());
  return bytes;
}
// Lowest byte first, as both file formats want it: little(8000, 4) gives 40 1F 00 00.
std::string little(uint64 value, int size) {
  std::string text;
  for (; size--; value >>= 8) text += char(value);
  return text;
}
// The size counts the 16 bytes of the plain format and those of more, so "xx" makes it 18. Byte
// rate and block size stay 0, and the loader takes the file all the same.
std::string format(int channels, int rate, int bits, std::string more = "") {
  return "WAVEfmt " + little(16 + more.size(), 4) + little(1, 2) + little(channels, 2) +
         little(rate, 4) + little(0, 4) + little(0, 2) + little(bits, 2) + more;
}
// Adds no pad byte after data of odd length; a caller that wants one puts it behind.
std::string chunk(std::string name, std::string data) {
  return name + little(data.size(), 4) + data;
}

template <class Loader>
struct Open : Loader {
  using Loader::_samples;
};

TEST(WAVLoader, readsWholeNumbersOfThreeSizes) {
  struct Case {
    int bits;
    std::string data;
    Samples samples;
  };
  // All come out as 16 bits. 8 bits are unsigned: (255 - 128) * 256 = 32512. Of 32 bits the upper
  // half stays: 0x40000000 becomes 0x4000 = 16384. The fifth byte of the 16-bit case fills no
  // sample and is dropped, and 24 bits load but give none.
  for (auto& [bits, data, samples] : {
           Case{8, {'\xFF', '\x80', '\0'}, {127 * 256, 0, -32768}},
           Case{16, std::string("\xFF\x7F\0\x80\1", 5), {32767, -32768}},
           Case{32, std::string("\0\0\0\x40", 4), {16384}},
           Case{24, "abc", {}},
       }) {
    Open<WAVLoader> wave;
    // LIST has an odd length and its pad byte behind it, junk has none; data must be found after
    // both.
    EXPECT_TRUE(wave.Load(join({"RIFF????", format(1, 8000, bits, "xx"), chunk("LIST", "odd"),
                                std::string(1, '\0'), chunk("junk", "odd"), chunk("data", data)})))
        << bits;
    EXPECT_EQ(wave._samples, samples) << bits;
  }
}

TEST(WAVLoader, refusesOthers) {
  for (auto& bytes : {
           join({}),
           join({"RIFF????", "WAVEJUNK"}),
           join({"RIFF????", format(1, 8000, 16).substr(0, 20)}),
           join({"RIFF????", format(1, 8000, 16), "da"}),
           join({"RIFF????", format(1, 8000, 16)}),
       })
    EXPECT_FALSE(WAVLoader().Load(bytes));
  WAVLoader silent;
  for (auto [channels, rate] : {std::pair(0, 8000), {1, 0}, {1, 5}}) {
    EXPECT_TRUE(silent.Load(join({"RIFF????", format(channels, rate, 16), chunk("data", "abcd")})));
    EXPECT_EQ(silent.CreateAudioClip("silent"), nullptr);
  }
}

TEST(OGGLoader, givesBackWhatWasWritten) {
  for (int channels : {1, 2}) {
    sample::Sound sound(channels, 0.5f, false);
    sound.note({.decay = 0.2f}, 0, 0, 0.5f);
    Bytes file = sound.file();
    OGGLoader loader;
    ASSERT_TRUE(loader.Load(file));
    auto clip = loader.CreateAudioClip("a");
    EXPECT_EQ(clip->channels(), channels);
    EXPECT_EQ(clip->frequency(), 44100);
    EXPECT_NEAR(clip->seconds(), 0.5, 1e-4);

    // Leaves the first quarter of the file as it was, with as many wrong bytes behind it.
    file.resize(file.size() / 2);
    for (size_t i = file.size() / 2; i < file.size(); ++i) file[i] = uint8(i);
    EXPECT_FALSE(OGGLoader().Load(file));
  }
  EXPECT_FALSE(OGGLoader().Load(join({"OggS"})));
}

TEST(OGGLoader, refusesDaysOfSilence) {
  sample::Sound sound(1, 0.5f, false);
  sound.note({.decay = 0.2f}, 0, 0, 0.5f);
  auto loads = [file = sound.file()](uint64 samplesASecond) mutable {
    // The first page holds one segment: its header has 28 bytes, and tells the rate 12 behind them.
    const std::string rate = little(samplesASecond, 4);
    std::copy(rate.begin(), rate.end(), file.begin() + 28 + 12);
    ogg_page first{file.data(), 28, file.data() + 28, 30};
    // The checksum covers the whole page, so it no longer fits once the rate is changed.
    ogg_page_checksum_set(&first);
    return OGGLoader().Load(file);
  };
  // Half a second has 22050 samples: 22050 / 13 is 1696 seconds and 22050 / 12 is 1837, so the
  // limit lies between.
  EXPECT_TRUE(loads(13)) << "28 minutes";
  EXPECT_FALSE(loads(12)) << "31 minutes";
}

TEST(OGGLoader, aLoopGoesRoundWithoutAClick) {
  sample::Sound sound(1, 2, true);
  for (float pitch : {-19, -15, -12}) sound.note({.attack = 0.2f, .hold = 2}, 0.3f, pitch, 0.1f);
  Open<OGGLoader> loader;
  ASSERT_TRUE(loader.Load(sound.file()));
  const Samples& samples = loader._samples;
  auto edge = [&](size_t at) -> float {  // a click changes how the wave bends
    auto sample = [&](size_t behind) -> float { return samples[(at + behind) % samples.size()]; };
    return std::abs(sample(0) - 3 * sample(1) + 3 * sample(2) - sample(3));
  };
  float usual = 0, round = 0;
  for (size_t i = 0; i < samples.size(); ++i) {
    // The last three places reach round to the beginning, so they alone measure the seam.
    float& sharpest = i + 3 < samples.size() ? usual : round;
    sharpest = std::max(sharpest, edge(i));
  }
  EXPECT_LE(round, 2 * usual);
  EXPECT_NEAR(samples.front(), 0, 300) << "it doesn't begin with one either";
}

}  // namespace
}  // namespace morva
