// Reading a tune of two minutes, beside the bare decoder that writes into memory made before.
#include <benchmark/benchmark.h>
#include <vorbis/vorbisfile.h>

#include <cstdio>

#include "audio/library/audio_clip_loader.h"
#include "sampleworld/sounds/sound.h"

namespace morva {
namespace {

// Times two ways to decode the same encoded tune, which a static local builds on the first call so
// that both benchmarks read the same bytes. bareDecoder runs the Vorbis library over a memory
// stream into one buffer made before the loop, while oggLoader makes a new OGGLoader for each
// pass.
const Bytes& tune() {
  static const Bytes file = [] {
    sample::Sound sound(2, 120, false);
    for (int i = 0; i < 480; ++i)
      sound.note({}, float(i) / 4, float(i * 7 % 24 - 12), 0.3f, float(i % 3 - 1) / 2);
    return sound.file();
  }();
  return file;
}

void bareDecoder(benchmark::State& state) {
  // The copy loop checks no bound, so this has to hold the whole tune: 121 * 44100 * 2 =
  // 10,672,200 floats.
  std::vector<float> samples(size_t(121) * 44100 * 2);
  const Bytes& bytes = tune();
  for (auto _ : state) {
    OggVorbis_File file;
    std::FILE* stream = fmemopen(const_cast<uint8*>(bytes.data()), bytes.size(), "rb");
    ov_open(stream, &file, nullptr, 0);
    float* out = samples.data();
    float** channels;
    int part;
    while (long moments = ov_read_float(&file, &channels, 4096, &part))
      for (long i = 0; i < moments; ++i) *out++ = channels[0][i], *out++ = channels[1][i];
    // This also closes the stream, which ov_open took over.
    ov_clear(&file);
  }
}
BENCHMARK(bareDecoder)->Unit(benchmark::kMillisecond);

void oggLoader(benchmark::State& state) {
  const Bytes& bytes = tune();
  for (auto _ : state) {
    OGGLoader loader;
    benchmark::DoNotOptimize(loader.Load(bytes));
  }
}
BENCHMARK(oggLoader)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace morva
