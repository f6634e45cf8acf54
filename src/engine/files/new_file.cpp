/*
 * Writes into a temporary file beside the target and renames it over the target in keep(). Until
 * then the target is untouched, and the destructor removes the temporary file.
 */
#include "engine/files/new_file.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>
#include <utility>

namespace morva {

NewFile::NewFile(std::filesystem::path target, Readers readers) : _target(std::move(target)) {
  std::filesystem::create_directories(_target.parent_path());
  // mkstemp() overwrites the six X in place, so it needs a buffer of its own. The same folder
  // means the same file system, which rename() requires.
  std::string name = _target.string() + ".XXXXXX";
  _file = ::mkstemp(name.data());  // readable by the owner alone
  if (_file < 0) fail("make");
  _beside = name;
  if (readers == Readers::Everybody) ::fchmod(_file, 0644);
}

NewFile::~NewFile() {
  if (_file >= 0) ::close(_file);
  if (!_beside.empty()) ::unlink(_beside.c_str());
}

void NewFile::write(ByteView bytes) {
  // One call may take only a part: of 10 bytes with 4 written, the loop goes on with the last 6.
  // An interrupting signal only means another try.
  while (!bytes.empty()) {
    auto written = ::write(_file, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) fail("write");
    bytes = bytes.subspan(size_t(written));
  }
}

void NewFile::keep(const std::filesystem::path& before) {
  // The bytes must be on the disk before the name points to them. The handle is given up before
  // the result of close() is known, so the destructor won't close it twice.
  if (::fsync(_file) != 0 || ::close(std::exchange(_file, -1)) != 0) fail("write");
  const bool isFollowed = !before.empty() && std::filesystem::is_regular_file(_target);
  if (isFollowed && ::rename(_target.c_str(), before.c_str()) != 0) fail("set aside");
  if (::rename(_beside.c_str(), _target.c_str()) != 0) fail("replace");
  // An empty name tells the destructor that there is nothing left to remove.
  _beside.clear();
}

void NewFile::fail(const char* deed) const {
  throw std::system_error(errno, std::generic_category(),
                          fmt::format("can't {} {}", deed, _target.string()));
}

}  // namespace morva
