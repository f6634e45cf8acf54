// Which archives the game needs, and how large they are.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Looked at in every start.
std::vector<std::string> getResourceFileNames();
/// Opened with the long password.
std::vector<std::string> getLongPassResourceFileName();
/// Those of both that are missing, damaged, or not what the server has.
std::vector<std::string> getUnknownResourceFiles();

/// In bytes, one for each archive; 0 for one that app.zip doesn't list.
std::vector<int64> getDownLoadSizeFromZip(const std::vector<std::string>& archives);
int64 getDownLoadSize(const std::vector<std::string>& archives);

/// Removes a file of the data folder. False, and a line in the log, when that fails.
bool DeleteFile(const std::string& name);

}  // namespace morva
