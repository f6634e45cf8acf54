// Damages sound files: a loader refuses them, or makes a clip of what it read.
#include <ogg/ogg.h>

#include <numeric>

#include "audio/library/audio_clip_loader.h"
#include "sampleworld/sounds/sound.h"
#include "tests/fuzz/damage.h"

namespace morva {
namespace {

using namespace std::string_view_literals;

struct Files {
  Bytes ogg, wave;

  Files() {
    sample::Sound sound(2, 0.1f, false);
    sound.note({.decay = 0.02f}, 0, 0, 0.5f, 0.3f);
    ogg = sound.file();
    constexpr auto kWave =
        "RIFF\0\0\0\0WAVEfmt \x12\0\0\0\1\0\2\0\x40\x1F\0\0\0\0\0\0\0\0\x10\0\0\0"
        "LIST\3\0\0\0odd\0data\x08\0\0\0\1\2\3\4\5\6\7\x08"sv;
    wave.assign(kWave.begin(), kWave.end());
  }
};

/// The decoder passes over pages whose sums are wrong: set them right, so that it meets the damage.
void sign(Bytes& file) {
  constexpr size_t kHead = 27;  // then one byte for each segment: its size
  for (size_t at = 0; at + kHead < file.size();) {
    uint8* head = &file[at];
    size_t headSize = kHead + head[kHead - 1];
    if (at + headSize > file.size()) return;
    size_t bodySize = std::accumulate(head + kHead, head + headSize, size_t(0));
    if (at + headSize + bodySize > file.size()) return;
    ogg_page page{head, long(headSize), head + headSize, long(bodySize)};
    ogg_page_checksum_set(&page);
    at += headSize + bodySize;
  }
}

}  // namespace
}  // namespace morva

/// The first byte chooses the file and how much of its end is cut off; then come places, of two
/// bytes, and what to write there.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  static const Files files;
  if (size == 0) return 0;
  const bool ogg = data[0] & 1;
  const size_t cut = data[0] >> 4;
  Bytes file = damaged(ogg ? files.ogg : files.wave, {data + 1, size - 1}, cut * cut);
  if (ogg) sign(file);
  auto loader = AudioClipLoader::forFile(ogg ? "a.ogg" : "a.wav");
  if (loader->Load(file)) loader->CreateAudioClip("a");
  return 0;
}
