// The server that holds the downloads.
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/http/http.h"
#include "engine/settings/settings.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/setting.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

// Serves both the download addresses and the names of kept files, so a change here moves both. A
// language without a case of its own gets "debug".
std::string folder() {
  const bool isPreRelease = featureConfig().isConnectPreRelease == 1;
  switch (Setting::GetAppLanguage()) {
    case Setting::LANGUAGE_JAPAN:
      return isPreRelease ? "pre_release" : "release";
    case Setting::LANGUAGE_ENGLISH:
      return isPreRelease ? "pre_release_e" : "release_english";
    case Setting::LANGUAGE_THAILAND:
      return isPreRelease ? "pre_release_thailand" : "release_thailand";
    default:
      return "debug";
  }
}

// The host follows the scheme directly, so a RESOURCE_SCHEME setting has to bring its own "://".
std::string url(const ServerAddress& server, std::string_view path) {
  return fmt::format("{}{}:{}/{}", settings().text("RESOURCE_SCHEME", "http://"), server.host,
                     server.port, path);
}

/// Each language and build has files of its own.
std::string keptName(std::string_view name) { return fmt::format("kept/{}/{}", folder(), name); }

/// A line of the file in which the first server names another.
void apply(std::string_view key, std::string_view value) {
  auto& server = servers().resource;
  if (key.find("releaseDomain") != key.npos) {
    server.host = value;
  } else if (key.find("releasePort") != key.npos) {
    if (auto port = parseInt(value))
      server.port = *port;
    else
      logWarning("resourceurl, {}: no number", key);
  }
}

}  // namespace

ServerAddress defaultResourceServer() {
  return {settings().text("RESOURCE_HOST", "localhost"), settings().number("RESOURCE_PORT", 29358)};
}

// Ends with a slash, so that a file's name can be put right behind it.
std::string GetDownloadURL() { return url(servers().resource, folder() + "/"); }
std::string GetApplicationUpdateURL() { return GetDownloadURL() + "morva.apk"; }
// Asks the default server, whatever host "resourceurl" has named since, and for Japanese takes
// "release" even in a pre-release.
std::string maintenanceURL() {
  const bool isJapanese = Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN;
  return url(defaultResourceServer(), (isJapanese ? "release" : folder()) + "/maintenance");
}

// Takes the name by value, as a coroutine may still run when the caller's string is gone. A failed
// request is logged and gives an empty text, which callers can't tell from an empty file.
Task<std::string> readResource(std::string name, CancelToken token) {
  const auto url = GetDownloadURL() + name;
  auto answer = co_await http({.url = url}, token);
  if (answer.ok()) co_return std::move(answer.body);
  logError("{}: {} {}", urlForLog(url), answer.status, answer.error);
  co_return "";
}

// A failed write is only logged, so the caller goes on without a kept copy.
void keepResource(std::string_view name, std::string_view text) try {
  dataFolder().writeText(keptName(name), text);
} catch (const std::exception&) {
  logException(std::current_exception(), "while what the server said was kept");
}

// Empty when nothing was kept, and also when the reading fails.
std::string keptResource(std::string_view name) try {
  const auto file = keptName(name);
  return dataFolder().has(file) ? dataFolder().readText(file) : "";
} catch (const std::exception&) {
  logException(std::current_exception(), "while what the server said last was read");
  return "";
}

Task<> ReadResourceURLAsync(CancelToken token) {
  if (featureConfig().isConnectPreRelease == 1) co_return;
  // Has to come before the request, since readResource() builds its address from this entry;
  // otherwise a second call would ask the server that the first one was sent on to.
  servers().resource = defaultResourceServer();
  const auto text = co_await readResource("resourceurl", token);
  for (auto [key, value] : settingsOf(text)) apply(key, value);
}

}  // namespace morva
