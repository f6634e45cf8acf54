// Resumes waiting tasks: the frame loop's side of tasks. Game code needs only task.h and waits.h.
#pragma once
#include <coroutine>
#include <memory>
#include <vector>

#include "engine/base/types.h"

namespace morva {

class Wait;
namespace detail {
struct Job;
}

class Scheduler {
 public:
  static constexpr bool EndsFirst = true;  // tasks and workers use every other global

  Scheduler();
  /// Ends what still waits: every wait throws Cancelled until no task is left.
  ~Scheduler();
  Scheduler(const Scheduler&) = delete;

  /// Resumes the tasks whose wait is over, in the order in which they began to wait.
  void update();
  void endFrame();

  /// Blocks until no worker is busy.
  void awaitWorkers();

  void add(Wait& wait) { _waits.push_back(&wait); }
  void addToFrameEnd(std::coroutine_handle<> task) { _frameEnd.push_back(task); }
  void addJob(Wait& wait, detail::Job& job);

 private:
  class Workers;
  void collectJobs();
  void cancelAll();

  std::vector<Wait*> _waits, _going, _still;
  std::vector<std::coroutine_handle<>> _frameEnd;
  std::unique_ptr<Workers> _workers;
};

Scheduler& scheduler();

/// While one lives, something of the outside is on its way (bytes in a socket, say), and a stepped
/// clock does not move. Any thread may hold one.
class Underway {
 public:
  enum Turn { Others, Ours };  // who has to do something with it next; ours is the next frame
  explicit Underway(Turn turn = Others);
  ~Underway();
  Underway(const Underway&) = delete;

  static bool any();
  static bool ours();

 private:
  Turn _turn;
};

}  // namespace morva
