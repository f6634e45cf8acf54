/*
 * Reads single entries out of a ZIP file that is mapped into memory. The constructor maps the
 * file, opens a first library reader over the mapping and notes the names and their places, which
 * don't change afterwards. A read borrows an idle reader, or opens one more over the same mapping,
 * and gives it back when it ends, so only the list of idle readers needs the lock. The library
 * hands over the bytes as they are stored; deciphering and unpacking follow separately.
 */
#include "gfx/archives/archive.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zip.h>

#include "gfx/archives/packed_entry.h"

namespace morva {
namespace {

// 512 MiB. Sizes up to this also fit the 32-bit lengths that unpacking gives to zlib and bzip2.
constexpr uint64 kLargestEntry = 1 << 29;
constexpr uint64 kBestCompression = 1032;  // deflate can't do better

std::string smallLetters(std::string_view name) {
  std::string small(name);
  for (char& letter : small)
    if (letter >= 'A' && letter <= 'Z') letter = char(letter + 32);
  return small;
}

// The library doesn't take over the data (the 0 says so), so the mapping must outlive the reader.
// An opened reader owns its source; after a failure the source is still ours to free.
zip* openOver(const uint8* data, size_t size) {
  zip_error_t error{};
  zip_source_t* source = zip_source_buffer_create(data, size, 0, &error);
  zip* opened = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
  if (opened) return opened;
  std::string why = zip_error_strerror(&error);
  zip_source_free(source);
  zip_error_fini(&error);
  throw DataError("no archive: " + why);
}

}  // namespace

/// One of the library's readers, borrowed for as long as this lives.
class Archive::Reader {
 public:
  Reader(const Archive& of, zip* reader) : _of(of), _reader(reader) {}
  ~Reader() {
    std::lock_guard lock(_of._mutex);
    _of._idle.push_back(_reader);
  }
  // A copy would put the same reader back twice, and two threads could then borrow it at once.
  Reader(const Reader&) = delete;
  operator zip*() const { return _reader; }

 private:
  const Archive& _of;
  zip* _reader;
};

Archive::Archive(const std::filesystem::path& file) {
  int handle = open(file.c_str(), O_RDONLY | O_CLOEXEC);
  if (handle < 0) throw DataError("can't open " + file.string());
  struct stat about{};
  if (fstat(handle, &about) == 0 && about.st_size > 0) {
    void* mapped = mmap(nullptr, size_t(about.st_size), PROT_READ, MAP_PRIVATE, handle, 0);
    if (mapped != MAP_FAILED) {
      _data = static_cast<const uint8*>(mapped);
      _size = size_t(about.st_size);
    }
  }
  // The mapping stays valid without the descriptor.
  close(handle);
  if (!_data) throw DataError("nothing to read in " + file.string());
  try {
    _idle.push_back(openOver(_data, _size));
  } catch (...) {
    // The destructor doesn't run for an object whose constructor throws.
    munmap(const_cast<uint8*>(_data), _size);
    throw;
  }
  const auto count = zip_get_num_entries(_idle[0], 0);
  for (zip_int64_t i = 0; i < count; ++i) {
    const char* name = zip_get_name(_idle[0], zip_uint64_t(i), 0);
    _names.push_back(name ? name : "");
    // Of names that differ only in letter case, the first keeps the place; names() still lists
    // them all.
    _places.emplace(smallLetters(_names.back()), size_t(i));
  }
}

Archive::~Archive() {
  // The readers look into the mapping, so they go before it.
  for (zip* reader : _idle) zip_discard(reader);
  munmap(const_cast<uint8*>(_data), _size);
}

std::optional<size_t> Archive::find(std::string_view name) const {
  auto found = _places.find(smallLetters(name));
  if (found == _places.end()) return std::nullopt;
  return found->second;
}

Archive::Reader Archive::reader() const {
  {
    std::lock_guard lock(_mutex);
    if (!_idle.empty()) {
      zip* idle = _idle.back();
      _idle.pop_back();
      return {*this, idle};
    }
  }
  // Opened outside the lock, so that other threads needn't wait. The idle list thus grows to as
  // many readers as were ever in use at once.
  return {*this, openOver(_data, _size)};
}

Bytes Archive::read(size_t entry, const std::string& password) const {
  auto fail = [&](const std::string& why) { throw DataError(_names.at(entry) + ": " + why); };
  auto archive = reader();
  zip_stat_t about;
  constexpr zip_uint64_t kNeeded =
      ZIP_STAT_SIZE | ZIP_STAT_COMP_SIZE | ZIP_STAT_COMP_METHOD | ZIP_STAT_ENCRYPTION_METHOD;
  if (zip_stat_index(archive, entry, 0, &about) || (about.valid & kNeeded) != kNeeded)
    fail("what it is made of is unknown");
  // These sizes come from the file and decide how much is allocated, so they are checked first.
  // With 99 stored bytes an entry may claim at most 100 * 1032 = 103200.
  if (about.comp_size > _size || about.size > kLargestEntry ||
      about.size > (about.comp_size + 1) * kBestCompression)
    fail("its size can't be true");

  // The library would compare sums that entries under AES don't have, and times that a clock's
  // change moves. So it only finds what is stored.
  std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(
      zip_fopen_index(archive, entry, ZIP_FL_ENCRYPTED | ZIP_FL_COMPRESSED), zip_fclose);
  if (!file) fail(zip_strerror(archive));
  Bytes stored(about.comp_size);
  // One call may give less than was asked for. An empty entry skips the loop.
  for (size_t got = 0; got < stored.size();) {
    const auto count = zip_fread(file.get(), stored.data() + got, stored.size() - got);
    if (count <= 0) fail("the archive ends too early");
    got += size_t(count);
  }
  try {
    return unpacked(deciphered(std::move(stored), about, password), about);
  } catch (const DataError& error) {
    fail(error.what());
  }
  return {};
}

}  // namespace morva
