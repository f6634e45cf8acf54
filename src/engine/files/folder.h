// The folders that the game reads and writes. Names from outside can't lead out of them.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/files/new_file.h"

namespace morva {

/// The one form of a file name that came from outside: one leading "/" is left out. Throws a
/// DataError for a name that could lead out of a folder, whatever the system.
std::string insideName(std::string_view name);

/// What can't be read or written throws std::system_error; a name that leads outside, DataError.
class Folder {
 public:
  explicit Folder(const std::filesystem::path& root);
  const std::filesystem::path& root() const { return _root; }

  /// Where the file of this name lies. The name may begin with this folder's own path.
  std::filesystem::path path(std::string_view name) const;

  bool has(std::string_view name) const;
  Bytes read(std::string_view name) const;
  std::string readText(std::string_view name) const;

  /// Replaces the whole file, or fails and leaves the old one.
  void write(std::string_view name, ByteView bytes,
             NewFile::Readers readers = NewFile::Readers::Everybody) const;
  void writeText(std::string_view name, std::string_view text,
                 NewFile::Readers readers = NewFile::Readers::Everybody) const;

  /// Adds to the end of the file, or makes it. What fails leaves it as it was.
  void append(std::string_view name, ByteView bytes) const;
  void appendText(std::string_view name, std::string_view text) const {
    append(name, asBytes(text));
  }

  /// A file, or a folder with all that it holds. True when there was one.
  bool remove(std::string_view name) const;
  /// The names of what lies directly in a folder, sorted; none when there is no such folder.
  std::vector<std::string> list(std::string_view name = "") const;

 private:
  std::filesystem::path _root;
};

/// Where the game keeps what it downloads and what a player changes.
const Folder& dataFolder();
/// What came with the game; read only.
const Folder& assets();
/// Tests bring their own, until the globals are reset.
void setAssets(const std::filesystem::path& root);

}  // namespace morva
