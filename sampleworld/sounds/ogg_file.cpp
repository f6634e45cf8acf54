#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <ranges>
#include <stdexcept>

#include "sampleworld/sounds/sound.h"

namespace morva::sample {
namespace {

constexpr float kQuality = 0.3f;
constexpr int kPiece = 4096;  // moments handed over at once
constexpr int64 kLongestPacket = 1024;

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

  // A loop is coded round after round, and its second round kept: there the coder leaves off just
  // as it began, and nothing clicks when the game goes round.
  const auto end = int64(moments()), kept = _loops ? end : 0;
  auto sample = [&](size_t moment, int channel) {
    if (moment >= moments() && !_loops) return 0.f;
    return std::tanh(_samples[moment % moments() * size_t(_channels) + size_t(channel)]);
  };
  // It begins where hardly any of its end is heard, or each start of it would click.
  auto calmest = [&](int64 from, int64 to) {
    return std::ranges::min(std::views::iota(from, to), {}, [&](int64 moment) {
      return std::max(std::abs(sample(size_t(moment), 0)),
                      std::abs(sample(size_t(moment), _channels - 1)));
    });
  };
  int64 first = -1, start = -1;
  bool done = false;
  for (size_t at = 0; !done; at += kPiece) {
    float** out = vorbis_analysis_buffer(&coder, kPiece);
    for (int channel = 0; channel < _channels; ++channel)
      for (size_t i = 0; i < kPiece; ++i) out[channel][i] = sample(at + i, channel);
    vorbis_analysis_wrote(&coder, kPiece);
    while (!done && vorbis_analysis_blockout(&coder, &block) == 1) {
      vorbis_analysis(&block, nullptr);
      vorbis_bitrate_addblock(&block);
      while (!done && vorbis_bitrate_flushpacket(&coder, &packet)) {
        const int64 until = packet.granulepos;
        if (until <= kept - kLongestPacket) continue;
        // Nothing is heard of the first packet, and of the second only as many moments as its page
        // tells of: the last ones.
        const bool begins = first >= 0 && start < 0;
        if (begins) start = _loops ? calmest(first, until) : first;
        if (first < 0) first = until;
        packet.granulepos = start < 0 ? 0 : std::min(until - start, end);
        packet.e_o_s = done = packet.granulepos == end;
        ogg_stream_packetin(&stream, &packet);
        while (begins ? ogg_stream_flush(&stream, &page) : ogg_stream_pageout(&stream, &page))
          append(file, page);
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
