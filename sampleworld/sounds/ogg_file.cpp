#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "sampleworld/sounds/sound.h"

namespace morva::sample {
namespace {

constexpr float kQuality = 0.3f;
constexpr size_t kPiece = 4096;  // moments handed over at once

void append(Bytes& file, const ogg_page& page) {
  file.insert(file.end(), page.header, page.header + page.header_len);
  file.insert(file.end(), page.body, page.body + page.body_len);
}

}  // namespace

Bytes Sound::file() const {
  Bytes file;
  vorbis_info info;
  vorbis_comment comment;
  vorbis_dsp_state coder;
  vorbis_block block;
  ogg_stream_state stream;
  ogg_page page;
  ogg_packet packet;

  vorbis_info_init(&info);
  if (vorbis_encode_init_vbr(&info, _channels, kSoundRate, kQuality) != 0)
    throw std::runtime_error("can't write such a sound");
  vorbis_comment_init(&comment);
  vorbis_analysis_init(&coder, &info);
  vorbis_block_init(&coder, &block);
  ogg_stream_init(&stream, 1);

  ogg_packet head[3];
  vorbis_analysis_headerout(&coder, &comment, &head[0], &head[1], &head[2]);
  for (auto& one : head) ogg_stream_packetin(&stream, &one);
  while (ogg_stream_flush(&stream, &page)) append(file, page);

  size_t moments = _samples.size() / _channels;
  for (size_t at = 0; at <= moments; at += kPiece) {
    size_t count = std::min(kPiece, moments - at);  // 0 at last: that ends the sound
    float** out = vorbis_analysis_buffer(&coder, int(count));
    for (size_t i = 0; i < count; ++i)
      for (int channel = 0; channel < _channels; ++channel)
        out[channel][i] = std::tanh(_samples[(at + i) * _channels + channel]);
    vorbis_analysis_wrote(&coder, int(count));
    if (count > 0 && count < kPiece) vorbis_analysis_wrote(&coder, 0);
    while (vorbis_analysis_blockout(&coder, &block) == 1) {
      vorbis_analysis(&block, nullptr);
      vorbis_bitrate_addblock(&block);
      while (vorbis_bitrate_flushpacket(&coder, &packet)) {
        ogg_stream_packetin(&stream, &packet);
        while (ogg_stream_pageout(&stream, &page)) append(file, page);
      }
    }
  }
  while (ogg_stream_flush(&stream, &page)) append(file, page);

  ogg_stream_clear(&stream);
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&coder);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&info);
  return file;
}

}  // namespace morva::sample
