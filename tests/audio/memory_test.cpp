// What a sound that finds too little memory must not do: stay silent for good. Sanitizers take too
// much memory themselves for this.
#if !__has_feature(address_sanitizer)
#include <sys/resource.h>
#include <unistd.h>

#include <fstream>

#include "engine/files/folder.h"
#include "sampleworld/models/archive.h"
#include "tests/audio/audio_test.h"

namespace morva {
namespace {

/// Leaves the program 8 MB more than it has.
class TightMemory {
 public:
  TightMemory() {
    getrlimit(RLIMIT_AS, &_before);
    size_t pages = 0;
    std::ifstream("/proc/self/statm") >> pages;
    const rlimit tight{pages * size_t(getpagesize()) + (8 << 20), _before.rlim_max};
    setrlimit(RLIMIT_AS, &tight);
  }
  ~TightMemory() { setrlimit(RLIMIT_AS, &_before); }

 private:
  rlimit _before{};
};

TEST_F(AudioTest, whatFoundTooLittleMemoryIsHeardLater) {
  const auto writeEffect = [](const Bytes& sound) {
    sample::writeArchive(dataFolder().path("se.zip"), {{"7.ogg", sound}}, "short");
  };
  const auto play = [] {
    music().Play("4", true, false);
    effects().SELoadAsync();
    pass(0.3);
    effects().PlaySystemSE(7);
    pass(0.2);
  };
  const Sounds tune{.type = AudioType::BGM, .id = 4}, effect{.type = AudioType::SE, .id = 7};
  music().SetUserVolume(1);
  effects().SetUserVolume(1);
  writeEffect(toneFile(1, 0.1f, 0));
  effects().SELoadAsync();  // starts a worker
  pass(0.3);

  const Bytes longTone = toneFile(2, 200, 0);  // 35 MB once it is decoded
  sample::writeArchive(dataFolder().path("bgm/4.zip"), {{"4.ogg", longTone}}, "short");
  writeEffect(longTone);
  {
    ExpectError noMemory("bad_alloc");
    const TightMemory limit;
    play();
    EXPECT_EQ(noMemory.count(), 2);
  }
  EXPECT_FALSE(audio().IsHeard(tune) || audio().IsHeard(effect));
  play();
  EXPECT_TRUE(audio().IsHeard(tune));
  EXPECT_TRUE(audio().IsHeard(effect));
}

}  // namespace
}  // namespace morva
#endif
