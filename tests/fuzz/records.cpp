// Whatever a peer sends as a record, reading it ends; and what was read travels on unchanged.
#include "net/packets/registry.h"

/// The first two bytes choose the record.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  if (size < 2) return 0;
  static const std::vector<RecordKind> kinds = [] {
    std::vector<RecordKind> all;
    for (const auto& [name, kind] : recordKinds()) all.push_back(kind);
    return all;
  }();
  const auto& kind = kinds[size_t(data[0] << 8 | data[1]) % kinds.size()];
  try {
    const auto sent = kind.copy({data + 2, size - 2});
    if (kind.copy(sent) != sent || kind.print(sent).empty()) std::abort();
  } catch (const DataError&) {
  }
  return 0;
}
