// Fetches the archives of neighbouring areas while the player walks.
#pragma once
#include <deque>
#include <string>

#include "engine/object/singleton.h"
#include "engine/task/task.h"

namespace morva {

class BackGroundResourcesDownload : public Singleton<BackGroundResourcesDownload> {
 public:
  /// One after another; what waits already isn't added again.
  void downloadResources(std::string url, std::string setPath);
  bool isDownload() const { return _running; }
  /// Forgets what waits. What has begun goes on.
  void clearDownloadFile() { _waiting.clear(); }

 protected:
  void onStep() override;

 private:
  Task<> download(std::string archive, CancelToken token);

  struct Wish {
    std::string url, archive;
    bool operator==(const Wish&) const = default;
  };
  std::deque<Wish> _waiting;
  bool _running = false;
  MEMBERS(BackGroundResourcesDownload, Singleton<BackGroundResourcesDownload>)
};

}  // namespace morva
