/*
 * Keeps battle reports in memory and in files of the data folder. add appends a report to the
 * automatic file and, with it, the hate lines gathered since the last one; saving, loading and
 * clearing work on the reports in memory. File work goes through attempt, which turns exceptions
 * into a message for the player and false.
 */
#include "presentation/developer/balance_log.h"

#include "engine/files/folder.h"
#include "foundation/lines.h"
#include "foundation/local_time.h"
#include "foundation/screen_signals.h"
#include "presentation/developer/debug_draw.h"

namespace morva {
namespace {

constexpr const char *kReports = "BalanceDataLog/BalanceDataLog_Auto.txt",
                     *kHates = "BalanceDataLog/HateLog.txt";

/// False, and the player is told, when the device refuses.
template <class Work>
bool attempt(const char* failure, Work work) try {
  work();
  return true;
} catch (const std::exception&) {
  makeToast(failure);
  return false;
}

void append(const char* file, const BalanceLog::Report& lines) {
  if (!lines.empty()) dataFolder().appendText(file, fmt::format("{}\n", fmt::join(lines, "\n")));
}

}  // namespace

void BalanceLog::add(Report report) {
  // Two attempts, so that a failure of the first file doesn't keep the second from being written.
  attempt("Autologの出力に失敗", [&] { append(kReports, report); });
  attempt("Hatelogの出力に失敗", [&] { append(kHates, _hates); });
  _hates.clear();
  _reports.push_back(std::move(report));
}

void BalanceLog::AddHateLog(const std::string& text) {
  if (!debugDraw().recorder()) return;
  _hates.push_back(formatTime(localNow(), "yyyy/MM/dd HH:mm:ss") + "," + text);
}

bool BalanceLog::SaveBalanceDataToFile() const {
  return attempt("logの出力に失敗", [&] {
    const auto file =
        formatTime(localNow(), "'BalanceDataLog/BalanceDataLog_'yyyyMMddHHmmss'.txt'");
    for (auto& report : _reports) append(file.c_str(), report);
  });
}

bool BalanceLog::LoadBalanceDataFromFile() {
  return attempt("logの読み込みに失敗", [&] {
    const auto text = dataFolder().readText(kReports);
    const auto lines = linesOf(text);
    // The file has no marks between reports, so all its lines become one.
    _reports = {Report(lines.begin(), lines.end())};
    makeToast(dataFolder().path(kReports).string() + " を読み込みました");
  });
}

bool BalanceLog::clear() {
  if (!SaveBalanceDataToFile()) return false;
  _reports.clear();
  // Each file is removed on its own; one that can't be doesn't stop the other.
  for (auto* file : {kReports, kHates}) attempt("削除に失敗", [&] { dataFolder().remove(file); });
  makeToast("ログを消去しました");
  return true;
}

}  // namespace morva
