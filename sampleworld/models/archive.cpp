/*
 * Writes password-locked zip files with libzip. Both functions open a Writer, put entries and
 * close it; when something throws before the close succeeds, the Writer's destructor discards the
 * changes.
 */
#include "sampleworld/models/archive.h"

#include <zip.h>

#include <stdexcept>

namespace morva::sample {
namespace {

class Writer {
 public:
  Writer(const std::filesystem::path& file, int flags)
      : _file(file), _archive(zip_open(file.c_str(), flags, nullptr), zip_discard) {
    expect(bool(_archive));
  }
  void put(const std::string& name, const Bytes& bytes, const std::string& password) {
    // The 0 leaves the bytes with the caller. libzip reads them when the archive closes, so they
    // must stay alive until close() returns.
    auto* source = zip_source_buffer(_archive.get(), bytes.data(), bytes.size(), 0);
    auto place =
        zip_file_add(_archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8 | ZIP_FL_OVERWRITE);
    expect(place >= 0 && zip_file_set_encryption(_archive.get(), zip_uint64_t(place),
                                                 ZIP_EM_TRAD_PKWARE, password.c_str()) == 0);
  }
  void close() {
    expect(zip_close(_archive.get()) == 0);
    // zip_close frees the handle when it succeeds, so the pointer must let go of it, or
    // zip_discard would free it again. After a failure it keeps the handle for zip_discard.
    _archive.release();
  }

 private:
  void expect(bool good) const {
    if (!good) throw std::runtime_error("can't write " + _file.string());
  }
  std::filesystem::path _file;
  std::unique_ptr<zip_t, decltype(&zip_discard)> _archive;
};

}  // namespace

void writeArchive(const std::filesystem::path& file, const Entries& entries,
                  const std::string& password) {
  std::filesystem::create_directories(file.parent_path());
  Writer archive(file, ZIP_CREATE | ZIP_TRUNCATE);
  for (auto& [name, bytes] : entries) archive.put(name, bytes, password);
  archive.close();
}

void replaceEntry(const std::filesystem::path& file, const std::string& name, const Bytes& bytes,
                  const std::string& password) {
  Writer archive(file, 0);
  archive.put(name, bytes, password);
  archive.close();
}

}  // namespace morva::sample
