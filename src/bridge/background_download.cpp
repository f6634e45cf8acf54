/*
 * Queues archives and fetches them one at a time. A request joins the queue, onStep takes the
 * front one out when nothing else is downloading, and the running flag holds back the next until
 * the coroutine ends.
 */
#include "bridge/background_download.h"

#include <algorithm>

#include "bridge/download.h"
#include "engine/base/at_end.h"
#include "engine/object/scene.h"

namespace morva {
namespace {

const auto placedBackGroundResourcesDownload = inScenes<BackGroundResourcesDownload>("Game");

}  // namespace

void BackGroundResourcesDownload::downloadResources(std::string url, std::string setPath) {
  Wish wish{std::move(url), std::move(setPath)};
  if (!std::ranges::count(_waiting, wish)) _waiting.push_back(std::move(wish));
}

void BackGroundResourcesDownload::onStep() {
  if (_running || _waiting.empty()) return;
  // StartHttpConnection refuses a second list, and the wish, already taken from the queue, would
  // be lost.
  if (NativeConnection::httpState() == NativeConnection::HTTP_STATE_DOWNLOADING) return;
  auto archive = std::move(_waiting.front().archive);
  _waiting.pop_front();
  download(std::move(archive), whileAlive());
}

Task<> BackGroundResourcesDownload::download(std::string archive, CancelToken token) {
  _running = true;
  // Cleared on each way out, cancellation included, or no further archive would begin.
  const AtEnd ready([this] { _running = false; });
  constexpr int kTries = 1;  // who changes the area meanwhile waits in the dark
  co_await NativeConnection::StartHttpConnection({archive}, false, token, kTries);
}

}  // namespace morva
