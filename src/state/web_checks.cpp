/*
 * Asks the web services about the account, maintenance and notices. Most checks go through
 * firstLine, which throws on a bad answer, and each public function decides what becomes of that
 * failure. askAccountType yields bits from which the game master and streamer checks pick theirs.
 * askWebService stands apart: it posts a form and returns JSON.
 */
#include "state/web_checks.h"

#include "engine/base/log.h"
#include "engine/http/http.h"
#include "foundation/parse.h"
#include "foundation/setting.h"
#include "state/servers.h"

namespace morva {
namespace {

// Bits that can be combined: 5 is a game master who also streams.
enum AccountType : int32 { GameMaster = 1, Banned = 2, Streamer = 4 };

/// Throws when no good answer comes.
Task<std::string> firstLine(std::string url, CancelToken token, double timeOut = 60) {
  auto answer = co_await http({.url = url, .timeOut = timeOut}, token);
  if (!answer.ok())
    throw std::runtime_error(fmt::format("{}: {} {}", urlForLog(url), answer.status, answer.error));
  // Without a line break find_first_of gives npos, and the whole body is returned.
  co_return answer.body.substr(0, answer.body.find_first_of("\r\n"));
}

/// Bits of AccountType. Every player waits for them at the title, and they matter to few.
Task<int32> askAccountType(std::string accountId, CancelToken token) {
  constexpr double kToAnswer = 10;
  auto line = co_await firstLine(
      servers().gmCheckURL + "?" + urlForm({{"qlmid", std::move(accountId)}}), token, kToAnswer);
  // An empty line sets no bit, so the account counts as an ordinary one.
  co_return line.empty() ? 0 : valueOf(line);
}

std::string noticePage(std::string_view part) {
  const auto language = Setting::GetAppLanguage();
  // The part is left out here, so current and old notices share one address in this language.
  if (language == Setting::LANGUAGE_THAILAND)
    return officialPage(language, "information?num=5&platform_code=android");
  return officialPage(
      language, fmt::format("information_app?dist={}{}", Setting::PageDistributionCode(), part));
}

}  // namespace

Task<std::optional<Json>> askWebService(std::string path, HttpFields form, CancelToken token) {
  auto answer = co_await http({.url = OfficialURL() + path, .form = std::move(form)}, token);
  if (!answer.ok() || answer.body.empty()) co_return std::nullopt;
  // A body that isn't JSON gives an empty Json, which callers can tell from the nullopt of a
  // failed or empty answer.
  co_return parseJson(answer.body).value_or(Json());
}

Task<bool> GMCheckAsync(std::string accountId, CancelToken token) {
  try {
    // co_await binds tighter than &, so the bit is tested on the result. A failed check counts as
    // no game master.
    co_return co_await askAccountType(accountId, token) & GameMaster;
  } catch (const std::exception& error) {
    logError("game master check: {}", error.what());
    co_return false;
  }
}

Task<bool> StreamerCheckAsync(std::string accountId, CancelToken token) {
  // Nothing is caught here: unlike in GMCheckAsync, a failure reaches whoever awaits this.
  co_return co_await askAccountType(accountId, token) & Streamer;
}

Task<bool> IsMaintenanceAsync(CancelToken token) {
  try {
    co_return co_await firstLine(maintenanceURL(), token) == "1";
  } catch (const std::exception& error) {
    // A failed check counts as no maintenance, so it doesn't keep players out by itself.
    logError("maintenance check: {}", error.what());
    co_return false;
  }
}

std::string GetNoticeUrl() { return noticePage("&num=5"); }
std::string GetOldNoticeUrl() { return noticePage(""); }

Task<std::optional<std::string>> GetNoticeTimestampAsync(CancelToken token) {
  const auto language = Setting::GetAppLanguage();
  std::string path = "api/getInformation?platform_code=android";
  if (language == Setting::LANGUAGE_JAPAN)
    path += fmt::format("&distribution_code={}", Setting::PageDistributionCode());
  try {
    // Only the first line is parsed, so the service has to send its JSON unbroken.
    auto answer = parseJson(co_await firstLine(officialPage(language, path), token));
    if (!answer) co_return std::nullopt;
    const auto* time = (*answer)["update_time"].as<std::string>();
    // An answer without a textual time gives an empty string, while nullopt means that no usable
    // answer came.
    co_return time ? *time : "";
  } catch (const std::exception& error) {
    logWarning("notices: {}", error.what());
    co_return std::nullopt;
  }
}

}  // namespace morva
