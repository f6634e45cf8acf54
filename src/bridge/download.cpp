#include "bridge/download.h"

#include <filesystem>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/http/http.h"
#include "engine/task/worker.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/resource_files.h"
#include "state/servers.h"

namespace morva::NativeConnection {
namespace {

struct Downloads {
  HttpState state = HTTP_STATE_OK;
  Observable<int64> size;
  std::string fileName;
};
Global<Downloads> downloads;

/// Of a list, while it is on its way: a list that breaks off has failed.
class Busy {
 public:
  Busy() { downloads->state = HTTP_STATE_DOWNLOADING; }
  ~Busy() { downloads->state = _whole ? HTTP_STATE_OK : HTTP_STATE_FAIL; }
  bool end(bool whole) { return _whole = whole; }

 private:
  bool _whole = false;
};

/// Whether a file that has come is an archive that this game can read.
bool readable(const std::string& arrived, const std::string& fileName) {
  if (!fileName.ends_with(".zip")) return true;
  return NativeUnzip::isArchive(arrived, fileName.ends_with("binSQL.zip")
                                             ? NativeUnzip::LONG_PASSWORD
                                             : NativeUnzip::SHORT_PASSWORD);
}

}  // namespace

HttpState httpState() { return downloads->state; }
Observable<int64>& DownloadSize() { return downloads->size; }
const std::string& downLoadFileName() { return downloads->fileName; }

Task<bool> DownLoadFileAsync(std::string fileName, std::function<void(float)> progress,
                             CancelToken token) {
  token.throwIfCancelled();
  try {
    fileName = insideName(fileName);
  } catch (const DataError& error) {
    logError("{}", error.what());
    co_return false;
  }
  const std::string arrived = fileName + ".new";
  auto answer = co_await http(
      {.url = GetDownloadURL() + fileName, .file = arrived, .progress = std::move(progress)},
      token);
  bool whole =
      answer.ok() && co_await onWorker([arrived, fileName] { return readable(arrived, fileName); });
  if (!answer.ok()) logError("{}: {} {}", fileName, answer.status, answer.error);
  auto from = dataFolder().path(arrived);
  std::error_code none;
  if (whole)
    std::filesystem::rename(from, dataFolder().path(fileName), none);
  else
    std::filesystem::remove(from, none);
  co_return whole && !none;
}

Task<bool> StartHttpConnection(std::vector<std::string> files, bool checkFileSize,
                               CancelToken token) {
  token.throwIfCancelled();
  if (downloads->state == HTTP_STATE_DOWNLOADING) {
    logError("StartHttpConnection _state:HTTP_STATE_DOWNLOADING");
    co_return false;
  }
  Busy busy;
  downloads->size = 0;
  auto sizes = checkFileSize ? getDownLoadSizeFromZip(files) : std::vector<int64>(files.size(), -1);
  bool whole = true;
  for (size_t i = 0; i < files.size(); ++i) {
    if (sizes[i] == 0) continue;
    const int64 before = downloads->size, size = std::max<int64>(sizes[i], 0);
    auto progress = [before, size](float part) {
      downloads->size = before + int64(double(size) * part);
    };
    downloads->fileName = files[i];
    if (!co_await DownLoadFileAsync(files[i], progress, token)) {
      logError("** DownLoad Error! {}", files[i]);
      whole = false;
    }
  }
  co_return busy.end(whole);
}

int64 DownloadFiles(std::vector<std::string> files) {
  int64 size = getDownLoadSize(files);
  DownloadFilesAsync(std::move(files));
  return size;
}

Task<bool> DownloadAlwaysUpdatedResourceAsync(CancelToken token) {
  if (!co_await StartHttpConnection({"app.zip", "setting.zip", "billing.zip"}, false, token))
    co_return false;
  auto info = NativeUnzip::getZipedFile(NativeUnzip::APP_DATA, NativeUnzip::INFORMATION_FILE);
  if (!info) co_return false;
  for (auto& line : splitAtAny(asText(*info), "\r\n")) {
    auto parts = splitAt(line, "=");
    if (parts.size() == 2) NativeUnzip::serverVersions().try_emplace(parts[0], parts[1]);
  }
  co_return true;
}

}  // namespace morva::NativeConnection
