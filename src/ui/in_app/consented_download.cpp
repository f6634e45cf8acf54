/*
 * Fetches archives while a bar follows the downloaded bytes. downloadWithConsent first measures
 * what is to be fetched, ends with true if that is nothing, and otherwise shows the size and goes
 * on once the player presses ok.
 */
#include "ui/in_app/consented_download.h"

#include "bridge/download.h"
#include "foundation/localized_text.h"
#include "state/resource_files.h"
#include "ui/in_app/ask.h"
#include "ui/in_app/in_app_create.h"
#include "ui/widgets/gauges.h"

namespace morva {
namespace {

/// Follows the downloaded bytes as long as it lives.
class ShownProgress {
 public:
  explicit ShownProgress(int64 size) : _bar(InAppCreate<DownloadBar>()) {
    _bar->SetDownloadSize(size);
    // The callback holds its own reference and tests it, as the bar can be destroyed before the
    // watching ends.
    NativeConnection::DownloadSize().watch(_watching, [bar = _bar, size](int64 done) {
      if (bar) bar->SetProgressValue(float(double(done) / double(size)));
    });
  }
  ~ShownProgress() {
    if (_bar) destroy(Ref(_bar->object()));
  }
  ShownProgress(const ShownProgress&) = delete;

 private:
  Ref<DownloadBar> _bar;
  Subscriptions _watching;
};

}  // namespace

Task<bool> downloadWithConsent(std::vector<std::string> archives, CancelToken token) {
  const int64 size = getDownLoadSize(archives);
  if (size < 1) co_return true;
  // 2,500,000 bytes show as 2.5; anything under 10,000 is raised to 0.01.
  const double megabytes = std::max(double(size) / 1'000'000, 0.01);
  co_await askInApp(getRString("resource_download_allow_dialog_message", megabytes), {"ok"}, token);
  co_return co_await CheckExternalFilesWithBar(std::move(archives), token);
}

Task<bool> CheckExternalFilesWithBar(std::vector<std::string> archives, CancelToken token) {
  ShownProgress progress(getDownLoadSize(archives));
  // Awaited here rather than handed on, because progress must live until the download is over.
  co_return co_await NativeConnection::DownloadFilesAsync(std::move(archives), token);
}

}  // namespace morva
