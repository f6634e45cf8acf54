// What the client keeps on the server for itself. How it went stands with the data, too.
#pragma once
#include "engine/task/task.h"

namespace morva {

Task<bool> RequestClientDataBinAsync(CancelToken token = {});
/// Whether the server has taken it; none when nobody knows.
Task<std::optional<bool>> SendClientDataBinAsync(CancelToken token = {});

}  // namespace morva
