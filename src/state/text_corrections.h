// The operators correct texts without a new client.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// Merges the file "updatestr.xml" of the download server. When none comes, or a damaged one, the
/// last good one holds; when the server has none, nothing is corrected from the next start on.
Task<> readTextCorrections(CancelToken token = {});

}  // namespace morva
