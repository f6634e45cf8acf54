// Fetches archives that the player was asked for, behind a bar that shows how far it is.
#pragma once
#include <string>
#include <vector>

#include "engine/task/task.h"

namespace morva {

/// Asks nothing when there is nothing to fetch. False when an archive didn't come whole.
Task<bool> downloadWithConsent(std::vector<std::string> archives, CancelToken token = {});

/// The same without a question.
Task<bool> CheckExternalFilesWithBar(std::vector<std::string> archives, CancelToken token = {});

}  // namespace morva
