// Fetches the game's archives from the download server.
#pragma once
#include <string>
#include <vector>

#include "engine/observe/observable.h"
#include "engine/task/task.h"

namespace morva::NativeConnection {

enum HttpState {
  HTTP_STATE_OK,
  HTTP_STATE_DOWNLOADING,
  HTTP_STATE_FAIL,
  HTTP_STATE_DAMAGED  // the server's own can't be read, or has no end
};
/// Of the present list, or the last one.
HttpState httpState();

/// Bytes of the present list that have come, as far as the sizes are known.
Observable<int64>& DownloadSize();

constexpr int kTries = 3;  // of a file that the network cuts

/// A new file takes the old one's place only when it came whole and can be read.
Task<bool> DownLoadFileAsync(std::string fileName, std::function<void(float)> progress = {},
                             CancelToken token = {});

/// Some at a time. False when one of them didn't come, or when another list is still on its way.
/// With `checkFileSize` an archive that app.zip doesn't list is left out.
Task<bool> StartHttpConnection(std::vector<std::string> files, bool checkFileSize,
                               CancelToken token = {}, int tries = kTries);
/// The same once no other list is on its way.
Task<bool> DownloadFilesAsync(std::vector<std::string> files, CancelToken token = {});

/// app.zip, setting.zip and billing.zip, fetched at every start; the first tells the versions of
/// all others.
Task<bool> DownloadAlwaysUpdatedResourceAsync(CancelToken token = {});

}  // namespace morva::NativeConnection
