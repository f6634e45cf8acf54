// The thread that moves the bytes of all web requests, so that no frame waits for a server.
#pragma once
#include <atomic>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "engine/files/new_file.h"
#include "engine/http/http.h"
#include "engine/task/scheduler.h"

namespace morva {

/// One request on its way. Until it is done, its response belongs to the thread.
struct Transfer {
  HttpRequest request;
  std::filesystem::path target;  // of a download into a file
  std::string authorities;       // a file of them; the system's when there is none
  HttpResponse response;

  std::atomic<bool> done = false;
  std::atomic<bool> dropped = false;  // nobody waits for it any more
  std::atomic<uint64> moved = 0;      // bytes sent and received
  std::atomic<float> progress = 0;
  std::optional<Underway> underway{std::in_place};
};

class Transfers {
 public:
  Transfers();
  ~Transfers();

  void begin(std::shared_ptr<Transfer> transfer);
  /// Looks at once whether one was dropped.
  void wake();

 private:
  class Running;
  void serve();

  void* _multi;  // libcurl's
  std::mutex _mutex;
  std::vector<std::shared_ptr<Transfer>> _begun;
  std::atomic<bool> _stop = false;
  std::thread _thread;
};

}  // namespace morva
