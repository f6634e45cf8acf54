// Damages a sound archive: it is refused, or each of its entries is refused or read as it was.
#include <sys/mman.h>
#include <unistd.h>

#include <fstream>

#include "gfx/archives/archive.h"
#include "sampleworld/models/archive.h"
#include "tests/fuzz/damage.h"

namespace morva {
namespace {

constexpr const char* kPassword = "open";

/// A file without a name, in memory.
struct File {
  int handle = memfd_create("archive", 0);
  std::filesystem::path path = "/proc/self/fd/" + std::to_string(handle);

  void write(ByteView bytes) const {
    if (ftruncate(handle, 0) || pwrite(handle, bytes.data(), bytes.size(), 0) < 0) std::abort();
  }
};

struct Sample {
  sample::Entries entries = {
      {"data/Area.bin", Bytes(900, 'a')},
      {"info.dat", {'Z', 'I', 'P', '_', 'N', 'A', 'M', 'E', '='}},
      {"none", {}},
  };
  Bytes file;

  Sample() {
    auto path = std::filesystem::temp_directory_path() / fmt::format("morva_fuzz_{}.zip", getpid());
    sample::writeArchive(path, entries, kPassword);
    std::ifstream in(path, std::ios::binary);
    file.assign(std::istreambuf_iterator<char>(in), {});
    std::filesystem::remove(path);
  }
};

}  // namespace
}  // namespace morva

/// libzip 1.7 loses a few bytes when it refuses an entry.
extern "C" const char* __lsan_default_suppressions() { return "leak:libzip"; }

/// The first byte says how much of the end is cut off; then come places, of two bytes, and what to
/// write there.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  static const Sample sound;
  static const File file;
  if (size == 0) return 0;
  file.write(damaged(sound.file, {data + 1, size - 1}, data[0]));
  try {
    Archive archive(file.path);
    for (size_t i = 0; i < archive.names().size(); ++i) try {
        archive.read(i, kPassword);
      } catch (const DataError&) {
      }
  } catch (const DataError&) {
  }
  return 0;
}
