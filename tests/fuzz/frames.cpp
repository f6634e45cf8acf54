// Whatever bytes come, and in whatever pieces, the same frames are cut out of them.
#include "net/frame_cutter.h"

namespace morva {
namespace {

struct Cut {
  std::vector<std::pair<uint16, Bytes>> frames;
  bool refused = false;
  bool operator==(const Cut&) const = default;
};

Cut cut(FrameCutter& cutter, ByteView bytes, size_t piece) {
  Cut result;
  cutter.clear();
  try {
    while (!bytes.empty()) {
      auto space = cutter.space();
      auto arrived = bytes.first(std::min({piece, space.size(), bytes.size()}));
      std::ranges::copy(arrived, space.begin());
      cutter.arrived(arrived.size());
      bytes = bytes.subspan(arrived.size());
      while (auto frame = cutter.next())
        result.frames.emplace_back(frame->id, Bytes(frame->payload.begin(), frame->payload.end()));
    }
  } catch (const DataError&) {
    result.refused = true;
  }
  return result;
}

}  // namespace
}  // namespace morva

/// The first byte is the size of the pieces.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  if (size < 2) return 0;
  static FrameCutter cutters[] = {FrameCutter(2), FrameCutter(4)};
  const ByteView bytes(data + 1, size - 1);
  for (auto& cutter : cutters)
    if (cut(cutter, bytes, bytes.size()) != cut(cutter, bytes, size_t(data[0]) + 1)) std::abort();
  return 0;
}
