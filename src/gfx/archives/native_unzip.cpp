#include "gfx/archives/native_unzip.h"

#include <algorithm>
#include <mutex>
#include <set>
#include <unordered_map>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "engine/task/worker.h"
#include "foundation/text.h"
#include "gfx/archives/archive.h"

namespace morva::NativeUnzip {
namespace {

using FileTime = std::filesystem::file_time_type;

/// An archive as it lay in the data folder when it was opened.
struct Opened {
  FileTime time;
  uint64 size = 0;
  std::shared_ptr<const Archive> archive;  // none when it can't be read
  std::set<size_t> damaged;                // entries, once they are logged
};

struct State {
  std::mutex mutex;
  std::unordered_map<std::string, Opened> opened;
  std::string lastZip, lastFile;
  Content last;
  std::unordered_map<std::string, Content> cache;
  Versions versions;
};
Global<State> state;

std::string password(int32 flag) {
  return settings().text(flag == LONG_PASSWORD ? "ZIP_LONG_PASSWORD" : "ZIP_PASSWORD");
}

/// The archive as it is now; none when it is missing or no archive. Under the lock.
Opened* open(State& all, const std::string& zipName) {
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
  if (none) {
    all.opened.erase(zipName);
    logInfo("File NotFound {}", path.string());
    return nullptr;
  }
  auto [found, isNew] = all.opened.try_emplace(zipName);
  Opened& opened = found->second;
  if (isNew || opened.time != time || opened.size != size) {
    if (all.lastZip == zipName) all.last = nullptr;
    opened = {time, size, nullptr, {}};
    try {
      opened.archive = std::make_shared<Archive>(path);
    } catch (const DataError& error) {
      logError("{}: {}", zipName, error.what());
    }
  }
  return opened.archive ? &opened : nullptr;
}

bool exists(const std::string& zipName) try {
  return dataFolder().has(zipName);
} catch (const DataError&) {
  return false;
}

std::optional<std::string> valueIn(const Bytes& info, const std::string& key) {
  for (auto& line : splitAtAny(fileText(info), "\r\n")) {
    auto parts = splitAt(line, "=");
    if (parts.size() == 2 && parts[0] == key) return parts[1];
  }
  return std::nullopt;
}

}  // namespace

Content getZipedFile(const std::string& zipName, const std::string& fileName, int32 flag) {
  State& all = *state;
  std::unique_lock lock(all.mutex);
  Opened* opened = open(all, zipName);
  if (!opened) return nullptr;
  if (all.last && all.lastZip == zipName && all.lastFile == fileName) return all.last;

  auto archive = opened->archive;
  auto entry = archive->find(fileName);
  if (!entry) {
    logWarning("zipEntry is null: {} in {}", fileName, zipName);
    return nullptr;
  }
  if (opened->damaged.contains(*entry)) return nullptr;

  lock.unlock();  // others may read meanwhile
  Content content;
  std::string damage;
  try {
    content = std::make_shared<const Bytes>(archive->read(*entry, password(flag)));
  } catch (const DataError& error) {
    damage = error.what();
  }
  lock.lock();
  auto present = all.opened.find(zipName);
  bool unchanged = present != all.opened.end() && present->second.archive == archive;
  if (!damage.empty()) {
    if (!unchanged || present->second.damaged.insert(*entry).second)
      logError("{}: {}", zipName, damage);
    return nullptr;
  }
  if (unchanged) {
    all.lastZip = zipName;
    all.lastFile = fileName;
    all.last = content;
  }
  return content;
}

Task<Content> getZipedFileAsync(std::string zipName, std::string fileName, int32 flag,
                                CancelToken token) {
  token.throwIfCancelled();
  co_return co_await onWorker([=] { return getZipedFile(zipName, fileName, flag); });
}

Content getZipedFileCache(const std::string& zipName, const std::string& fileName, int32 flag) {
  State& all = *state;
  const std::string key = zipName + '\n' + fileName;
  {
    std::lock_guard lock(all.mutex);
    if (auto found = all.cache.find(key); found != all.cache.end()) return found->second;
  }
  auto content = getZipedFile(zipName, fileName, flag);
  if (!content) return nullptr;
  std::lock_guard lock(all.mutex);
  return all.cache.try_emplace(key, content).first->second;
}

void clearCache() {
  std::lock_guard lock(state->mutex);
  state->cache.clear();
}

bool checkZipedFile(const std::string& zipName, const std::string& fileName) {
  std::lock_guard lock(state->mutex);
  Opened* opened = open(*state, zipName);
  return opened && opened->archive->find(fileName);
}

std::vector<std::string> getZipFilesName(const std::string& zipName, int32) {
  std::lock_guard lock(state->mutex);
  Opened* opened = open(*state, zipName);
  return opened ? opened->archive->names() : std::vector<std::string>();
}

std::optional<std::string> getAppData(const std::string& zipName, const std::string& key,
                                      int32 flag) {
  auto info = getZipedFile(zipName, INFORMATION_FILE, flag);
  return info ? valueIn(*info, key) : "";
}

bool isArchive(const std::string& fileName, int32 flag) try {
  Archive archive(dataFolder().path(fileName));
  auto info = archive.find(INFORMATION_FILE);
  return info && !valueIn(archive.read(*info, password(flag)), ZIP_NAME).value_or("").empty();
} catch (const DataError& error) {
  logError("{}", error.what());
  return false;
}

int32 CheckZipVersion(const std::string& zipName, int32 flag, const Versions& versions) {
  if (!exists(zipName)) return MISSING_OR_OLD;  // a first start needn't tell it of every archive
  auto name = getAppData(zipName, ZIP_NAME, flag);
  if (!name || name->empty()) return MISSING_OR_OLD;
  auto version = getAppData(zipName, VERSION_RESOURCE, flag);
  if (!version || version->empty()) return MISSING_OR_OLD;
  auto server = versions.find(*name);
  if (server == versions.end() || server->second.empty()) return UNKNOWN_TO_SERVER;
  return server->second == *version ? CURRENT : MISSING_OR_OLD;
}

std::vector<std::string> CheckZipVersionFiles(const std::vector<std::string>& zipNames, int32 flag,
                                              const Versions& versions) {
  std::vector<std::string> others;
  for (auto& name : zipNames)
    if (CheckZipVersion(name, flag, versions) != CURRENT) others.push_back(name);
  return others;
}

std::vector<std::string> CheckZipVersion(const std::vector<std::string>& zipNames) {
  return CheckZipVersionFiles(zipNames, SHORT_PASSWORD, serverVersions());
}

bool ExistsNewestZip(const std::string& zipName) { return CheckZipVersion({zipName}).empty(); }

int32 checkAppVersion(const std::string& version) {
  auto list = getAppData(APP_DATA, APP_VERSION);
  if (!list) return 2;
  auto versions = splitAt(*list, ";");
  return std::ranges::find(versions, version) == versions.end() ? 1 : 0;
}

Versions& serverVersions() { return state->versions; }

}  // namespace morva::NativeUnzip
