// Questions to the game's web services beside the connection, and the pages with news.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/http/url.h"
#include "engine/task/task.h"
#include "foundation/json.h"

namespace morva {

/// Asks the game's web service. None when it doesn't answer; an answer that can't be read says
/// nothing.
Task<std::optional<Json>> askWebService(std::string path, HttpFields form, CancelToken token = {});

/// False too when nobody answers.
Task<bool> GMCheckAsync(std::string accountId, CancelToken token = {});
/// Throws when nobody answers.
Task<bool> StreamerCheckAsync(std::string accountId, CancelToken token = {});
/// False too when nobody answers, so that a broken check keeps no one out.
Task<bool> IsMaintenanceAsync(CancelToken token = {});

std::string GetNoticeUrl();     // the latest
std::string GetOldNoticeUrl();  // all
/// When the notices last changed. None when nobody answers; empty when the answer doesn't tell.
Task<std::optional<std::string>> GetNoticeTimestampAsync(CancelToken token = {});

}  // namespace morva
