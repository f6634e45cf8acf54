#include "bridge/download.h"

#include <unistd.h>

#include <filesystem>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/http/http.h"
#include "engine/task/waits.h"
#include "engine/task/worker.h"
#include "foundation/lines.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/resource_files.h"
#include "state/servers.h"

namespace morva::NativeConnection {
namespace {

struct Downloads {
  HttpState state = HTTP_STATE_OK;
  Observable<int64> size;
  int count = 0;
};
Global<Downloads> downloads;

constexpr const char* kArriving = "arriving";  // the folder of files that may not be whole yet

/// A name for the next one. Another game may be downloading the same file.
std::string arrivingName() {
  return fmt::format("{}/{}-{}", kArriving, getpid(), ++downloads->count);
}

/// What games that ended in the midst of a download have left.
void removeLeftovers() {
  constexpr auto kAbandoned = std::chrono::hours(1);
  for (const auto& name : dataFolder().list(kArriving)) {
    const auto file = dataFolder().path(kArriving) / name;
    std::error_code none;
    const auto time = std::filesystem::last_write_time(file, none);
    if (!none && std::filesystem::file_time_type::clock::now() - time > kAbandoned)
      std::filesystem::remove(file, none);
  }
}

/// Of a list, while it is on its way: a list that breaks off has failed.
class Busy {
 public:
  Busy() { downloads->state = HTTP_STATE_DOWNLOADING; }
  ~Busy() { downloads->state = _end; }
  bool end(HttpState state) {
    _end = state;
    return state == HTTP_STATE_OK;
  }

