#include "sampleworld/models/archive.h"

#include <zip.h>

#include <stdexcept>

namespace morva::sample {

void writeArchive(const std::filesystem::path& file, const Entries& entries,
                  const std::string& password) {
  std::filesystem::create_directories(file.parent_path());
  auto expect = [&](bool good) {
    if (!good) throw std::runtime_error("can't write " + file.string());
  };
  std::unique_ptr<zip_t, decltype(&zip_discard)> archive(
      zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr), zip_discard);
  expect(bool(archive));
  for (auto& [name, bytes] : entries) {
    auto* source = zip_source_buffer(archive.get(), bytes.data(), bytes.size(), 0);
    auto place = zip_file_add(archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8);
    expect(place >= 0 && zip_file_set_encryption(archive.get(), zip_uint64_t(place),
                                                 ZIP_EM_TRAD_PKWARE, password.c_str()) == 0);
  }
  expect(zip_close(archive.get()) == 0);
  archive.release();
}

}  // namespace morva::sample
