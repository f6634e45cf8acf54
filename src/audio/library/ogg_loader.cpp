#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdio>

#include "audio/library/audio_clip_loader.h"

namespace morva {
namespace {

constexpr size_t kDensest = 32;   // samples that a byte holds, in all but silence
constexpr int64 kLongest = 1800;  // seconds; a small file can hold days of silence

// libvorbisfile reads through these as if from a file.
struct Stream {
  ByteView bytes;
  size_t at = 0;
};
size_t read(void* into, size_t size, size_t count, void* stream) {
  auto& [bytes, at] = *static_cast<Stream*>(stream);
  size_t length = std::min(size * count, bytes.size() - at);
  std::copy_n(bytes.data() + at, length, static_cast<uint8*>(into));
  at += length;
  return size ? length / size : 0;
}
int seek(void* stream, ogg_int64_t offset, int from) {
  auto& [bytes, at] = *static_cast<Stream*>(stream);
  int64 start = from == SEEK_SET ? 0 : int64(from == SEEK_CUR ? at : bytes.size());
  if (offset < -start || offset > int64(bytes.size()) - start) return -1;
  at = size_t(start + offset);
  return 0;
}
long tell(void* stream) { return long(static_cast<Stream*>(stream)->at); }

}  // namespace

bool OGGLoader::Load(ByteView bytes) {
  Stream stream{bytes};
  OggVorbis_File file;
  if (ov_open_callbacks(&stream, &file, nullptr, 0, {read, seek, nullptr, tell}) != 0) return false;
  std::unique_ptr<OggVorbis_File, int (*)(OggVorbis_File*)> closing(&file, ov_clear);

  const vorbis_info* info = ov_info(&file, 0);
  _channels = info->channels;
  _sampleRate = int32(info->rate);
  _samples.clear();
  // What the file says of its length is a hint at most. Memory comes as it is written to.
  const auto declared = double(ov_pcm_total(&file, 0)) * _channels;
  _samples.reserve(size_t(std::clamp(declared, 0.0, double(bytes.size() * kDensest))));
  int64 left = kLongest * _sampleRate * _channels;
  for (int part = 0;;) {
    int16 piece[8192];
    const long size =
        ov_read(&file, reinterpret_cast<char*>(piece), sizeof(piece), 0, sizeof(int16), 1, &part);
    if (size < 0) return false;
    if (size == 0 || part != 0) return true;  // a second sound behind the first isn't played
    const long count = size / long(sizeof(int16));
    if ((left -= count) < 0) return false;
    _samples.insert(_samples.end(), piece, piece + count);
  }
}

}  // namespace morva