 private:
  HttpState _end = HTTP_STATE_FAIL;
};

/// Files on their way. Each lane takes the next one that nobody has begun.
struct List {
  std::vector<std::string> files;
  std::vector<int64> sizes;
  int tries = 0;  // of each
  size_t next = 0;
  int64 arrived = 0;  // bytes, as far as the sizes are known
  HttpState end = HTTP_STATE_OK;
};
constexpr size_t kLanes = 4;

bool isReadable(const std::string& arrived, const std::string& fileName) {
  if (!fileName.ends_with(".zip")) return true;
  return NativeUnzip::isWhole(arrived, fileName.ends_with("binSQL.zip")
                                           ? NativeUnzip::LONG_PASSWORD
                                           : NativeUnzip::SHORT_PASSWORD);
}

/// Puts a file that has come in its place, if this game can read it.
HttpState take(const std::string& arrived, const std::string& fileName) {
  const auto from = dataFolder().path(arrived), to = dataFolder().path(fileName);
  std::error_code failed;
  const bool isGood = isReadable(arrived, fileName);
  if (isGood) {
    std::filesystem::create_directories(to.parent_path(), failed);
    std::filesystem::rename(from, to, failed);
    NativeUnzip::forget(fileName);
    if (!failed) return HTTP_STATE_OK;
    logError("{}: {}", fileName, failed.message());
  }
  std::filesystem::remove(from, failed);
  return isGood ? HTTP_STATE_FAIL : HTTP_STATE_DAMAGED;
}

/// More than that isn't the file. The list of sizes may be a little older than the file.
int64 largest(int64 listedSize) {
  constexpr int64 kMega = 1 << 20, kUnlisted = 256 * kMega, kGrowth = 64 * kMega;
  return listedSize > 0 ? std::min(listedSize, int64(1) << 40) * 2 + kGrowth : kUnlisted;
}

struct Fetched {
  HttpState state = HTTP_STATE_FAIL;
  bool isCut = false;  // at each try: there is no network
};

/// What was on its way when the phone changed its network is asked for again.
Task<HttpResponse> download(HttpRequest request, int tries, CancelToken token) {
  constexpr double kPause = 5;
  for (;;) {
    auto answer = co_await http(request, token);
    if (!answer.isCut || --tries == 0) co_return answer;
    co_await seconds(kPause, token);
  }
}

Task<Fetched> fetch(std::string fileName, int64 listedSize, std::function<void(float)> progress,
                    int tries, CancelToken token) {
  token.throwIfCancelled();
  try {
    fileName = insideName(fileName);
  } catch (const DataError& error) {
    logError("{}", error.what());
    co_return {};
  }
  const std::string arrived = arrivingName();
  const auto answer = co_await download({.url = GetDownloadURL() + fileName,
                                         .file = arrived,
                                         .progress = std::move(progress),
                                         .largest = largest(listedSize)},
                                        tries, token);
  if (!answer.ok()) {
    logError("{}: {} {}", fileName, answer.status, answer.error);
    co_return {answer.isTooLarge ? HTTP_STATE_DAMAGED : HTTP_STATE_FAIL, answer.isCut};
  }
  co_return {co_await onWorker([=] { return take(arrived, fileName); })};
}

Task<> fetchInTurn(std::shared_ptr<List> list, CancelToken token) {
  while (list->next < list->files.size()) {
    const size_t i = list->next++;
    if (list->sizes[i] == 0) continue;
    auto progress = [list, size = std::max<int64>(list->sizes[i], 0),
                     before = std::make_shared<int64>(0)](float part) {
      const int64 now = int64(double(size) * part);
      list->arrived += now - std::exchange(*before, now);
      downloads->size = list->arrived;
    };
    const auto [end, isCut] =
        co_await fetch(list->files[i], list->sizes[i], progress, list->tries, token);
    if (end == HTTP_STATE_OK) continue;
    logError("** DownLoad Error! {}", list->files[i]);
    list->end = std::max(list->end, end);
    if (isCut) co_return;
  }
}

Task<> othersAreOver(CancelToken token) {
  while (downloads->state == HTTP_STATE_DOWNLOADING)  // several may have waited
    co_await until([] { return downloads->state != HTTP_STATE_DOWNLOADING; }, token);
}

}  // namespace

HttpState httpState() { return downloads->state; }
Observable<int64>& DownloadSize() { return downloads->size; }

Task<bool> DownLoadFileAsync(std::string fileName, std::function<void(float)> progress,
                             CancelToken token) {
  const int64 size = getDownLoadSizeFromZip({fileName}).front();
  const auto fetched =
      co_await fetch(std::move(fileName), size, std::move(progress), kTries, std::move(token));
  co_return fetched.state == HTTP_STATE_OK;
}

Task<bool> StartHttpConnection(std::vector<std::string> files, bool checkFileSize,
                               CancelToken token, int tries) {
  token.throwIfCancelled();
  if (downloads->state == HTTP_STATE_DOWNLOADING) {
    logError("StartHttpConnection _state:HTTP_STATE_DOWNLOADING");
    co_return false;
  }
  Busy busy;
  downloads->size = 0;
  auto list = std::make_shared<List>();
  list->tries = tries;
  list->sizes =
      checkFileSize ? getDownLoadSizeFromZip(files) : std::vector<int64>(files.size(), -1);
  list->files = std::move(files);
  std::vector<Task<>> lanes(kLanes);
  for (auto& lane : lanes) lane = fetchInTurn(list, token);
  co_await all(std::move(lanes));
  co_return busy.end(list->end);
}

Task<bool> DownloadFilesAsync(std::vector<std::string> files, CancelToken token) {
  co_await othersAreOver(token);
  co_return co_await StartHttpConnection(std::move(files), true, token);
}

Task<bool> DownloadAlwaysUpdatedResourceAsync(CancelToken token) {
  co_await othersAreOver(token);
  removeLeftovers();
  if (!co_await StartHttpConnection({"app.zip", "setting.zip", "billing.zip"}, false, token))
    co_return false;
  auto info = NativeUnzip::getZipedFile(NativeUnzip::APP_DATA, NativeUnzip::INFORMATION_FILE);
  if (!info) co_return false;
  NativeUnzip::serverVersions().clear();
  for (auto [archive, version] : settingsOf(fileText(*info)))
    NativeUnzip::serverVersions().try_emplace(std::string(archive), version);
  co_return true;
}

}  // namespace morva::NativeConnection
