/*
 * Decodes a RIFF sound into 16-bit samples. Load() takes the channels and the rate from the format
 * chunk, walks on to the first data chunk and ends there. convert() fills _samples from it, by the
 * bits that the format gave.
 */
#include "audio/library/audio_clip_loader.h"
#include "engine/base/log.h"

namespace morva {

bool WAVLoader::Load(ByteView bytes) try {
  ByteReader file(bytes);
  if (file.text(4) != "RIFF") return false;
  file.skip(4);
  if (file.text(8) != "WAVEfmt ") return false;
  auto formatSize = file.little<uint32>();
  file.skip(2);
  _channels = file.little<uint16>();
  _sampleRate = int32(file.little<uint32>());
  file.skip(6);
  int32 bits = file.little<uint16>();
  // The fields above make up 16 bytes; a format chunk of 18 has 2 more to skip.
  if (formatSize > 16) file.skip(formatSize - 16);

  _samples.clear();
  while (!file.atEnd()) {
    auto name = file.text(4);
    auto size = file.little<uint32>();
    // A size that goes beyond the end of the file is cut to what is left.
    auto data = file.take(std::min<size_t>(size, file.left()));
    if (name == "data") {
      convert(data, bits);
      return true;
    }
    // A chunk of odd length is filled up with a 0, but not by every program.
    if (size % 2 && !file.atEnd() && file.byte() != 0) file.seek(file.position() - 1);
  }
  return false;
} catch (const DataError&) {
  return false;
}

void WAVLoader::convert(ByteView data, int32 bits) {
  ByteReader samples(data);
  auto all = [&]<class Whole>(Whole, auto convert) {
    _samples.resize(data.size() / sizeof(Whole));
    for (int16& sample : _samples) sample = convert(samples.little<Whole>());
  };
  // 8-bit sound is unsigned around 128: 0 becomes -32768 and 255 becomes 32512.
  if (bits == 8)
    all(uint8(), [](uint8 value) { return int16((value - 128) * 256); });
  else if (bits == 16)
    all(int16(), [](int16 value) { return value; });
  else if (bits == 32)
    all(int32(), [](int32 value) { return int16(value >> 16); });
  else
    logWarning("a sound of {} bits can't be read", bits);
}

}  // namespace morva
