/*
 * Fetches corrected texts, merges them into those of RegionManager and keeps the file for times
 * when the download fails.
 */
#include "state/text_corrections.h"

#include "engine/base/bytes.h"
#include "engine/base/log.h"
#include "engine/http/http.h"
#include "foundation/localized_text.h"
#include "state/servers.h"

namespace morva {
namespace {

constexpr const char* kFile = "updatestr.xml";

bool merge(const std::string& xml) try {
  // Parsing comes first, so a file that throws there changes no text.
  RegionManager::merge(RegionManager::parseStrings(xml));
  return true;
} catch (const DataError& error) {
  logError("{}: {}", kFile, error.what());
  return false;
}

}  // namespace

Task<> readTextCorrections(CancelToken token) {
  constexpr int kNotFound = 404;
  const auto answer = co_await http({.url = GetDownloadURL() + kFile}, token);
  const bool hasNone = answer.status == kNotFound;
  // Merged before it is kept, so a damaged answer doesn't replace the last good file.
  if (hasNone || (answer.ok() && merge(answer.body)))
    keepResource(kFile, hasNone ? "" : answer.body);
  else
    merge(keptResource(kFile));
}

}  // namespace morva
