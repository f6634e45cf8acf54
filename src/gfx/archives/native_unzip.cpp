/*
 * Gives out entries of the archives in the data folder and compares the archives' versions with
 * the server's. Each request goes through open, which looks at the file's time and size and opens
 * the archive anew when either has changed. The opened archives, the last content and the names of
 * damaged archives are shared by all threads under one mutex, while entries are read outside it.
 * Failures are noted for takeDamaged, and the caller gets none. The version checks rest on the
 * values in each archive's information file.
 */
#include "gfx/archives/native_unzip.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <set>
#include <unordered_map>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "foundation/lifetimes.h"
#include "foundation/lines.h"
#include "foundation/text.h"
#include "gfx/archives/archive.h"

namespace morva::NativeUnzip {
namespace {

using FileTime = std::filesystem::file_time_type;

/// An archive as it lay in the data folder when it was opened.
struct Opened {
  FileTime time;
  uint64 size = 0;
  std::unique_ptr<const Archive> archive{};      // none when it can't be read
  std::set<std::pair<size_t, int32>> damaged{};  // entries by password, once they are logged
};

struct State {
  std::mutex mutex;
  std::unordered_map<std::string, std::shared_ptr<Opened>> opened;  // by path; what has been there
  // Holding the archive here keeps it alive, so no later one can get its address and pass for it
  // when the pointers are compared.
  struct {
    std::shared_ptr<Opened> archive;
    size_t entry = 0;
    Content content;
  } last;
  std::set<std::string> damaged;
  std::atomic<bool> hasDamaged = false;  // asked in every frame
  Versions versions;
};
Global<State> state;

/// Under the lock.
void noteDamage(const std::string& zipName, const DataError& error) {
  logError("{}: {}", zipName, error.what());
  const auto& root = dataFolder().root();
  state->damaged.insert(dataFolder().path(zipName).lexically_relative(root).string());
  state->hasDamaged = true;
}

std::string password(int32 flag) {
  return settings().text(flag == LONG_PASSWORD ? "ZIP_LONG_PASSWORD" : "ZIP_PASSWORD");
}

/// The archive as it is now; none when there is no such file.
std::shared_ptr<Opened> open(const std::string& zipName) {
  // The path and the file's state are asked for before the lock is taken; only the table of
  // archives needs it.
  std::filesystem::path path;
  try {
    path = dataFolder().path(zipName);
  } catch (const DataError& error) {
    logError("{}", error.what());
    return nullptr;
  }
  std::error_code none;
  auto time = std::filesystem::last_write_time(path, none);
  auto size = none ? 0 : std::filesystem::file_size(path, none);
  std::lock_guard lock(state->mutex);
  // Erasing succeeds just once, so a loss is noted once, and a file that was never opened isn't
  // noted at all.
  if (none) {
    // Who removes one on purpose has had it forgotten.
    if (state->opened.erase(path.native())) noteDamage(zipName, DataError("it has vanished"));
    return nullptr;
  }
  auto& opened = state->opened[path.native()];
  if (opened && opened->time == time && opened->size == size) return opened;
  // Null means a path that is new here, or one that forget has already reported as replaced.
  if (opened) fileWasReplaced();
  // Whoever still reads the old archive keeps it alive by a pointer of their own. The new one
  // starts with no damaged entries. If opening fails, it stays in the table without an archive, so
  // the same file isn't tried again until its time or size changes.
  opened = std::make_shared<Opened>(Opened{time, size});
  try {
    opened->archive = std::make_unique<Archive>(path);
  } catch (const DataError& error) {
    noteDamage(zipName, error);
  }
  return opened;
}

std::optional<std::string> valueIn(const Bytes& info, const std::string& key) {
  for (auto [name, value] : settingsOf(fileText(info)))
    if (name == key) return std::string(value);
  return std::nullopt;
}

}  // namespace

Content getZipedFile(const std::string& zipName, const std::string& fileName, int32 flag) {
  auto opened = open(zipName);
  if (!opened) logInfo("File NotFound {}", zipName);
  if (!opened || !opened->archive) return nullptr;
  auto entry = opened->archive->find(fileName);
  if (!entry) {
    logWarning("zipEntry is null: {} in {}", fileName, zipName);
    return nullptr;
  }
  {
    std::lock_guard lock(state->mutex);
    const auto& last = state->last;
    if (last.archive == opened && last.entry == *entry) return last.content;
    // Failures count by password: one under the short password doesn't stop a try with the long
    // one.
    if (opened->damaged.contains({*entry, flag})) return nullptr;
  }
  try {
    // Reading takes no lock, so threads can read at the same time, and two may read the same
    // entry. If both fail, only the first to enter it in the set notes the damage.
    auto content = std::make_shared<const Bytes>(opened->archive->read(*entry, password(flag)));
    std::lock_guard lock(state->mutex);
    state->last = {opened, *entry, content};
    return content;
  } catch (const DataError& error) {
    std::lock_guard lock(state->mutex);
    if (opened->damaged.emplace(*entry, flag).second) noteDamage(zipName, error);
    return nullptr;
  }
}

void forget(const std::string& zipName) {
  const auto path = dataFolder().path(zipName).native();
  std::error_code none;
  const bool isThere = std::filesystem::exists(path, none);
  std::lock_guard lock(state->mutex);
  // The key stays, so that open notes it if the file vanishes later. Without the key, a missing
  // file is no damage.
  if (isThere)
    state->opened[path] = nullptr;  // until somebody reads it
  else
    state->opened.erase(path);
  state->last = {};  // it may come from that very archive
  fileWasReplaced();
}

bool hasDamaged() { return state->hasDamaged; }
std::set<std::string> takeDamaged() {
  // The flag and the names change under the same lock, so damage noted by another thread is either
  // taken now or raises the flag again.
  std::lock_guard lock(state->mutex);
  state->hasDamaged = false;
  return std::exchange(state->damaged, {});
}

bool checkZipedFile(const std::string& zipName, const std::string& fileName) {
  auto opened = open(zipName);
  return opened && opened->archive && opened->archive->find(fileName);
}

std::vector<std::string> getZipFilesName(const std::string& zipName) {
  auto opened = open(zipName);
  return opened && opened->archive ? opened->archive->names() : std::vector<std::string>();
}

std::optional<std::string> getAppData(const std::string& zipName, const std::string& key,
                                      int32 flag) {
  auto info = getZipedFile(zipName, INFORMATION_FILE, flag);
  return info ? valueIn(*info, key) : "";
}

// Uses an archive of its own, apart from the shared state: a failure is logged but not noted as
// damage. Reading an entry to its end is what checks it.
bool isWhole(const std::string& fileName, int32 flag) try {
  const Archive archive(dataFolder().path(fileName));
  for (size_t entry = 0; entry < archive.names().size(); ++entry)
    archive.read(entry, password(flag));
  return true;
} catch (const DataError& error) {
  logError("{}", error.what());
  return false;
}

// Versions are only compared for being equal: "3" here and "2" on the server also gives
// MISSING_OR_OLD. An empty version from the server counts as unknown.
int32 CheckZipVersion(const std::string& zipName, int32 flag, const Versions& versions) {
  // A first start needn't tell it of every archive.
  if (!checkZipedFile(zipName, INFORMATION_FILE)) return MISSING_OR_OLD;
  auto name = getAppData(zipName, ZIP_NAME, flag);
  if (!name || name->empty()) {
    logWarning("{} can't be compared: its {} has no {}", zipName, INFORMATION_FILE, ZIP_NAME);
    return MISSING_OR_OLD;
  }
  auto version = getAppData(zipName, VERSION_RESOURCE, flag);
  if (!version || version->empty()) return MISSING_OR_OLD;
  auto server = versions.find(*name);
  if (server == versions.end() || server->second.empty()) return UNKNOWN_TO_SERVER;
  return server->second == *version ? CURRENT : MISSING_OR_OLD;
}

std::vector<std::string> CheckZipVersionFiles(const std::vector<std::string>& zipNames, int32 flag,
                                              const Versions& versions) {
  std::vector<std::string> others;
  // This takes in archives that the server doesn't know.
  for (auto& name : zipNames)
    if (CheckZipVersion(name, flag, versions) != CURRENT) others.push_back(name);
  return others;
}

std::vector<std::string> CheckZipVersion(const std::vector<std::string>& zipNames) {
  return CheckZipVersionFiles(zipNames, SHORT_PASSWORD, serverVersions());
}

bool ExistsNewestZip(const std::string& zipName) { return CheckZipVersion({zipName}).empty(); }

int32 checkAppVersion(const std::string& version) {
  // With the list "1.0;1.1", version "1.1" gives 0 and "1.2" gives 1. An information file without
  // the line gives 2.
  auto list = getAppData(APP_DATA, APP_VERSION);
  if (!list) return 2;
  auto versions = splitAt(*list, ";");
  return std::ranges::find(versions, version) == versions.end() ? 1 : 0;
}

Versions& serverVersions() { return state->versions; }

}  // namespace morva::NativeUnzip
