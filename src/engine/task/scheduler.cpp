#include "engine/task/scheduler.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"

namespace morva {
namespace {

Global<Scheduler> theScheduler;
std::atomic<int> underway[2];  // by whose turn it is

}  // namespace

Scheduler& scheduler() { return *theScheduler; }

Underway::Underway(Turn turn) : _turn(turn) { ++underway[turn]; }
Underway::~Underway() { --underway[_turn]; }
bool Underway::any() {
  return underway[Others] > 0 || ours();  // in the order in which things are handed over
}
bool Underway::ours() { return underway[Ours] > 0; }

void detail::reportUnawaited(const std::exception_ptr& error) {
  try {
    std::rethrow_exception(error);
  } catch (const Cancelled&) {
  } catch (...) {
    logException(error, "in a task that nobody awaits");
  }
}

/// Threads that take jobs in turn. They start with the first job.
class Scheduler::Workers {
  using Job = detail::Job;

 public:
  ~Workers() {
    {
      std::lock_guard lock(_mutex);
      _stop = true;
    }
    _work.notify_all();
    for (auto& thread : _threads) thread.join();
  }

  void add(Wait& wait, Job& job) {
    std::lock_guard lock(_mutex);
    if (_threads.size() < _most && _open >= _threads.size()) start();
    ++_open;
    _jobs.push_back({&wait, &job});
    _work.notify_one();
  }

  /// The waits whose jobs are done since the last call; false when there are none.
  bool collect(std::vector<Wait*>& done) {
    std::lock_guard lock(_mutex);
    std::swap(done, _done);
    return !done.empty();
  }

  /// Gives back the waits whose jobs nobody began, and lets the others finish.
  std::vector<Wait*> stop() {
    std::unique_lock lock(_mutex);
    std::vector<Wait*> dropped;
    for (auto& job : _jobs) dropped.push_back(job.wait);
    _open -= _jobs.size();
    _jobs.clear();
    _idle.wait(lock, [&] { return _open == 0; });
    return dropped;
  }

  void await() {
    std::unique_lock lock(_mutex);
    _idle.wait(lock, [&] { return _open == 0; });
  }

 private:
  struct Entry {
    Wait* wait;
    Job* job;
  };

  void start() try {
    _threads.emplace_back([this] { serve(); });
  } catch (const std::system_error&) {
    if (_threads.empty()) throw;  // else those that there are take turns
  }

  void serve() {
    std::unique_lock lock(_mutex);
    for (;;) {
      _work.wait(lock, [&] { return _stop || !_jobs.empty(); });
      if (_stop) return;
      Entry entry = _jobs.front();
      _jobs.pop_front();
      lock.unlock();
      entry.job->run();
      lock.lock();
      _done.push_back(entry.wait);
      if (--_open == 0) _idle.notify_all();
    }
  }

  const size_t _most = std::clamp(std::thread::hardware_concurrency(), 2u, 8u) - 1;
  std::mutex _mutex;
  std::condition_variable _work, _idle;
  std::deque<Entry> _jobs;
  std::vector<Wait*> _done;
  size_t _open = 0;  // jobs that wait or run
  bool _stop = false;
  std::vector<std::thread> _threads;
};

Scheduler::Scheduler() : _workers(std::make_unique<Workers>()) {}

Scheduler::~Scheduler() {
  // A task may wait again on its way out, so this takes a few rounds; one that never gives up is
  // left behind.
  for (int round = 0; round < 1000; ++round) {
    for (Wait* wait : _workers->stop()) _waits.push_back(wait);
    collectJobs();
    if (_waits.empty() && _frameEnd.empty()) break;
    cancelAll();
  }
}

void Scheduler::cancelAll() {
  endFrame();
  for (Wait* wait : std::exchange(_waits, {})) {
    wait->_cancelled = true;
    wait->_task.resume();
  }
}

void Scheduler::collectJobs() {
  std::vector<Wait*> done;
  if (_workers->collect(done)) _waits.insert(_waits.begin(), done.begin(), done.end());
}

void Scheduler::update() {
  collectJobs();
  std::swap(_waits, _going);  // whoever waits again from here on waits for the next frame
  for (Wait* wait : _going) {
    try {
      wait->_cancelled = wait->_token.cancelled();
      if (!wait->_cancelled && !wait->over()) {
        _still.push_back(wait);
        continue;
      }
    } catch (...) {
      wait->_error = std::current_exception();
    }
    wait->_task.resume();
  }
  _going.clear();
  if (!_still.empty()) {
    _still.insert(_still.end(), _waits.begin(), _waits.end());
    std::swap(_waits, _still);
    _still.clear();
  }
}

void Scheduler::endFrame() {
  auto tasks = std::exchange(_frameEnd, {});
  for (auto task : tasks) task.resume();
}

void Scheduler::addJob(Wait& wait, detail::Job& job) { _workers->add(wait, job); }
void Scheduler::awaitWorkers() { _workers->await(); }

void Wait::await_suspend(std::coroutine_handle<> task) {
  _task = task;
  scheduler().add(*this);
}
void Wait::awaitJob(std::coroutine_handle<> task, detail::Job& job) {
  _task = task;
  scheduler().addJob(*this, job);
}

void endOfFrame::await_suspend(std::coroutine_handle<> task) { scheduler().addToFrameEnd(task); }

seconds::seconds(double length, CancelToken token)
    : Wait(std::move(token)), _end(clock().frameTime() + length) {}
bool seconds::over() { return clock().frameTime() >= _end - 1e-9; }

realSeconds::realSeconds(double length, CancelToken token)
    : Wait(std::move(token)), _end(clock().realTime() + length) {}
bool realSeconds::over() { return clock().realTime() >= _end; }

Task<> all(std::vector<Task<>> tasks) {
  for (auto& task : tasks) co_await task;
}

}  // namespace morva
