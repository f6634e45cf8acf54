// A password-protected ZIP archive. Any number of threads may read one at a time.
#pragma once
#include <filesystem>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/bytes.h"

struct zip;

namespace morva {

/// Maps the file into memory and reads its index once. Replacing the file by another leaves this
/// one as it is. Throws DataError when the file can't be read as an archive.
class Archive {
 public:
  explicit Archive(const std::filesystem::path& file);
  ~Archive();
  Archive(const Archive&) = delete;

  /// In the archive's own order, folders included.
  const std::vector<std::string>& names() const { return _names; }
  /// The place of an entry; letter case doesn't matter.
  std::optional<size_t> find(std::string_view name) const;
  /// Throws DataError when the entry is damaged or the password is wrong.
  Bytes read(size_t entry, const std::string& password) const;

 private:
  class Reader;
  Reader reader() const;

  const uint8* _data = nullptr;
  size_t _size = 0;
  std::vector<std::string> _names;
  std::unordered_map<std::string, size_t> _places;  // by names in small letters
  mutable std::mutex _mutex;
  mutable std::vector<zip*> _idle;  // the library serves one thread with one of these
};

}  // namespace morva
